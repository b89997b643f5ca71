#pragma once

#include <cstdint>

class Album;

// The real game server answers this message of the player's, with what its tables offer.
void harbourAnswers(Album& album, int32_t messageClass, int32_t command);

#pragma once

#include <cstdint>
#include <string>

// Each season has its own music, from 1 to 4, and the far seas have tunes of their own.
std::string seaMusic(uint32_t mapID, uint32_t season);
// What belongs to this sea today, without an end.
void playSeaMusic(uint32_t mapID);

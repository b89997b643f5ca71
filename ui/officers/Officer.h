#pragma once

#include <string>

#include "platform/engine/Sprite.h"

struct _GameAdjutant;

// How screens show an officer.

// His head, 84 points wide.
std::string officerIcon(uint32_t id);
// In the colour of his quality.
std::string markedName(const _GameAdjutant& officer);
// The flag of a rare one, or none.
void showQuality(const engine::Ref<engine::Sprite>& flag, int32_t quality);

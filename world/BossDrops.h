#pragma once

#include <cstdint>
#include <span>

#include "model/GameRandom.h"

// What bosses leave behind. A beaten boss draws once from each of four lists, and an entry is as likely in all of
// them: props, goods, ship parts, and props again. An id of 0 is nothing.
struct BossDrop {
    int32_t percent;
    NPCDrop things[4];
};
// Empty for a boss who leaves nothing.
std::span<const BossDrop> bossDrops(uint32_t boss);

#pragma once

#include <cstdint>
#include <vector>

#include "model/GameRandom.h"

// What a beaten boss may leave behind. He draws once from each of four lists: treasure maps, goods, ship parts, and
// building plans. An entry is equally likely in all of them, and an id of 0 is nothing.
struct BossDrop {
    int32_t percent;
    NPCDrop things[4];
};
// None for a boss who leaves nothing.
std::vector<BossDrop> bossDrops(uint32_t boss);

#pragma once

#include <cstdint>
#include <vector>

#include "world/PirateShip.h"

// Four patrols between the eight islands around the player, in place of pirates.
class RefreshMineNpc {
public:
    static PirateSlots refreshPirates();
    // Those eight, in a new order each time.
    static std::vector<int32_t> generateNearIslands();
};

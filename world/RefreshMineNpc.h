#pragma once

#include <cstdint>
#include <vector>

#include "world/PirateShip.h"

// Four patrols between the eight islands around the player, in place of pirates.
class RefreshMineNpc {
public:
    static RefreshMineNpc* singleton();

    PirateSlots refreshPirates();

    // --- The islands around the player, in a new order each time ---
    void generateNearIslands();
    bool isNear(int32_t island) const;
    // The first of them to which nobody sails, and from which nobody comes; -1 when there is none.
    int32_t findUniqueDestID() const;
    int32_t findUniqueSrcID() const;

private:
    std::vector<int32_t> nearIslands;
};

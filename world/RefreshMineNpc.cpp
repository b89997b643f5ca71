/*
 * Sends out up to four patrols among the islands next to the player, who is found by his nearest
 * island. Outside the mine areas the list is empty.
 */
#include "world/RefreshMineNpc.h"

#include <algorithm>

#include "controller/MineCommands.h"
#include "foundation/Chance.h"
#include "world/MineNpcShip.h"
#include "world/MineRecords.h"
#include "world/ResourceFight.h"

// Islands are numbered in rows of ten. Near island 9, row 0 and column 9 give the corner 7, so the
// block is 7 to 9, 17 to 19 and 27 to 29. The nearest is always inside it, so exactly eight
// remain.
std::vector<int32_t> RefreshMineNpc::generateNearIslands() {
    constexpr int32_t row = 10;
    const int32_t nearest = std::clamp(mineDesk().getPlayerNearestIslandID(), 0, islandsPerGrade - 1);
    // Three by three of them. At the edge the player isn't in the middle.
    const auto first = [](int32_t place) { return std::clamp(place - 1, 0, row - 3); };
    const int32_t corner = first(nearest / row) * row + first(nearest % row);

    std::vector<int32_t> islands;
    for (int32_t i = 0; i < 9; ++i) {
        const int32_t island = corner + i / 3 * row + i % 3;
        if (island != nearest) islands.push_back(island);
    }
    shuffle(islands);
    return islands;
}

PirateSlots RefreshMineNpc::refreshPirates() {
    constexpr int32_t patrols = 4;
    PirateSlots ships;
    if (ResourceFight::singleton()->getAtGrade() == _mineIslandNone) return ships;
    const std::vector<int32_t> islands = generateNearIslands();
    // Patrol 0 takes islands 0 and 4 of the shuffled list, patrol 3 takes 3 and 7, so no two share
    // one.
    for (int32_t slot = 0; slot < patrols; ++slot) {
        const auto ship = engine::make<MineNpcShip>();
        // Without guards there is nobody who could sail.
        if (!ship->setOut(islands[size_t(slot)], islands[size_t(slot + patrols)])) break;
        ship->tag = slot;
        ships.push_back(ship);
    }
    return ships;
}

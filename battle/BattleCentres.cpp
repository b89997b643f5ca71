/*
 * Finds the place of a battle by sea and kind of foe in a small table, and offers the whole table
 * as battleCentres.
 */
#include "battle/BattleCentres.h"

#include <algorithm>

namespace {

// A boss is fought where everybody is, unless his sea has a row for bosses.
constexpr BattleCentre centres[] = {
    {1, BattleCentre::anyone, {6510, 1320}}, {2, BattleCentre::anyone, {3760, 2925}},
    {4, BattleCentre::anyone, {4996, 4365}}, {5, BattleCentre::anyone, {2286, 1743}},
    {6, BattleCentre::anyone, {4017, 1946}}, {7, BattleCentre::anyone, {3600, 2656}},
    {8, BattleCentre::anyone, {6368, 1784}}, {9, BattleCentre::anyone, {3633, 3527}},
    {9, BattleCentre::boss, {3896, 1582}},   {9, BattleCentre::worldBoss, {4074, 1214}},
};

} // namespace

const std::span<const BattleCentre> battleCentres = centres;

engine::Point battleCentre(uint32_t sea, BattleCentre::Against against) {
    // The row for this very kind comes first, then the common one: a boss in sea 9 gives {3896,
    // 1582}, one in sea 1 falls back to {6510, 1320}.
    for (const BattleCentre::Against row : {against, BattleCentre::anyone}) {
        const auto centre =
            std::ranges::find_if(centres, [&](const auto& each) { return each.sea == sea && each.against == row; });
        if (centre != std::end(centres)) return centre->place;
    }
    return {};
}

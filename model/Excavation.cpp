/*
 * Runs a treasure dig on a grid of tiles, which the constructor lays out once.
 * tryToMoveOffsetColRow tells what a step would meet, moveOffsetColRow takes the step and hands
 * the tile to the method for its kind, and checkFinishCondition tells whether the dig goes on. The
 * counters of what is left start from the tiles really placed and fall as these are entered.
 */
#include "model/Excavation.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "model/Adventure.h"
#include "model/Player.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "model/TreasureMgr.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Random.h"

namespace {

// Smaller crews lose one sailor in a trap, greater ones a twentieth.
constexpr int64_t smallCrew = 40;

constexpr struct {
    int32_t dx, dy;
} steps[] = {{1, 0}, {-1, 0}, {0, 1}, {0, -1}};

bool isGround(int32_t column, int32_t row) {
    return column >= 0 && column < Excavation::columns && row >= 0 && row < Excavation::rows;
}

} // namespace

Excavation::Excavation(const TreasureMap& map) : treasureID(map.getTreasureID()) {
    randomizeTiles(map.calExcavation());
}

void Excavation::randomizeTiles(const TreasureMap::Ground& ground) {
    // The ship's tile and the treasure's are taken.
    int64_t free = int64_t(tiles.size()) - 2;
    // Rocks are served first, then traps, then boxes, each with at most what is still free. Of 20
    // tiles 18 are free, so 12 stones, 5 traps and 4 boxes become 12, 5 and 1, and the treasure
    // still finds its tile.
    const auto takeTiles = [&](int64_t number) {
        const int64_t taken = std::clamp<int64_t>(number, 0, free);
        free -= taken;
        return taken;
    };
    rocksLeft = takeTiles(ground.stones);
    trapsLeft = takeTiles(ground.traps);
    boxesLeft = takeTiles(int64_t(ground.boxes.size()));

    auto tile = tiles.begin() + 1;
    tile = std::fill_n(tile, int64_t(rocksLeft), Tile{rock});
    tile = std::fill_n(tile, int64_t(trapsLeft), Tile{trap});
    for (int64_t i = 0; i < boxesLeft; ++i) {
        const TreasureMap::_ExcavateBox& content = ground.boxes[size_t(i)];
        *tile++ = {box, content.goodsID, content.propID, 0, content.quantity};
    }
    *tile = {treasure, 0, 0, treasureID, 1};

    // Starts at 1, so the ship's tile stays in place. Each tile is swapped with itself or a later
    // one; with 20 tiles the first swap picks from 1 to 19.
    for (size_t i = 1; i < tiles.size(); ++i) {
        std::swap(tiles[i], tiles[i + engine::random32() % (tiles.size() - i)]);
    }
}

const Excavation::Tile& Excavation::getTileAtIndex(int32_t index) const {
    return getTileAtColRow(index % columns, index / columns);
}

const Excavation::Tile& Excavation::getTileAtColRow(int32_t atColumn, int32_t atRow) const {
    static const Tile nothing;
    return isGround(atColumn, atRow) ? tiles[size_t(atColumn + columns * atRow)] : nothing;
}

// --- Moving ---

int32_t Excavation::tryToMoveOffsetColRow(int32_t dx, int32_t dy) const {
    // Widened to 64 bits, since abs of the lowest 32-bit number would overflow. The length is
    // tested first, so the sums after it add 1 at most.
    if (std::abs(int64_t{dx}) + std::abs(int64_t{dy}) != 1 || !isGround(column + dx, row + dy)) return -1;
    switch (getTileAtColRow(column + dx, row + dy).kind) {
    case dug: return -2;
    case rock: return numBombs > 0 ? 1 : -3;
    case trap: return 2;
    default: return 0;
    }
}

Excavation::Move Excavation::moveOffsetColRow(int32_t dx, int32_t dy) {
    // A refused step and a step onto plain ground both give an empty Move; tryToMoveOffsetColRow
    // tells them apart.
    if (tryToMoveOffsetColRow(dx, dy) < 0) return {};
    tiles[size_t(column + columns * row)].kind = dug;
    column += dx;
    row += dy;
    const Tile entered = std::exchange(tiles[size_t(column + columns * row)], {});
    switch (entered.kind) {
    case treasure: return digTreasure();
    case box: return openBox(entered);
    case rock: return blastRock();
    case trap: return stepIntoTrap();
    default: return {};
    }
}

Excavation::Move Excavation::digTreasure() {
    // Counted even when the treasure is unknown, so that the dig can end.
    treasuresLeft -= 1;
    const Treasure* found = TreasureMgr::singleton()->getTreasureWithID(treasureID);
    if (!found) return {treasure, int32_t(treasureID)};
    Adventure::winTreasure(*found);
    return {treasure, int32_t(treasureID), int32_t(found->getExp()), int32_t(found->getReputation())};
}

Excavation::Move Excavation::openBox(const Tile& tile) {
    boxesLeft -= 1;
    if (tile.goodsID) {
        player().addCargo(tile.goodsID, tile.quantity, 0);
        // What the bag does not take was not found.
    } else if (!player().addProperty(tile.propID, false, tile.quantity)) {
        return {box};
    }
    return {box, int32_t(tile.goodsID), int32_t(tile.propID), tile.quantity};
}

Excavation::Move Excavation::blastRock() {
    // Can't fall below 0, because a step onto a rock without a bomb was refused with -3.
    numBombs -= 1;
    rocksLeft -= 1;
    AchieveStatistics::singleton()->AccumulateUsingBomb(1);
    return {rock};
}

Excavation::Move Excavation::stepIntoTrap() {
    trapsLeft -= 1;
    Fleet& fleet = player().getFleet();
    const int64_t crew = fleet.getSailorMax();
    // The share goes by the full crew, the limit by the sailors aboard: with room for 100 the trap
    // takes 5, but only 3 if no more are left.
    const int64_t loss = std::min(fleet.getSailor(), crew < smallCrew ? 1 : crew / 20);
    if (SkillTotalMgr::forPlayer(skills::digging, float(loss)) < 0) return {trap, 1};
    fleet.addSailor(-loss);
    return {trap, 0, int32_t(loss)};
}

// Gives -1 without sailors, 1 with the treasure found, -2 when edges and dug tiles shut the ship
// in, and 0 while the dig goes on. The sailors are asked first, so losing the last one outweighs a
// treasure found.
int32_t Excavation::checkFinishCondition() const {
    if (player().getFleet().getSailor() <= 0) return -1;
    if (treasuresLeft == 0) return 1;
    // A rock without a bomb is a way on, too: bombs can be bought.
    const bool wayOn = std::ranges::any_of(steps, [&](const auto& step) {
        const int32_t answer = tryToMoveOffsetColRow(step.dx, step.dy);
        return answer != -1 && answer != -2;
    });
    return wayOn ? 0 : -2;
}

#pragma once

#include <array>
#include <cstdint>

#include "foundation/Held.h"
#include "model/TreasureMap.h"

// A small dig on 6 x 5 tiles. The player steps from tile to tile, opens boxes, blasts rocks, loses sailors in
// traps, and wins when he has the treasure.
class Excavation {
public:
    static constexpr int32_t columns = 6, rows = 5;

    enum TileKind : int32_t { empty, treasure, box, rock, trap, dug };
    // A box holds goods or a prop.
    struct Tile {
        TileKind kind = empty;
        uint32_t goodsID = 0, propID = 0, treasureID = 0;
        int32_t quantity = 0;
    };
    // What a step brought, by the kind of the tile:
    //   treasure: its id, the experience, the reputation;
    //   box: the goods or 0, the prop or 0, how many;
    //   trap: 1 when a skill saved the crew, the sailors lost.
    struct Move {
        TileKind kind = empty;
        int32_t id = 0, value = 0, amount = 0;
    };

    explicit Excavation(const TreasureMap& map);

    // Indexes run along the rows. Beyond the ground there is nothing.
    const Tile& getTileAtIndex(int32_t index) const;
    const Tile& getTileAtColRow(int32_t column, int32_t row) const;

    // 0 free; 1 a rock and a bomb for it; 2 a trap; -1 no such step; -2 dug already; -3 a rock and no bomb.
    int32_t tryToMoveOffsetColRow(int32_t dx, int32_t dy) const;
    Move moveOffsetColRow(int32_t dx, int32_t dy);
    // 0 it goes on; 1 the treasure is found; -1 no sailors are left; -2 there is no way on.
    int32_t checkFinishCondition() const;

    uint32_t getTreasureID() const { return treasureID; }
    int64_t getNumBombs() const { return numBombs; }
    void addBomb(int32_t number) { numBombs += number; }
    int64_t getTreasuresLeft() const { return treasuresLeft; }
    int64_t getBoxesLeft() const { return boxesLeft; }
    int64_t getTrapsLeft() const { return trapsLeft; }
    int64_t getRocksLeft() const { return rocksLeft; }

private:
    void randomizeTiles(const TreasureMap::Ground& ground);
    Move digTreasure();
    Move openBox(const Tile& tile);
    Move blastRock();
    Move stepIntoTrap();

    uint32_t treasureID;
    Count numBombs = 3;
    Count treasuresLeft = 1, boxesLeft, trapsLeft, rocksLeft;
    int32_t column = 0, row = 0;
    std::array<Tile, columns * rows> tiles{};
};

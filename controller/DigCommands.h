#pragma once

#include <cstdint>
#include <string>

#include "model/Excavation.h"
#include "platform/engine/Geometry.h"

// What exploring the sea has brought.
struct _GameExploration {
    // 2 a dig begins; 1 supply was found; 0 nothing; -1 coins short; -2 missed the spot of a treasure map; -3 the
    // player's officer does not know enough to dig there.
    int32_t result = 0;
    int64_t supply = 0;
    // Whose map led to the dig.
    std::string treasure;
};

// What the ground of a dig still hides.
struct _GameDigTotal {
    int64_t treasures = 0, boxes = 0, traps = 0;
    // The player's.
    int64_t bombs = 0;
    // Treasures that he has found in this challenge.
    int32_t foundInChallenge = 0;
};

// Exploring the sea, and digging up what a treasure map leads to. Without a dig there is nothing to see or to do there.
class DigCommands {
public:
    // In coins, before the officer's skill.
    int64_t coinForExploring() const;
    _GameExploration exploreAtSea(engine::Point point);

    // --- The ground ---
    Excavation::TileKind GameDigDataAtColRow(int32_t column, int32_t row) const;
    _GameDigTotal GameDigDataTotalInExcavate() const;
    // The challenge has begun another dig: its screen shows it.
    void refreshExcavate();

    // --- Steps, to a neighbour ---
    // 0 free; 1 a rock and a bomb for it; 2 a trap; -1 no such step; -2 dug already; -3 a rock and no bomb.
    int32_t digTryToMoveOffsetColRow(int32_t dx, int32_t dy) const;
    Excavation::Move digMoveOffsetColRow(int32_t dx, int32_t dy);
    // 0 it goes on; 1 the treasure is found; -1 no sailors are left; -2 there is no way on; -5 there is no dig.
    int32_t checkExcavationFinish() const;
    // Without sailors he drifts back to the city.
    void quitExcavation();

    // --- Bombs ---
    // In gold.
    static constexpr int32_t costForBuyBomb() { return 12; }
    // 0 bought; -1 gold short; -2 there is no dig.
    int32_t BuyBombInExcavation();
};

DigCommands& digDesk();

#pragma once

#include <cstdint>
#include <string>

#include "model/Excavation.h"
#include "platform/engine/Geometry.h"

// What exploring the sea brings. He may miss the spot of his treasure map, or have no officer who can read it.
namespace exploreAnswers {
enum : int32_t { nothing = 0, supply = 1, dig = 2, coinsShort = -1, missed = -2, cantReadMap = -3 };
}

// What lies where he wants to dig.
namespace stepAnswers {
enum : int32_t { free = 0, rock = 1, trap = 2, noStep = -1, dugAlready = -2, rockWithoutBomb = -3 };
}

// How a dig stands.
namespace digAnswers {
enum : int32_t { goesOn = 0, treasureFound = 1, noSailors = -1, noWayOn = -2, noDig = -5 };
}

// To who wants a bomb.
namespace bombAnswers {
enum : int32_t { bought = 0, goldShort = -1, noDig = -2 };
}

// What exploring the sea has brought.
struct _GameExploration {
    // One of `exploreAnswers`.
    int32_t result = exploreAnswers::nothing;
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
    // One of `stepAnswers`.
    int32_t digTryToMoveOffsetColRow(int32_t dx, int32_t dy) const;
    Excavation::Move digMoveOffsetColRow(int32_t dx, int32_t dy);
    // One of `digAnswers`.
    int32_t checkExcavationFinish() const;
    // Without sailors he drifts back to the city.
    void quitExcavation();

    // --- Bombs ---
    // In gold.
    static constexpr int32_t costForBuyBomb() { return 12; }
    // One of `bombAnswers`.
    int32_t BuyBombInExcavation();
};

DigCommands& digDesk();

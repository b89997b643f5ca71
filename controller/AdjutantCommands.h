#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

struct _GameAdjutant {
    uint32_t id = 0;
    std::string name;
    engine::Color color;
    // 1 to 4.
    int32_t quality = 0;
    int64_t level = 0, curExp = 0, maxExp = 0;
    int64_t military = 0, trade = 0, explore = 0;
    int64_t loyal = 0, salary = 0, price = 0;
    int32_t evaluation = 0;
    // 0 is an empty slot.
    std::array<int32_t, 3> skills{};
};

// A pay day.
struct _GameAdjutantPaySalary {
    enum Outcome : int32_t { paid, unpaid, left };

    Outcome outcome = paid;
    std::string name;
    int32_t salary = 0;
    // After it; 0 for one who left.
    int32_t loyalty = 0;
};

struct _GameAdjutantLevelUp {
    uint32_t adjutantID = 0;
    std::string name;
    int32_t level = 0, levelsGained = 0;
    int32_t militaryGained = 0, tradeGained = 0, exploreGained = 0;
};

struct _GameAdjutantAddExp {
    std::string name;
    int32_t experience = 0;
};

// The player's officers.
class AdjutantCommands {
public:
    // The one whom the player appointed.
    _GameAdjutant gameAdjutantInFleet() const;
};

#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"

namespace engine {
class Value;
}

// A collectible rarity, and how many of it the player owns. Some act in battle and are used up there.
class Treasure {
public:
    static constexpr int32_t mostOwned = 99;

    explicit Treasure(const engine::Value& row);

    uint32_t id = 0;
    std::string name, description, icon;
    Count grade;
    // What digging it up brings: experience for the adjutant, and reputation.
    Count exp, reputation;
    Count costGold, coinPrice, repPrice;
    // What it does in battle: 1 attack, 2 defence, 3 hull, 4 sailors, 5 evasion; 0 nothing. And how strongly, 1 to
    // 3.
    int32_t fightType = 0, fightGrade = 0;

    Count numOfObtained;
    // The number came back with a record.
    bool restored = false;
};

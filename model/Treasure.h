#pragma once

#include <algorithm>
#include <cstdint>
#include <string>

#include "foundation/Held.h"

namespace engine {
class Value;
}

// A collectible rarity, and how many of it the player owns. Some act in battle and are used up there.
class Treasure {
public:
    static constexpr int64_t mostOwned = 99;

    explicit Treasure(const engine::Value& row);

    uint32_t getID() const { return id; }
    const std::string& getName() const { return name; }
    const std::string& getDescription() const { return description; }
    const std::string& getIcon() const { return icon; }
    // What digging it up brings: experience for the adjutant, and reputation.
    int64_t getExp() const { return exp; }
    int64_t getReputation() const { return reputation; }
    // What finding its map costs in gold, and what it sells for.
    int64_t getCostGold() const { return costGold; }
    int64_t getCoinPrice() const { return coinPrice; }
    int64_t getRepPrice() const { return repPrice; }
    // What it does in battle: 1 attack, 2 defence, 3 hull, 4 sailors, 5 evasion; 0 nothing. And how strongly, 1 to
    // 3.
    int32_t getFightType() const { return fightType; }
    int32_t getFightGrade() const { return fightGrade; }

    int64_t getNumOfObtained() const { return numOfObtained; }
    void setNumOfObtained(int64_t number) { numOfObtained = std::min(number, mostOwned); }
    // The number came back with a record.
    bool isRestored() const { return restored; }
    void setRestored(bool on) { restored = on; }

private:
    uint32_t id;
    std::string name, description, icon;
    Count exp, reputation;
    Count costGold, coinPrice, repPrice;
    int32_t fightType, fightGrade;
    Count numOfObtained;
    bool restored = false;
};

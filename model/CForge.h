#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"

namespace engine {
class Value;
}

class Ship;

// One step of a ship type's strengthening: its price, its chance and its gains.
class CForgeData {
public:
    explicit CForgeData(const engine::Value& row);

    // The ship type.
    uint32_t getID() const { return id; }
    // The forge level that it leads to, 1 to 5.
    int64_t getLevel() const { return level; }
    // In coins, and for the higher levels in gold.
    int64_t getCost() const { return cost; }
    int64_t getCostGold() const { return costGold; }
    bool isForGold() const { return level > 3; }
    // The chance in percent, and the extra gold that makes it certain.
    int64_t getRate() const { return rate; }
    int64_t getGold() const { return gold; }
    const _AppendAttrib& getGains() const { return gains; }

private:
    uint32_t id;
    Count level, cost, costGold, rate, gold;
    _AppendAttrib gains;
};

enum class EForgeResult { Forged, AtTheTop, CoinsShort, GoldShort, Failed, NoSuchLevel, ShipDamaged };

// The forge: strengthens a ship level by level, for coins at first and for gold later. A failed attempt costs the
// price all the same.
class CForge {
public:
    static CForge* singleton();

    void InitForgeData(const engine::Value& data);
    // None when the ship type has no such level.
    const CForgeData* FindForgeData(uint32_t shipTypeID, int64_t level) const;

    // Of the player's ship at that index. A sure attempt costs extra gold.
    EForgeResult ForgeShip(int32_t shipIndex, bool sure);

private:
    static void OnForgeSuccess(Ship* ship, const CForgeData& step);
    static void ForgeCost(const CForgeData& step);

    // By ship type.
    std::map<uint32_t, std::vector<CForgeData>> steps;
};

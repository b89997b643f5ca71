#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "foundation/Global.h"
#include "model/Attributes.h"
#include "platform/engine/Geometry.h"
#include "world/OtherPlayers.h"

class Adjutant;
class City;
class Property;
class Ship;
class ShipBase;
class Treasure;

// What the controller shows of the game: screens never hold an object of the model, they get flat records by
// value. What does not exist is shown by a record with the id 0.

// --- The player ---

struct _GameDate {
    // Since the game began.
    uint32_t days = 0;
    uint32_t month = 0, day = 0;
    // 1 to 4.
    uint32_t season = 0;
};

struct _GamePlayer {
    int64_t roleID = 0;
    int64_t coins = 0, gold = 0, reputation = 0;
    // Of his ship on the sea map.
    engine::Point position;
    _Direction direction = _DirectionUp;
};

struct _GameFleet {
    int64_t burdenMax = 0, burden = 0;
    int64_t supplyMax = 0, supply = 0;
    int64_t sailorMax = 0, sailor = 0;
    int64_t durableMax = 0, durable = 0;
};

// --- Ships ---

// A type of ship.
struct _GameBoat {
    uint32_t id = 0;
    int32_t imageID = 0;
    std::string name;
    int32_t socketNum = 0;
    _AppendAttrib attributes;
    // Wood, iron, copper, lead, tin, silver.
    std::array<int32_t, 6> materials{};
    // 1 in front, 2 at the sides, 3 both.
    int32_t guns = 0;
    int64_t price = 0;
};

// A ship that the player owns: its own attributes and price in place of those of its type.
struct _GameShip : _GameBoat {
    // -1 while it stays in port.
    int32_t indexInFleet = -1;
    int64_t curDurable = 0;
    int64_t forgeLevel = 0;
    int64_t salePrice = 0;
};

// --- Cities ---

struct _GameCity {
    static constexpr int32_t investmentStep = 15000;

    uint32_t id = 0;
    std::string name, description, spriteName;
    int32_t type = 0, district = 0;
    // On the sea map, and as shares of the area map.
    engine::Point position, port, posInChart;
    // The player has discovered it.
    bool shown = false;
    int64_t boom = 0, grade = 0, reputation = 0;
    int64_t totalInvestment = 0, maxInvestment = 0;

    // Its screen. There is no building below 0.
    engine::Point trade, shipyard, pub, government;
    int32_t backgroundID = 0;
    // Names the buildings.
    std::string buildings;

    // In fashion there; 0 where there is none.
    struct HotGoods {
        uint32_t id = 0;
        int64_t restDays = 0;
    };
    std::array<HotGoods, 2> hotGoods;
};

// --- What the player collects ---

struct _GameProp {
    uint32_t id = 0;
    bool notForSale = false;
    // A _PropertyType.
    int32_t kind = 0;
    std::string name, description, icon, produceArea;
    int64_t salePrice = 0;
    // Of a stack.
    int64_t count = 0;

    // Of a treasure map: where the treasure lies, what the player is told, and what he needs to dig it up.
    uint32_t mapID = 0, treasureID = 0;
    engine::Point position, search;
    int64_t requiredExplore = 0;
};

struct _GameTreasure {
    uint32_t id = 0;
    std::string name, description, icon;
    bool owned = false, restored = false;
    int64_t coinPrice = 0, repPrice = 0;
    // What it does in battle; empty for nothing.
    std::string fightEffect;
};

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

// --- The challenges' leader board ---

// The player's neighbour on it, and its leader.
struct _GCChallengeInfo {
    std::string name;
    int32_t score = 0;
    std::string leader;
    int32_t leaderScore = 0, leaderRank = 0;
};

// --- What screens ask for ---

struct _GameChallenge {
    uint32_t id = 0;
};

// --- Notices of the model ---

// An adjutant's pay day.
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

// A side's skill in a battle: 1 the player's, 2 the enemy's.
struct _skillUse {
    int32_t camp = 0;
    uint32_t skillID = 0;
};

struct _updateSkillCountDownInfo {
    float seconds = 0;
    int32_t camp = 0;
};

// A new version of the app: 1 the player may go on without it, 2 he may not.
struct _updataInfo {
    int32_t upgrade = 0;
    std::string address;
};

// --- From the model's objects; none gives an empty record ---

_GameBoat viewOf(const ShipBase* type);
_GameShip viewOf(const Ship* ship);
_GameCity viewOf(const City* city);
_GameProp viewOf(const Property* prop);
_GameTreasure viewOf(const Treasure* treasure);
_GameAdjutant viewOf(const Adjutant* adjutant);

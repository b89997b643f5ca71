#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>

#include "foundation/Held.h"
#include "model/Attributes.h"

namespace engine {
class Value;
}

// A type of ship, one row of the game's ship table: what a new ship starts with, what it costs, and how far the
// luck of a shipyard can raise it.
class ShipBase {
public:
    explicit ShipBase(const engine::Value& row);

    static void initWithDictionary(const engine::Value& data);
    static const ShipBase* GetShipBase(uint32_t id);
    static const std::map<uint32_t, ShipBase>& ShipBasePool() { return pool; }
    // Supply that a sailor eats in a day.
    static constexpr int32_t consume = 1;

    uint32_t getID() const { return id; }
    int32_t getImageID() const { return imageID; }
    const std::string& getName() const { return name; }
    int32_t getType() const { return type; }
    int32_t getSocketNum() const { return socketNum; }
    int64_t getShipPrice() const { return shipPrice; }
    // Of the blueprint: a quarter of the ship's.
    int64_t GetPaperPrice() const { return shipPrice / 4; }
    int64_t getReputation() const { return reputation; }
    // The maxima of a new ship.
    const _AppendAttrib& getAttributes() const { return attributes; }

    // --- Battle ---
    int32_t getRangeMin() const { return rangeMin; }
    int32_t getAngle() const { return angle; }
    float getSecondsPerAttack() const { return secondsPerAttack; }
    float getSecondsPerHand() const { return secondsPerHand; }
    // Where its guns stand.
    bool getFront() const { return front; }
    bool getSide() const { return side; }

    // --- Building one from its blueprint ---
    // The uninvited guest, whom all captains fight together.
    static constexpr uint32_t worldBoss = 534901;
    // Of the goods from 2001 on: wood, iron, copper, lead, tin, silver.
    static constexpr uint32_t firstMaterial = 2001;
    static constexpr uint32_t numOfMaterials = 6;
    using Materials = std::array<int32_t, numOfMaterials>;
    const Materials& getMaterials() const { return materials; }
    // What one stroke of luck adds to an attribute.
    struct Bonus {
        int32_t minimum = 0, maximum = 0;
    };
    // Attack, defense, speed, durable, burden, supply.
    const std::array<Bonus, 6>& getBonuses() const { return bonuses; }

private:
    static std::map<uint32_t, ShipBase> pool;

    uint32_t id;
    int32_t imageID;
    std::string name;
    int32_t type, socketNum;
    Count shipPrice, reputation;
    int32_t rangeMin, angle;
    float secondsPerAttack, secondsPerHand;
    bool front, side;
    _AppendAttrib attributes;
    Materials materials;
    std::array<Bonus, 6> bonuses;
};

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

    // Of the blueprint: a quarter of the ship's.
    int64_t GetPaperPrice() const;

    uint32_t id = 0;
    int32_t imageID = 0;
    std::string name;
    int32_t type = 0;
    int32_t socketNum = 0;
    Count shipPrice, reputation;

    // Battle.
    int32_t rangeMin = 0, angle = 0;
    float secondsPerAttack = 0, secondsPerHand = 0;
    bool front = false, side = false;

    _AppendAttrib attributes;

    // Goods 2001 to 2006 that a shipyard needs: wood, iron, copper, lead, tin, silver.
    std::array<int32_t, 6> materials{};
    // What one stroke of luck adds while it is built: attack, defense, speed, durable, burden, supply. A table may
    // give the two ends in either order.
    struct Bonus {
        int32_t minimum = 0, maximum = 0;
    };
    std::array<Bonus, 6> bonuses{};

private:
    static std::map<uint32_t, ShipBase> pool;
};

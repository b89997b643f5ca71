#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "foundation/Held.h"
#include "model/Attributes.h"

// What the server tells of other players, as records. Their fleets sail the sea as merchants do, hold mine islands,
// and are fought like any other.

// How its messages call a ship's attributes.
inline constexpr AttributeColumns wireAttributes{"attack",  "defense", "speed",  "range",
                                                 "durable", "burden",  "sailor", "supply"};

struct _aPlayerShip {
    // Its type; 0 is no ship.
    uint32_t id = 0;
    Count forgeLevel;
    _AppendAttrib attributes;
};

// The officer who leads the fleet.
struct _MineAdjutant {
    uint32_t id = 0;
    Count level, military, trade, explore;
    std::array<int32_t, 3> skills{};
};

// A friend's, whom the screens show whole.
struct _DBAdjutant : _MineAdjutant {
    std::string name;
    int32_t curExp = 0, maxExp = 0;
    int32_t loyal = 0, salary = 0, price = 0;
};

// A friend from the social platform, with what he shows to visitors.
struct _visitFriend {
    std::string platformID;
    // By their places in his fleet.
    std::array<_aPlayerShip, 3> ships;
    _DBAdjutant adjutant;
    std::array<uint32_t, 10> treasures{};
    int32_t honorID = 0;
    int32_t vip = 0;
};

// One of the captains with the most achievements.
struct _AchieveTopPlayer {
    int64_t roleID = 0;
    std::string name;
    // The text of his title.
    std::string honor;
    int32_t vip = 0;
    // The flagship first.
    std::vector<_aPlayerShip> ships;
    // Of his officer.
    Count military;
    std::array<int32_t, 3> skills{};
};

#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "model/Attributes.h"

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

struct _GameFleet {
    int64_t burdenMax = 0, burden = 0;
    int64_t supplyMax = 0, supply = 0;
    int64_t sailorMax = 0, sailor = 0;
    int64_t durableMax = 0, durable = 0;
};

// The types of ships, the player's own, and those that sail with him.
class ShipCommands {
public:
    _GameBoat gameBoatWithID(uint32_t shipTypeID) const;
    _GameShip gameShipAtIndex(int32_t index) const;

    // --- The fleet ---
    _GameFleet gameFleet() const;
    int32_t numOfShipInFleet() const;
    _GameShip gameShipInFleetAtIndex(int32_t index) const;
};

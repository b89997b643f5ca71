#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "platform/engine/Geometry.h"

// The sea areas between which a fleet can be conveyed for gold, as the world map lists them.
enum _MapList : int32_t {
    North_Sea,
    Mediterranean,
    North_Atlantic,
    Caribbean,
    South_Atlantic,
    South_Pacific,
    North_Pacific,
    East_Asia,
};
constexpr std::size_t numberOfMapLists = 8;

// Where the fleet appears. Read from the game's tables when somebody first asks.
class MapConveyPoint {
public:
    static const MapConveyPoint* singleton();
    MapConveyPoint();

    // (0, 0) for an area that is none.
    engine::Point getPointByMapName(_MapList from, _MapList to) const;

private:
    std::vector<std::array<engine::Point, numberOfMapLists>> rows;
};

// What it costs, in gold.
class MapConveyMoney {
public:
    static const MapConveyMoney* singleton();
    MapConveyMoney();

    // 0 for an area that is none.
    uint32_t getMoneyByMapName(_MapList from, _MapList to) const;

private:
    std::vector<std::array<uint32_t, numberOfMapLists>> rows;
};

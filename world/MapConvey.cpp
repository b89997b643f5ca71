/*
 * Loads two tables about conveying a fleet between sea areas and answers lookups for the arrival
 * point and the price. Each singleton reads its table once, in its constructor, and only serves
 * lookups afterwards. A row stands for the area of departure and is found by its position, a
 * column for the destination and is found by its name, so the column names must keep the order of
 * the enum.
 */
#include "world/MapConvey.h"

#include <string>

#include "foundation/CSlkReader.h"
#include "foundation/Encode.h"
#include "foundation/Lookup.h"
#include "platform/engine/Number.h"

namespace {

constexpr const char* columns[numberOfMapLists] = {"North_Sea",     "Mediterranean",  "North_Atlantic",
                                                   "Caribbean",     "South_Atlantic", "South_Pacific",
                                                   "North_Pacific", "East_Asia"};

// With one row for each area from which the fleet comes.
template <class ReadRow>
void readTable(const char* name, ReadRow readRow) {
    CSlkReader table;
    if (!table.ReadFromFile(Encode::singleton()->checkedPath(name))) return;
    for (uint32_t line = 2; table.GotoNextLine(line) != 2; ++line) {
        if (table.GotoNextLine(line) == 0) readRow(table);
    }
}

// "x,y"; a number by itself stands for both.
engine::Point pointOf(const std::string& cell) {
    // Without a comma, find gives npos, and npos + 1 wraps to 0, so the whole cell is parsed
    // again: "80" becomes (80, 80).
    return {engine::parseFloat(cell), engine::parseFloat(cell.substr(cell.find(',') + 1))};
}

template <class Rows>
auto cellAt(const Rows& rows, _MapList from, _MapList to) {
    const auto* row = elementAt(rows, from);
    const auto* cell = row ? elementAt(*row, to) : nullptr;
    // An area outside the table gives a value-initialized cell, hence the price 0.
    return cell ? *cell : typename Rows::value_type::value_type();
}

} // namespace

const MapConveyPoint* MapConveyPoint::singleton() {
    static const MapConveyPoint points;
    return &points;
}

MapConveyPoint::MapConveyPoint() {
    readTable("slk/map_convey_coordinate.slk", [this](const CSlkReader& table) {
        // The row is appended before its cells are read, so it keeps its place even when a cell is
        // missing.
        auto& row = rows.emplace_back();
        for (size_t to = 0; to < numberOfMapLists; ++to) {
            std::string cell;
            table.GetStringFieldByName(columns[to], cell);
            row[to] = pointOf(cell);
        }
    });
}

engine::Point MapConveyPoint::getPointByMapName(_MapList from, _MapList to) const { return cellAt(rows, from, to); }

const MapConveyMoney* MapConveyMoney::singleton() {
    static const MapConveyMoney costs;
    return &costs;
}

MapConveyMoney::MapConveyMoney() {
    readTable("slk/map_convey_money.slk", [this](const CSlkReader& table) {
        std::array<uint32_t, numberOfMapLists> row{};
        for (size_t to = 0; to < numberOfMapLists; ++to) {
            int32_t gold = 0;
            // A row with a gap drops out.
            if (!table.GetIntFieldByName(columns[to], gold)) return;
            row[to] = uint32_t(gold);
        }
        rows.push_back(row);
    });
}

uint32_t MapConveyMoney::getMoneyByMapName(_MapList from, _MapList to) const { return cellAt(rows, from, to); }

/*
 * Turns a table row into a map of one spot at sea and draws what lies buried there. The tables
 * come in through initExcavationData, which has to run before calExcavation, and all maps share
 * them. calExcavation asks drawBox for one box after another; each box first picks its kind by
 * weight, then a row of that kind.
 */
#include "model/TreasureMap.h"

#include "foundation/Chance.h"
#include "foundation/Format.h"
#include "model/GameRandom.h"
#include "model/Player.h"

using engine::Value;

namespace {

constexpr float discoveryDistance = 200;

Value digTables;

TreasureMap::_ExcavateBox goodsFrom(const Value& row) {
    if (row.isNone()) return {};
    const int32_t quantity = randomIntBetween(row["Minimum"].toInt(), row["Maximum"].toInt());
    return {.goodsID = row["GoodsID"].toUnsigned(), .quantity = quantity};
}

TreasureMap::_ExcavateBox oneProp(const Value& id) {
    return {.propID = id.toUnsigned(), .quantity = id.isNone() ? 0 : 1};
}

// What the bag could not take does not lie there.
TreasureMap::_ExcavateBox drawBox(const Value& rates, int64_t level, bool bagHasRoom) {
    // At level 2 goods and books are weighed by the column RateInLevel2, while maps use the one
    // column Rate at every level.
    const std::string column = StringWithFormat("RateInLevel%d", level);
    const int64_t maps = bagHasRoom ? rates["TreasureMapRate"].toInt() : 0;
    const int64_t books = bagHasRoom ? rates["SkillPropRate"].toInt() : 0;
    switch (weightedIndex({rates["GoodsRate"].toInt(), maps, books})) {
    case 0: return goodsFrom(weightedRow(digTables["Goods"], column));
    case 1: return oneProp(weightedRow(digTables["TreasureMap"], "Rate")["TreasureMapID"]);
    case 2: return oneProp(weightedRow(digTables["SkillProp"], column)["SkillPropID"]);
    default: return {};
    }
}

} // namespace

TreasureMap::TreasureMap(const Value& row)
    : Property(_PropertyTreasureMap, row), treasureID(row["TreasureID"].toUnsigned()), level(row["Type"].toInt()),
      requiredExplore(row["requiredExplore"].toInt()), mapID(row["MapID"].toUnsigned()),
      position{row["PositionX"].toFloat(), row["PositionY"].toFloat()},
      search{row["SearchX"].toFloat(), row["SearchY"].toFloat()}, price(row["Price"].toInt64()) {}

bool TreasureMap::canBeDiscovered(uint32_t seaMapID, engine::Point point) const {
    // Strictly nearer: at exactly 200 the map is not discovered.
    return seaMapID == mapID && getDistanceFrom(point) < discoveryDistance;
}

void TreasureMap::initExcavationData(const Value& data) { digTables = data; }

TreasureMap::Ground TreasureMap::calExcavation() const {
    const Value& rates = digTables["Global"][level - 1];
    Ground ground{rates["NumOfStones"].toInt(), rates["NumOfTraps"].toInt()};
    // The bag itself does not change here, so this counts the places that earlier boxes would
    // fill. With one free place, a prop in the first box leaves 0, and later boxes weigh maps and
    // books with 0.
    int32_t places = player().getPackage().emptySpace();
    for (int32_t i = 0; i < rates["NumOfBoxs"].toInt(); ++i) {
        ground.boxes.push_back(drawBox(rates, level, places > 0));
        if (ground.boxes.back().propID) --places;
    }
    return ground;
}

/*
 * Loads the table of ship types into one shared pool and hands out pointers into it by id. Loading
 * must come before the first ship is built, since a ship of an id not found in the pool stays
 * without attributes and slots.
 */
#include "model/ShipBase.h"

#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"

namespace {

// The order sets which attribute a column fills. The range here is the greatest; the least is read
// on its own.
constexpr AttributeColumns attributeColumns{"Attack",  "Defense", "Speed",  "RangeMax",
                                            "Durable", "Burden",  "Sailor", "Supply"};
// In the order of the goods' ids, so that index 0 belongs to firstMaterial.
constexpr std::array materialColumns{"Wood", "Iron", "Cuprum", "Lead", "Tin", "Silver"};
constexpr std::array bonusColumns{"Attack", "Defense", "Speed", "Durable", "Burden", "Supply"};

} // namespace

std::map<uint32_t, ShipBase> ShipBase::pool;

// The name is made from the id, so the id must stay declared before it: members are initialized in
// the order of their declaration.
ShipBase::ShipBase(const engine::Value& row)
    : id(row["ID"].toUnsigned()), imageID(row["ImageID"].toInt()),
      name(BWLocalizedString(StringWithFormat("SHIP_NAME_%u", id))), type(row["Type"].toInt()),
      socketNum(row["SocketNum"].toInt()), shipPrice(row["Price"].toInt()), reputation(row["Reputation"].toInt()),
      rangeMin(row["RangeMin"].toInt()), angle(row["Angle"].toInt()),
      secondsPerAttack(row["SecondsPerAttack"].toFloat()), secondsPerHand(row["SecondsPerHand"].toFloat()),
      front(row["Front"].toBool()), side(row["Side"].toBool()),
      attributes(attributesFromRow(row, attributeColumns)) {
    for (size_t i = 0; i < materials.size(); ++i) materials[i] = row[materialColumns[i]].toInt();
    for (size_t i = 0; i < bonuses.size(); ++i) {
        // Each bonus has two columns, such as AttackMin and AttackMax.
        const std::string column = bonusColumns[i];
        bonuses[i] = {row[column + "Min"].toInt(), row[column + "Max"].toInt()};
    }
}

void ShipBase::initWithDictionary(const engine::Value& data) {
    if (!data.has("Ship")) return;
    // Ends the life of all types loaded before, and with them each pointer from GetShipBase. Data
    // without ships leaves the pool as it is.
    pool.clear();
    for (const engine::Value& row : data["Ship"].list()) {
        // Of two rows with the same id the first stays, and the second is logged.
        if (!pool.try_emplace(row["ID"].toUnsigned(), row).second) engine::log("ShipBase Input Error");
    }
}

const ShipBase* ShipBase::GetShipBase(uint32_t id) { return lookUp(pool, id); }

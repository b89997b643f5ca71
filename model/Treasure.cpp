/*
 * Builds a treasure from one row of data.
 */
#include "model/Treasure.h"

#include "foundation/Global.h"
#include "platform/engine/Value.h"

// The id has to be set first, as the texts and the icon are named after it: 12 gives
// TREASURE_NAME_12 and treasure-icon-12.png.
Treasure::Treasure(const engine::Value& row)
    : id(row["ID"].toUnsigned()), name(BWLocalizedString(StringWithFormat("TREASURE_NAME_%u", id))),
      description(BWLocalizedString(StringWithFormat("TREASURE_DESC_%u", id))),
      icon(StringWithFormat("treasure-icon-%u.png", id)), exp(row["Exp"].toInt()),
      reputation(row["Reputation"].toInt()), costGold(row["Gold"].toInt()), coinPrice(row["CoinPrice"].toInt()),
      repPrice(row["RepPrice"].toInt()), fightType(row["FightType"].toInt()),
      fightGrade(row["FightGrade"].toInt()) {}

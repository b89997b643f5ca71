/*
 * Loads the part table into a pool keyed by id, from which parts, shops and the player look up
 * types. Reloading destroys the old entries, so pointers from GetPartBase must be fetched again
 * afterwards.
 */
#include "model/PartBase.h"

#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"

namespace {

// Parts carry no supply.
constexpr AttributeColumns attributeColumns{"Attack", "Defense", "Speed", "Range", "Durable", "Burden", "Sailor"};

} // namespace

std::map<uint32_t, PartBase> PartBase::pool;

PartBase::PartBase(const engine::Value& row)
    : id(row["ID"].toUnsigned()), name(BWLocalizedString(StringWithFormat("COMPONENT_NAME_%u", id))),
      type(row["Type"].toInt()), durable(row["SelfDurable"].toInt()),
      attributes(attributesFromRow(row, attributeColumns)),
      growth(attributesFromRow(row, attributeColumns, "", "Add")) {}

void PartBase::initWithDictionary(const engine::Value& data) {
    // Data without a part table leaves the loaded pool alone.
    if (!data.has("Part")) return;
    pool.clear();
    for (const engine::Value& row : data["Part"].list()) {
        // On a duplicate id the first row stays and the later one is logged.
        if (!pool.try_emplace(row["ID"].toUnsigned(), row).second) engine::log("partBase Input Error");
    }
}

const PartBase* PartBase::GetPartBase(uint32_t id) { return lookUp(pool, id); }

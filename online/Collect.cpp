#include "online/Collect.h"

#include "foundation/Global.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

void unlock(_CollectionMaps::Entries& entries, int32_t id, const char* notice, const char* nameKey) {
    const auto [entry, fresh] = entries.try_emplace(id, _CollectionData{.id = id, .status = 0});
    if (entry->second.status != 0) return;
    entry->second.status = 1;
    const std::string name = BWLocalizedString(StringWithFormat(nameKey, id));
    FloatMessage::showContent(StringWithFormat(BWLocalizedString(notice), name));
}

} // namespace

Collect* Collect::singleton() {
    static Collect book;
    return &book;
}

void Collect::SetCityMaps(int32_t id) { unlock(maps.cities, id, "COLLECTION_UNLOCK_CITY", "CITY_NAME_%d"); }
void Collect::SetTreasureMaps(int32_t id) {
    unlock(maps.treasures, id, "COLLECTION_UNLOCK_TREASURE", "TREASURE_NAME_%d");
}
void Collect::SetBoatMaps(int32_t id) { unlock(maps.boats, id, "COLLECTION_UNLOCK_BOAT", "SHIP_NAME_%d"); }
void Collect::SetGoodsMaps(int32_t id) { unlock(maps.goods, id, "COLLECTION_UNLOCK_GOODS", "GOODS_NAME_%d"); }

bool Collect::SetAdjutantMaps(int32_t id) {
    return maps.adjutants.try_emplace(id, _CollectionData{.id = id, .status = 1}).second;
}

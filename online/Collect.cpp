/*
 * Keeps the collection book and turns it into lists of the player's record and back. The setters
 * for cities, treasures, boats and goods share unlock, which marks new entries and shows a single
 * notice; adjutants go past it and are only entered. Saving and loading both walk savedLists, so a
 * new kind of entry needs a row there to be kept.
 */
#include "online/Collect.h"

#include "controller/ChallengeCommands.h"
#include "foundation/Global.h"
#include "foundation/JsonText.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Value;

namespace {

// The lists of the player's record, in their order.
constexpr struct {
    const char* key;
    // Pointers to members, so that the same rows serve the const maps when saving and the others
    // when loading.
    _CollectionMaps::Entries _CollectionMaps::*entries;
} savedLists[] = {
    {"collectionAdjutant", &_CollectionMaps::adjutants}, {"collectionGoods", &_CollectionMaps::goods},
    {"collectionBoat", &_CollectionMaps::boats},         {"collectionCity", &_CollectionMaps::cities},
    {"collectionTreasure", &_CollectionMaps::treasures},
};

// One notice for all that are new.
void unlock(_CollectionMaps::Entries& entries, const std::vector<int32_t>& ids, const char* notice,
            const char* nameKey) {
    std::string names;
    for (const int32_t id : ids) {
        // A new entry starts at 0 and so passes the check below. An id that comes twice in one
        // call is named once, since its status is 1 by the second time.
        _CollectionData& entry = entries.try_emplace(id, _CollectionData{.id = id, .status = 0}).first->second;
        if (entry.status != 0) continue;
        entry.status = 1;
        names += (names.empty() ? "" : ", ") + BWLocalizedString(StringWithFormat(nameKey, id));
    }
    // In a level he has no time to read.
    if (names.empty() || challengeDesk().isInChallenge()) return;
    // In a challenge the entries are unlocked all the same; their notice is dropped, not kept for
    // later.
    FloatMessage::showContent(StringWithFormat(BWLocalizedString(notice), names));
}

} // namespace

Collect* Collect::singleton() {
    static Collect book;
    return &book;
}

void Collect::SetCityMaps(int32_t id) { noteCities({id}); }
void Collect::noteCities(const std::vector<int32_t>& ids) {
    unlock(maps.cities, ids, "COLLECTION_UNLOCK_CITY", "CITY_NAME_%d");
}
void Collect::SetTreasureMaps(int32_t id) {
    unlock(maps.treasures, {id}, "COLLECTION_UNLOCK_TREASURE", "TREASURE_NAME_%d");
}
void Collect::SetBoatMaps(int32_t id) { unlock(maps.boats, {id}, "COLLECTION_UNLOCK_BOAT", "SHIP_NAME_%d"); }
void Collect::SetGoodsMaps(int32_t id) { unlock(maps.goods, {id}, "COLLECTION_UNLOCK_GOODS", "GOODS_NAME_%d"); }

bool Collect::SetAdjutantMaps(int32_t id) {
    // An entry that exists keeps its status and name.
    return maps.adjutants.try_emplace(id, _CollectionData{.id = id, .status = 1}).second;
}

// --- The player's record ---

void Collect::saveCollectDataToJs(JsonText& record) const {
    for (const auto& saved : savedLists) {
        const bool named = saved.entries == &_CollectionMaps::adjutants;
        std::vector<JsonText> list;
        for (const auto& [id, entry] : maps.*saved.entries) {
            list.push_back({
                {"id", entry.id},
                {"collectStatus", entry.status},
                {"name", named && entry.id != 0 ? JsonText(entry.name) : JsonText()},
            });
        }
        record.add(saved.key, list);
    }
}

void Collect::loadCollectDataFromJsDict(const Value& record) {
    for (const auto& saved : savedLists) {
        for (const Value& entry : record[saved.key].list()) {
            // try_emplace leaves entries with the same id alone, so loading merges. To replace the
            // book, call clearAllCollection first. A saved status of 0 stays locked, and unlock
            // can still announce it.
            const int32_t id = entry["id"].toInt();
            (maps.*saved.entries).try_emplace(id, id, entry["collectStatus"].toInt(), entry["name"].text());
        }
    }
}

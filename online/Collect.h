#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

namespace engine {
class Value;
}

class JsonText;

// One thing that the player has met. A status other than 0 means that he may look at it.
struct _CollectionData {
    int32_t id = -1;
    int32_t status = -1;
    // Adjutants have one of their own.
    std::string name;
};

struct _CollectionMaps {
    using Entries = std::map<int32_t, _CollectionData>;

    Entries cities, treasures, adjutants, boats, goods;
};

// The collection book: which cities, treasures, adjutants, ships and goods the player has met. The first meeting
// unlocks the entry and shows a notice.
class Collect {
public:
    static Collect* singleton();

    void SetCityMaps(int32_t id);
    void noteCities(const std::vector<int32_t>& ids);
    void SetTreasureMaps(int32_t id);
    void SetBoatMaps(int32_t id);
    void SetGoodsMaps(int32_t id);
    // Without a notice; the caller adds the name and shows its own. False when the entry was there.
    bool SetAdjutantMaps(int32_t id);

    _CollectionMaps& getCollectionMaps() { return maps; }
    void clearAllCollection() { maps = {}; }

    // --- The player's record: five lists in it ---
    void saveCollectDataToJs(JsonText& record) const;
    // What the book has already stays.
    void loadCollectDataFromJsDict(const engine::Value& record);

private:
    _CollectionMaps maps;
};

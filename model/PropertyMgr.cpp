/*
 * Builds one template for a prop id from the data tables and makes the player's items as copies of
 * them. The map owns the templates, while the lists of treasure maps by level only point into it.
 * Loading again destroys the old templates, so pointers to them must not be kept across it.
 */
#include "model/PropertyMgr.h"

#include "foundation/Lookup.h"
#include "model/TreasureMap.h"
#include "platform/engine/Value.h"

namespace {

template <class Prop>
std::unique_ptr<Property> make(const engine::Value& row) {
    return std::make_unique<Prop>(row);
}

// The type is a template argument because the table below holds plain function pointers, which
// can't carry a value along.
template <_PropertyType type>
std::unique_ptr<Property> makeStack(const engine::Value& row) {
    return std::make_unique<Property>(type, row);
}

// In this order: the first prop of an id stays.
constexpr struct {
    const char* name;
    std::unique_ptr<Property> (*make)(const engine::Value& row);
} tables[] = {
    {"Paper", make<Paper>},
    {"SkillProp", make<SkillProp>},
    {"TrainProp", make<TrainingProp>},
    {"TreasureMap", make<TreasureMap>},
    {"MaterialProp", makeStack<_PropertyMaterial>},
    {"MedalProp", makeStack<_PropertyMedal>},
    {"moho", makeStack<_PropertyMaterial>}, // award boxes
};

} // namespace

PropertyMgr* PropertyMgr::singleton() {
    static PropertyMgr manager;
    return &manager;
}

void PropertyMgr::initTemplatesWithDictionary(const engine::Value& data) {
    templates.clear();
    // These lists point into the templates just destroyed, so they must be emptied with them.
    treasureMaps = {};
    for (const auto& table : tables) {
        for (const engine::Value& row : data["Property"][table.name].list()) {
            auto prop = table.make(row);
            const uint32_t id = prop->getID();
            const auto [place, fresh] = templates.try_emplace(id, std::move(prop));
            // A later prop with a known id is dropped, and must not enter the lists either.
            const auto* map = fresh ? dynamic_cast<const TreasureMap*>(place->second.get()) : nullptr;
            // Levels 1 to 3 go to lists 0 to 2. A map of another level can still be found by its
            // id.
            if (map && map->getLevel() >= 1 && map->getLevel() <= int64_t(treasureMaps.size())) {
                treasureMaps[size_t(map->getLevel() - 1)].push_back(map);
            }
        }
    }
    TreasureMap::initExcavationData(data["Excavation"]);
}

const Property* PropertyMgr::getTemplateByID(uint32_t id) const { return lookUp(templates, id); }

std::unique_ptr<Property> PropertyMgr::createPropertyFromTemplateID(uint32_t id, bool notForSale) const {
    const Property* original = getTemplateByID(id);
    if (!original) return nullptr;
    // The copy is virtual, so a book stays a book with its own fields, and the sale mark set next
    // doesn't touch the template.
    auto prop = original->copy();
    prop->setNotForSale(notForSale);
    return prop;
}

int32_t PropertyMgr::numOfTreasureMapsWithLevel(int64_t level) const {
    const auto* maps = elementAt(treasureMaps, level - 1);
    return maps ? int32_t(maps->size()) : 0;
}

const TreasureMap* PropertyMgr::getTreasureMapWithLevelAtIndex(int64_t level, int32_t index) const {
    const auto* maps = elementAt(treasureMaps, level - 1);
    return maps ? elementAt(*maps, index) : nullptr;
}

#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "foundation/Held.h"
#include "model/Property.h"

class TreasureMap;

// The templates of all props.
class PropertyMgr {
public:
    static PropertyMgr* singleton();

    void initTemplatesWithDictionary(const engine::Value& data);
    void clear();

    const Property* getTemplateByID(uint32_t id) const;
    const Property* getTemplateByIDCheckType(uint32_t id, _PropertyType type) const;
    // A new item; none for an unknown id.
    std::unique_ptr<Property> createPropertyFromTemplateID(uint32_t id, bool notForSale = false) const;
    static int32_t maxOverlappedNumberWithType(_PropertyType type);

    int32_t numOfTreasureMapsWithLevel(int32_t level) const;
    const TreasureMap* getTreasureMapWithLevelAtIndex(int32_t level, int32_t index) const;

    // The skill book that the current task asks the player to study.
    Count taskSkillPropID;

private:
    std::map<uint32_t, std::unique_ptr<Property>> templates;
    std::array<std::vector<const TreasureMap*>, 3> treasureMaps;
};

#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <vector>

#include "model/Property.h"

class TreasureMap;

// The templates of all props.
class PropertyMgr {
public:
    static PropertyMgr* singleton();

    void initTemplatesWithDictionary(const engine::Value& data);

    // None when there is no such prop.
    const Property* getTemplateByID(uint32_t id) const;
    // A new item; none for an unknown id.
    std::unique_ptr<Property> createPropertyFromTemplateID(uint32_t id, bool notForSale = false) const;
    static constexpr int64_t maxOverlappedNumberWithType(_PropertyType type) {
        return type == _PropertyMaterial || type == _PropertyMedal ? 99 : 1;
    }

    // Levels are 1 to 3.
    int32_t numOfTreasureMapsWithLevel(int64_t level) const;
    const TreasureMap* getTreasureMapWithLevelAtIndex(int64_t level, int32_t index) const;

    // The skill book that the current task asks the player to study; 1 stands for any exercise, 0 for nothing.
    int64_t getTaskSkillPropID() const { return taskSkillPropID; }
    void setTaskSkillPropID(int64_t id) { taskSkillPropID = id; }

private:
    std::map<uint32_t, std::unique_ptr<Property>> templates;
    std::array<std::vector<const TreasureMap*>, 3> treasureMaps;
    Count taskSkillPropID;
};

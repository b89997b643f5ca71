#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "model/Property.h"

struct _GameAward;

// The player's item bag: 84 places, ordered by the props' ids. A prop that stacks takes a new place only when its
// stacks are full.
class Package {
public:
    static constexpr int32_t capacity = 84;

    int32_t numOfProperties() const { return int32_t(props.size()); }
    int32_t emptySpace() const { return capacity - numOfProperties(); }
    bool isFull() const { return emptySpace() <= 0; }

    // None outside the list. The second counts the props of one kind only.
    Property* getPropertyAtIndex(int32_t index) const { return getPropertyWithTypeAtIndex(_PropertyAny, index); }
    Property* getPropertyWithTypeAtIndex(_PropertyType type, int32_t index) const;
    int32_t numOfPropertiesWithType(_PropertyType type) const;
    bool hasSamePropertyWithID(uint32_t id) const { return countOfPropertyWithID(id) > 0; }
    int64_t countOfPropertyWithID(uint32_t id) const;

    // Whether all of it finds room.
    bool canHoldMaterialWithCount(uint32_t id, int64_t number, _PropertyType type) const;
    bool canHoldGameAward(const std::vector<_GameAward>& awards) const;

    // As one item in a place of its own. False when the bag is full.
    bool addProperty(std::unique_ptr<Property> prop);
    // Onto the stacks of its kind, all or nothing.
    bool addMaterialProperty(std::unique_ptr<Property> prop);

    void removePropery(const Property* prop);
    // From this stack if it is not full, else from the last ones of its kind, so that full stacks stay full.
    void removeMaterialProperty(Property* prop, int64_t number);
    void removeWithAlignMaterialProp(uint32_t id, int64_t number);

private:
    // What its stacks can take before a new place is needed.
    int64_t roomOnStacks(uint32_t id, _PropertyType type) const;

    std::vector<std::unique_ptr<Property>> props;
};

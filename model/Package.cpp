/*
 * Holds the player's props in one vector sorted by id, which keeps the stacks of a prop next to
 * each other. Adding a stacking prop first checks that all of it fits, then tops up existing
 * stacks, then opens new places. Removal works from the back, so partly filled stacks are used up
 * first. The bag owns its props, and pointers it hands out die when their prop is removed.
 */
#include "model/Package.h"

#include <algorithm>
#include <map>

#include "model/Award.h"
#include "model/PropertyMgr.h"

Property* Package::getPropertyWithTypeAtIndex(_PropertyType type, int32_t index) const {
    for (const auto& prop : props) {
        // The index counts down on matching props alone. A negative one never meets 0, so the
        // search ends with none.
        if (prop->isInstanceOf(type) && index-- == 0) return prop.get();
    }
    return nullptr;
}

int32_t Package::numOfPropertiesWithType(_PropertyType type) const {
    return int32_t(std::ranges::count_if(props, [&](const auto& prop) { return prop->isInstanceOf(type); }));
}

int64_t Package::countOfPropertyWithID(uint32_t id) const {
    int64_t count = 0;
    for (const auto& prop : props) {
        if (prop->getID() == id) count += prop->getCount();
    }
    return count;
}

// --- What finds room ---

int64_t Package::roomOnStacks(uint32_t id, _PropertyType type) const {
    int64_t room = 0;
    for (const auto& prop : props) {
        if (prop->getID() != id || prop->type() != type) continue;
        // A stack above its limit counts as no room rather than taking room away from the others.
        room += std::max<int64_t>(0, prop->getMaxOverlappedNumber() - prop->getCount());
    }
    return room;
}

bool Package::canHoldMaterialWithCount(uint32_t id, int64_t number, _PropertyType type) const {
    return roomOnStacks(id, type) + emptySpace() * PropertyMgr::maxOverlappedNumberWithType(type) >= number;
}

bool Package::canHoldGameAward(const std::vector<_GameAward>& awards) const {
    // One prop may come in several awards.
    std::map<const Property*, int64_t> numbers;
    for (const _GameAward& award : awards) {
        if (award.type != _AwardTypeProp && award.type != _AwardTypeMaterial) continue;
        const Property* prop = PropertyMgr::singleton()->getTemplateByID(award.subID);
        // Summed per prop, since two awards that each fit into the same half-empty stack may not
        // fit together.
        if (prop) numbers[prop] += award.number;
    }
    int64_t places = 0;
    for (const auto& [prop, number] : numbers) {
        const int64_t most = prop->getMaxOverlappedNumber();
        const int64_t rest = std::max<int64_t>(0, number - roomOnStacks(prop->getID(), prop->type()));
        // Rounds up to whole places: with 45 left over and 20 to a stack, (45 + 19) / 20 gives 3.
        places += (rest + most - 1) / most;
    }
    return places <= emptySpace();
}

// --- In and out ---

bool Package::addProperty(std::unique_ptr<Property> prop) {
    if (!prop || isFull()) return false;
    const auto idOf = [](const auto& each) { return each->getID(); };
    // The new prop goes behind those with the same id, so the order holds without sorting.
    const auto place = std::ranges::upper_bound(props, prop->getID(), {}, idOf);
    props.insert(place, std::move(prop));
    return true;
}

bool Package::addMaterialProperty(std::unique_ptr<Property> prop) {
    // Nothing has been touched yet, so a refusal leaves the bag as it was.
    if (!prop || !canHoldMaterialWithCount(prop->getID(), prop->getCount(), prop->type())) return false;
    const int64_t most = prop->getMaxOverlappedNumber();
    int64_t rest = prop->getCount();
    for (const auto& stack : props) {
        if (stack->getID() != prop->getID() || stack->type() != prop->type()) continue;
        const int64_t more = std::clamp<int64_t>(most - stack->getCount(), 0, rest);
        stack->setCount(stack->getCount() + more);
        rest -= more;
    }
    // A rest of 45 with 20 to a stack becomes places of 20, 20 and 5.
    for (; rest > 0; rest -= most) {
        auto stack = prop->copy();
        stack->setCount(std::min(rest, most));
        addProperty(std::move(stack));
    }
    return true;
}

void Package::removePropery(const Property* prop) {
    std::erase_if(props, [&](const auto& each) { return each.get() == prop; });
}

void Package::removeMaterialProperty(Property* prop, int64_t number) {
    const int64_t count = prop->getCount();
    if (number < 1) return;
    // The prop is destroyed when the whole stack goes, so callers must not use the pointer
    // afterwards.
    if (number == count) removePropery(prop);
    else if (number < count && count < prop->getMaxOverlappedNumber()) prop->setCount(count - number);
    else removeWithAlignMaterialProp(prop->getID(), number);
}

void Package::removeWithAlignMaterialProp(uint32_t id, int64_t number) {
    // Going backwards, an erase shifts only places already visited. From stacks of 20, 20 and 5,
    // taking 7 removes the last and leaves 20 and 18. Asking for more than there is takes all of
    // it.
    for (size_t i = props.size(); i-- > 0 && number > 0;) {
        if (props[i]->getID() != id) continue;
        const int64_t taken = std::min(number, props[i]->getCount());
        props[i]->setCount(props[i]->getCount() - taken);
        if (props[i]->getCount() == 0) props.erase(props.begin() + ptrdiff_t(i));
        number -= taken;
    }
}

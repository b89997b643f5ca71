#include "model/NPCStore.h"

#include "model/PartBase.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"

namespace {

template <class Template>
const Template* atIndex(const std::vector<const Template*>& shelf, int32_t index) {
    return index >= 0 && size_t(index) < shelf.size() ? shelf[size_t(index)] : nullptr;
}

} // namespace

NPCStore* NPCStore::singleton() {
    static NPCStore store;
    return &store;
}

void NPCStore::clear() { *this = {}; }

void NPCStore::addPropertyOnSale(uint32_t templateID) {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(templateID);
    if (prop) props[size_t(prop->type())].push_back(prop);
}

void NPCStore::addShipOnSale(uint32_t shipTypeID) {
    if (const ShipBase* type = ShipBase::GetShipBase(shipTypeID)) ships.push_back(type);
}

void NPCStore::addShipPartOnSale(uint32_t partTypeID) {
    if (const PartBase* type = PartBase::GetPartBase(partTypeID)) parts.push_back(type);
}

int32_t NPCStore::numOfPropertiesWithTypeOnSale(_PropertyType type) const {
    return int32_t(props[size_t(type)].size());
}

const Property* NPCStore::getPropertyWithTypeOnSale(_PropertyType type, int32_t index) const {
    return atIndex(props[size_t(type)], index);
}

const ShipBase* NPCStore::getShipOnSaleAtIndex(int32_t index) const { return atIndex(ships, index); }
const PartBase* NPCStore::getPartOnSaleAtIndex(int32_t index) const { return atIndex(parts, index); }

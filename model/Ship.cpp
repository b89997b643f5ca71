/*
 * Keeps a ship's maxima, durability and part slots, and prices its repairs. The maxima are one
 * running total that includes the fitted parts, so the bare ship is found by subtracting them
 * again. Slots and maxima change through separate calls: addPartAtSlot and removePart touch the
 * slot, increaseMaxAttrib the total.
 */
#include "model/Ship.h"

#include <algorithm>

#include "foundation/Lookup.h"
#include "model/Adjutant.h"
#include "model/AdjutantMgr.h"
#include "model/City.h"
#include "model/Fleet.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"

namespace {

constexpr int32_t repairSkills[] = {skills::cheapRepairs, skills::masterCheapRepairs};

} // namespace

Ship::Ship(uint32_t typeID) {
    const ShipBase* type = ShipBase::GetShipBase(typeID);
    if (!type) return;
    id = typeID;
    maxAttrib = type->getAttributes();
    // A negative socket number would become a huge size, hence the 0. The slot count stays fixed
    // from here on.
    parts.resize(size_t(std::max(0, type->getSocketNum())));
    repairFully();
}

// Takes over the number of slots but leaves them all empty, because a part must not sit in two
// ships. Sailors, fleet and index keep their defaults.
Ship::Ship(const Ship& other)
    : id(other.id), curDurable(other.curDurable), forgeLevel(other.forgeLevel), maxAttrib(other.maxAttrib),
      parts(other.parts.size()) {}

_AppendAttrib Ship::GetBaseAppend() const {
    _AppendAttrib base = maxAttrib;
    for (const Part* part : parts) {
        if (part) base -= part->getAppend();
    }
    return base;
}

int64_t Ship::GetShipPrice() const {
    const ShipBase* type = ShipBase::GetShipBase(id);
    return type ? type->getShipPrice() : 0;
}

// --- Repairs ---

// From what the build materials cost there.
float Ship::GetBaseRepairValue() {
    City* city = player().getInCity();
    int64_t sum = 0;
    for (uint32_t i = 0; city && i < ShipBase::numOfMaterials; ++i) {
        const Goods* material = city->GetGoodsInCityWithID(ShipBase::firstMaterial + i);
        if (material) sum += material->getActualPriceForBuy(city);
    }
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    const float influence = officer ? officer->tradeInfluence() : 1;
    // The sum is divided as a whole number, and a material missing in the city counts as 0. A sum
    // of 1500 gives 250, and with an influence of 1 a price of 5 a point; with 1.25 it is 4.
    // Outside a city it is 0.
    return 2 * float(sum / ShipBase::numOfMaterials) / influence / 100;
}

float Ship::GetRepairValue() {
    float price = GetBaseRepairValue();
    // Each skill works on the price that the one before has left.
    for (const int32_t skill : repairSkills) price = SkillTotalMgr::forPlayer(skill, price);
    return price;
}

// The fraction is dropped after multiplying, not per point: 10 points at 0.35 cost 3.
int64_t Ship::GetRePairByData(int64_t points) { return int64_t(float(points) * GetRepairValue()); }

// --- Parts ---

bool Ship::hasPartWithType(_PartType type) const {
    return std::ranges::any_of(parts, [type](const Part* part) { return part && part->GetPartType() == type; });
}

Part* Ship::getPartAtSlot(int32_t slot) const { return elementAt(parts, slot); }

void Ship::addPartAtSlot(Part* part, int32_t slot) {
    if (part && slot >= 0 && slot < numOfPartSlots()) parts[size_t(slot)] = part;
}

void Ship::removePart(const Part* part) {
    const auto slot = std::ranges::find(parts, part);
    // Without the check for null, the search would match an empty slot.
    if (part && slot != parts.end()) *slot = nullptr;
}

// --- Attributes ---

void Ship::increaseMaxAttrib(const _AppendAttrib& gain) {
    maxAttrib += gain;
    // A loss cuts the durability, but a gain does not repair: 300 of 300 less 50 is 250 of 250,
    // and 50 more makes 250 of 300. The fleet comes last, as it needs the new maxima.
    curDurable = std::min<int64_t>(curDurable, maxAttrib.durable);
    if (fleet) fleet->leaveExcessBehind();
}

void Ship::joinFleet(Fleet* newFleet, int32_t index) {
    fleet = newFleet;
    indexInFleet = index;
}

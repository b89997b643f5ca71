/*
 * Creates the player's parts, fits them to ships and upgrades them. A part adds its attributes at
 * its current grade to its ship and must later take off exactly the same amount, so fitting,
 * removing and upgrading keep the ship's totals in step with the grade.
 */
#include "model/Part.h"

#include "foundation/Chance.h"
#include "model/Ship.h"

Part::Part(uint32_t typeID) : id(typeID) {
    const PartBase* type = PartBase::GetPartBase(id);
    if (!type) return;
    curDurable = type->getDurable();
    attributes = type->getAttributes();
}

// The ship pointer is left at null, or the copy would take attributes off a ship it never raised.
Part::Part(const Part& other)
    : id(other.id), grade(other.grade), curDurable(other.curDurable), attributes(other.attributes),
      place(other.place) {}

std::unique_ptr<Part> Part::createPartWithAddAppend(uint32_t typeID, bool withExtras) {
    const PartBase* type = PartBase::GetPartBase(typeID);
    if (!type) return nullptr;
    auto part = std::make_unique<Part>(typeID);
    if (withExtras) {
        for (const auto attribute : allAttributes) {
            // Luck is drawn separately per attribute, from nothing up to the type's growth.
            part->attributes.*attribute += randomIntBetween(0, type->getGrowth().*attribute);
        }
    }
    return part;
}

_PartType Part::GetPartType() const {
    const PartBase* type = PartBase::GetPartBase(id);
    return type ? type->getType() : 0;
}

_AppendAttrib Part::appendAtGrade(int64_t atGrade) const {
    _AppendAttrib append;
    for (const auto attribute : allAttributes) {
        const int64_t value = attributes.*attribute;
        // A fifth of the base value per grade above 1: 50 at grade 3 gives 50 + 50 * 2 / 5 = 70.
        append.*attribute = heldInt32(value + value * (atGrade - 1) / 5);
    }
    return append;
}

int64_t Part::getMaxDurable() const {
    const PartBase* type = PartBase::GetPartBase(id);
    const int64_t steps = grade - 1;
    // Four to the power of the steps. Divided by 1000 it counts from grade 6 on: 1024 / 1000 adds
    // 1, and grade 10 adds 262.
    const int64_t fourToTheSteps = int64_t{1} << (2 * steps);
    return (type ? type->getDurable() : 1) + 5 * steps + fourToTheSteps / 1000;
}

int64_t Part::getPriceForUpgrade() const {
    const int64_t durable = getMaxDurable();
    return 40 * (grade + 1) * durable * durable;
}

int32_t Part::equipOnShip(Ship* newShip, int32_t slot, bool apply) {
    if (!newShip || slot < 0 || slot >= newShip->numOfPartSlots()) return 3;
    if (newShip->getPartAtSlot(slot)) return 2;
    // Leaves the old ship first, so that its attributes drop before the pointer to it is
    // overwritten.
    unequip();
    ship = newShip;
    place = slot;
    ship->addPartAtSlot(this, slot);
    if (apply) ship->increaseMaxAttrib(getAppend());
    return 0;
}

void Part::unequip() {
    if (!ship) return;
    ship->removePart(this);
    ship->decreaseMaxAttrib(getAppend());
    ship = nullptr;
    place = -1;
}

bool Part::upgrade() {
    if (isMaxGrade()) return false;
    // Must run before the grade rises, as both amounts are worked out from the current grade.
    if (ship) ship->increaseMaxAttrib(getNextAppend() - getAppend());
    grade += 1;
    curDurable = getMaxDurable();
    return true;
}

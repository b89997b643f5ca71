/*
 * Shows ship parts to the screens as plain views, and sells, upgrades, buys, fits and removes them
 * for the player. An owned part's view is built on that of its type and then overwritten with its
 * own values. A part is found by type and index within the player's list, so an index may point
 * elsewhere after a sale or purchase. Each change is made first and announced afterwards; Boat and
 * Fleet listeners are told only when a part on a ship is concerned.
 */
#include "controller/PartCommands.h"

#include "controller/AwardCommands.h"
#include "controller/Notify.h"
#include "model/Award.h"
#include "model/NPCStore.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"

namespace {

// Shows a type as a new part would be: grade 1, with its current durability equal to the maximum.
// The price is that of the type itself. Fields that only an owned part can fill keep their
// defaults.
_GamePart viewOf(const PartBase* type) {
    if (!type) return {};
    return {
        .id = type->getID(),
        .name = type->getName(),
        .icon = awardDesk().iconFileNameWithAward(_AwardTypePart, type->getID()),
        .type = type->getType(),
        .curDurable = type->getDurable(),
        .maxDurable = type->getDurable(),
        .price = type->GetPrice(),
        .grade = 1,
        .append = type->getAttributes(),
        .growth = type->getGrowth(),
    };
}

_GamePart viewOf(const Part* part) {
    // The name, icon, type and growth come from the part's type; what follows replaces the values
    // that depend on this one part.
    _GamePart view = viewOf(part ? PartBase::GetPartBase(part->getID()) : nullptr);
    // ID 0 means that there is no part, or no type for it. Leaving here also keeps a null part
    // from being used below.
    if (view.id == 0) return view;
    view.curDurable = part->getCurDurable();
    view.maxDurable = part->getMaxDurable();
    // For an owned part the price is that of its next upgrade, no longer the price of the type.
    view.price = part->getPriceForUpgrade();
    view.salePrice = part->getPriceForSale();
    view.grade = part->getGrade();
    view.isMaxGrade = part->isMaxGrade();
    view.inUse = part->isInUse();
    view.append = part->getAppend();
    view.nextAppend = part->getNextAppend();
    return view;
}

} // namespace

_GamePart PartCommands::gamePartWithID(uint32_t id) const { return viewOf(PartBase::GetPartBase(id)); }

// --- The player's own ---

int32_t PartCommands::getOnekindPartNum(_PartType type) const { return player().getOneKindPartNum(type); }
int32_t PartCommands::maxOfParts() const { return int32_t(player().getPartMax()); }

_GamePart PartCommands::gamePartByTypeIndex(_PartType type, int32_t index) const {
    return viewOf(player().getPartByTypeIndex(type, index));
}

void PartCommands::sellPartWithTypeAtIndex(_PartType type, int32_t index) {
    Part* part = player().getPartByTypeIndex(type, index);
    if (!part) return;
    // Has to be asked before the sale, since the part isn't to be touched once it is sold.
    const bool wasInUse = part->isInUse();
    player().sellPart(part);
    notify({ListenerKind::Part, ListenerKind::Player});
    // Selling a part that was fitted changes the ship as well, so the ship listeners have to hear
    // of it.
    if (wasInUse) notify({ListenerKind::Boat, ListenerKind::Fleet});
}

int32_t PartCommands::gameUadatePart(_PartType type, int32_t index) {
    Part* part = player().getPartByTypeIndex(type, index);
    const int32_t refusal = player().upgradePart(part);
    // A refusal is passed on as it came, and nobody is told.
    if (refusal != partAnswers::done) return refusal;
    notify({ListenerKind::Part, ListenerKind::Player});
    // Unlike after a sale, the part is still there, so it can be asked now. One that lies unused
    // changes no ship.
    if (part->isInUse()) notify({ListenerKind::Boat, ListenerKind::Fleet});
    return partAnswers::done;
}

// --- On his ships ---

_GamePart PartCommands::gamePartOnShipAtSlot(int32_t shipIndex, int32_t slot) const {
    const Ship* ship = player().getShipAtIndex(shipIndex);
    // A missing ship and an empty slot both give the empty view.
    return viewOf(ship ? ship->getPartAtSlot(slot) : nullptr);
}

int32_t PartCommands::equipPartOnShip(int32_t shipIndex, _PartType type, int32_t partIndex, int32_t slot) {
    Ship* ship = player().getShipAtIndex(shipIndex);
    Part* part = player().getPartByTypeIndex(type, partIndex);
    // Both lookups must succeed before either pointer is used.
    if (!ship || !part) return fittingAnswers::noSuchThing;
    // A ship carries one part of each type, whatever the slot. The part's own type is compared,
    // and the check comes before equipOnShip changes anything.
    if (ship->hasPartWithType(part->GetPartType())) return fittingAnswers::hasOneOfThatType;
    const int32_t refusal = part->equipOnShip(ship, slot);
    // The player's listeners are left out, as fitting a part takes no money here.
    if (refusal == fittingAnswers::fitted) notify({ListenerKind::Part, ListenerKind::Boat, ListenerKind::Fleet});
    return refusal;
}

void PartCommands::uninstallPartOnShip(int32_t shipIndex, int32_t slot) {
    const Ship* ship = player().getShipAtIndex(shipIndex);
    Part* part = ship ? ship->getPartAtSlot(slot) : nullptr;
    // With no ship or an empty slot nothing changes, so no listener is told.
    if (!part) return;
    part->unequip();
    notify({ListenerKind::Part, ListenerKind::Boat, ListenerKind::Fleet});
}

// --- In the city store ---

int32_t PartCommands::numOfPartOnSale() const { return NPCStore::singleton()->numOfPartOnSale(); }

_GamePart PartCommands::gamePartOnSaleAtIndex(int32_t index) const {
    return viewOf(NPCStore::singleton()->getPartOnSaleAtIndex(index));
}

int32_t PartCommands::buyPartAtIndex(int32_t index) {
    const PartBase* type = NPCStore::singleton()->getPartOnSaleAtIndex(index);
    // The index counts in the store's list, but the purchase goes by the type's ID. An index
    // without a part is answered with `impossible`, and the player's model isn't asked.
    const int32_t refusal = type ? player().buyPart(type->getID()) : partAnswers::impossible;
    if (refusal == partAnswers::done) notify({ListenerKind::Player, ListenerKind::Part});
    return refusal;
}

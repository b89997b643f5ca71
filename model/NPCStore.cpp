/*
 * Keeps the shelves shared by the shops. A refill empties them, puts the first ship out and then
 * walks the offers table, adding the rows whose function FunctionMgr reports as open. The three
 * add methods look ids up in the game's tables and store pointers, not copies, so the shelves
 * depend on those tables staying loaded. Player buys from here by type and index.
 */
#include "model/NPCStore.h"

#include "foundation/Lookup.h"
#include "model/FunctionMgr.h"
#include "model/PartBase.h"
#include "model/PropertyMgr.h"
#include "model/ShipBase.h"

namespace {

// On sale from the first day.
constexpr uint32_t firstShip = 111001;

// What follows once the story has opened it, in the order of the shelves.
struct Offer {
    // The row goes on sale when this function is open.
    Function function;
    // The member function that fills the right shelf, so refill needs no switch over kinds of
    // goods.
    void (NPCStore::*putOnSale)(uint32_t id);
    uint32_t id;
    // Of parts it is a row of ids.
    uint32_t count = 1;
};
constexpr auto ship = &NPCStore::addShipOnSale, paper = &NPCStore::addPropertyOnSale,
               part = &NPCStore::addShipPartOnSale;
// Row order is shelf order, and buyers pick by index, so moving a row changes what an index means.
constexpr Offer offers[] = {
    {Function::BattleShip1, ship, 131003},      {Function::ExplorationShip1, ship, 121002},
    {Function::MerchantShip2, ship, 112004},    {Function::BattleShip2, ship, 132006},
    {Function::ExplorationShip2, ship, 122005}, {Function::MerchantShip3, ship, 113007},
    {Function::BattleShip3, ship, 133009},      {Function::ExplorationShip3, ship, 123008},
    {Function::MerchantShip4, ship, 114010},    {Function::BattleShip4, ship, 134012},
    {Function::ExplorationShip4, ship, 124011}, {Function::MerchantPaper1, paper, 1001},
    {Function::BattlePaper1, paper, 1015},      {Function::ExplorationPaper1, paper, 1008},
    {Function::MerchantPaper2, paper, 1002},    {Function::BattlePaper2, paper, 1016},
    {Function::ExplorationPaper2, paper, 1009}, {Function::MerchantPaper3, paper, 1004},
    {Function::BattlePaper3, paper, 1019},      {Function::ExplorationPaper3, paper, 1012},
    {Function::MerchantPaper4, paper, 1007},    {Function::BattlePaper4, paper, 1021},
    {Function::ExplorationPaper4, paper, 1014}, {Function::Figurehead, part, 5001, 5},
    {Function::SpecialPart, part, 4001, 3},     {Function::Keel, part, 3001, 2},
    {Function::Armour, part, 2001, 2},          {Function::Cannon, part, 1001, 2},
};

} // namespace

NPCStore* NPCStore::singleton() {
    static NPCStore store;
    return &store;
}

// Assigning a fresh store empties all the shelves at once, the props of every type included.
void NPCStore::clear() { *this = {}; }

void NPCStore::refill() {
    // Without this a second refill would put everything on the shelves twice, as the add methods
    // don't look for duplicates.
    clear();
    addShipOnSale(firstShip);
    for (const Offer& offer : offers) {
        if (!FunctionMgr::singleton()->isOpen(offer.function)) continue;
        // The figurehead row, with id 5001 and count 5, puts 5001 to 5005 on sale. Ships and
        // papers have a count of 1 and run once.
        for (uint32_t i = 0; i < offer.count; ++i) (this->*offer.putOnSale)(offer.id + i);
    }
}

void NPCStore::addPropertyOnSale(uint32_t templateID) {
    const Property* prop = PropertyMgr::singleton()->getTemplateByID(templateID);
    // The type is used directly as an index, so it must lie between 0 and _PropertyMedal.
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
    return elementAt(props[size_t(type)], index);
}

const ShipBase* NPCStore::getShipOnSaleAtIndex(int32_t index) const { return elementAt(ships, index); }
const PartBase* NPCStore::getPartOnSaleAtIndex(int32_t index) const { return elementAt(parts, index); }

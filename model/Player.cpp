/*
 * Carries out what the player does with his money, props, ships and parts. Purchases check room,
 * existence and price, answer with 0 or a negative code, and change nothing when they refuse. The
 * player owns his ships and parts through unique pointers, while the fleet and the ships refer to
 * them by plain pointer, so those links are cut before an object is erased. Coins earned and spent
 * here all pass through addCoins.
 */
#include "model/Player.h"

#include <algorithm>
#include <cmath>

#include "battle/ChallengeController.h"
#include "controller/ShopCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "model/Adjutant.h"
#include "model/CCityManager.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "model/NPCStore.h"
#include "model/Part.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/CFloatMsg.h"
#include "online/Collect.h"
#include "ui/toolkit/FloatMessage.h"

namespace {

// What luck can raise in building a ship, by its kind.
constexpr std::array luckyAttributes{
    &_AppendAttrib::attack,  &_AppendAttrib::defense, &_AppendAttrib::speed,
    &_AppendAttrib::durable, &_AppendAttrib::burden,  &_AppendAttrib::supply,
};

} // namespace

// Needs a game model that already has a player, as the pointer is not checked.
Player& player() { return *GameModel::singleton()->getPlayer(); }

Player::Player() = default;
Player::~Player() = default;

void Player::addCoins(int64_t change) {
    // Spending comes in as a negative change. There is no lower bound here, so callers compare the
    // price with the money first.
    money += change;
    if (money > maxCoins) {
        money = maxCoins;
        FloatMessage::showContent(BWLocalizedString("STRING_07100"));
    }
    // A running challenge hears of every change, spending included.
    if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge()) challenge->onPlayerCoinAdd();
}

// --- Where he is ---

City* Player::getInCity() const { return CCityManager::singleton()->GetCity(inCityID); }

void Player::inPort(const City* city) {
    if (!city) return;
    inCityID = city->getID();
    outsail = false;
}

int32_t Player::getMapPermit(int32_t mapID) const {
    // The sign is tested before the cast, which would turn a negative id into a huge index.
    return mapID >= 0 && size_t(mapID) < mapPermits.size() ? mapPermits[size_t(mapID)] : 0;
}

void Player::setMapPermitWithValue(int32_t mapID, int32_t value) {
    if (mapID >= 0 && size_t(mapID) < mapPermits.size()) mapPermits[size_t(mapID)] = value;
}

// --- Props ---

bool Player::addProperty(uint32_t templateID, bool notForSale, Count number) {
    const PropertyMgr* props = PropertyMgr::singleton();
    const Property* prop = props->getTemplateByID(templateID);
    if (!prop) return false;
    // Stacking props are all or nothing; the others below are added one by one.
    if (prop->stacks()) return addMaterialProperty(templateID, number);
    if (package.isFull()) return false;
    // A number below 1 still gives one prop. When the bag fills up midway the rest is dropped, and
    // the result is true all the same.
    for (int64_t i = 0; i < std::max<int64_t>(1, number) && !package.isFull(); ++i) {
        package.addProperty(props->createPropertyFromTemplateID(templateID, notForSale));
    }
    // A bag that is only being loaded holds old ones.
    if (prop->isInstanceOf(_PropertyTreasureMap) && GameModel::singleton()->holdsOwnGame())
        CFloatMsg::singleton()->PushForGetTreasureMap(templateID);
    return true;
}

bool Player::addMaterialProperty(uint32_t templateID, Count number) {
    auto prop = PropertyMgr::singleton()->createPropertyFromTemplateID(templateID);
    if (!prop || number == 0) return false;
    prop->setCount(number);
    return package.addMaterialProperty(std::move(prop));
}

int32_t Player::buyPropertyWithTypeAtIndex(_PropertyType type, int32_t index) {
    // -2 means a full bag; -1 covers both an empty shelf position and too little money.
    if (package.isFull()) return -2;
    const Property* prop = NPCStore::singleton()->getPropertyWithTypeOnSale(type, index);
    if (!prop || money < prop->getPrice()) return -1;
    package.addProperty(PropertyMgr::singleton()->createPropertyFromTemplateID(prop->getID()));
    addCoins(-prop->getPrice());
    return 0;
}

// --- Ships ---

Ship* Player::getShipAtIndex(int32_t index) const { return elementAt(ships, index); }

int32_t Player::findShipIndexInPlayer(const Ship* ship) const {
    const auto place = std::ranges::find(ships, ship, &std::unique_ptr<Ship>::get);
    return place == ships.end() ? -1 : int32_t(place - ships.begin());
}

void Player::addMaxLimit(int32_t number) {
    GameModel::singleton()->ChangeGold(_Sub, uint32_t(numofAddShipMaxCostGold()));
    shipMax += number;
}

bool Player::addShipAutoInFleetAndRefresh(std::unique_ptr<Ship> ship, bool toFleet) {
    // The ship was handed over by value, so a refusal destroys it.
    if (!ship || isNoSpaceForShip()) return false;
    ships.push_back(std::move(ship));
    // The pointer is taken from the list, as the argument is empty after the move.
    if (toFleet) fleet.addShipWithRefresh(ships.back().get());
    return true;
}

bool Player::addExistingShipToFleet(int32_t index) {
    Ship* ship = getShipAtIndex(index);
    // A ship that already sails in the fleet counts as a success.
    return ship && (ship->getIndexInFleet() >= 0 || fleet.addShipWithRefresh(ship));
}

bool Player::removeShipWithCleanup(Ship* ship) {
    const int32_t index = findShipIndexInPlayer(ship);
    if (index < 0) return false;
    // The fleet and the parts let go before the erase below destroys the ship. The parts stay in
    // the player's store, unfitted and ready for another ship.
    fleet.removeShipWithCleanup(ship);
    for (int32_t slot = 0; slot < ship->numOfPartSlots(); ++slot) {
        if (Part* part = ship->getPartAtSlot(slot)) part->unequip();
    }
    ships.erase(ships.begin() + index);
    return true;
}

void Player::replaceShip(Ship* old, std::unique_ptr<Ship> fresh) {
    // The new ship takes the old one's place in the fleet, if it had one, before the old one is
    // destroyed. The ship limit is not checked, since one goes and one comes.
    const bool sails = fleet.replaceShip(old, fresh.get());
    removeShipWithCleanup(old);
    ships.push_back(std::move(fresh));
    if (!sails) fleet.addShipWithRefresh(ships.back().get());
}

int32_t Player::buyShip(uint32_t shipTypeID) {
    const ShipBase* type = ShipBase::GetShipBase(shipTypeID);
    // Refusals are tested in this order: -2 for no room, -3 for an unknown type, -1 for too little
    // money. The type must be known before its price is read.
    if (isNoSpaceForShip()) return -2;
    if (!type) return -3;
    if (money < type->getShipPrice()) return -1;
    addCoins(-type->getShipPrice());
    addShipAutoInFleetAndRefresh(std::make_unique<Ship>(shipTypeID));
    Collect::singleton()->SetBoatMaps(int32_t(shipTypeID));
    return 0;
}

void Player::sellShip(Ship* ship) {
    // The price is read first, because a successful removal destroys the ship. For null or a ship
    // he doesn't own the removal fails and no coins are paid.
    const int64_t price = ship ? ship->getPriceForSale() : 0;
    if (removeShipWithCleanup(ship)) addCoins(price);
}

// --- Building a ship ---

std::array<int32_t, 6> Player::materialsFor(const ShipBase& type) {
    ShipBase::Materials needs = type.getMaterials();
    const float discount = shopDesk().getShipMakeDiscount();
    // Fractions are dropped in the player's favour: a need of 15 at a discount factor of 0.5
    // becomes 7.
    for (int32_t& need : needs) need = int32_t(float(need) * discount);
    return needs;
}

bool Player::CheckMaterEnough(const ShipBase* type, std::array<bool, 6>& enough) const {
    if (!type) return false;
    const ShipBase::Materials needs = materialsFor(*type);
    bool all = true;
    for (uint32_t i = 0; i < ShipBase::numOfMaterials; ++i) {
        // Entries are only ever set to false, so a caller that shows them must pass them in as
        // true. The loop goes on after the first shortage to mark them all.
        if (getCargoNumberByID(ShipBase::firstMaterial + i) < needs[i]) all = enough[i] = false;
    }
    return all;
}

int32_t Player::tryToMakeShip(uint32_t shipTypeID) const {
    const ShipBase* type = ShipBase::GetShipBase(shipTypeID);
    // Needed for the call but not read here; the return value alone decides.
    std::array<bool, 6> enough{};
    if (!type) return -3;
    if (!CheckMaterEnough(type, enough)) return -1;
    return isNoSpaceForShip() ? -2 : 0;
}

int32_t Player::MakeShip(uint32_t shipTypeID, const Adjutant* adjutant, std::array<_ShipMakeResult, 10>& results) {
    if (const int32_t refusal = tryToMakeShip(shipTypeID)) return refusal;
    const ShipBase* type = ShipBase::GetShipBase(shipTypeID);
    // The same calculation as in the check, so the cargo taken is the cargo that was tested.
    const ShipBase::Materials needs = materialsFor(*type);
    for (uint32_t i = 0; i < ShipBase::numOfMaterials; ++i) reduceCargo(ShipBase::firstMaterial + i, needs[i]);

    // The root dampens a strong adjutant: a total of 400 adds 20 to a lucky draw, and without an
    // adjutant nothing is added.
    const int32_t skill = adjutant ? int32_t(std::sqrt(float(adjutant->totalAttribute()))) : 0;
    _AppendAttrib luck;
    for (_ShipMakeResult& result : results) {
        // Ten draws, and half of them come to nothing. Their results stay as the caller passed
        // them in.
        if (randomIntBetween(1, 100) > 50) continue;
        const int32_t kind = randomIntBetween(0, 5);
        // The kind indexes both the type's bonuses and luckyAttributes, so the two must keep the
        // same order.
        const ShipBase::Bonus& range = type->getBonuses()[size_t(kind)];
        const int32_t bonus = randomIntBetween(range.minimum, range.maximum);
        // A bonus of 0 gives up the adjutant's share too.
        if (bonus == 0) continue;
        result = {int8_t(kind), bonus + skill};
        // Several draws may hit the same attribute, and then they add up. A bonus of 3 with a
        // skill of 20 counts as 23.
        luck.*luckyAttributes[size_t(kind)] += result.bonus;
    }

    auto ship = std::make_unique<Ship>(shipTypeID);
    ship->increaseMaxAttrib(luck);
    // Comes after the bonuses, so that the repair works with the raised attributes.
    ship->repairFully();
    // Has to come before the move below, which leaves this pointer empty.
    CFloatMsg::singleton()->PushForGetShip(ship.get());
    addShipAutoInFleetAndRefresh(std::move(ship));
    Collect::singleton()->SetBoatMaps(int32_t(shipTypeID));
    return 0;
}

// --- Parts ---

int32_t Player::getOneKindPartNum(_PartType type) const {
    return int32_t(std::ranges::count_if(
        parts, [type](const auto& part) { return type == 0 || part->GetPartType() == type; }));
}

Part* Player::getPartByTypeIndex(_PartType type, int32_t index) const {
    for (const auto& part : parts) {
        // As in the bag, the index counts down on matching parts, and type 0 matches all of them.
        if ((type == 0 || part->GetPartType() == type) && index-- == 0) return part.get();
    }
    return nullptr;
}

void Player::addPart(std::unique_ptr<Part> part) {
    // With a full store the part is destroyed and the caller hears nothing, so room has to be
    // tested beforehand.
    if (part && numOfParts() < maxParts) parts.push_back(std::move(part));
}

bool Player::removePart(Part* part) {
    const auto place = std::ranges::find(parts, part, &std::unique_ptr<Part>::get);
    if (place == parts.end()) return false;
    // Takes its attributes off the ship and frees the slot, which would otherwise point to a
    // destroyed part.
    part->unequip();
    parts.erase(place);
    return true;
}

bool Player::sellPart(Part* part) {
    // Read before the removal destroys the part. It follows the current durability, so a worn part
    // brings less: 30 gives 10 * 30 * 30 = 9000.
    const int64_t price = part ? part->getPriceForSale() : 0;
    if (!removePart(part)) return false;
    addCoins(price);
    return true;
}

int32_t Player::buyPart(uint32_t partTypeID) {
    const PartBase* type = PartBase::GetPartBase(partTypeID);
    if (!type) return -3;
    if (money < type->GetPrice()) return -1;
    if (numOfParts() >= getPartMax()) return -2;
    // Bought without extras, so the part has exactly its type's attributes.
    addPart(Part::createPartWithAddAppend(partTypeID, false));
    addCoins(-type->GetPrice());
    return 0;
}

int32_t Player::upgradePart(Part* part) {
    if (!part || part->isMaxGrade()) return -3;
    // Fixed before the upgrade, since a higher grade would raise the price.
    const int64_t price = part->getPriceForUpgrade();
    if (money < price) return -1;
    addCoins(-price);
    // Also raises the ship's attributes if the part is fitted, and restores its durability in
    // full.
    part->upgrade();
    return 0;
}

/*
 * Turns the player's ships, blueprints and fleet into plain views, and passes orders about them on
 * to the model. Views are copies put together by the helpers viewOf and viewOfPaper, and one with
 * id 0 stands for something that isn't there. An order goes to the model first, and a refused one
 * returns its code without calling notify. Ships and blueprints are named by their index, so an
 * index taken before an order may name something else after it.
 */
#include "controller/ShipCommands.h"

#include <algorithm>

#include "controller/Notify.h"
#include "foundation/Global.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/CForge.h"
#include "model/CShipRemaker.h"
#include "model/NPCStore.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "online/ShoppingMall.h"

namespace {

_GameBoat viewOf(const ShipBase* type) {
    if (!type) return {};
    // Guns are two flags in one number: a type with guns at the sides alone gives 0 + 2 * 1 = 2,
    // one with both gives 3.
    return {
        .id = type->getID(),
        .imageID = type->getImageID(),
        .name = type->getName(),
        .socketNum = type->getSocketNum(),
        .attributes = type->getAttributes(),
        .materials = type->getMaterials(),
        .guns = int32_t{type->getFront()} + 2 * int32_t{type->getSide()},
        .price = type->getShipPrice(),
    };
}

_GameBoat viewOfPaper(const Property* prop) {
    // The cast gives null for a null property as well as for one that isn't a blueprint, so
    // callers may pass on whatever they found, and get an empty view.
    const auto* paper = dynamic_cast<const Paper*>(prop);
    const ShipBase* type = paper ? ShipBase::GetShipBase(paper->getShipBaseID()) : nullptr;
    if (!type) return {};
    _GameBoat view = viewOf(type);
    // Materials and price of the type are replaced: the player's own need comes from materialsFor,
    // and the price is that of the paper, not of the finished ship.
    view.materials = Player::materialsFor(*type);
    player().CheckMaterEnough(type, view.enough);
    view.price = paper->getPrice();
    view.paperIcon = paper->getIcon();
    return view;
}

_GameShip viewOf(const Ship* ship) {
    // A ship's id is that of her type, so two ships of one type share it; it can't tell them
    // apart.
    const ShipBase* type = ship ? ShipBase::GetShipBase(ship->getID()) : nullptr;
    if (!type) return {};
    _GameShip view{viewOf(type)};
    // From here on the ship's own values overwrite what the type has filled in. Whatever isn't set
    // again, such as name, sockets and guns, remains that of the type.
    view.attributes = ship->getMaxAttrib();
    view.price = ship->GetShipPrice();
    view.indexInFleet = ship->getIndexInFleet();
    view.curDurable = ship->getCurDurable();
    view.curSailor = ship->getCurSailor();
    view.forgeLevel = ship->getForgeLevel();
    view.salePrice = ship->getPriceForSale();
    return view;
}

const Property* paperInBag(int32_t index) {
    return player().getPackage().getPropertyWithTypeAtIndex(_PropertyPaper, index);
}

// A null ship counts as one that stays in port.
bool sails(const Ship* ship) { return ship && ship->getIndexInFleet() >= 0; }

// The list of ships is always told, the fleet only when the ship concerned sails with it. Callers
// must find that out themselves, before the ship is gone.
void tellOfShip(bool sails) {
    notify(ListenerKind::Boat);
    if (sails) notify(ListenerKind::Fleet);
}

// She sails at once, if a place was free.
void tellOfNewShip() { tellOfShip(sails(player().getShipAtIndex(player().numOfShips() - 1))); }

// Sailors buy their freedom, and supplies are sold: for less than the best officer pays for them in the cheapest port,
// so that nobody lives on carrying them about.
int64_t payOf(const Fleet::Overload& ashore) {
    // Ten sailors and 100 supplies bring 10 * 55 + 100 * 0.04 = 554 coins. The sum is cut to whole
    // coins at the end, not part by part, so small lots of supplies still add to it.
    constexpr double perSailor = 55, perSupply = 0.04;
    return int64_t(double(ashore.sailor) * perSailor + double(ashore.supply) * perSupply);
}

// Keeps the order, as the first ship becomes the flagship. An index without a ship is dropped, so
// the list may be shorter than what was asked for, and it is this shorter number that the fleet
// judges.
std::vector<Ship*> shipsAt(std::span<const int32_t> indices) {
    std::vector<Ship*> ships;
    for (const int32_t index : indices) {
        if (Ship* ship = player().getShipAtIndex(index)) ships.push_back(ship);
    }
    return ships;
}

} // namespace

_GameBoat ShipCommands::gameBoatWithID(uint32_t shipTypeID) const {
    return viewOf(ShipBase::GetShipBase(shipTypeID));
}

// --- Blueprints ---

int32_t ShipCommands::numOfPaper() const { return player().getPackage().numOfPropertiesWithType(_PropertyPaper); }
_GameBoat ShipCommands::gamePapersAtIndex(int32_t index) const { return viewOfPaper(paperInBag(index)); }

int32_t ShipCommands::numOfPaperOnSale() const {
    return NPCStore::singleton()->numOfPropertiesWithTypeOnSale(_PropertyPaper);
}

_GameBoat ShipCommands::gamePaperOnSaleAtIndex(int32_t index) const {
    return viewOfPaper(NPCStore::singleton()->getPropertyWithTypeOnSale(_PropertyPaper, index));
}

_GameBoat ShipCommands::getShipPaperInShoppingMallAtIndex(int32_t index) const {
    const ShoppingGoods* offer = ShoppingMall::singleton()->PropertyAtIndexWithType(_ShopPapers, index);
    if (!offer) return {};
    // The shop's offer carries just an id and a price here; the rest is read from the blueprint's
    // template. The template's own price is then replaced by the one the shop asks.
    _GameBoat view = viewOfPaper(PropertyMgr::singleton()->getTemplateByID(offer->id));
    view.price = offer->price;
    return view;
}

std::string ShipCommands::getDescriptionOfPaper(uint32_t paperID) const {
    const _GameBoat ship = viewOfPaper(PropertyMgr::singleton()->getTemplateByID(paperID));
    // Id 0 is how viewOfPaper reports an unknown id, or one that belongs to something other than a
    // blueprint.
    if (ship.id == 0) return "";
    // The texts for guns follow one another: 1 gives STRING_2015, 3 gives STRING_2017. Without
    // guns the last place in the sentence stays empty.
    const std::string guns =
        ship.guns > 0 ? BWLocalizedString(StringWithFormat("STRING_%d", 2014 + ship.guns)) : "";
    const _AppendAttrib& has = ship.attributes;
    return StringWithFormat(BWLocalizedString("STRING_06002"), has.attack, has.defense, has.speed, has.durable,
                            has.range, ship.socketNum, guns);
}

int32_t ShipCommands::buyPaperAtIndex(int32_t index) {
    const int32_t refusal = player().buyPropertyWithTypeAtIndex(_PropertyPaper, index);
    if (refusal == yardAnswers::done) notify({ListenerKind::Player, ListenerKind::Package});
    return refusal;
}

// --- The shipyard ---

int32_t ShipCommands::numOfShipOnSale() const { return NPCStore::singleton()->numOfShipOnSale(); }

_GameBoat ShipCommands::gameShipOnSaleAtIndex(int32_t index) const {
    return viewOf(NPCStore::singleton()->getShipOnSaleAtIndex(index));
}

int32_t ShipCommands::buyShipAtIndex(int32_t index) {
    const ShipBase* type = NPCStore::singleton()->getShipOnSaleAtIndex(index);
    // The store is asked by index, but the player buys by type, so an index with nothing on sale
    // must be answered here.
    const int32_t refusal = type ? player().buyShip(type->getID()) : yardAnswers::noSuchShip;
    if (refusal != yardAnswers::done) return refusal;
    notify(ListenerKind::Player);
    // Relies on the new ship standing last among the player's own; tellOfNewShip looks there to
    // see whether she joined the fleet.
    tellOfNewShip();
    return refusal;
}

int32_t ShipCommands::tryToBuildShip(int32_t paperIndex) const {
    // With no blueprint at the index, the type passed on is 0.
    return player().tryToMakeShip(gamePapersAtIndex(paperIndex).id);
}

int32_t ShipCommands::buildShip(int32_t adjutantIndex, int32_t paperIndex,
                                std::array<_ShipMakeResult, 10>& results) {
    const Adjutant* builder = AdjutantMgr::singleton()->playerAdjutantAtIndex(adjutantIndex);
    const int32_t refusal = player().MakeShip(gamePapersAtIndex(paperIndex).id, builder, results);
    if (refusal != yardAnswers::done) return refusal;
    // The blueprint is used up only after the ship is made, so a refusal leaves it in the bag. It
    // is found by its index again, so nothing before this line may change the order of the
    // blueprints.
    player().getPackage().removePropery(paperInBag(paperIndex));
    notify({ListenerKind::Package, ListenerKind::Player, ListenerKind::HoldGoods});
    tellOfNewShip();
    return yardAnswers::done;
}

// --- The player's own ---

int32_t ShipCommands::numOfBoat() const { return player().numOfShips(); }
int32_t ShipCommands::maxnumOfBoat() const { return int32_t(player().getShipMax()); }
int32_t ShipCommands::maxOfPlayerShipLast() const { return Player::maxOfPlayerShipLast(); }
int32_t ShipCommands::numofAddShipMaxCostGold() const { return Player::numofAddShipMaxCostGold(); }

void ShipCommands::addMaxLimitOfShip(int32_t number) {
    player().addMaxLimit(number);
    notify({ListenerKind::Player, ListenerKind::Boat});
    // Written after the limit has grown, so the record holds the new limit.
    TrackMgr::singleton()->addRawConsumeRecord("ship inc", maxnumOfBoat(), numofAddShipMaxCostGold(), 0, 0, 0);
}

_GameShip ShipCommands::gameShipAtIndex(int32_t index) const { return viewOf(player().getShipAtIndex(index)); }

void ShipCommands::sellShipAtIndex(int32_t index) {
    Ship* ship = player().getShipAtIndex(index);
    if (!ship) return;
    // Must be asked before the sale: afterwards the pointer can't be relied on to say whether she
    // was in the fleet.
    const bool sailed = sails(ship);
    player().sellShip(ship);
    notify({ListenerKind::Player, ListenerKind::Part});
    tellOfShip(sailed);
}

float ShipCommands::getRepairShipMoney() const { return Ship::GetRepairValue(); }

int32_t ShipCommands::repairOneShip(int32_t index, int64_t points) {
    Ship* ship = player().getShipAtIndex(index);
    if (!ship) return yardAnswers::coinsShort;
    const int32_t refusal = player().repairShip(ship, points);
    if (refusal != yardAnswers::done) return refusal;
    notify(ListenerKind::Player);
    tellOfShip(sails(ship));
    return refusal;
}

EForgeResult ShipCommands::forgeShip(int32_t index, bool sure) {
    // Other results than these two mean that no attempt was made, and they go back to the caller
    // with nobody told.
    const EForgeResult result = CForge::singleton()->ForgeShip(index, sure);
    // A failed attempt costs the same.
    if (result != EForgeResult::Forged && result != EForgeResult::Failed) return result;
    notify(ListenerKind::Player);
    tellOfShip(sails(player().getShipAtIndex(index)));
    return result;
}

// --- Remaking ---

std::vector<uint32_t> ShipCommands::GetRemakeShipIDList() const {
    return CShipRemaker::singleton()->GetRemakeShipIDList();
}

RemakeShipResult ShipCommands::RemakeShip(uint32_t targetID, bool byGold, int32_t index) {
    const RemakeShipResult result = CShipRemaker::singleton()->RemakeShip(targetID, byGold, index);
    // Remaking touches the purse, the bag, parts and ships, and whether she sails isn't looked up,
    // so the fleet is told in any case.
    if (result == RemakeShipResult::Remade)
        notify({ListenerKind::Player, ListenerKind::Package, ListenerKind::Part, ListenerKind::Boat,
                ListenerKind::Fleet});
    return result;
}

// --- The fleet ---

_GameFleet ShipCommands::gameFleet() const {
    const Fleet& fleet = player().getFleet();
    _GameFleet view{
        .burdenMax = fleet.getBurdenMax(),
        .burden = fleet.getBurden(),
        .supplyMax = fleet.getSupplyMax(),
        .supply = fleet.getSupply(),
        .sailorMax = fleet.getSailorMax(),
        .sailor = fleet.getSailor(),
    };
    // The fleet keeps no total of durability, so it is added up from the ships at each call.
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        const Ship* ship = fleet.getShipAtIndex(i);
        view.durableMax += ship->getMaxAttrib().durable;
        view.durable += ship->getCurDurable();
    }
    // The cap is on the sum, not on single ships: with 320 of 300 and 190 of 200 the total of 510
    // is shown as 500, though the second ship is damaged.
    view.durable = std::min(view.durable, view.durableMax);
    return view;
}

int32_t ShipCommands::numOfShipInFleet() const { return player().getFleet().numOfShips(); }

_GameShip ShipCommands::gameShipInFleetAtIndex(int32_t index) const {
    return viewOf(player().getFleet().getShipAtIndex(index));
}

int32_t ShipCommands::getFleetCapacity() const { return int32_t(player().getFleet().getCapacity()); }

bool ShipCommands::isFleetShipPlaceLocked(int32_t place) const {
    // Places count from 0: with a capacity of 2, places 0 and 1 are open and 2 is locked. A
    // capacity beyond maxCapacity opens no further place.
    return place >= std::min<int64_t>(Fleet::maxCapacity, getFleetCapacity());
}

int64_t ShipCommands::costForUnlockFleet() const { return player().getFleet().costForIncreaseCapacity(); }

int32_t ShipCommands::unlockFleet() {
    // Read before the order, because once the place is open the same call asks for the price of
    // the one after it. The capacity in the record below is read afterwards, and is the new one.
    const auto price = int32_t(costForUnlockFleet());
    const int32_t refusal = player().increaseFleetCapacity();
    if (refusal != placeAnswers::unlocked) return refusal;
    TrackMgr::singleton()->addRawConsumeRecord("fleet inc", int32_t(getFleetCapacity()), 0, price, 0, 0);
    notify(ListenerKind::Player);
    return refusal;
}

int64_t ShipCommands::allotFleetSailor() { return player().getFleet().allotSailor(); }

_GameFleetCheck ShipCommands::tryToSetFleet(std::span<const int32_t> ships) const {
    Fleet::Overload over;
    // Nothing is changed here; the fleet only fills in what would not fit. Pay is worked out for
    // someStayAshore alone, so when cargo has to stay the answer shows 0 coins even if sailors are
    // counted in it.
    const int32_t code = player().getFleet().tryToSetShipsInFleet(shipsAt(ships), &over);
    return {code, over.burden, over.sailor, over.supply, code == fleetAnswers::someStayAshore ? payOf(over) : 0};
}

int32_t ShipCommands::setFleet(std::span<const int32_t> ships) {
    // The pay must be known before the ships change, since it compares the proposal with the fleet
    // as it is now. For a wrong number it is 0, and the return below comes before any coins are
    // added.
    const int64_t pay = tryToSetFleet(ships).pay;
    const int32_t code = player().getFleet().setShipsInFleet(shipsAt(ships));
    if (code == fleetAnswers::wrongNumber) return code;
    player().addCoins(pay);
    notify({ListenerKind::Player, ListenerKind::Boat, ListenerKind::Fleet});
    return code;
}

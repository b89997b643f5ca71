/*
 * Shows the ships on sale page by page and sells the chosen one. The question before the purchase
 * also says when the new ship would find no open place in the fleet. Scripts can stop a purchase
 * before the question and hear of it once it is done.
 */
#include "ui/ships/BuyShipLayer.h"

#include "controller/GameListener.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "model/Fleet.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/MessageBox.h"

namespace {

// He may own more ships than sail together, and hears it before he pays.
std::string whereSheSails() {
    // Places count from 0, so the number of ships is also the next place: with 2 ships it is place
    // 2. Nothing is said if that place is open or the fleet has its full number.
    const int32_t place = shipDesk().numOfShipInFleet();
    if (place >= Fleet::maxCapacity || !shipDesk().isFleetShipPlaceLocked(place)) return "";
    return StringWithFormat(BWLocalizedString("STRING_2301_1"), FormatNumber(shipDesk().costForUnlockFleet())) +
           " ";
}

} // namespace

BuyShipLayer::BuyShipLayer() {
    // Keeps the count of his ships up to date through updateFromBoat().
    hear({ListenerKind::Boat});
    placePicture(this, "ship-platform.png", {281, 174});
    placePicture(this, "ship-name-bar.png", {280, 420}, 20);
    name = placeText(this, "", {280, 453}, fonts::small, inks::cream, Align::Center, 250, 21);
    price = placeNode(this, engine::make<CoinBar>(CoinBar::Small, 150), {204, 88});
    fleet = placeText(this, "", {68, 62}, fonts::normal, inks::brown, Align::Left, 240);
    placePages({110, 130, 340, 300}, {84, 284}, {476, 284});
}

void BuyShipLayer::updateFromBoat() {
    fleet->setText(BWLocalizedString("STRING_2009") +
                   StringWithFormat(" %d/%d", shipDesk().numOfBoat(), shipDesk().maxnumOfBoat()));
}

int32_t BuyShipLayer::count() const { return shipDesk().numOfShipOnSale(); }

void BuyShipLayer::placeOn(engine::Layer* page, int32_t index) const {
    placeShip(page, shipDesk().gameShipOnSaleAtIndex(index).imageID, {170, 150}, 1.4f);
}

Offers::Offer BuyShipLayer::showOffer(int32_t index) {
    const _GameBoat ship = shipDesk().gameShipOnSaleAtIndex(index);
    attributes->updateShipAttribute(ship);
    return {ship.name, ship.price};
}

void BuyShipLayer::ask(int32_t index) {
    const _GameBoat ship = shipDesk().gameShipOnSaleAtIndex(index);
    // When a script takes over, neither question nor purchase follows.
    if (ScriptMgr::singleton()->onPrepareBuyShip(ship.id)) return;
    const std::string price = StringWithFormat(BWLocalizedString("STRING_2301"), FormatNumber(ship.price));
    MessageBox::showConfirmCancel(whereSheSails() + price, {this, &BuyShipLayer::onConfirmBuy});
}

void BuyShipLayer::onConfirmBuy() {
    // Read before buying, because the sale may change the list and the index would then mean
    // another ship.
    const uint32_t ship = shipDesk().gameShipOnSaleAtIndex(chosen()).id;
    switch (shipDesk().buyShipAtIndex(chosen())) {
    case yardAnswers::done: return ScriptMgr::singleton()->onBuyShip(ship);
    case yardAnswers::coinsShort: return (void)MessageBox::showOK(BWLocalizedString("STRING_2302"));
    case yardAnswers::noRoom: return (void)MessageBox::showOK(BWLocalizedString("STRING_2303"));
    default: return;
    }
}

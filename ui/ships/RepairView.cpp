/*
 * Lets the player choose how many points of a ship's hull to repair, on top of HowMany, which
 * handles the number. changeRepairPop picks the ship and sets the range, follow shows what the
 * chosen number means for hull and cost, and the confirmation sends ship and number to the desk.
 */
#include "ui/ships/RepairView.h"

#include <algorithm>

#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "model/Ship.h"
#include "ui/toolkit/Place.h"

RepairView::RepairView()
    : HowMany(BWLocalizedString("STRING_0002"), nullptr, [this](int points) { follow(points); }) {
    onConfirm = {this, &RepairView::onConfirmClick};
    placePicture(this, "durability-icon-n.png", {310, 460});
    placeText(this, BWLocalizedString("STRING_2074"), {350, 460}, fonts::normal, inks::dark, Align::Left, 110);
    hull = placeText(this, "", {470, 460}, fonts::normal, inks::dark, Align::Left, 200);
    // Places the caption and the coin, and returns the empty label for the sum beside them.
    const auto line = [this](const char* caption, float y) {
        placeText(this, BWLocalizedString(caption), {290, y}, fonts::normal, inks::dark, Align::Left, 100);
        placePicture(this, "coin-icon-small.png", {412, y});
        return placeText(this, "", {436, y}, fonts::normal, inks::dark, Align::Left, 220);
    };
    price = line("STRING_20771", 400);
    total = line("STRING_20772", 356);
}

void RepairView::changeRepairPop(int32_t shipIndex) {
    // Set before ask, since follow and onConfirmClick find the ship by it.
    ship = shipIndex;
    const _GameShip her = shipDesk().gameShipAtIndex(ship);
    const int damage = int(her.attributes.durable - her.curDurable);
    const float each = shipDesk().getRepairShipMoney();
    price->setText(StringWithFormat("%.1f", each));
    // All that he can pay for.
    ask(0, damage, int(std::min(float(damage), float(playerDesk().gamePlayer().coins) / each)));
}

void RepairView::follow(int points) {
    const _GameShip her = shipDesk().gameShipAtIndex(ship);
    hull->setText(StringWithFormat("%d/%d", her.curDurable + points, her.attributes.durable));
    // The cost comes from the ship's own formula and not from the price per point shown above, so
    // it is compared with the purse again here.
    const int64_t cost = Ship::GetRePairByData(points);
    const bool canPay = playerDesk().gamePlayer().coins >= cost;
    total->setText(FormatNumber(cost));
    total->setColor(canPay ? BWForegroundColor(inks::dark) : signals::red);
    // Zero points cost nothing to speak of but repair nothing either, so they cannot be confirmed.
    setPossible(canPay && points > 0);
}

void RepairView::onConfirmClick() { shipDesk().repairOneShip(ship, number()); }

/*
 * Supplies and draws the rows of a ship list, reading the ship from the desk and the selected row
 * from the table whenever a cell is filled, so nothing is cached here.
 */
#include "ui/ships/ShipList.h"

#include "controller/ShipCommands.h"
#include "ui/ships/ShipLook.h"
#include "ui/toolkit/Stars.h"

ShipCell::ShipCell()
    : bar(placePicture(this, "sel-ship-bar.png", {95, 92})),
      flagship(placePicture(this, "fleet-flagship-icon.png", {34, 150}, 4)),
      name(placeText(this, "", {95, 22}, fonts::small, inks::dark, Align::Center, 164, 2)) {
    placePicture(this, "ship-list-cell.png", {95, 20}, 1);
}

void ShipCell::show(const _GameShip& ship, bool chosen) {
    bar->setVisible(chosen);
    flagship->setVisible(ship.indexInFleet == 0);
    name->setText(ship.name);
    // show can run again on the same cell, so the old picture, and below it the old stars, must go
    // first or they would pile up.
    if (picture) picture->removeFromParent();
    picture = placeShip(this, ship.imageID, {95, 104}, 0.8f, 2);
    if (stars) stars->removeFromParent();
    stars = placeNode(this, engine::make<Stars>(int32_t(ship.forgeLevel), Stars::Places::Earned), {95, 46}, 3);
}

uint32_t ShipList::numberOfCellsInTableView(XSTableView*) { return uint32_t(shipDesk().numOfBoat()); }

engine::Ref<XSTableViewCell> ShipList::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<ShipCell>();
    cell->show(shipDesk().gameShipAtIndex(int32_t(index)), table->selectedRow() == index);
    return cell;
}

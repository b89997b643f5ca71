/*
 * Shows one ship in large. The ribbon and its label are placed once and stay, while the picture
 * and the stars are made anew for the ship that comes and taken away when there is none.
 */
#include "ui/ships/LargeShip.h"

#include "controller/ShipCommands.h"
#include "foundation/Format.h"
#include "platform/engine/Particles.h"
#include "ui/ships/ShipLook.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Stars.h"

LargeShip::LargeShip(engine::Point ribbon, engine::Point ship, engine::Point stars)
    : shipPlace(ship), starPlace(stars) {
    placePicture(this, "ship-name-bar.png", ribbon, 1);
    // The ribbon is the upper third of its picture.
    name = placeText(this, "", ribbon + engine::Point{0, 33}, fonts::small, inks::cream, Align::Center, 250, 2);
}

void LargeShip::showNone() {
    name->setText("");
    // Both are null until the first ship has been shown.
    for (const auto& piece : {picture, stars})
        if (piece) piece->removeFromParent();
}

void LargeShip::show(const _GameShip& ship) {
    // Without this the former ship's picture and stars would stay beneath the new ones.
    showNone();
    name->setText(ship.name);
    name->setColor(nameColor(ship.forgeLevel, inks::cream));
    picture = placeShip(this, ship.imageID, shipPlace, 1.3f);
    stars = placeNode(this, engine::make<Stars>(int32_t(ship.forgeLevel), Stars::Places::All), starPlace, 2);
    stars->setScale(1.6f);
    // The greatest ones shine.
    constexpr int32_t firstShining = 10, lastShining = 12;
    // Ids 10 to 12 go on to the shine, so ship 11 loads ps-ship-11-show.plist. It hangs on the
    // picture and therefore leaves with it.
    if (ship.imageID < firstShining || ship.imageID > lastShining) return;
    const auto shine = engine::Particles::create(StringWithFormat("ps-ship-%d-show.plist", ship.imageID));
    if (shine) placeNode(picture.get(), shine, {85, 85});
}

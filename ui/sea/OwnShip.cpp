/*
 * Puts the player's flagship on the sea, made once in the constructor from the first ship of the
 * fleet. Afterwards follow moves her to the player's place, and setAutoNaviVis shows or hides the
 * line of text fixed to her.
 */
#include "ui/sea/OwnShip.h"

#include "controller/ActivityCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;

namespace {

constexpr float reach = 64;
constexpr uint32_t ghostShip = 233028;

// She comes and goes like a light in the fog.
void haunt(ShipSprite& sprite) {
    sprite.setOpacity(200);
    // With both factors at one, her colours are added to those of the sea behind her, so she
    // brightens it instead of covering it.
    sprite.setBlend({engine::Blend::one, engine::Blend::one});
    sprite.run(forever(sequence({fadeOut(3), fadeIn(3)})));
}

} // namespace

OwnShip::OwnShip(const engine::Callback& onTap) {
    const _GameShip flagship = shipDesk().gameShipInFleetAtIndex(0);
    // Without a flagship both ship and helm stay null, which is why the other methods test them
    // first.
    if (flagship.id == 0) return;
    ship = engine::make<SeaShip>(flagship.imageID, reach, onTap);
    ship->addStars(flagship.forgeLevel);
    ship->addHonour(activityDesk().getHonorTitleByID(activityDesk().getCurrentHonorID()));
    helm = placeText(ship.get(), BWLocalizedString("STRING_7007"), {reach / 2, -30}, fonts::raisedSmall);
    helm->setColor({200, 200, 200});
    helm->setVisible(false);
    if (flagship.id == ghostShip) haunt(*ship->sprite);
    addChild(ship);
}

void OwnShip::follow(float mapHeight) {
    if (!ship) return;
    const _GamePlayer player = playerDesk().gamePlayer();
    ship->sailTo(player.position, player.direction, mapHeight);
}

void OwnShip::setAutoNaviVis(bool on) {
    if (helm) helm->setVisible(on);
}

/*
 * A button that shows one of the player's ships. The constructor sets what stays, such as the
 * portrait, the slot number and the note on a ship that takes no orders. show() then picks among
 * bars, flag, number and wreck by the ship's state, and mark() puts the frame around the card.
 */
#include "ui/battle/ShipCard.h"

#include "battle/BattleShip.h"
#include "controller/BattleCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr engine::Point middle{82, 33}, badge{17, 51}, portrait{36, 26};
constexpr float portraitSize = 0.5f;

} // namespace

ShipCard::ShipCard(int32_t slot, const _GameFightShip& ship, const engine::Callback& onChosen)
    : Button("player-progress-bg.png", onChosen),
      frame(placePicture(this, "player-progress-bg-select.png", middle)),
      bars(placeNode(this, engine::make<ShipBars>(ShipBars::Look::Button), middle)),
      flag(placePicture(this, "fight-player-flagship-icon.png", badge, 2)),
      wreck(placePicture(this, "fight-ship-die-icon.png", portrait, 2)),
      number(placeText(this, FormatNumber(slot), badge, fonts::normal, inks::cream, Align::Center, 0, 2)) {
    setTag(slot);
    mark(false);
    flag->setScale(0.5f);
    number->setScale(0.7f);
    placePicture(this, StringWithFormat("ship-%d-sail-2-0.png", ship.imageID), portrait)->setScale(portraitSize);
    if (!ship.takesOrders)
        placeText(this, BWLocalizedString("STRING_01053"), {82, 76}, fonts::small, inks::cream, Align::Center, 156,
                  2);
}

void ShipCard::show(const _GameFightShip& ship, bool leads) {
    const bool isAlive = ship.state == BattleShip::alive;
    // A lost ship, or one that takes no orders, can't be chosen.
    setEnabled(isAlive && ship.takesOrders);
    bars->setVisible(isAlive);
    bars->setCrew(ship.sailor, ship.sailorMax);
    bars->setHull(ship.durable, ship.durableMax);
    flag->setVisible(isAlive && leads);
    // Reads the flag set just above, since both share the badge's place. Slot 0 has no number:
    // without the flag its badge stays empty.
    number->setVisible(!flag->isVisible() && tag() != 0);
    // One that got away is neither alive nor sunk, so she shows neither bars nor wreck.
    wreck->setVisible(ship.state == BattleShip::sunk);
}

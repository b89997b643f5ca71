/*
 * Stacks a ship's bars, badge and skill clock in one node. The constructor settles the badge and
 * the note on a ship that takes no orders. After that show() refreshes crew and hull, and
 * countDown() shows or hides the skill's icon with its seconds.
 */
#include "ui/battle/ShipPanel.h"

#include "controller/BattleCommands.h"
#include "foundation/Global.h"
#include "model/SkillAlgorithm.h"
#include "ui/toolkit/Place.h"

namespace {

// Where her badge is.
constexpr engine::Point badge{-34, 0};

} // namespace

ShipPanel::ShipPanel(_CampType camp, int32_t slot, const _GameFightShip& ship)
    : bars(placeNode(this, engine::make<ShipBars>(ShipBars::Look::Panel), {})),
      skill(placePicture(this, "", {-30, 36})),
      clock(placeText(this, "", {-6, 36}, fonts::normal, inks::yellow, Align::Left)) {
    skill->setScale(0.5f);
    // Hides icon and clock until a skill starts.
    countDown(0, 0);
    const bool isEnemy = camp == _CampEnemy;
    if (isEnemy) placePicture(this, "enemy-fightship-icon.png", badge);
    // The player's slot 0 wears the flag and his slot 2 reads 2, while the enemy's slot 0 reads 1.
    if (!isEnemy && slot == 0) placePicture(this, "fight-player-flagship-icon.png", badge)->setScale(0.5f);
    else
        placeText(this, FormatNumber(isEnemy ? slot + 1 : slot), badge, fonts::normal, inks::cream)->setScale(0.7f);
    // She sails, or has fled, as she likes.
    if (!ship.takesOrders && !isEnemy)
        placeText(this, BWLocalizedString("STRING_01053"), {0, 24}, fonts::small, inks::cream);
    show(ship);
}

void ShipPanel::show(const _GameFightShip& ship) {
    bars->setCrew(ship.sailor, ship.sailorMax);
    bars->setHull(ship.durable, ship.durableMax);
}

void ShipPanel::countDown(int32_t skillID, float seconds) {
    // Id 0 keeps the picture set before, so later calls need only the seconds.
    if (skillID != 0) skill->setPicture(StringWithFormat("skill-icon-%d.png", skillID));
    skill->setVisible(seconds > 0);
    clock->setVisible(seconds > 0);
    if (seconds > 0) clock->setText(StringWithFormat("%1.1fs", seconds));
}

/*
 * Runs a digging level against a clock of 120 seconds. init() sets up the ship, the crew and the
 * first dig; each refresh counts a find, if there was one, and puts a new dig in place, while
 * update() runs the clock down and ends the attempt as won when the time is up.
 */
#include "battle/Challenge_7.h"

#include <algorithm>

#include "controller/DigCommands.h"
#include "controller/GameNotices.h"
#include "model/AdjutantMgr.h"
#include "model/Adventure.h"
#include "model/Excavation.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/NPCStore.h"
#include "model/Player.h"
#include "model/PropertyMgr.h"
#include "model/Ship.h"

namespace {

constexpr float lowTide = 120;
constexpr uint32_t diggersShip = 122005, beachMap = 4002;

Adventure& adventure() { return *GameModel::singleton()->getAdventure(); }

void beginDig() {
    const auto* map = dynamic_cast<const TreasureMap*>(PropertyMgr::singleton()->getTemplateByID(beachMap));
    // Without a map no dig is created; calculateScore() allows for a missing one.
    if (map) adventure().createExcavation(*map);
}

} // namespace

Challenge_7::Challenge_7()
    : Challenge({
          .id = 7,
          .type = _ChallengeVoyage,
          .captions = {"CHALLENGE_SAILOR_DESC", "CHALLENGE_EXCAVATE_DESC", "CHALLENGE_ADJ_DESC"},
          .rivalCapable = true,
          .waitsIn = 2007,
          .traits = {.isDig = true},
      }) {}

void Challenge_7::init() {
    Challenge::init();
    treasuresFound = 0;
    timeLeft = lowTide;
    FunctionMgr::singleton()->setOpen(Function::CustomRoute);
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(diggersShip));
    Fleet& fleet = player().getFleet();
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    beginDig();
}

void Challenge_7::update(float seconds) {
    // A pause stops both clocks, but the notice still goes out, never below 0.
    if (!countdownPaused) {
        elapsedTime += seconds;
        timeLeft -= seconds;
        if (elapsedTime >= lowTide) onExcavateExit(true);
    }
    notices().excavationCountdown(int32_t(std::max(0.0f, timeLeft)));
}

bool Challenge_7::onExcavateExit(bool won) {
    finish(won);
    return true;
}

bool Challenge_7::onRefreshExcavate(bool found) {
    treasuresFound += found;
    beginDig();
    digDesk().refreshExcavate();
    return true;
}

int64_t Challenge_7::calculateScore() {
    const Fleet& fleet = player().getFleet();
    const Excavation* dig = adventure().getExcavation();
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    // Boxes left lower the second part, and the 5 keeps its divisor above zero: 30 rocks and 5
    // boxes give 30 * 20 / 10 = 60, and 3 treasures add 150. An officer whose attributes total 300
    // gives 15000 / 300 = 50; without one it is 10.
    return keepScore({
        pointsFor(fleet.getSailor(), fleet.getSailorMax(), 500),
        (dig ? dig->getRocksLeft() * 20 / (dig->getBoxesLeft() + 5) : 0) + treasuresFound * 50,
        officer ? pointsFor(1, officer->totalAttribute(), 15'000) : 10,
    });
}

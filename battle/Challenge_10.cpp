/*
 * Runs a timed voyage that is won by reaching one city by the last day. init() fills the fleet and
 * sets the calendar; after that the level waits for onReachCity() or onAddDay() to end it, and
 * calculateScore() rates what is left of crew and supplies.
 */
#include "battle/Challenge_10.h"

#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"

namespace {

constexpr uint32_t destination = 2019;
// The first of March, and the end of the month.
constexpr int32_t firstDay = 59, lastDay = 90;

} // namespace

Challenge_10::Challenge_10()
    : Challenge({
          .id = 10,
          .type = _ChallengeVoyage,
          .captions = {"CHALLENGE_SUPPLY_DESC", "CHALLENGE_SAILOR_DESC", "CHALLENGE_SHIP_DESC"},
          .startMoney = 10'000,
          .startCity = 2004,
          .waitsIn = 2004,
          .traits = {.isHunted = true, .hidesMinePorts = true},
      }) {}

void Challenge_10::init() {
    Challenge::init();
    startVoyage(_gameModeChallenge10, destination);
    FunctionMgr::singleton()->setOpen(Function::CustomRoute);
    Fleet& fleet = player().getFleet();
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    fleet.setBurden(fleet.getBurdenMax());
    GameModel::singleton()->getTime()->setDayDirect(firstDay);
}

bool Challenge_10::onReachCity(uint32_t cityID) {
    if (cityID != destination) return false;
    // Arriving on day 90 still wins; on day 91 it is lost.
    finish(GameModel::singleton()->getTime()->getDays() <= lastDay);
    return true;
}

// The day has passed already, but not the frame.
void Challenge_10::onAddDay() {
    if (daysUsed >= lastDay - 1) finish(false);
}

int64_t Challenge_10::calculateScore() {
    const Fleet& fleet = player().getFleet();
    // Each part rounds down: 40 of 50 supplies give 1000 * 40 / 50 = 800. Speed counts inversely,
    // 15000 / 50 = 300, so a slower fleet earns more.
    return keepScore({
        pointsFor(fleet.getSupply(), fleet.getSupplyMax(), 1000),
        pointsFor(fleet.getSailor(), fleet.getSailorMax(), 1000),
        pointsFor(1, GameModel::singleton()->getMyPlayer()->getSpeed(), 15'000),
    });
}

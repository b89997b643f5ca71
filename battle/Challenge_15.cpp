/*
 * Runs a shuttle that brings wine from one city to another. Each arrival fills the empty hold,
 * hands over what is left of the load, or only refits the fleet. The three counters carry the
 * result from there to calculateScore(), and the attempt ends by the calendar or when the crew is
 * gone.
 */
#include "battle/Challenge_15.h"

#include "controller/GameNotices.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"

namespace {

constexpr uint32_t vineyards = 1021, customers = 1026, wine = 1802;
constexpr uint32_t lastMonth = 6;

} // namespace

Challenge_15::Challenge_15()
    : Challenge({
          .id = 15,
          .type = _ChallengeVoyage,
          .captions = {"CHALLENGE_GOODS_DESC", "CHALLENGE_DELIVER_DESC", "CHALLENGE_SHIP_DESC"},
          .rivalCapable = true,
          .startMoney = 1'000'000,
          .startCity = customers,
          .waitsIn = customers,
          .traits = {.carriesWine = true, .staysOnSea = true, .isHunted = true, .hidesMinePorts = true},
      }) {}

void Challenge_15::init() {
    Challenge::init();
    // The level object serves one attempt after another, so the counters start again here.
    goodsDelivered = deliveries = pickups = 0;
    startVoyage(_gameModeChallenge15, vineyards);
    FunctionMgr::singleton()->setOpen(Function::PopupCity, false);
    player().addSailor();
    player().addSupply();
}

bool Challenge_15::onReachCity(uint32_t cityID) {
    // Coming back to the vineyards with cargo aboard loads nothing, and reaching the customers
    // empty delivers nothing. Crew and supplies are filled up at any city.
    const bool isEmpty = player().getCargo().empty();
    if (cityID == vineyards && isEmpty) load();
    if (cityID == customers && !isEmpty) deliver();
    Fleet& fleet = player().getFleet();
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    return true;
}

void Challenge_15::load() {
    // The hold is empty here, so the whole capacity is free room.
    const int64_t room = player().getFleet().getBurdenMax();
    player().addCargo(wine, room, 0);
    ++pickups;
    notices().challenge_15_tips({.kind = _Challenge15_tips::loaded, .amount = int32_t(room)});
}

void Challenge_15::deliver() {
    const int64_t brought = player().getCargoNumberByID(wine);
    player().reduceCargo(wine, brought);
    goodsDelivered += int32_t(brought);
    ++deliveries;
    notices().challenge_15_tips({.kind = _Challenge15_tips::delivered, .total = goodsDelivered});
    notices().eventAccumulationWine(goodsDelivered);
}

void Challenge_15::onAddDay() {
    if (GameModel::singleton()->getTime()->getMonth() > lastMonth) onTimeup();
}

bool Challenge_15::onNoSailor() {
    onTimeup();
    return true;
}

int64_t Challenge_15::calculateScore() {
    // The 1 added to the pickups keeps the divisor above zero: 3 deliveries from 3 pickups give
    // 1500 * 3 / 4 = 1125.
    return keepScore({
        int64_t{goodsDelivered} * 5,
        pointsFor(deliveries, pickups + 1, 1500),
        pointsFor(1, GameModel::singleton()->getMyPlayer()->getSpeed(), 15'000),
    });
}

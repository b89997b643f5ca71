/*
 * Gathers values from the model into plain records for the screens, filled at the moment of the
 * call. Date, player and fleet come back as empty records while their source is missing, so a
 * screen can ask before a game exists. Ships, boats and the officer are looked up and converted by
 * viewOf, and only the reputation call changes anything.
 */
#include <algorithm>

#include "controller/GameController.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/Time.h"
#include "world/MyPlayer.h"

// The player and what sails with him. Before there is a game, all is empty.

_GameDate GameController::gameDate() const {
    const Time* time = GameModel::singleton()->getTime();
    if (!time) return {};
    return {time->getDays(), time->getMonth(), time->getDay(), time->getSeason()};
}

_GamePlayer GameController::gamePlayer() const {
    const GameModel* model = GameModel::singleton();
    const Player* player = model->getPlayer();
    if (!player) return {};
    return {
        .roleID = player->getRoleID(),
        .coins = player->getMoney(),
        .gold = model->getGold(),
        .reputation = player->getPrestige(),
        .position = model->getMyPlayer()->position,
        .direction = model->getMyPlayer()->direction,
    };
}

void GameController::addReputation(int32_t change) {
    player().addReputation(change);
    // Told after the change, so the listeners get the new reputation.
    notify(ListenerKind::Player);
}

_GameFleet GameController::gameFleet() const {
    Player* player = GameModel::singleton()->getPlayer();
    if (!player) return {};
    const Fleet& fleet = player->getFleet();
    _GameFleet view{
        .burdenMax = fleet.getBurdenMax(),
        .burden = fleet.getBurden(),
        .supplyMax = fleet.getSupplyMax(),
        .supply = fleet.getSupply(),
        .sailorMax = fleet.getSailorMax(),
        .sailor = fleet.getSailor(),
    };
    // Durability is added up ship by ship, both the maximum and what is left.
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        const Ship* ship = fleet.getShipAtIndex(i);
        view.durableMax += ship->getMaxAttrib().durable;
        view.durable += ship->getCurDurable();
    }
    // The limit applies to the sums, not to each ship: 120 of 100 and 50 of 100 give 170 of 200
    // and stay, while a lone 120 of 100 becomes 100.
    view.durable = std::min(view.durable, view.durableMax);
    return view;
}

int32_t GameController::numOfShipInFleet() const { return player().getFleet().numOfShips(); }

_GameShip GameController::gameShipInFleetAtIndex(int32_t index) const {
    return viewOf(player().getFleet().getShipAtIndex(index));
}

_GameShip GameController::gameShipAtIndex(int32_t index) const { return viewOf(player().getShipAtIndex(index)); }

_GameBoat GameController::gameBoatWithID(uint32_t shipTypeID) const {
    return viewOf(ShipBase::GetShipBase(shipTypeID));
}

_GameAdjutant GameController::gameAdjutantInFleet() const {
    return viewOf(AdjutantMgr::singleton()->getFleetAdjutant());
}

/*
 * Reads the calendar from the model, and asks the server for its time whenever the heartbeat timer
 * is due.
 */
#include "controller/GameClock.h"

#include "controller/RecordCommands.h"
#include "model/GameModel.h"
#include "model/Time.h"
#include "online/PackSend.h"

_GameDate GameClock::gameDate() const {
    const Time* time = GameModel::singleton()->getTime();
    return {time->getDays(), time->getMonth(), time->getDay(), time->getSeason()};
}

void GameClock::sendQueryServerTime() { PackSend::singleton()->sendQueryServerTime(recordDesk().isLoggedIn()); }

// Setting it again replaces the timer, so the wait begins anew.
void GameClock::setUpdateServerTime(float interval) { heartbeat.emplace(interval < 1 ? 60 : interval); }

void GameClock::updateServerTime(float dt) {
    // Until an interval has been set there is no timer, and nothing is sent.
    if (heartbeat && heartbeat->advance(dt)) sendQueryServerTime();
}

/*
 * Moves the ships of merchants and other players and takes them off the sea when a storm or their
 * port is reached. Each update looks for a storm first and for the port second, and both ends run
 * through the virtual leaveSea.
 */
#include "world/Robot.h"

#include <algorithm>

#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "model/CCityManager.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/SeaEventMgr.h"

namespace {

// The slot of a storm that takes ships there; -1 for none.
int32_t stormAt(engine::Point place) {
    const SeaEventMgr* marks = SeaEventMgr::singleton();
    for (int32_t slot = 0; slot < marks->numOfEvents(); ++slot) {
        const SeaEvent* mark = marks->eventAtIndex(slot);
        // Empty slots are skipped, so the index stays the one that removal and notice need.
        if (mark && mark->type == _SeaEventStorm && mark->isEncounter(place)) return slot;
    }
    return -1;
}

} // namespace

void Robot::update(float dt) {
    Entity::update(dt);
    if (const int32_t storm = stormAt(position); storm >= 0) {
        SeaEventMgr::singleton()->removeEventAtIndex(storm);
        notices().eventRemoveSeaEvent(storm);
        return encounterStorm();
    }
    const City* goal = CCityManager::singleton()->GetCity(destCity);
    if (goal && goal->distanceTo(position) <= City::portDistance) leaveSea();
}

void Robot::encounterStorm() {
    // Picks by number, so the enum values from castaway to box must all be things that may drift.
    const auto left = _SeaEventType(randomIntBetween(_SeaEventCastaway, _SeaEventBox));
    notices().eventAddSeaEvent(SeaEventMgr::singleton()->addEvent({.type = left, .position = position}));
    leaveSea();
}

void Robot::leaveSea() { NpcMgr::singleton()->removeFromSea(name); }

FriendShip::FriendShip(const _visitFriend& owner) : owner(owner) {
    vip = owner.vip;
    shipTypeID = owner.ships[0].id;
    speed = owner.ships[0].attributes.speed;
    // The list has fixed places, and those with id 0 are empty.
    fleetSize = int32_t(std::ranges::count_if(owner.ships, [](const _aPlayerShip& ship) { return ship.id != 0; }));
}

TopAchieveShip::TopAchieveShip(const _AchieveTopPlayer& owner) : owner(owner) {
    name = owner.name;
    title = owner.honor;
    vip = owner.vip;
    shipTypeID = owner.ships.front().id;
    speed = owner.ships.front().attributes.speed;
    fleetSize = int32_t(owner.ships.size());
}

// These ships are kept by AchievementStrategy, not NpcMgr, so they are removed there.
void TopAchieveShip::leaveSea() { AchievementStrategy::singleton()->removeFromSea(name); }

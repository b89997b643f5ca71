/*
 * Plans a route between cities and turns it into a chain of Sail actions for the ship. init
 * searches breadth first and searchForPath depth first; both fill route, which
 * generateSailingActions then reads, so a search has to come before it. A drawn line needs no
 * search and leaves route alone.
 */
#include "world/AutoSail.h"

#include <algorithm>
#include <map>

#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/GameModel.h"
#include "platform/engine/Log.h"
#include "world/MyPlayer.h"
#include "world/Sail.h"
#include "world/SceneMap.h"

namespace {

constexpr int32_t neighbours = 4;

// Where the picture of the map lies on its screen.
constexpr engine::Point chartCorner = designPoint(66, 102), chartSize = designPoint(844, 469);

// Scales linearly from picture to sea: the middle of the picture lands at half the width and half
// the height of the sea.
engine::Point toRealPos(engine::Point drawn) {
    const engine::Size sea = GameModel::singleton()->getSceneMap()->getSize();
    const engine::Point place = drawn - chartCorner;
    return {place.x * sea.width / chartSize.x, place.y * sea.height / chartSize.y};
}

} // namespace

bool AutoSail::init() {
    route.clear();
    const City* start = ship->nearestCity();
    if (!start) return false;
    // Whatever is found is asked for its neighbours in turn, the nearest ports first.
    std::vector<uint32_t> found{start->getID()};
    // Serves both as the set of cities seen and as the trail back. The start is entered at once,
    // so no lane leads back into it.
    std::map<uint32_t, uint32_t> reachedFrom{{start->getID(), 0}};
    for (size_t i = 0; i < found.size() && !reachedFrom.contains(destination); ++i) {
        const City* city = CCityManager::singleton()->GetCity(found[i]);
        for (int32_t side = 0; side < neighbours; ++side) {
            const uint32_t next = city->getAdjacentCityIDByIndex(side);
            const bool isNew = CCityManager::singleton()->GetCity(next) && !reachedFrom.contains(next);
            if (!isNew) continue;
            reachedFrom[next] = city->getID();
            found.push_back(next);
        }
    }
    if (!reachedFrom.contains(destination)) return false;
    // Walks back from the goal and stops short of the start: for A to B to C it collects C, B, and
    // reversed the route is B, C.
    for (uint32_t city = destination; city != start->getID(); city = reachedFrom[city]) route.push_back(city);
    std::ranges::reverse(route);
    // The goal is the start itself, so the ship just sails to that port.
    if (route.empty()) route.push_back(destination);
    return true;
}

bool AutoSail::searchForPath(uint32_t cityID) {
    route.clear();
    visited.clear();
    deadEnds.clear();
    return follow(cityID);
}

bool AutoSail::follow(uint32_t cityID) {
    const City* city = CCityManager::singleton()->GetCity(cityID);
    if (!city || isInPre(cityID)) return false;
    route.push_back(cityID);
    if (cityID == destination) return true;
    visited.insert(cityID);
    for (int32_t side = 0; side < neighbours; ++side) {
        if (follow(city->getAdjacentCityIDByIndex(side))) return true;
    }
    // No lane from here led to the goal. The city leaves the route but stays in visited, so it is
    // not tried again by another way.
    route.pop_back();
    deadEnds.insert(cityID);
    return false;
}

void AutoSail::generateSailingActions() {
    // Only a hook to hang the chain on; the ship gets what stands behind it. With no Sail linked,
    // that is none.
    const auto voyage = engine::make<Idle>();
    Action* last = voyage.get();
    for (const uint32_t id : route) {
        const engine::Point port = CCityManager::singleton()->GetCity(id)->getPort();
        if (port.x == 0 || port.y == 0) continue;
        const bool isGoal = id == route.back();
        last = last->next(engine::make<Sail>(
            *ship, port, isGoal ? engine::Callback(ship, &MyPlayer::onArriveCity) : engine::Callback()));
    }
    ship->setNextAction(voyage->getNext());
}

void AutoSail::generateSailingActionsbyPath(const std::vector<engine::Point>& points) {
    const auto voyage = engine::make<Idle>();
    Action* last = voyage.get();
    for (const engine::Point drawn : points) {
        const engine::Point place = toRealPos(drawn), here = ship->position;
        engine::log("Point (%f, %f).", double(drawn.x), double(drawn.y));
        engine::log("RealPoint (%f, %f).", double(place.x), double(place.y));
        engine::log("Player (%f, %f).", double(here.x), double(here.y));
        last = last->next(engine::make<Sail>(*ship, place));
    }
    ship->setNextAction(voyage->getNext());
}

/*
 * Steers a ship along a searched path, one straight leg at a time. init finds the turning points,
 * headOn picks the next one, and update moves the ship until none is left, then calls back.
 */
#include "world/Sail.h"

#include "model/GameModel.h"
#include "world/Entity.h"
#include "world/SceneMap.h"

bool Sail::init() {
    if (stopRequested) return false;
    const _TileCoord here = SceneMap::tileOf(ship.position), goal = SceneMap::tileOf(destination);
    if (here == goal) {
        onArrival();
        return false;
    }
    PathSeeker* seeker = PathSeeker::singleton();
    seeker->SetPathSelector([this](int32_t column, int32_t row) { return ship.costForPass(column, row); });
    PathSeeker::Route route = seeker->SeekPath(here, goal, true);
    // The route may end short of the destination; the ship stops where the route does.
    end = SceneMap::middleOf(route.end);
    way = std::move(route.way);
    return headOn();
}

// With turns A, B, C, D, and B and C in sight but not D, the ship heads for C and keeps only D.
bool Sail::headOn() {
    if (way.empty()) return false;
    // The farthest turn that is in sight: the corners in between can be cut.
    size_t next = 0;
    while (next + 1 < way.size() && isInSight(SceneMap::middleOf(way[next + 1]))) ++next;
    target = SceneMap::middleOf(way[next]);
    way.erase(way.begin(), way.begin() + int64_t(next) + 1);
    return true;
}

bool Sail::isInSight(engine::Point point) const {
    // Looks four times per tile, so a blocked tile is hardly missed.
    constexpr float look = SceneMap::tileSize / 4.0f;
    const engine::Point line = point - ship.position;
    const engine::Point step = line.normalized() * look;
    engine::Point place = ship.position;
    for (float seen = 0; seen < line.length(); seen += look, place += step) {
        if (!ship.canPass(place)) return false;
    }
    return true;
}

void Sail::update(float dt) {
    Action::update(dt);
    finished = stopRequested;
    if (finished) return;

    const engine::Point line = target - ship.position;
    const float step = float(ship.getSpeed()) * dt;
    // What is left of the step at a turn is dropped, not carried into the next leg.
    const bool isReached = step >= line.length();
    const engine::Point place = isReached ? target : ship.position + line.normalized() * step;
    // The sea may have changed under way.
    if (ship.shipType() == ShipKind::Player && GameModel::singleton()->getSceneMap()->outOfRangeInPoint(place)) {
        finished = true;
        return;
    }
    ship.position = place;
    // A zero line has no direction to turn to.
    if (line != engine::Point()) turnGradually(ship, BWDirectionByOffset(line.x, line.y));
    if (!isReached || headOn()) return;
    finished = true;
    ship.position = end;
    onArrival();
}

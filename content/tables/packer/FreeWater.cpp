/*
 * Gathers the places where ships of one sea sail or fight, turns each area or line into points,
 * and asks the coast how much water is round them. Only the worst point of a group is reported, so
 * a group gives one fault at most. Lanes are tested otherwise, by letting the path seeker search
 * over the tiles. Lists that cover several seas are cut down to this one first.
 */
#include "content/tables/packer/FreeWater.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleCentres.h"
#include "battle/BattleLevel.h"
#include "world/BossPaths.h"
#include "world/ChallengeWays.h"
#include "world/PathSeeker.h"
#include "world/RefreshPoints.h"
#include "world/SceneMap.h"

using engine::Point;
using engine::Rect;

namespace {

// Ships line up this far from the middle of a battle, on all sides.
constexpr float lineUp = 200;
// So many tiles up and to the right of her corner a port blocks that has appeared in the open sea.
constexpr int portTiles = 20;

// How closely courses are looked at.
constexpr float closely = 8;

// Points at most this far apart, the borders among them.
std::vector<Point> pointsIn(const Rect& area, float apart) {
    // Rounded up, so that gaps only get smaller: 100 units at 8 apart make 13 columns, 7.7 apart.
    // An area without width has 0 columns and one point, hence the divisor of at least 1 below.
    const int columns = int(std::ceil(area.width / apart)), rows = int(std::ceil(area.height / apart));
    std::vector<Point> points;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            points.push_back({area.x + area.width * column / std::max(columns, 1),
                              area.y + area.height * row / std::max(rows, 1)});
        }
    }
    return points;
}

std::vector<Point> pointsBetween(Point from, Point to, float apart) {
    const int count = int(std::ceil((to - from).length() / apart));
    std::vector<Point> points;
    // Both ends are among them. If they are the same place, one point remains, so need has
    // something to look at.
    for (int i = 0; i <= count; ++i) points.push_back(from + (to - from) * i / std::max(count, 1));
    return points;
}

std::vector<Point> battleAt(Point centre) {
    // Nine points: the middle, and 200 units away the four sides and the four corners.
    return pointsIn({centre.x - lineUp, centre.y - lineUp, 2 * lineUp, 2 * lineUp}, lineUp);
}

Rect around(const BossPath& path) {
    // The box round all corners holds every line between them. The path must have a corner, as
    // minmax takes no empty range.
    const auto [left, right] = std::ranges::minmax(path.corners, {}, &Point::x);
    const auto [low, high] = std::ranges::minmax(path.corners, {}, &Point::y);
    return {left.x, low.y, right.x - left.x, high.y - low.y};
}

} // namespace

void FreeWater::check() const {
    const auto isHere = [&](const auto& entry) { return int(entry.sea) == sea.id; };
    for (const RefreshPoint& point : refreshPoints)
        if (isHere(point)) need(32, battleAt(point.place), "pirates");
    for (const BattleCentre& centre : battleCentres)
        if (isHere(centre)) need(32, battleAt(centre.place), "battles");
    // A boss knows only eight headings and looks at no tile: he sails beside the lines between his corners.
    for (const BossPath& path : bossPaths) {
        if (isHere(path) && !path.waitsForTask())
            need(64, pointsIn(around(path), closely), "the crew of boss " + std::to_string(path.boss));
    }
    for (const ChallengeWay& way : challengeWays)
        if (isHere(way)) need(32, pointsBetween(way.from, way.to, closely), "a challenge's hunters");
    for (const SeaPlan::Way& way : sea.ways) {
        // A room of 0 lets ships touch the coast, but not stand on land or beyond the map, where
        // roomAt is negative.
        need(0, pointsIn(way.squares, closely), "ships on the way to sea " + std::to_string(way.sea));
        need(0, {way.arrival}, "ships that come from sea " + std::to_string(way.sea));
    }
    checkBattlefields();
    checkLanes();
}

void FreeWater::checkBattlefields() const {
    for (const BattleLevel& level : battleLevels) {
        checkBattlefield(level.area, level.row.id);
        if (level.laterArea) checkBattlefield(*level.laterArea, level.row.id);
    }
}

void FreeWater::checkBattlefield(const _ChallenAreaData& area, uint32_t challenge) const {
    // The coast and tiles here are those of one sea, so a field elsewhere can't be judged by them.
    if (int(area.mapID) != sea.id) return;
    const std::string who = "the ships of challenge " + std::to_string(challenge);
    need(0, pointsIn(area.field(), 4 * closely), who);
    for (const auto& entries : {area.ownEntries, area.enemyEntries}) {
        for (const _ChallenAreaData::Place& start : entries) {
            const Point place = area.center + start.offset;
            if (!area.field().contains(place))
                Faults::report(sea.placeOf(place), who + " start beside their field");
        }
    }
}

// Today, and when ports have appeared in the open sea.
void FreeWater::checkLanes() const {
    MapTiles tiles(sea);
    checkLanes(tiles);
    const auto appears = [](const SeaPlan::Port& port) { return port.mark >= 'a'; };
    // Without such ports the tiles would stay the same, and a second round would tell every fault
    // again.
    if (std::ranges::none_of(sea.ports, appears)) return;
    for (const SeaPlan::Port& port : sea.ports)
        if (appears(port)) tiles.block(sea.cornerOf(port), portTiles);
    checkLanes(tiles);
}

// The game's own ships have to find them.
void FreeWater::checkLanes(const MapTiles& tiles) const {
    PathSeeker seeker;
    seeker.SetWithMapTileSize(tiles.columns, tiles.rows);
    // Reads the tiles by reference, so each call searches with the blocks of its own round.
    seeker.SetPathSelector([&](int32_t column, int32_t row) { return tiles.isBlocked(column, row) ? -1 : 4; });
    for (const SeaPlan::Port& from : sea.ports) {
        for (const SeaPlan::Port& to : sea.ports) {
            // A port's lanes hold the marks of the ports that ships go to, in this direction only:
            // "Bc" asks for ways to B and to c. Both berths must be known by now, as they are used
            // without a test.
            if (from.lanes.find(to.mark) == std::string::npos) continue;
            const PathSeeker::Route route =
                seeker.SeekPath(SceneMap::tileOf(*from.berth), SceneMap::tileOf(*to.berth));
            if (!route.reached)
                Faults::report(from.place, "ships find no way from " + from.city + " to " + to.city);
        }
    }
}

void FreeWater::need(float room, const std::vector<Point>& places, const std::string& who) const {
    // There must be at least one place. With a room of 32, a worst place of 20 is a fault and one
    // of 32 is not.
    const Point worst = *std::ranges::min_element(places, {}, [&](Point place) { return roomAt(place); });
    if (roomAt(worst) >= room) return;
    Faults::report(sea.placeOf(worst), "there is land where " + who + " need water: at " +
                                           std::to_string(int(worst.x)) + "/" + std::to_string(int(worst.y)) +
                                           " and " + std::to_string(int(room)) + " units around it");
}

float FreeWater::roomAt(Point place) const {
    // Coast counts land as positive, so the sign is turned. The -1 fails even where a room of 0 is
    // asked for.
    return Rect{0, 0, float(sea.width()), float(sea.height())}.contains(place) ? -coast.distance(place) : -1;
}

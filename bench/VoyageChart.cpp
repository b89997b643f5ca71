/*
 * Records the courses of ships frame by frame and afterwards turns them into one SVG picture. Each
 * call of follow() hands the player, pirates, bosses and fleets to followShip(), which lengthens a
 * ship's present course or opens a new one, while mark() notes single places. svg() then loads one
 * sea after another and lets drawSea() stack its layers. Both halves depend on the game's global
 * scene map: the recording methods take the sea's number from it and drawLand() its tiles, so
 * svg() belongs after the voyage.
 */
#include "bench/VoyageChart.h"

#include <algorithm>

#include "content/tables/packer/Coast.h"
#include "foundation/Format.h"
#include "foundation/TextTools.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "world/BossPaths.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshPoints.h"
#include "world/Robot.h"
#include "world/SceneMap.h"

namespace {

// Map units to a point of the sheet.
constexpr float scale = 8;
// The upper left corner of each sea. They lie around the Long Reach, as one sails.
constexpr engine::Point corners[] = {{2944, 840}, {2944, 120}, {1890, 1010}, {40, 120},   {1108, 120},
                                     {2100, 570}, {40, 840},   {1108, 570},  {1108, 1010}};
constexpr engine::Point legend{2440, 1050};

// The order counts twice: it is that of the legend, and drawSea() paints one kind after the other,
// so the captain's line, coming last, lies over the rest. A course whose kind has no pen here
// isn't drawn.
constexpr struct {
    ShipKind kind;
    const char *colour, *name;
    float width;
} pens[] = {
    {ShipKind::Robot, "#c4ec85", "merchants", 1.2f},
    {ShipKind::Pirate, "#ff7a66", "pirates, and where they are at home", 1},
    {ShipKind::Boss, "#dcaeff", "bosses, and their rounds", 1.4f},
    {ShipKind::MineNpc, "#ffb454", "patrols between the mine islands", 1.2f},
    {ShipKind::Player, "#fff4c8", "the captain, and whom he met", 2.6f},
};

// Sailing by itself, a ship may cut a corner of the coast by this.
bool isAshore(const Entity& ship) {
    constexpr float corner = 4;
    // A ship is ashore only when its own place and the four points around it are all closed to it;
    // a single open point clears it.
    const engine::Point around[] = {{0, 0}, {corner, 0}, {-corner, 0}, {0, corner}, {0, -corner}};
    return std::ranges::none_of(around, [&](engine::Point way) { return ship.canPass(ship.position + way); });
}

// Map units grow upwards and the sheet's downwards, so y is measured from the sea's upper edge
// before both are divided by 8. In a sea 3200 high, the place (800, 3200) lands on the upper edge,
// 100 right of the corner, and (800, 0) lands 400 below that. Sea ids start at 1, the list of
// corners at 0.
engine::Point onSheet(const SeaPlan& sea, engine::Point place) {
    return corners[sea.id - 1] + engine::Point{place.x, float(sea.height()) - place.y} / scale;
}

std::string pointText(engine::Point point) {
    return StringWithFormat("%.1f %.1f", double(point.x), double(point.y));
}

std::string words(engine::Point place, int size, const char* colour, std::string text) {
    // A bare ampersand would make the SVG malformed.
    replace_all_distinct(text, "&", "&amp;");
    return StringWithFormat("<text x='%.1f' y='%.1f' font-size='%d' fill='%s'>%s</text>\n", double(place.x),
                            double(place.y), size, colour, text.c_str());
}

std::string circle(engine::Point place, double radius, const char* look) {
    return StringWithFormat("<circle cx='%.1f' cy='%.1f' r='%.1f' %s/>\n", double(place.x), double(place.y), radius,
                            look);
}

template <class Points>
std::string line(const SeaPlan& sea, const Points& points, const std::string& look) {
    std::string places;
    for (const engine::Point point : points) places += pointText(onSheet(sea, point)) + " ";
    return "<polyline fill='none' " + look + " points='" + places + "'/>\n";
}

// All tiles that belong, as strokes from left to right.
template <class Belongs>
std::string tiles(const SeaPlan& sea, const char* colour, Belongs belongs) {
    constexpr int tile = SceneMap::tileSize;
    const int columns = sea.width() / tile, rows = sea.height() / tile;
    std::string strokes;
    for (int row = 0; row < rows; ++row) {
        for (int column = 0; column < columns; ++column) {
            // Joins neighbouring tiles of a row into one stroke. If columns 3 to 5 belong, start
            // is 3 and the inner loop stops at 6; column 6 has failed the test already, so the
            // outer loop may step over it to 7.
            const int start = column;
            while (column < columns && belongs(column, row)) ++column;
            if (column == start) continue;
            const engine::Point left{float(start * tile), (float(row) + 0.5f) * tile};
            strokes +=
                "M" + pointText(onSheet(sea, left)) + "h" + std::to_string((column - start) * tile / int(scale));
        }
    }
    return StringWithFormat("<path stroke='%s' stroke-width='2.1' d='", colour) + strokes + "'/>\n";
}

std::string drawLand(const SeaPlan& sea) {
    const SceneMap& map = *GameModel::singleton()->getSceneMap();
    const Coast coast(sea);
    // The inner function outlives this call, so it needs its own copy of the distance; coast lives
    // until drawLand() returns.
    const auto isShallow = [&](float distance) {
        return [&, distance](int column, int row) {
            return coast.distance(SceneMap::middleOf({column, row})) > -distance;
        };
    };
    const auto isLand = [&](int column, int row) { return map.getTileAt(column, row) == SceneMap::blocked; };
    // Later layers cover earlier ones: a tile with the value -60 passes the test for 90 but not
    // the one for 40 and keeps the first colour, while blocked tiles are painted last, over both.
    return tiles(sea, "#2a8299", isShallow(90)) + tiles(sea, "#4fa7ab", isShallow(40)) +
           tiles(sea, "#a5bf62", isLand);
}

// Where pirates and bosses are at home.
std::string drawHaunts(const SeaPlan& sea) {
    std::string haunts;
    for (const RefreshPoint& point : refreshPoints) {
        if (int(point.sea) == sea.id)
            haunts += circle(onSheet(sea, point.place), 25, "fill='#ff7a66' fill-opacity='0.12'");
    }
    for (const BossPath& path : bossPaths) {
        if (int(path.sea) == sea.id && !path.waitsForTask())
            haunts += line(sea, path.corners, "stroke='#dcaeff' stroke-dasharray='4 4'");
    }
    return haunts;
}

std::string drawPorts(const SeaPlan& sea) {
    std::string ports;
    // The ports of a sea end at the first index that yields null.
    for (int32_t i = 0; const City* city = CCityManager::singleton()->cityInMapAtIndex(uint32_t(sea.id), i); ++i) {
        const engine::Point port = onSheet(sea, city->getPort());
        ports += circle(port, 3.5, "fill='#fff' stroke='#33424a'");
        ports += words(port + engine::Point{6, 4}, 11, "#fff", city->getName());
    }
    return ports;
}

std::string drawLegend() {
    std::string lines;
    engine::Point place = legend;
    for (const auto& pen : pens) {
        lines += StringWithFormat("<path stroke='%s' stroke-width='4' d='M%sh40'/>", pen.colour,
                                  pointText(place).c_str());
        lines += words(place + engine::Point{52, 6}, 18, "#e8e2cf", pen.name);
        place.y += 32;
    }
    return lines;
}

} // namespace

// --- Who sails where ---

void VoyageChart::follow(float seconds) {
    followShip(*GameModel::singleton()->getMyPlayer(), seconds);
    const PirateShipMgr* pirates = PirateShipMgr::singleton();
    for (int32_t i = 0; i < pirates->numberOfCurPirates(); ++i) {
        if (const Entity* pirate = pirates->currentPirateAtIndex(i)) followShip(*pirate, seconds);
    }
    // While the function for bosses is closed, the loop ends at once. An inactive boss is passed
    // over, and its course stays as it was.
    for (int32_t i = 0; i < PirateShipMgr::bossesPerArea && FunctionMgr::singleton()->isOpen(Function::Bosses);
         ++i) {
        const BossShip* boss = pirates->bossAtIndex(i);
        if (boss && boss->active) followShip(*boss, seconds);
    }
    for (int32_t i = 0; const Entity* fleet = NpcMgr::singleton()->currentNpcAtIndex(i); ++i)
        followShip(*fleet, seconds);
}

// A course goes on only if the ship is known, still on the same sea and less than 100 units from
// where it was last seen. Otherwise a new course begins, so that a change of sea, or a ship set
// down elsewhere, draws no line across the map. The old course stays in the list and is still
// drawn.
void VoyageChart::followShip(const Entity& ship, float seconds) {
    constexpr float jump = 100, step = 24;
    const uint32_t sea = GameModel::singleton()->getSceneMap()->getMapID();
    const auto known = current.find(&ship);
    const bool sailsOn = known != current.end() && courses[known->second].sea == sea &&
                         (courses[known->second].here - ship.position).length() < jump;
    if (!sailsOn) {
        // The size before push_back() is the new course's index. Indices stay right when the
        // growing vector moves its courses; pointers would not.
        current[&ship] = courses.size();
        courses.push_back({.sea = sea, .kind = ship.shipType(), .points = {ship.position}});
    }
    Course& course = courses[current[&ship]];
    course.rest = course.here == ship.position ? course.rest + seconds : 0;
    // Renewed in each call, unlike the points, because jump and rest are measured from one frame
    // to the next. It must follow the comparison above, or each ship would seem to rest.
    course.here = ship.position;
    // Thins the line: a ship that makes 10 units a frame gets its next point after 30, the first
    // distance of at least 24.
    if ((course.points.back() - ship.position).length() >= step) course.points.push_back(ship.position);
    longestRest = std::max(longestRest, course.rest);
    if (isAshore(ship)) ++framesOnLand;
}

// The sea is that of the map loaded now, so a place must be marked before the map changes.
void VoyageChart::mark(engine::Point place, const std::string& what) {
    marks.push_back({GameModel::singleton()->getSceneMap()->getMapID(), place, what});
}

// --- The sheet ---

std::string VoyageChart::drawSea(const SeaPlan& sea) const {
    const engine::Point corner = corners[sea.id - 1];
    std::string picture = words(corner + engine::Point{0, -8}, 20, "#e8e2cf", sea.name);
    picture +=
        StringWithFormat("<rect x='%.0f' y='%.0f' width='%d' height='%d' fill='#1b6580'/>\n", double(corner.x),
                         double(corner.y), sea.width() / int(scale), sea.height() / int(scale));
    picture += drawLand(sea) + drawHaunts(sea);
    for (const auto& pen : pens) {
        const std::string look = StringWithFormat("stroke='%s' stroke-width='%.1f'", pen.colour, double(pen.width));
        for (const Course& course : courses) {
            if (int(course.sea) == sea.id && course.kind == pen.kind && course.points.size() > 1)
                picture += line(sea, course.points, look);
        }
    }
    picture += drawPorts(sea);
    for (const Mark& mark : marks) {
        if (int(mark.sea) != sea.id) continue;
        const engine::Point place = onSheet(sea, mark.place);
        picture += circle(place, 2.5, "fill='#ffd23e' stroke='#33424a'");
        picture += words(place + engine::Point{4, -5}, 10, "#ffe9a0", mark.what);
    }
    return picture;
}

std::string VoyageChart::svg() const {
    std::string sheet =
        "<svg xmlns='http://www.w3.org/2000/svg' width='4010' height='1560' "
        "font-family='sans-serif'><style>text{paint-order:stroke;stroke:#123645;stroke-width:2.5}</style>"
        "<rect width='4010' height='1560' fill='#123645'/>\n" +
        words({40, 60}, 34, "#e8e2cf", "A captain's year") + drawLegend();
    for (const SeaPlan& sea : seas) {
        // The tiles come from the loaded map, so each sea must be loaded before it is drawn.
        // Afterwards the game is left with the last sea of the list.
        GameModel::singleton()->getSceneMap()->loadByMapID(uint32_t(sea.id));
        sheet += drawSea(sea);
    }
    return sheet + "</svg>\n";
}

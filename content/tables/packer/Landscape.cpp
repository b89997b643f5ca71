/*
 * Decides what stands on a sea's land. The constructor does all of it: it walks several nets of
 * cells over the map and asks for the chart's sign and the distance from the coast at the points
 * it picks. Points near ports are left out, and each kind of thing has its own odds. What passes
 * goes into one of two lists, things that belong to the tiles and loners whose tops reach close to
 * the water, and both are sorted at the end. Chance hangs on place and seed alone, so the same
 * chart gives the same land.
 */
#include "content/tables/packer/Landscape.h"

#include <algorithm>

#include "content/tables/packer/Noise.h"

using engine::Point;

namespace {

// The low hills use the drawings of the high ones at three quarters of their size, 93 by 63
// instead of 124 by 84. Things in the lists only point at these constants.
constexpr Scenery leafTree{"sea/tree", 31, 27, {13, 6}}, fir{"sea/fir", 26, 31, {12, 4}},
    palm{"sea/palm", 44, 44, {15, 4}}, hill{"sea/hill", 124, 84, {60, 14}}, lowHill{"sea/hill", 93, 63, {45, 10}},
    snowHill{"sea/hill-snow", 124, 84, {60, 14}}, lowSnowHill{"sea/hill-snow", 93, 63, {45, 10}},
    lighthouse{"sea/lighthouse", 36, 68, {14, 7}}, rock{"sea/rock", 40, 30, {20, 6}};
constexpr Scenery fields[] = {{"sea/field-corn", 54, 36, {27, 18}},
                              {"sea/field-green", 54, 36, {27, 18}},
                              {"sea/field-earth", 54, 36, {27, 18}}};

// What grows in a sea's woods, what else does, and what stands alone on its shores.
constexpr struct {
    // Read by sea ID minus one, so each ID from 1 to 9 needs its entry here; sea 8, for example,
    // has firs in all three places.
    const Scenery *wood, *other, *alone;
} climates[] = {{&leafTree, &leafTree, &palm}, {&fir, &leafTree, &fir},   {&palm, &palm, &palm},
                {&palm, &leafTree, &palm},     {&leafTree, &palm, &palm}, {&leafTree, &palm, &palm},
                {&palm, &palm, &palm},         {&fir, &fir, &fir},        {&leafTree, &fir, &leafTree}};

// At most so many sprites a sea.
constexpr size_t mostAlone = 100;

} // namespace

// Broad waves with finer ones of 0.4 their strength on top. The sum runs from -1.4 to 1.4, so a
// step with a bend of 16 moves by up to 22.
float bendAt(Point point) {
    return noiseAt(point.x / 70, point.y / 70, 5) + 0.4f * noiseAt(point.x / 26, point.y / 26, 6);
}

Landscape::Landscape(const SeaPlan& sea, const Coast& coast) : sea(sea), coast(coast) {
    // Each thing has a cell of a net to itself, and stands somewhere in it.
    const auto walk = [&](float width, float height, uint32_t seed, const auto& put) {
        for (int row = -1; row * height < sea.height() + height; ++row) {
            for (int column = -1; column * width < sea.width() + width; ++column) {
                // Odd rows stand half a cell aside, so that no straight columns show. A walk uses
                // its seed and the two after it, so the seeds of two walks must lie at least three
                // apart.
                const Point shift{chanceAt(column, row, seed) * 0.8f + row % 2 * 0.5f,
                                  chanceAt(column, row, seed + 1)};
                const Point point{(column + shift.x) * width, (row + shift.y) * height};
                if (coast.distance(point) > 3 && isFree(point))
                    put(point, signAt(point), chanceAt(column, row, seed + 2));
            }
        }
    };
    walk(82, 52, 20, [&](Point point, char sign, float chance) {
        if (sign == '^') place(chance < 0.15f ? snowHill : chance < 0.4f ? hill : lowHill, point, 30);
        if (sign == '*' && chance < 0.7f) place(chance < 0.3f ? snowHill : lowSnowHill, point, 30);
    });
    walk(21, 13, 30, [&](Point point, char sign, float chance) { placeWoods(point, sign, chance); });
    walk(150, 110, 40, [&](Point point, char, float chance) { placeLoners(point, chance); });
    // Fields lie side by side.
    for (int row = 0; row * 34 < sea.height(); ++row) {
        for (int column = 0; column * 50 < sea.width(); ++column) {
            // Fields are 54 by 36 on a net of 50 by 34, so neighbours on level ground overlap a
            // little and leave no gaps. The rows are moved aside by 0, 12 and 24 in turn.
            const Point point{column * 50.0f + row % 3 * 12, row * 34.0f};
            const float chance = chanceAt(column, row, 50);
            if (signAt(point) == '+' && isFree(point) && chance < 0.8f)
                place(fields[int(chance * 30) % 3], point, 42);
        }
    }
    // A larger y is farther away and comes first, so that nearer things drawn later cover it.
    const auto farther = [](const Thing& a, const Thing& b) {
        return a.foot.y != b.foot.y ? a.foot.y > b.foot.y : a.foot.x < b.foot.x;
    };
    std::ranges::sort(onTiles, farther);
    std::ranges::sort(alone, farther);
}

// The room is measured at the point itself, before the foot is lifted onto its step. What has too
// little room is dropped, not moved.
void Landscape::place(const Scenery& scenery, Point point, float room) {
    if (coast.distance(point) < room) return;
    const Point foot = point + Point{0, heightAt(point)};
    // Ships sail behind it when the sea lies there.
    const Point top = foot + Point{0, scenery.height - scenery.foot.y};
    // The point halfway up is asked as well, since a bay may cut in between foot and top. A high
    // hill's top, for example, is 70 above its foot.
    if (coast.distance(top) > 4 && coast.distance((foot + top) / 2) > 4) onTiles.push_back({&scenery, foot});
}

void Landscape::placeWoods(Point point, char sign, float chance) {
    const auto& climate = climates[sea.id - 1];
    const Scenery& tree = chance < 0.8f ? *climate.wood : *climate.other;
    const float grove = noiseAt(point.x / 120, point.y / 90, 60) + 0.3f * noiseAt(point.x / 40, point.y / 40, 61);
    // Palms are larger than other trees.
    const float dense = tree.width > 40 ? 0.3f : 1.0f;
    // On '%' inside a grove a leaf tree has a chance of 0.95, a palm 0.95 * 0.3 = 0.285. A sign
    // without a case, such as '+', gets 0, so no trees grow among the fields.
    const float share = sign == '%'   ? (grove > -0.6f ? 0.95f : 0.2f)
                        : sign == '#' ? (grove > 0.35f ? 0.85f : 0.02f)
                        : sign == '*' ? (grove > 0.2f ? 0.5f : 0.05f)
                        : sign == '^' ? 0.12f
                        : sign == ':' ? 0.02f
                                      : 0;
    if (chanceAt(int(point.x), int(point.y), 62) < share * dense)
        place(sign == ':' ? *climate.alone : tree, point, 24);
}

// Only these may stand where ships sail behind them.
void Landscape::placeLoners(Point point, float chance) {
    const float inland = coast.distance(point);
    // The net is walked from the south, so once the limit is reached, shores farther north get no
    // more loners, not even ones for the tiles.
    if (inland < 7 || inland > 34 || alone.size() >= mostAlone) return;
    const Scenery& scenery = chance < 0.12f ? lighthouse : chance < 0.4f ? rock : *climates[sea.id - 1].alone;
    const Point foot = point + Point{0, heightAt(point)};
    const Point top = foot + Point{0, scenery.height - scenery.foot.y};
    (coast.distance(top) < 4 ? alone : onTiles).push_back({&scenery, foot});
}

// Ports are pictures of their own, and nobody may hide them.
bool Landscape::isFree(Point point) const {
    return std::ranges::none_of(sea.ports, [&](const SeaPlan::Port& port) {
        if (port.column < 0) return false;
        const Point way = point - sea.middle(port.column, port.row);
        // The box reaches 150 below the port's middle but only 50 above, because things in front
        // rise over its picture and things behind it do not.
        return way.x > -105 && way.x < 105 && way.y > -150 && way.y < 50;
    });
}

char Landscape::signAt(Point point) const {
    // Each axis is bent by up to 44 with a seed of its own, so borders wander both ways.
    const float x = point.x + 44 * noiseAt(point.x / 90, point.y / 90, 70);
    const float y = point.y + 44 * noiseAt(point.x / 90, point.y / 90, 71);
    // The chart's rows count from the top, y from the bottom. A bent point may fall outside the
    // chart and is then clamped to its edge squares.
    const int column = int(x) / SeaPlan::square, row = int(sea.height() - y) / SeaPlan::square;
    const char sign = sea.at(std::clamp(column, 0, sea.columns * 8 - 1), std::clamp(row, 0, sea.rows * 8 - 1));
    // Water, ways and port marks count as plain land here, since bending can carry a point on land
    // over to such a square.
    return std::string_view("+%^:*").find(sign) != std::string_view::npos ? sign : '#';
}

float Landscape::heightAt(Point point) const {
    const float inland = coast.distance(point), bend = bendAt(point);
    float height = 0;
    // With no bend, a point 70 inland is past 13 + 4 and 62 + 4 but not 100 + 4, so it stands 7 +
    // 7 = 14 high.
    for (const LandStep& step : landSteps)
        if (inland + bend * step.bend > step.inland + 4) height += step.height;
    return height;
}

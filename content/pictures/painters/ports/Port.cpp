/*
 * Builds the picture of a port as SVG text, painted from far to near so that later pieces cover
 * earlier ones. The constructor settles what the rest depends on: the light, the feet of the four
 * houses, the edges between the steps and the paths. svg() then draws sky, distance, three steps
 * and harbour, and lays a glow over them. Chance comes from dice seeded with the port's id and
 * drawn in sequence, so a draw added or moved shifts those after it. What fills the town asks
 * isFree for room, which looks at houses, paths and the sights drawn so far.
 */
#include "content/pictures/painters/ports/Port.h"

#include <algorithm>
#include <cmath>

#include "content/pictures/painters/ports/FarCoast.h"

using palette::cream;
using palette::ink;
using palette::shade;

namespace {

// The values are indices into View::boards, and after the constructor's loop into houses too, so
// their order must stay that of the boards.
enum Kind { market, yard, pub, hall };

// The town's ground runs on below the quay's edge.
constexpr double quay = 488;
// The share of air mixed into the ground and paths of each step, from the farthest to the nearest.
constexpr double haze[] = {.16, .07, 0};

// Samples an edge at 52 places, 20 apart. They begin and end outside the 960 wide picture, so the
// ends of a curve don't show. drawHills counts on this start and spacing when it looks up a spot
// by its x.
Line points(const std::function<double(double)>& edge) {
    Line line;
    for (int x = -20; x <= 1000; x += 20) line.push_back({double(x), edge(x)});
    return line;
}

// Closes the strip between two lines: along the upper one to the right, back along the lower one
// to the left. The second path's opening move becomes an L, or it would start a new outline
// instead of going on with the first.
std::string between(const Line& upper, const Line& lower) {
    return soft(upper) + "L" + soft(Line(lower.rbegin(), lower.rend())).substr(1) + "z";
}

// The foot is 6 wider than the top, 3 on either side, and the treads widen with it by .4 a side. A
// height of 23 gives int(6.76) = 6, so five treads, the last one 17 below the top.
std::string stairs(Spot top, double wide, double high, Colour colour) {
    std::string all =
        inked(svgText("M%.1f %.1fh%gl3 %gh%gz", top.x - wide / 2, top.y, wide, high, -wide - 6), colour, 1.8);
    for (int i = 1; i < int(high / 3.4); i++) {
        all += stroke(svgText("M%.1f %.1fh%.1f", top.x - wide / 2 - i * .4, top.y + i * 3.4, wide + i * .8), ink,
                      .9, " stroke-opacity=\".5\"");
    }
    return all;
}

} // namespace

// The members are set up in the order in which the header declares them, so dice must stand before
// mason and phase, which use it. view, people and ships are kept as references and have to outlive
// the Port.
Port::Port(const View& view, const People& people, const Ships& ships, Easel& easel)
    : view(view), people(people), ships(ships), dice(uint32_t(view.id) * 31), mason(people, easel, dice),
      sky(people.sky), air(people.sky[1]), phase(dice.between(0, 6)), lit(view.isGreat ? .45 : .12) {
    if (view.isGreat) { // the great cities lie in the evening sun
        sky = {mix(sky[0], "#3f7fa6", .55), mix(sky[1], "#f3cfa0", .55), mix(sky[2], "#ffbf86", .70)};
    }
    // Taken anew here because a great city has just changed its sky, and hills, roofs and walls
    // fade towards this colour.
    air = mix(sky[1], sky[2], .5);
    // A house stands a little above the middle of its board.
    for (int kind = market; kind <= hall; kind++)
        houses.push_back({kind, {view.boards[kind].x + 72, 640 - view.boards[kind].y - 56}});
    // Both calls read houses, so these must be complete by now. The limits 250 and 330 are those
    // of stepOf and have to change together with them.
    edges = {frontEdge(236, 250, 28), frontEdge(326, 330, 30)};
    // Houses on the lowest step stand on the open place already and get no path.
    for (const Landmark& house : houses)
        if (stepOf(house.foot.y) < 2) paths.push_back(pathFrom(house.foot));
    // The basin is 240 wide and lies about the middle of the gap between market and yard. With
    // feet at 200 and 600 the gap runs from 310 to 505, its middle is 407.5, and the basin reaches
    // from 279.5 to 519.5.
    const double middle = (houses[market].foot.x + 110 + houses[yard].foot.x - 95) / 2;
    basinLeft = middle - 128;
    basinRight = middle + 112;
}

int Port::stepOf(double y) { return y < 250 ? 0 : y < 330 ? 1 : 2; }

// Below the houses that stand on the step, behind those that stand before it.
Port::Edge Port::frontEdge(double base, double limit, double room) {
    struct Wave {
        double length, shift, height;
    };
    std::vector<Wave> waves;
    for (int i = 0; i < 3; i++) waves.push_back({dice.between(90, 190), dice.between(0, 6), dice.between(2, 5)});
    Line pulls;
    // Each house pulls the edge to a height near its own x. With base 236, limit 250 and room 28,
    // a foot at 230 pulls it down to 258, below the house, and a foot at 284 pulls it up to 232,
    // behind the house. One much farther down asks for the base itself.
    for (const Landmark& house : houses) {
        const auto [x, y] = house.foot;
        pulls.push_back({x, y < limit ? y + room : std::min(base, y - 52)});
    }
    return [=](double x) {
        double weights = 0, pulled = 0, y = base;
        for (const Spot& pull : pulls) {
            const double weight = std::exp(-std::pow((x - pull.x) / 105, 2));
            weights += weight;
            pulled += weight * (pull.y - base);
        }
        for (const Wave& wave : waves) y += wave.height * std::sin(x / wave.length + wave.shift);
        // Where pulls overlap they are averaged. The floor of 1 lets a lone pull fade with
        // distance instead of counting in full everywhere: one of 22 still moves the edge by 22 at
        // the house, but by about 8 at 105 to its side.
        return y + pulled / std::max(1.0, weights);
    };
}

// Round those that stand before it.
Port::Path Port::pathFrom(Spot foot) const {
    // Without a house in the way the path drifts 14 aside over 100 of height. Otherwise the first
    // house found that is more than 20 lower and less than 118 to the side is passed at 122 from
    // its foot, and the path is clear 96 above that foot. From 300, 200 with a house at 320, 400
    // this gives aside -102 and reach 104.
    double aside = 14, reach = 100;
    for (const Landmark& other : houses) {
        if (other.foot.y <= foot.y + 20 || std::abs(other.foot.x - foot.x) >= 118) continue;
        aside = other.foot.x + (other.foot.x < foot.x + 1 ? 122 : -122) - foot.x;
        reach = other.foot.y - 96 - foot.y;
        break;
    }
    // The curve leaves and arrives without a kink, and beyond its end the path runs straight down.
    // The least reach of 30 keeps the divisor above zero when the two houses stand close together.
    // The values are captured by copy, since the function outlives this call.
    return {foot.y, [=](double y) {
                const double t = std::clamp((y - foot.y) / std::max(30.0, reach), 0.0, 1.0);
                return foot.x + aside * t * t * (3 - 2 * t);
            }};
}

// The waves keep the line between 153 and 191. A house on the upper step can raise it but not
// lower it: a foot at 190 lifts the line to 148 at its x, so that ground lies behind the house.
double Port::skyline(double x) const {
    double high = 172 + 13 * std::sin(x / 150 + phase) + 6 * std::sin(x / 61 + 2);
    for (const Landmark& house : houses) {
        if (stepOf(house.foot.y) == 0)
            high = lerp(high, std::min(high, house.foot.y - 42), std::exp(-std::pow((x - house.foot.x) / 170, 2)));
    }
    return high;
}

// Not before one of the four nor its board, not lost behind it, not before a sight, not on a path.
bool Port::isFree(Spot spot, double wide, double high, double low) const {
    // wide is half the width, high reaches up from the foot and low reaches down. The first test
    // keeps things off the house and its surroundings. The second is for what stands well behind:
    // it must rise above the house to be worth drawing. Behind a foot at 300, a thing at 250 that
    // is 40 high ends at 210 and is refused, while one 70 high ends at 180 and may stand.
    for (const Landmark& house : houses) {
        const double aside = spot.x - house.foot.x, y = house.foot.y;
        if (spot.y > y - 44 && std::abs(aside) < 98 + wide && spot.y - high < y + 34 && spot.y + low > y - 110)
            return false;
        if (spot.y <= y - 44 && std::abs(aside) < 74 && spot.y - high > y - 112) return false;
    }
    // This refuses what stands level with a sight or before it and is tall enough to cover it. Low
    // things before a sight pass.
    for (const Spot& sight : sights) {
        if (std::abs(spot.x - sight.x) < 17 + wide && spot.y > sight.y - 14 && spot.y - high < sight.y - 12)
            return false;
    }
    return !isOnPath(spot, wide + 11);
}

// A path counts from its house downwards. Above its top its x means nothing, so that part blocks
// no one.
bool Port::isOnPath(Spot spot, double room) const {
    return std::ranges::any_of(
        paths, [&](const Path& path) { return spot.y >= path.top && std::abs(spot.x - path.way(spot.y)) <= room; });
}

// Drawing uses up dice and adds to sights, so a second call on the same Port doesn't start from
// the same state as the first.
std::string Port::svg() {
    std::string all = drawSky() + (people.far == "sea" ? drawHorizon() : drawFar() + drawHills());
    for (int step = 0; step < 3; step++) all += drawStep(step);
    all += drawHarbour();
    // The light of the hour over all.
    return all +
           svgText(
               "<linearGradient id=\"glow\" x1=\"0\" y1=\"0\" x2=\"1\" y2=\"1\"><stop offset=\"0\" "
               "stop-color=\"%s\" stop-opacity=\"%g\"/><stop offset=\".5\" stop-color=\"%s\" stop-opacity=\"0\"/>"
               "<stop offset=\"1\" stop-color=\"#2a1c4a\" stop-opacity=\"%g\"/></linearGradient>"
               "<rect width=\"960\" height=\"640\" fill=\"url(#glow)\"/>",
               mix("#fff0b8", sky[2], .5).text().c_str(), view.isGreat ? .36 : .24, sky[2].text().c_str(),
               view.isGreat ? .34 : .18);
}

// --- Far away ---

std::string Port::drawSky() {
    const auto gradient = [](const char* id, const char* kind, const char* way, Colour top, double stop,
                             Colour middle, Colour foot) {
        return svgText(
            "<%s id=\"%s\" %s><stop offset=\"0\" stop-color=\"%s\"/><stop offset=\"%g\" stop-color=\"%s\"/>"
            "<stop offset=\"1\" stop-color=\"%s\"/></%s>",
            kind, id, way, top.text().c_str(), stop, middle.text().c_str(), foot.text().c_str(), kind);
    };
    std::string all =
        gradient("air", "linearGradient", "x1=\"0\" y1=\"0\" x2=\"0\" y2=\"1\"", sky[0], .55, sky[1], sky[2]) +
        gradient("cloud", "linearGradient", "x1=\"0\" y1=\"0\" x2=\".25\" y2=\"1\"", "#fffdf3", .6,
                 mix("#fdf0d6", sky[2], .3), mix("#dcd3c0", sky[1], .35)) +
        "<radialGradient id=\"sun\" gradientUnits=\"userSpaceOnUse\" cx=\"90\" cy=\"70\" r=\"560\"><stop "
        "offset=\"0\" "
        "stop-color=\"#fff7d8\" stop-opacity=\".95\"/><stop offset=\".3\" stop-color=\"#ffedb8\" "
        "stop-opacity=\".45\"/><stop offset=\"1\" stop-color=\"#ffd894\" stop-opacity=\"0\"/></radialGradient>"
        "<rect width=\"960\" height=\"260\" fill=\"url(#air)\"/>";
    // Clouds and weather come before the sunlight, which therefore falls on them too.
    all += mason.thing("cloud", {dice.between(520, 640), -24}, .62) +
           mason.thing("cloud", {dice.between(720, 850), dice.between(-20, 14)}, .8) +
           mason.thing("cloud", {dice.between(170, 330), -34}, .5);
    if (!people.weather.empty()) all += mason.thing(people.weather, {0, 0}, 1);
    all += "<rect width=\"960\" height=\"300\" fill=\"url(#sun)\"/>";
    // Twelve thin wedges, some fifteen degrees apart, spread from 90, 70. That is also the centre
    // of the sun gradient above, so the two must move together.
    for (int i = 0; i < 12; i++) { // the sun's rays
        const double from = i * .2618 - .5, to = from + .12;
        all += shape(svgText("M90 70L%.0f %.0fL%.0f %.0fz", 90 + 900 * std::cos(from), 70 + 900 * std::sin(from),
                             90 + 900 * std::cos(to), 70 + 900 * std::sin(to)),
                     "#fff3cf", " fill-opacity=\".10\"");
    }
    return all;
}

std::string Port::drawFar() {
    const Colour colour = mix(people.hills[0], air, .22);
    // A volcano stands alone, on the side away from the town hall. For vines and downs the hills
    // drawn next are distance enough.
    if (people.far == "volcano")
        return peak("volcano", {houses[hall].foot.x < 560 ? 742.0 : 250.0, 168}, 430, 116, colour, air);
    if (people.far == "vines" || people.far == "downs") return "";
    const bool isNeedle = people.far == "needle";
    const double wide = isNeedle ? 92 : people.far == "mesa" ? 210 : 230;
    const int count = isNeedle ? 17 : 7;
    // Here a Spot's x is the nearness and its y the place across the picture. Sorting by nearness
    // paints the nearer peaks over the farther ones. Each peak keeps to its own slot, 137 wide
    // when there are seven, so they spread over the whole width. At nearness .6 the colour is .6
    // air, at 1 it has none.
    Line places; // how near, and where
    for (int i = 0; i < count; i++)
        places.push_back({dice.between(.60, 1), (i + dice.between(.1, .9)) * 960 / count});
    std::ranges::sort(places, {}, &Spot::x);
    std::string all;
    for (const auto& [near, x] : places) {
        all += peak(people.far, {x, 176}, wide * near, 118 * near, mix(colour, air, (1 - near) * 1.5),
                    mix(air, colour, near * .4));
    }
    return all;
}

// The town lies on an island: behind it is more water, and another island.
std::string Port::drawHorizon() {
    constexpr double horizon = 128;
    const Colour water = mix(people.water, air, .35);
    const double x = dice.between(660, 820);
    std::string all = shape(svgText("M-20 %gH980V300H-20z", horizon), water) +
                      shape(svgText("M-20 %gH980v7H-20z", horizon), mix(water, cream, .4));
    all += shape(svgText("M%.0f %gq40 -22 70 -20t60 6q30 4 50 14z", x, horizon + 4), mix(people.hills[0], air, .3));
    for (int i = 0; i < 40; i++) {
        // Glints may reach down to 178, where the town's ground, painted later, can cover them.
        const double y = dice.between(horizon + 10, 178);
        all += stroke(svgText("M%.0f %.1fh%.0f", dice.between(0, 940), y, dice.between(8, 30)), cream, 1.5,
                      " stroke-opacity=\".4\"");
    }
    return all + mason.thing("boat", {dice.between(610, 660), 150}, .42, {{"sail", "#fffbee"}}) +
           mason.thing("boat", {dice.between(300, 340), 146}, .34, {{"sail", people.awnings[0].text()}});
}

std::string Port::drawHills() {
    std::string all;
    constexpr double bases[] = {136, 158}, swings[] = {22, 16};
    for (int i = 0; i < 2; i++) {
        const double shift = dice.between(0, 6);
        const auto line = points([&](double x) {
            return bases[i] -
                   swings[i] * (std::sin(x / (150 - i * 40) + shift) + .4 * std::sin(x / 47 + shift * 2));
        });
        const Colour hill = mix(people.hills[i], air, .40 - i * .2);
        // The shift is drawn before this skip, so the nearer ridge takes the second draw for
        // needles as for the others.
        if (people.far == "needle" && i == 0) continue;
        all += shape(soft(line) + "L1000 300H-20z", hill);
        if (people.far == "vines") { // their rows follow the hill
            for (int row = 1; row < 7; row++) {
                Line vines = line;
                for (Spot& spot : vines) spot.y += 4 + row * 7;
                all += stroke(soft(vines), mix(hill, "#5f7a3a", .4), 2.6,
                              " stroke-dasharray=\"5 4\" stroke-opacity=\".6\"");
            }
        }
        all += stroke(soft(line), mix(people.hills[i], cream, .5), 2, " stroke-opacity=\".6\"");
        const bool isCrag = people.far == "crag";
        if ((!isCrag && people.far != "volcano") || i == 0) continue;
        // The wood grows on the nearer ridge alone, and the sine leaves clearings in it.
        for (int x = -10; x < 970; x += 9) { // a wood along the ridge
            if (std::sin(x / 70.0 + shift) <= -.1) continue;
            // The line starts at -20 with a spot every 20, so x = 45 takes spot 3, which lies at
            // 40. The extra 5 sinks the trees' feet below the ridge.
            const double y = line[std::min(line.size() - 1, size_t((x + 20) / 20))].y + 5;
            // x starts at -10, and adding 14 keeps the remainder from going negative. The crag's
            // trees are thus 15 to 21 high.
            all += shape(isCrag ? svgText("M%d %.1fl5 -%d l5 %dz", x, y, 15 + (x + 14) % 7, 15 + (x + 14) % 7)
                                : svgText("M%d %.1fq6 -17 13 0z", x, y),
                         mix("#4f7f5a", air, .35));
        }
    }
    return people.far == "needle" ? all + mist({dice.between(100, 500), 150}, {dice.between(500, 900), 140}) : all;
}

// --- The town ---

std::string Port::drawStep(int step) {
    // A step begins at the foot of the wall before the step behind it, hence the edge plus that
    // wall's height. On the lowest step the ground is painted down to the quay, but what stands on
    // it is kept to a bottom of 452.
    const Edge top = step ? Edge([this, step](double x) { return edges[step - 1](x) + wallBefore(step - 1); })
                          : Edge([this](double x) { return skyline(x); });
    const Edge bottom = step < 2 ? edges[step] : Edge([](double) { return 452; });
    const Colour colour = mix(people.ground[step], air, haze[step]);
    const Line upper = points(top), lower = points(step < 2 ? bottom : Edge([](double) { return quay; }));
    std::string all = shape(between(upper, lower), colour);
    if (step == 0) all += stroke(soft(upper), mix(colour, cream, .45), 2.2);
    for (int i = 0; i < 26; i++) { // worn places
        const double x = dice.between(0, 960), y = lerp(top(x) + 8, bottom(x) - 6, dice.share());
        const double wide = dice.between(16, 50), high = dice.between(2.5, 6);
        all +=
            svgText("<ellipse cx=\"%.1f\" cy=\"%.1f\" rx=\"%.1f\" ry=\"%.1f\" fill=\"%s\" fill-opacity=\".45\"/>",
                    x, y, wide, high, mix(colour, dice.share() < .5 ? cream : people.bank[2], .25).text().c_str());
    }
    all += drawPaths(step, top, bottom);
    // Things are gathered first and painted by height, so that those lower on the picture cover
    // those behind. Life comes before the town because its sights must be known when houses look
    // for room.
    Things things;
    if (step == 2) {
        all += drawPaving(top);
        addLife(top, things);
    }
    addHouses(step, things);
    constexpr double bushes[] = {.7, .9, 1.1};
    addBushes(top, bushes[step], things);
    addTown(top, bottom, step, things);
    std::ranges::stable_sort(things, {}, &Thing::y);
    // The wall first: houses near the edge may lean over it.
    if (step < 2) all += drawFront(step, bottom, lower);
    // The towers last, for they stand at the very edge.
    const std::string towers = view.isGreat && step == 0 ? drawTowers(bottom) : "";
    for (const Thing& thing : things) all += thing.svg;
    return all + towers;
}

// Both the wall's drawing and the top of the next step use this height. If they differed, a gap or
// an overlap would show between wall and ground.
double Port::wallBefore(int step) const { return step ? 18 : 15 + people.ramparts; }

// The wall before a step, and its stairs.
std::string Port::drawFront(int step, const Edge& bottom, const Line& line) {
    const double high = wallBefore(step);
    std::string all = drawWall(line, high, mix(people.bank[step], air, step ? .05 : .15));
    const Colour sand = mix(mix(people.ground[2], cream, .45), air, haze[step]);
    for (const Path& path : paths) {
        // The path's x depends on the height and the edge's height on x, so one is guessed from
        // the other: the x at 60 below the house gives an edge, and the path's x at that edge is
        // used. Paths that begin below the edge need no stairs here.
        const double x = path.way(bottom(path.way(path.top + 60)));
        if (path.top < bottom(x)) all += stairs({x, bottom(x) - 2}, step ? 19 : 15, high + 5, sand);
    }
    return all;
}

// Along the wall of a great city.
std::string Port::drawTowers(const Edge& bottom) {
    std::string all;
    const bool isSlender = people.tower == "watch" || people.tower == "pagoda";
    for (int x = 70; x < 960; x += 164) {
        const double y = bottom(x);
        // Towers give way to the four houses, to paths and to sights, so a wall may have fewer
        // than the six places along it.
        if (!isFree({double(x), y + 4}, 13, 44, 12)) continue;
        all += mason.tower(isSlender ? "campanile" : people.tower, {double(x), y + 16}, 17, 30,
                           mix(people.bank[0], cream, .35), mix(people.roofs[0], air, .12),
                           x % 3 ? people.awnings[0].text() : "");
    }
    return all;
}

void Port::addHouses(int step, Things& things) {
    for (const Landmark& house : houses) {
        if (stepOf(house.foot.y) != step) continue;
        // Houses in the left half get 1 and those in the right half -1, as the turns in addTown
        // do. No room is asked for, since everything else gives way to these four.
        const double side = house.foot.x < 480 ? 1 : -1;
        const std::string svg = house.kind == market ? mason.market(side)
                                : house.kind == yard ? mason.yard()
                                : house.kind == pub  ? mason.pub(side)
                                                     : mason.hall(view.isGreat, side);
        things.push_back({house.foot.y, svgText("<g transform=\"translate(%.1f %.1f) scale(1.28)\">", house.foot.x,
                                                house.foot.y) +
                                            svg + "</g>"});
    }
}

// Two rows of houses on each step, far to near. They turn towards the harbour.
void Port::addTown(const Edge& top, const Edge& bottom, int step, Things& things) {
    constexpr double sizes[] = {.72, .92, 1.16}, airs[] = {.30, .15, .04};
    constexpr double heights[] = {15, 17, 28, 30, 40, 42};
    // A people without gaps of its own, that is 0, gets .26 in a great city and .36 elsewhere.
    // Heights are picked from the first four in a common town, so the two tallest are left to
    // great cities.
    const double size = sizes[step], gaps = people.gaps ? people.gaps : view.isGreat ? .26 : .36;
    for (int row = 0; row < 2; row++) {
        for (double x = dice.between(-30, 0); x < 990;) {
            double width = dice.between(32, 46) * size, depth = dice.between(27, 34) * size;
            const double height = heights[dice.below(view.isGreat ? 6 : 4)] * size;
            // The row sets the middle: the far row falls at .15 to .35 of the way from top to
            // bottom, the near one at .65 to .85. The margins keep walls off both edges.
            const double y =
                lerp(top(x) + 15 * size, bottom(x) - 13 * size, (row + .5 + dice.between(-.2, .2)) / 2);
            if (dice.share() < gaps) {
                x += addBetweenHouses({x, y}, size, things);
                continue;
            }
            const double room = width * .66;
            // Where there is no room the house is left out, but x still moves on below, or the
            // loop would not end.
            if (isFree({x, y}, room, height + 22 * size, 12)) {
                constexpr double turns[] = {16, 20, 24, 66, 70};
                const double turn = (x < 480 ? 1 : -1) * dice.pick(turns);
                // At 66 or 70 degrees the house has nearly made a quarter turn, so width and depth
                // change places.
                if (std::abs(turn) > 60) std::swap(width, depth);
                const Colour wall = mix(dice.pick(people.walls), air, airs[step]);
                const Colour roof = mix(dice.pick(people.roofs), air, airs[step]);
                std::string svg = mason.house({x, y}, {.size = {width, depth, height},
                                                       .turn = turn,
                                                       .wall = wall,
                                                       .roof = roof,
                                                       .front = {.scale = size, .lit = lit}});
                // Even a share of 1 lets a quarter of the houses smoke, and .4 a tenth of them.
                if (dice.share() < people.chimneys * .25)
                    svg += mason.thing("smoke", {x + 5, y - (height + depth * .5) * .87 - 8}, size * .8);
                things.push_back({y, svg});
            }
            x += room + dice.between(20, 32) * size;
        }
    }
}

// Returns how wide it is.
double Port::addBetweenHouses(Spot spot, double size, Things& things) {
    auto [x, y] = spot;
    // A sight takes its 50 of width even if it finds no room, and the place stays open. Room is
    // tested before drawSight, because that call records the sight.
    if (hasSight()) {
        x += 16 * size;
        if (isFree({x, y}, 24 * size, 50, 4))
            things.push_back({y, drawSight({x, y + 4}, size * dice.between(1, 1.2))});
        return 50 * size;
    }
    if (isFree(spot, 12, 50, 4)) {
        const double grown = size * dice.between(1, 1.5);
        things.push_back({y, mason.tree(dice.pick(people.trees), {x, y + 4}, grown)});
    }
    return dice.between(15, 27) * size;
}

// Without sights no die is thrown.
bool Port::hasSight() { return !people.sights.empty() && dice.share() < .4; }

std::string Port::drawSight(Spot place, double size) {
    // From here on isFree keeps later things from covering this place, so call this for sights
    // that really go into the picture.
    sights.push_back(place);
    return mason.thing(dice.pick(people.sights), place, size,
                       {{"tone", people.awnings[0].text()}, {"lit", people.awnings[1].text()}});
}

// At the foot of the walls, so that no line runs on for too long.
void Port::addBushes(const Edge& top, double size, Things& things) {
    for (double x = dice.between(0, 40); x < 960; x += dice.between(30, 120)) {
        // Bushes come in clumps of one to three. The inner loop moves x as well, so the next clump
        // starts beyond the last bush.
        for (size_t left = 1 + dice.below(3); left > 0; left--, x += dice.between(9, 15)) {
            const double y = top(x) + 3 * size, grown = size * dice.between(.8, 1.25);
            const std::string flowers = dice.share() < .5 ? "1" : "0";
            if (isOnPath({x, y}, 20) || !isFree({x, y}, 4, 8, 2)) continue;
            things.push_back(
                {y, mason.thing(
                        "bush", {x, y}, grown,
                        {{"tone", people.bush[0].text()}, {"lit", people.bush[1].text()}, {"flowers", flowers}})});
        }
    }
}

// Low things, trees and people on the open places.
void Port::addLife(const Edge& top, Things& things) {
    constexpr const char* loads[] = {"#e6b143", "#d9543f", "#7da84a"};
    Line taken;
    bool hasWell = false;
    // The place holds at most 35 things, and 260 tries bound the search when it is crowded. The
    // top at 480 is just a rough bound for the draw; the edge at the spot's own x is tested below.
    for (int i = 0; i < 260 && taken.size() < 35; i++) {
        const Spot spot{dice.between(14, 890), dice.between(top(480) + 20, 450)};
        const auto [x, y] = spot;
        const double kind = dice.share();
        const bool isTaken = std::ranges::any_of(
            taken, [&](Spot other) { return std::abs(x - other.x) < 34 && std::abs(y - other.y) < 17; });
        if (y < top(x) + 14 || isTaken || !isFree(spot, 16, kind < .22 ? 46 : 17, 2)) continue;
        taken.push_back(spot);
        std::string svg;
        if (kind < .22) {
            if (hasSight()) svg = drawSight(spot, dice.between(1.2, 1.4));
            else svg = mason.tree(dice.pick(people.trees), spot, dice.between(1.25, 1.6));
        } else if (kind < .60) {
            // Below .42 a second person joins the first.
            svg = mason.person(spot, 1.2) + (kind < .42 ? mason.person({x + 9, y + 2}, 1.15) : "");
        } else if (kind < .70) {
            svg = mason.thing("cart", spot, 1, {{"load", dice.pick(loads)}});
        } else if (kind < .78) {
            // There is one well at most. A later draw of it leaves its spot taken but empty.
            if (!hasWell) svg = mason.thing("well", spot, 1, {{"roof", people.roofs[0].text()}});
            hasWell = true;
        } else {
            svg = mason.thing("barrel", {x - 6, y}, 1.15) + mason.thing("barrel", {x + 5, y + 2}, 1.15) +
                  mason.crate({x + 17, y + 2}, 1.15);
        }
        things.push_back({y, svg});
    }
}

std::string Port::drawPaths(int step, const Edge& top, const Edge& bottom) {
    std::string all;
    const Colour sand = mix(mix(people.ground[2], cream, .45), air, haze[step]);
    for (const Path& path : paths) {
        Line line;
        for (int y = int(path.top) - 6; y < quay; y += 8) {
            const double x = path.way(y);
            // The slight overreach at both ends lets the path run under the wall's edge and the
            // stairs.
            if (top(x) - 4 < y && (step == 2 || y < bottom(x) + 9)) line.push_back({x, double(y)});
        }
        if (line.size() > 2) {
            // The darker stroke is 4 wider than the sand over it, which leaves a rim of 2 on
            // either side. Nearer steps have wider paths.
            all += stroke(soft(line), mix(sand, people.bank[2], .5), 17 + step * 4) +
                   stroke(soft(line), sand, 13 + step * 4);
        }
    }
    return all;
}

std::string Port::drawPaving(const Edge& top) {
    std::string all;
    const Colour colour = mix(people.ground[2], people.bank[2], .55);
    for (int i = 0; i < 420; i++) {
        // The power crowds the stones towards the quay: a share of .5 gives 428, not the middle,
        // 410. Heights are then set to rows 8 apart, so 428 becomes 425.
        const double x = dice.between(0, 950), y = 470 - 120 * std::pow(dice.share(), 1.5);
        const double wide = dice.between(8, 15), light = dice.share() < .5 ? 0 : .6;
        if (y <= top(x) + 12) continue;
        all += svgText(
            "<rect x=\"%.1f\" y=\"%.1f\" width=\"%.1f\" height=\"4.4\" rx=\"2\" fill=\"%s\" fill-opacity=\".38\"/>",
            x, 345 + std::round((y - 345) / 8) * 8, wide, mix(colour, cream, light).text().c_str());
    }
    return all;
}

std::string Port::drawWall(const Line& line, double high, Colour colour) {
    Line foot = line, shadow = line;
    for (Spot& spot : foot) spot.y += high;
    for (Spot& spot : shadow) spot.y += high + 5;
    std::string all = shape(between(shadow, line), shade, " fill-opacity=\".18\"") +
                      shape(between(line, foot), mix(colour, shade, .16)) +
                      stroke(soft(foot), ink, 1.4, " stroke-opacity=\".5\"");
    for (int i = 0; i < 110; i++) {
        const double x = dice.between(line.front().x + 4, line.back().x - 12);
        // x is at least 4 right of the first spot, so there is one before next. The stone's height
        // is read between these two neighbours, to follow the curve.
        const auto next = std::ranges::upper_bound(line, x, {}, &Spot::x);
        const Spot from = *std::prev(next), to = next == line.end() ? line.back() : *next;
        const double y = lerp(from.y, to.y, (x - from.x) / std::max(1.0, to.x - from.x));
        // A wall 18 high has int(3.6) = 3 rows. The lowest stone ends at 3.5 + 9.2 + 3.4 = 16.1,
        // still inside. Below a height of 5 there would be no row to pick.
        const double rank = double(dice.below(size_t(high / 5))) * 4.6, wide = dice.between(6, 10);
        all +=
            svgText("<rect x=\"%.1f\" y=\"%.1f\" width=\"%.1f\" height=\"3.4\" rx=\"1.4\" fill=\"%s\" "
                    "fill-opacity=\".6\"/>",
                    x, y + 3.5 + rank, wide, mix(colour, dice.share() < .67 ? cream : shade, .26).text().c_str());
    }
    // The edge is stroked last to cover the upper rims of the shapes, and the light line leaves 1
    // of ink on either side.
    return all + stroke(soft(line), ink, 4) + stroke(soft(line), mix(colour, cream, .62), 2);
}

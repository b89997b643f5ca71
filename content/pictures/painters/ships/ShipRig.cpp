/*
 * Builds the rigging of a ship as separate pieces of SVG: masts with square sails and pennants,
 * the sail behind the last mast, and the jibs at the bow. Each sail is described by a small
 * function that takes two shares from 0 to 1 and gives a point in space; cloth() samples it,
 * lights it and turns it into flat shapes, and drawMark() sends its spots through the same
 * function. drawRig() passes one list through the drawing methods, and each piece enters it with
 * its distance, an order number and its SVG text. The list is not sorted here, so those two
 * numbers have to carry the depth.
 */
#include <algorithm>
#include <cmath>
#include <numbers>

#include "content/pictures/painters/ships/Ship.h"
#include "content/pictures/painters/ships/ShipLight.h"
#include "content/pictures/painters/ships/ShipMarks.h"

using std::numbers::pi;

namespace {

// How far the yards are braced round by heading, in degrees, so that the sails always show.
constexpr double braces[] = {7, 17, -48, -20, -7, 20, 48, -17};
constexpr Colour wood = "#a06a3a";

// What a torn sail lacks at its foot.
constexpr double tears[] = {0, .16, .02, .22, .05, .12, .20, .03, .10};

} // namespace

// A reach or a bowsprit of 0 means that there is none. Jibs hang on the bowsprit, so a ship
// without one shows no jibs even if its type lists some.
std::vector<Ship::Layer> Ship::drawRig() const {
    std::vector<Layer> layers;
    for (const ShipType::Mast& mast : type.masts) drawMast(mast, layers);
    if (type.spankerReach) drawSpanker(layers);
    if (type.bowsprit) drawJibs(layers);
    return layers;
}

// A round timber: ink around, light on it.
void Ship::spar(Part& part, Space from, Space to, double width) const {
    // SVG paints later lines over earlier ones, so the ink must come first: a width of 2.4 lies on
    // ink 4.4 wide, which leaves a rim of 1 on each side.
    part.line({flat(from), flat(to)}, palette::ink, width + 2);
    part.line({flat(from), flat(to)}, wood, width);
}

void Ship::drawMast(const ShipType::Mast& mast, std::vector<Layer>& layers) const {
    const double along = (mast.place - .5) * type.length, away = distance(along);
    Part timber;
    for (const double side : {1.0, -1.0}) {
        for (const double shift : {-4.0, 1.0}) {
            const Space foot = planking(mast.place, side, 1, 2) + Space{shift, 0, 0};
            timber.line({flat(foot), flat({along, 0, mast.height * .66})}, palette::ink, .8, .55);
        }
    }
    spar(timber, {along, 0, type.side}, {along, 0, mast.height}, 2.4);

    // Low to high; each sail is smaller than the one below.
    const bool isHighest = mast.height == type.highestMast();
    // The divisor is at least 2, as a single sail would otherwise divide 0 by 0. With three sails
    // the shares are 1, .79 and .58, so a room of 94.8 is split into 40, 31.6 and 23.2 and is
    // filled exactly.
    const double room = mast.height - 4 - mast.bottom, last = std::max(2.0, mast.sails - 1.0);
    const auto shareOf = [&](int i) { return 1 - .42 * i / last; };
    double shares = 0, top = mast.bottom;
    for (int i = 0; i < mast.sails; i++) shares += shareOf(i);
    std::vector<std::string> sails;
    for (int i = 0; i < mast.sails; i++) {
        const double high = room * shareOf(i) / shares;
        top += high;
        // With three sails the topmost keeps .55 of the lowest one's width, or .78 if it has
        // battens.
        const double half = mast.width * (1 - (type.hasBattens ? .22 : .45) * i / last);
        // Sails above the lowest end one pixel early, which leaves a gap over the yard below. The
        // mark goes on the second sail of the highest mast, or on its single sail; masts of equal
        // greatest height each carry it.
        sails.push_back(
            drawSail({along, top, high - (i ? 1 : 0), half}, isHighest && i == std::min(1, mast.sails - 1)));
    }
    // Where the bow points away from us, the mast stands before its sails.
    sails.insert(inWorld({1, 0, 0}).y > .3 ? sails.end() : sails.begin(), timber.svg());
    // The index becomes the order number, so the place where the timber was inserted decides
    // whether it counts as before or behind the sails. The pennant's 90 stays above them.
    for (size_t i = 0; i < sails.size(); i++) layers.push_back({away, int(i), sails[i]});
    layers.push_back({away, 90, drawPennant(along, mast.height, isHighest ? 1.25 : .9)});
}

// A square sail and its yard.
std::string Ship::drawSail(const Sail& sail, bool carriesMark) const {
    const auto [along, top, drop, half] = sail;
    const double brace = braces[heading] * pi / 180, c = std::cos(brace), s = std::sin(brace);
    // Here x runs across the sail and t from the yard at 0 to the foot at 1. The belly is deepest
    // about two thirds down and half as deep at the sides as in the middle, the foot arches up in
    // its middle, and the last line turns everything by the brace. The named captures are copies,
    // since some compilers refuse to capture structured bindings.
    const auto surface = [&, along = along, top = top, drop = drop, half = half](double x, double t) {
        x = x * 2 - 1;
        const double sideways = x * half * lerp(.90, 1.06, t), fullness = type.hasBattens ? .36 : .62;
        const double belly = half * fullness * std::sin(pi * (.06 + .68 * t)) * (1 - .50 * x * x);
        double z = top - drop * t + drop * .13 * (1 - x * x) * t * t * t;
        // The exact comparison holds because cloth() reaches the last row as rows / rows. Its 8
        // columns give 9 knots, one for each tear: a quarter of the way across, x is -.5 and picks
        // number 2.
        if (type.isTorn && t == 1) z += drop * tears[std::clamp(int(std::lround((x + 1) * 4)), 0, 8)];
        return Space{along + 1.5 + belly * c + sideways * s, sideways * c - belly * s, z};
    };
    Part canvas = cloth(surface, 8, 7, type.bands);
    if (type.hasBattens) {
        for (const double t : {.5, 1.0})
            canvas.line({flat(surface(0, t)), flat(surface(.5, t)), flat(surface(1, t))}, palette::ink, .9, .5);
    }
    if (carriesMark) drawMark(canvas, surface);
    Part yard;
    const double reach = half * .98;
    // The yard turns by the same brace as the canvas. Its SVG follows that of the canvas, so it is
    // painted over the sail's head and over the mark.
    spar(yard, {along + 1 - reach * s, -reach * c, top}, {along + 1 + reach * s, reach * c, top}, 1.6);
    return canvas.svg() + yard.svg();
}

void Ship::drawSpanker(std::vector<Layer>& layers) const {
    const double along = (type.spankerPlace - .5) * type.length, top = type.spankerHeight;
    const double swing = lee * (heading % 4 == 0 ? .5 : .22), foot = sheer(0) + type.step + 5;
    // Here x runs aft from the mast and t from the upper edge to the foot. The upper edge is .72
    // as long as the foot and climbs by 10 towards its end.
    const auto gaff = [&](double x, double t) {
        const double aft = type.spankerReach * x * lerp(.72, 1, t);
        const double belly = lee * 4.5 * std::sin(pi * t * .9) * std::sin(pi * (.1 + .8 * x));
        return Space{along - 2 - aft, aft * swing + belly, lerp(top + 10 * x, foot + 2 * x, t)};
    };
    const double away = distance(along - type.spankerReach / 2);
    layers.push_back({away, 50, cloth(gaff, 6, 6, "").svg()});
    Part spars;
    // A mast within .06 of the hull's length counts as standing here and carries the sail. Without
    // one, the sail gets a mast and a pennant of its own.
    const bool hasMast = std::ranges::any_of(
        type.masts, [&](const auto& mast) { return std::abs(mast.place - type.spankerPlace) < .06; });
    if (!hasMast) {
        spar(spars, {along, 0, type.side}, {along, 0, top + 14}, 2.2);
        layers.push_back({distance(along), 90, drawPennant(along, top + 14, .9)});
    }
    // Reading the surface at 1.06 lets both spars stick out a little beyond the cloth. They share
    // its distance, and their 60 ranks them after its 50.
    for (const double t : {0.0, 1.0}) spar(spars, gaff(0, t), gaff(1.06, t), 1.3);
    layers.push_back({away, 60, spars.svg()});
}

void Ship::drawJibs(std::vector<Layer>& layers) const {
    const Space bow{type.length / 2 - 3, 0, sheer(1) + 2};
    const Space end{type.length / 2 + type.bowsprit, 0, sheer(1) + type.bowsprit * .42};
    Part sprit;
    spar(sprit, bow, end, 2.2);
    layers.push_back({distance(type.length / 2 + 4), 0, sprit.svg()});
    for (const ShipType::Jib& jib : type.jibs) {
        const double along = (jib.place - .5) * type.length + 3;
        const Space head{along, 0, jib.height};
        // The tack sits on the sprit: the bow lies 3 inside the hull's end, so the tack is reach +
        // 1 along a span of bowsprit + 3. A reach of 14 on a bowsprit of 27 gives 15 / 30, the
        // middle.
        const Space tack{type.length / 2 + jib.reach - 2, 0,
                         lerp(bow.z, end.z, (jib.reach + 1) / (type.bowsprit + 3)) + 1};
        const Space clew{along + 5, lee * 9, sheer(.8) + type.step + 7};
        // At t = 0 every x falls on the head, which makes the net a triangle. The bulge is 0 there
        // and along both side edges, so the corners stay where they were set.
        const auto surface = [&](double x, double t) {
            Space point = lerp(lerp(head, tack, t), lerp(head, clew, t), x);
            point.y += lee * 7 * t * std::sin(pi * x);
            return point;
        };
        Part stay;
        stay.line({flat(head), flat(end)}, palette::ink, .9, .6);
        layers.push_back({distance(tack.x), 1, stay.svg()});
        layers.push_back({distance(lerp(along, tack.x, .5)), 2, cloth(surface, 4, 6, "").svg()});
    }
}

// The light is known at the knots of a net; what is lighter than each of a few steps becomes one shape, so that flat
// colours shade as softly as if painted.
template <class Cut>
Part Ship::cloth(const Cut& surface, int columns, int rows, const std::string& bands) const {
    Part part(2.8);
    std::vector<std::vector<Space>> knots(columns + 1);
    std::vector<Line> places(columns + 1);
    for (int i = 0; i <= columns; i++) {
        for (int j = 0; j <= rows; j++) knots[i].push_back(surface(double(i) / columns, double(j) / rows));
        places[i] = flat(knots[i]);
    }
    // The last column and row have no neighbour beyond them and borrow the cell before. A knot
    // seen from the front with .4 towards the light gets .60 + .224 = .824 and so passes three
    // levels; in the top row, .10 darker, it gets .724 and passes two.
    const auto light = [&](int i, int j) {
        const int column = std::min(i, columns - 1), row = std::min(j, rows - 1);
        const Face face = faceOf(knots[column][row], knots[column + 1][row], knots[column][row + 1]);
        const double towards = dot(face.normal, toLight) * (face.isSeen ? 1 : -1);
        return .60 + .56 * std::max(0.0, towards) - (face.isSeen ? 0 : .07) - (j == 0 ? .10 : 0);
    };
    std::vector<std::vector<double>> lights(columns + 1);
    for (int i = 0; i <= columns; i++)
        for (int j = 0; j <= rows; j++) lights[i].push_back(light(i, j));

    // Once round the net: down the first column, along the foot, up the last column and back along
    // the head. The inner loops skip the corners, which the columns have already given.
    Line edge = places[0];
    for (int i = 1; i < columns; i++) edge.push_back(places[i][rows]);
    edge.insert(edge.end(), places[columns].rbegin(), places[columns].rend());
    for (int i = columns - 1; i > 0; i--) edge.push_back(places[i][0]);
    part.face(edge, shaded(type.sail, .54, type.sailShade));

    // Levels must rise: a knot that passes .90 has passed .60 too, so each lighter shape is
    // painted over the darker ones. What passes none keeps the .54 of the base.
    for (const double level : {.60, .70, .80, .90, 1.0}) {
        std::string lit;
        for (int i = 0; i < columns; i++) {
            int first = 0; // of the cells that lie in the light as a whole, one above the other
            // Joins the cells from first up to, but not including, end, which takes the knots from
            // first to end. With 6 rows and cell 2 cut, cells 0 and 1 become one shape and cells 3
            // to 5 another.
            const auto addWhole = [&](int end) {
                if (first == end) return;
                Line whole(places[i].begin() + first, places[i].begin() + end + 1);
                for (int j = end; j >= first; j--) whole.push_back(places[i + 1][j]);
                lit += straight(whole);
            };
            for (int j = 0; j < rows; j++) {
                constexpr int steps[4][2] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
                Line cut;
                bool isWhole = true;
                // Walks round the cell, keeps the corners that are light enough and adds a point
                // where a side crosses the level: .85 and .75 at level .80 meet halfway. The signs
                // differ there, so the divisor is never 0.
                for (int k = 0; k < 4; k++) {
                    const int a = i + steps[k][0], b = j + steps[k][1];
                    const int c = i + steps[(k + 1) % 4][0], d = j + steps[(k + 1) % 4][1];
                    const double here = lights[a][b] - level, there = lights[c][d] - level;
                    isWhole &= here >= 0;
                    if (here >= 0) cut.push_back(places[a][b]);
                    if ((here >= 0) != (there >= 0))
                        cut.push_back(lerp(places[a][b], places[c][d], here / (here - there)));
                }
                if (isWhole) continue;
                addWhole(j);
                first = j + 1;
                // A cell below the level leaves the cut empty, while a single light corner already
                // gives three points.
                if (cut.size() > 2) lit += straight(cut);
            }
            addWhole(rows);
        }
        const Colour tone = shaded(type.sail, level + .04, type.sailShade);
        // The stroke closes the gaps between the cells.
        if (!lit.empty()) part.lay(shape(lit, tone, " stroke=\"" + tone.text() + "\" stroke-width=\".35\""));
    }
    // Without bands, faint seams run down the even inner columns; with bands, strips start at the
    // odd ones, so 8 columns give 1-2, 3-4, 5-6 and 7-8. Each strip goes down one column of knots
    // and up the next.
    for (int i = 1; i < columns; i++) {
        if (bands.empty() && i % 2 == 0) part.line(places[i], palette::ink, .5, .22);
        if (bands.empty() || i % 2 == 0) continue;
        Line band = places[i];
        band.insert(band.end(), places[i + 1].rbegin(), places[i + 1].rend());
        part.lay(shape(straight(band), Colour(bands), " opacity=\".78\""));
    }
    return part;
}

// The spots pass through the sail's own surface, so the mark bends with the belly. A brace of 48
// moves its middle from .5 to .37 of the width, and -48 moves it to .63.
template <class Cut>
void Ship::drawMark(Part& part, const Cut& surface) const {
    // Clear of the next mast's sails. From behind it only shines through.
    const double aside = .5 - braces[heading] / 48 * .13;
    const bool isSeen = faceOf(surface(.5, .5), surface(.6, .5), surface(.5, .6)).isSeen;
    for (const MarkShape& form : shapesOfMark(type.mark)) {
        Line line;
        for (const Spot& spot : form.line) line.push_back(flat(surface(aside + spot.x * .33, .5 + spot.y * .46)));
        part.lay(shape(straight(line), form.colour, isSeen ? " opacity=\".95\"" : " opacity=\".25\""));
    }
}

// The wind blows to the right: flags fly there in every heading.
std::string Ship::drawPennant(double along, double height, double size) const {
    Part part(2.2);
    const Spot tip = flat(Space{along, 0, height});
    Line upper, lower;
    for (int i = 0; i < 9; i++) {
        // The wave grows over the first 6 pixels, so the cloth stays fixed at the mast. A whole
        // step of the phase brings the same shape back, so phases from 0 to 1 close a loop.
        const double out = i * 2 * size, wave = 1.8 * std::sin(out * .42 + phase * 2 * pi) * std::min(1.0, out / 6);
        upper.push_back({tip.x + out, tip.y - 1 + wave});
        lower.push_back({tip.x + out * .94, tip.y + 7 * size - out * .20 + wave});
    }
    // Takes the points from first up to, but not including, last, and comes back along the lower
    // edge. The flag uses all nine; the darker fold uses points 3 to 5.
    const auto between = [&](int first, int last) {
        Line line(upper.begin() + first, upper.begin() + last);
        for (int i = last - 1; i >= first; i--) line.push_back(lower[i]);
        return line;
    };
    part.face(between(0, 9), type.flag);
    part.face(between(3, 6), mix(type.flag, "#1c0f10", .25));
    return part.svg();
}

/*
 * Draws the hull of a ship model, its towers and the water around it as SVG text, and joins them
 * with the rig. Points are built in the ship's own measures, mostly by planking, turned by inWorld
 * and laid flat by flat; faceOf tells from three turned corners whether a face is seen and how it
 * lies to the light. Nothing compares depths within a picture, so the order of painting decides
 * what covers what: water, hull, then rig and towers from far to near.
 */
#include <algorithm>
#include <cmath>
#include <numbers>
#include <optional>

#include "content/pictures/painters/ships/Ship.h"
#include "content/pictures/painters/ships/ShipLight.h"

using std::numbers::pi;

namespace {

// What the slant leaves of a length away from us, and of a height.
constexpr double across = 0.64, up = 0.86;
// Of length 1, so that its product with a unit normal is a cosine: 1 for a face that looks
// straight at us, 0 for one seen edge on.
constexpr Space towardsUs{0, -0.80, 0.60};
constexpr double railHeight = 3.2;
constexpr Colour dark = "#2a1712", litWindow = "#ffe08a", wall = "#3b2113", seam = "#6b4325", stone = "#8d8272";

} // namespace

Colour shaded(Colour colour, double light, Colour dark) {
    // A light of 1.12 mixes in .264 of cream, a light of .56 mixes in .418 of the dark.
    return light > 1 ? mix(colour, palette::cream, (light - 1) * 2.2) : mix(colour, dark, (1 - light) * .95);
}

// In steps, so that neighbours melt into one shape.
Colour inLight(Colour colour, Space normal) {
    constexpr double steps = .07;
    // A face turned from the light keeps .54, which rounds to 8 steps or .56. A level deck has a
    // product of .73, thus .963, which rounds to 14 steps or .98.
    return shaded(colour, std::round((.54 + .58 * std::max(0.0, dot(normal, toLight))) / steps) * steps, "#2a1c34");
}

Ship::Ship(const ShipType& type, int heading, double phase)
    : type(type), heading(heading), phase(phase), turn(heading * pi / 4) {
    // Starboard as it falls on the picture; lee is the side that lies to the right. Heading east
    // or west neither does, and the small share of y decides for the side nearer to us: east gives
    // .128 and starboard, west -.128 and port.
    const Spot right = flat(Space{0, 1, 0});
    lee = right.x + right.y * .2 > 0 ? 1 : -1;
}

std::string Ship::svg(double wake) const { return drawWater(wake) + body(); }

std::string Ship::body() const {
    std::vector<Layer> layers = drawRig();
    for (const ShipType::Tower& tower : type.towers)
        layers.push_back({distance((tower.place - .5) * type.length), 4, drawTower(tower)});
    // Parts at the same place along the hull have equal distances; there the order decides.
    std::ranges::stable_sort(layers, [](const Layer& a, const Layer& b) {
        return a.distance != b.distance ? a.distance > b.distance : a.order < b.order;
    });
    std::string all = "<g stroke-linejoin=\"round\" stroke-linecap=\"round\">" + drawHull();
    for (const Layer& layer : layers) all += layer.svg;
    return all + "</g>";
}

// --- Space ---

Space Ship::inWorld(Space point) const {
    // Heading 0 sends the bow away from us and starboard to the right; heading 2 sends the bow
    // right and starboard towards us. The ship's measures are left-handed and the world's
    // right-handed, so faceOf must take its product after the turning.
    const double s = std::sin(turn), c = std::cos(turn);
    return {point.x * s + point.y * c, point.x * c - point.y * s, point.z};
}

Spot Ship::flat(Space point) const {
    const Space there = inWorld(point);
    // SVG counts y downwards, so both far and high become negative.
    return {there.x, -there.y * across - there.z * up};
}

Line Ship::flat(const std::vector<Space>& points) const {
    Line line;
    for (const Space& point : points) line.push_back(flat(point));
    return line;
}

Ship::Face Ship::faceOf(Space a, Space b, Space c) const {
    // The corners must run counter-clockwise as seen from outside, or the face counts as hidden.
    // Three corners in one line give a zero normal; dividing by 1 keeps it zero, and so unseen.
    const Space p = inWorld(b) - inWorld(a), q = inWorld(c) - inWorld(a);
    const Space normal{p.y * q.z - p.z * q.y, p.z * q.x - p.x * q.z, p.x * q.y - p.y * q.x};
    const double size = std::sqrt(dot(normal, normal));
    const Space unit = normal * (1 / (size ? size : 1));
    return {unit, dot(unit, towardsUs) > .02};
}

// --- The hull ---

double Ship::halfBeam(double t) const {
    const double half = type.beam / 2;
    if (t < .45) return half * (.70 + .30 * std::sin(t / .45 * pi / 2));
    // Closes from the full width at .45 to 0 at the bow. Rounding past the bow would hand pow a
    // negative base and give NaN, hence the floor at 0.
    return half * std::pow(std::max(0.0, 1 - std::pow((t - .45) / .55, 2.6)), .85);
}

double Ship::sheer(double t) const {
    // Midships has the plain side; the ends rise as squares, so at t = .25 a quarter of the
    // stern's rise is left.
    return type.side + type.stern * std::pow(std::max(0.0, 1 - t / .5), 2) +
           type.bow * std::pow(std::max(0.0, (t - .5) / .5), 2);
}

double Ship::raised(double t) const {
    // A place exactly on a step belongs to the lower deck. The margin must stay smaller than the
    // 1e-5 in stations, so that its pair falls on both sides of the step.
    return t < type.quarterdeck - 1e-6 || (type.forecastle && t > type.forecastle + 1e-6) ? type.step : 0;
}

Space Ship::planking(double t, double side, double height, double lift) const {
    const double along = (t - .5) * type.length;
    // The width is .80 of halfBeam at the water, bulges to 1.04 near height .83 and is about 1.03
    // at the sheer.
    const double belly = .80 + .24 * std::sin(std::min(1.0, height) * 1.9);
    // The waterline is shorter than the sheer: with a length of 100 it runs from -46 to 44 instead
    // of -50 to 50. lift raises a point without widening the hull.
    return {lerp(along * .90 - 1, along, height), side * halfBeam(t) * belly, sheer(t) * height + lift};
}

// Where the planks bend, with two beside each other where a deck steps up.
std::vector<double> Ship::stations() const {
    std::vector<double> places{.97, .99};
    for (int i = 0; i <= 16; i++) places.push_back(i / 16.0);
    for (const double step : {type.quarterdeck, type.forecastle})
        if (step) places.insert(places.end(), {step - 1e-5, step + 1e-5});
    std::ranges::sort(places);
    return places;
}

template <class Lower, class Upper>
void Ship::strake(Part& part, int side, Lower lower, Upper upper, Colour colour) const {
    // Neighbouring panels of one tone gather in run. A change of tone paints them and starts again
    // at the same place, so that the shapes share an edge; a hidden panel has no tone and ends the
    // run. run holds places only while fill is set, so *fill has a value where it is read.
    std::vector<double> run;
    std::optional<Colour> fill;
    const auto finish = [&] {
        Line line;
        for (const double t : run) line.push_back(flat(lower(t)));
        for (auto t = run.rbegin(); t != run.rend(); ++t) line.push_back(flat(upper(*t)));
        if (run.size() > 1) part.face(line, *fill);
    };
    const std::vector<double> places = stations();
    for (size_t i = 0; i + 1 < places.size(); i++) {
        const double a = places[i], b = places[i + 1];
        // Port mirrors starboard, so its corners are taken the other way round to keep the normal
        // outboard.
        const Face face = side > 0 ? faceOf(lower(a), lower(b), upper(b)) : faceOf(lower(b), lower(a), upper(a));
        std::optional<Colour> tone;
        // The sliver between the two places at a deck's step takes the tone of the run before it;
        // its own could split the band there.
        if (face.isSeen) tone = b - a > 1e-4 || run.empty() ? inLight(colour, face.normal) : *fill;
        if (tone != fill) {
            finish();
            run.clear();
            if (tone) run.push_back(a);
            fill = tone;
        }
        if (tone) run.push_back(b);
    }
    finish();
}

std::string Ship::drawHull() const {
    Part part(3.2);
    // The far bulwark from within.
    for (const int side : {1, -1}) {
        // Passing -side turns the normals inboard, so panels are painted where their inside faces
        // us. The band starts 3 below the sheer and the deck lies 1.5 below, so the deck covers
        // its foot.
        strake(
            part, -side, [&](double t) { return planking(t, side, 1, raised(t) - 3); },
            [&](double t) { return planking(t, side, 1, raised(t) + railHeight); }, mix(type.hull, type.deck, .35));
    }
    drawDecks(part);
    drawSides(part);
    drawTransom(part);
    return part.svg();
}

// Low to high, and the walls between them.
void Ship::drawDecks(Part& part) const {
    const Colour deckTone = inLight(type.deck, {0, 0, 1});
    const auto drawWall = [&](double place, double way, double level) {
        const Space normal = inWorld({way, 0, 0});
        if (dot(normal, towardsUs) <= .02) return;
        const auto board = [&](double left, double right, double low, double high, Colour fill) {
            part.face(flat({planking(place, left, 1, low), planking(place, right, 1, low),
                            planking(place, right, 1, high), planking(place, left, 1, high)}),
                      fill);
        };
        board(-.96, .96, -2, level, inLight(type.hull, normal));
        for (const double door : {-.45, .45}) board(door - .16, door + .16, -1, level - 1.2, wall);
    };
    const auto drawDeck = [&](double start, double end, double lift) {
        const double level = lift - 1.5;
        // A wall comes before its deck, whose edge then lies over the wall's top. The forecastle
        // starts after the stern and gets a wall facing aft; the quarterdeck ends before the bow
        // and gets one facing forward.
        if (lift && start > 0) drawWall(start, -1, level);
        if (lift && end < 1) drawWall(end, 1, level);
        const auto board = [&](double left, double right, Colour fill) {
            Line line;
            for (int i = 0; i <= 10; i++)
                line.push_back(flat(planking(lerp(start, end, i / 10.0), left, 1, level)));
            for (int i = 10; i >= 0; i--)
                line.push_back(flat(planking(lerp(start, end, i / 10.0), right, 1, level)));
            part.face(line, fill);
        };
        board(.95, -.95, lift ? mix(deckTone, palette::cream, .15) : deckTone);
        // Seams are faces, so that the hull covers them.
        for (const double side : {-.5, 0.0, .5}) board(side, side, mix(deckTone, seam, .30));
    };
    drawDeck(type.quarterdeck, type.forecastle ? type.forecastle : 1, 0);
    if (type.quarterdeck) drawDeck(0, type.quarterdeck, type.step);
    if (type.forecastle) drawDeck(type.forecastle, 1, type.step);

    if (type.hasCargo) {
        constexpr struct {
            double place, side;
            Colour colour;
        } boxes[] = {{.40, .35, "#b5763c"}, {.42, -.35, "#8f9f5a"}, {.76, 0, "#b5763c"}};
        for (const auto& box : boxes) {
            drawBox(part, {(box.place - .5) * type.length, box.side * type.beam / 2, sheer(box.place) - 1}, 4.2, 6,
                    box.colour);
        }
    } else {
        // The hatch lies a tenth of the length ahead of the quarterdeck's edge: a quarterdeck of
        // .30 puts it at -.10 of the length, which is place .40.
        drawBox(part, {(type.quarterdeck - .40) * type.length, 0, type.side - 1}, 4.5, 1.2, seam);
    }
}

// Below, stripe, above, rail, and the guns' ports.
void Ship::drawSides(Part& part) const {
    for (const int side : {1, -1}) {
        const auto at = [&](double height, double lift = 0) {
            return [this, side, height, lift](double t) { return planking(t, side, height, lift); };
        };
        const auto rail = [&](double t) { return planking(t, side, 1, railHeight + raised(t)); };
        // The bands overlap by .04 of the height, and the later one covers the joint.
        strake(part, side, at(0, -1), at(.50), mix(type.hull, palette::ink, .30));
        strake(part, side, at(.46), at(.90), type.stripe);
        strake(part, side, at(.86), rail, type.hull);
        Line edge;
        for (const double t : stations()) edge.push_back(flat(rail(t)));
        part.line(edge, type.rail, 1.3);
        for (int i = 0; i < type.ports; i++) {
            // Five ports fall at .13, .305, .48, .655 and .83. A single port would divide 0 by 0;
            // the divisor of 1 puts it at .13. half is a share of the length, so ports are about
            // 3.8 units wide on a ship of any length.
            const double t = lerp(.13, .83, i / std::max(1.0, type.ports - 1.0)), half = 1.9 / type.length;
            const std::vector<Space> port{at(.53)(t - half), at(.53)(t + half), at(.84)(t + half),
                                          at(.84)(t - half)};
            const Face face = side > 0 ? faceOf(port[0], port[1], port[2]) : faceOf(port[1], port[0], port[3]);
            if (face.isSeen) part.face(flat(port), dark);
        }
    }
}

// The stern with its lit windows.
void Ship::drawTransom(Part& part) const {
    const Space normal = inWorld({-1, 0, .25});
    // Heading north gives .95; heading south gives -.65, and the stern is left out.
    if (dot(normal, towardsUs) < .15) return;
    const double top = railHeight + (type.quarterdeck ? type.step : 0);
    const auto at = [&](double side, double height, double lift = 0) {
        return flat(planking(0, side, height, lift));
    };
    part.face(
        {at(-1, 0, -1), at(-1, .5), at(-1, 1, top), at(0, 1, top + 2.5), at(1, 1, top), at(1, .5), at(1, 0, -1)},
        inLight(type.hull, normal));
    part.face({at(-1, .46), at(1, .46), at(1, .62), at(-1, .62)}, inLight(type.stripe, normal));
    for (int i = 0; i < 4; i++) {
        // Left edges at -.72, -.335, .05 and .435; the last pane ends at .715, so the row stands
        // nearly in the middle.
        const double left = i * .385 - .72, right = left + .28;
        part.face({at(left, .74), at(right, .74), at(right, 1, 3.4), at(left, 1, 3.4)}, litWindow);
    }
    part.face({at(-1, 1, top - 1.6), at(0, 1, top + 1.2), at(1, 1, top - 1.6), at(1, 1, top + .4),
               at(0, 1, top + 3), at(-1, 1, top + .4)},
              palette::brass);
}

// Cargo, hatches and the walls of towers.
void Ship::drawBox(Part& part, Space foot, double half, double height, Colour colour) const {
    // The tables go together: wall i runs from corner i to the next and looks along ways[i].
    // Reordering one alone would light and hide the wrong walls.
    constexpr Space ways[] = {{0, -1, 0}, {1, 0, 0}, {0, 1, 0}, {-1, 0, 0}};
    constexpr Space corners[] = {{-1, -1, 0}, {1, -1, 0}, {1, 1, 0}, {-1, 1, 0}};
    const Space top{0, 0, height};
    std::vector<Space> lid;
    for (int i = 0; i < 4; i++) {
        const Space a = foot + corners[i] * half, b = foot + corners[(i + 1) % 4] * half;
        lid.push_back(a + top);
        const Space normal = inWorld(ways[i]);
        if (dot(normal, towardsUs) > 0) part.face(flat({a, b, b + top, a + top}), inLight(colour, normal));
    }
    part.face(flat(lid), mix(colour, palette::cream, .25));
}

// A fortress carries walls with battlements.
std::string Ship::drawTower(const ShipType::Tower& tower) const {
    Part part(2.8);
    const Space foot{(tower.place - .5) * type.length, 0, sheer(tower.place) + raised(tower.place) - 3};
    drawBox(part, foot, tower.width / 2, tower.height, stone);
    const double half = tower.width / 2;
    std::vector<Space> teeth;
    for (const double x : {-1.0, 0.0, 1.0}) {
        for (const double y : {-1.0, 0.0, 1.0})
            if (x != 0 || y != 0) teeth.push_back(foot + Space{x * half, y * half, tower.height - 1});
    }
    // Teeth can cover each other, so the far ones go first.
    std::ranges::sort(teeth, [&](Space a, Space b) { return inWorld(a).y > inWorld(b).y; });
    for (const Space& tooth : teeth) drawBox(part, tooth, 2.3, 5, mix(stone, type.hull, .2));
    // Windows with a fire behind them.
    for (const Space way : {Space{1, 0, 0}, Space{-1, 0, 0}, Space{0, 1, 0}, Space{0, -1, 0}}) {
        // A wall straight towards us gives .80, two walls at a corner .57 each, a wall seen edge
        // on 0; so one or two windows are painted.
        if (dot(inWorld(way), towardsUs) < .3) continue;
        // Swapping x and y gives the direction along the wall, which holds for ways along an axis.
        const Space along{way.y, way.x, 0}, middle = foot + way * half + Space{0, 0, tower.height * .45};
        part.face(flat({middle - along * 2, middle + along * 2, middle + along * 2 + Space{0, 0, 5},
                        middle + Space{0, 0, 7}, middle - along * 2 + Space{0, 0, 5}}),
                  litWindow);
    }
    return part.svg();
}

// --- The water ---

// Shadow, foam along the side, bow waves and the trail; all flat on the water.
std::string Ship::drawWater(double wake) const {
    const double half = type.beam / 2, length = type.length;
    const auto ring = [&](double grow, double height) {
        std::vector<Space> points;
        for (int i = 0; i <= 14; i++) points.push_back(planking(i / 14.0, 1, height));
        for (int i = 14; i >= 0; i--) points.push_back(planking(i / 14.0, -1, height));
        // The hull's ends move out by grow, since length / 2 times 2 * grow / length is grow. z =
        // 0 presses the outline onto the water.
        for (Space& point : points) point = {point.x * (1 + grow / length * 2), point.y * (1 + grow / half), 0};
        return straight(flat(points));
    };
    const auto faint = [](double opacity) { return svgText(" opacity=\"%.2f\"", opacity); };
    std::string water = shape(ring(2, .8), "#06304a", faint(.32) + " transform=\"translate(10 7)\"");
    // A stroke that swells and thins: along and across the hull, and half its width there.
    constexpr int steps = 16;
    const auto ribbon = [&](const auto& line, const auto& width, double opacity) {
        std::vector<Space> left, right;
        for (int i = 0; i <= steps; i++) {
            const double t = double(i) / steps;
            const Spot spot = line(t);
            left.push_back({spot.x, spot.y + width(t), 0});
            // Gathered backwards, so that both edges join into one closed outline.
            right.insert(right.begin(), {spot.x, spot.y - width(t), 0});
        }
        left.insert(left.end(), right.begin(), right.end());
        water += shape(straight(flat(left)), palette::foam, faint(opacity));
    };
    if (wake) {
        constexpr struct {
            double from, to, spread, opacity;
        } trail[] = {{0, .62, 1, .24}, {0, .40, .55, .34}, {.60, .86, .55, .20}, {.84, 1.02, .32, .14}};
        for (const auto& patch : trail) {
            ribbon(
                [&](double t) {
                    return Spot{-length * .42 - wake * lerp(patch.from, patch.to, t), 0};
                },
                [&](double t) {
                    // Patches from 0 start at full width by the hull and thin out; the others
                    // swell between two narrow ends.
                    const double swell = patch.from == 0 ? std::cos(pi / 2 * t) : std::sin(pi * t);
                    // A whole round of phase adds 2 pi, so the animation closes without a jump.
                    const double ripple = t > 0 && t < 1 ? .8 * std::sin(t * steps * 1.3 + phase * 2 * pi) : 0;
                    return half * patch.spread * std::pow(std::max(0.0, swell), .6) + ripple;
                },
                patch.opacity);
        }
        constexpr struct {
            double start, reach, gap, width, opacity;
        } waves[] = {{.47, .95, .10, 2.6, .90}, {.10, .85, 1.12, 1.7, .55}, {-.25, .75, 1.25, 1.2, .35}};
        for (const int side : {1, -1}) {
            for (const auto& wave : waves) {
                // The limit on end keeps the distances astern and aside within 120 together, since
                // both carry sideways on a diagonal heading: 120 * .707 is 85, and half a frame
                // shows 92. With a length of 200, half a beam of 25 and a wake of 34 the third
                // wave would end at -140; the limit makes it 25 * 2.3 - 120 = -62.5.
                const double spread = wave.gap < 1 ? 1.5 : 1.05;
                // A great ship's waves end within her frame.
                const double end = std::max(length * wave.start - wave.reach * (length * .55 + wake * .3),
                                            half * (wave.gap + spread) - 120);
                ribbon(
                    [&](double t) {
                        return Spot{lerp(length * wave.start, end, t),
                                    side * half * (wave.gap + spread * std::pow(t, .75))};
                    },
                    [&](double t) {
                        // Starts at .45 of the width and thins to almost nothing. The 1e-9 keeps
                        // the base above 0 where the sine reaches its end.
                        return wave.width * std::pow(std::sin(pi * std::min(1.0, .12 + t * .88)) + 1e-9, .8);
                    },
                    wave.opacity);
            }
        }
    }
    // The hull is painted over this foam, which shows as a rim. With a wake of 0, only this and
    // the shadow are drawn.
    return water + shape(ring(1.6, 0), palette::foam, faint(.92) + " stroke=\"#eafaf3\" stroke-width=\"2\"");
}

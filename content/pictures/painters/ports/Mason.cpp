/*
 * Turns the plans of a port's buildings into SVG text: walls, towers, market stalls, a ship on its
 * slip and the small things around them. Boxes with roofs are drawn by a House, while round
 * towers, domes and the ship are written as paths in picture coordinates. The large scenes are put
 * together from the smaller methods by joining their strings, and since SVG paints in the order of
 * the text, that order decides what covers what. Colours, roof kinds and tower kinds come from the
 * people. The dice are shared by all methods, so one draw more or less changes whatever is drawn
 * from them afterwards.
 */
#include "content/pictures/painters/ports/Mason.h"

#include <algorithm>
#include <cmath>

using palette::brass;
using palette::cream;
using palette::ink;
using palette::shade;

namespace {

constexpr Colour wood = "#a8683a", paleWood = "#b98a55", crateWood = "#c08a56", lamp = "#ffd77a";

// With ink on both sides.
std::string timber(const std::string& path, double width, Colour colour) {
    // The ink goes first and is 2.2 wider, so 1.1 of it shows on each side of the colour. Round
    // caps carry that rim around the ends too.
    const std::string cap = " stroke-linecap=\"round\"";
    return stroke(path, ink, width + 2.2, cap) + stroke(path, colour, width, cap);
}

} // namespace

// People, easel and dice are held by reference and must outlive the mason. The methods are const,
// yet they still move the shared dice on.
Mason::Mason(const People& people, Easel& easel, Dice& dice) : people(people), easel(easel), dice(dice) {}

std::string Mason::thing(const std::string& drawing, Spot place, double size, const Values& values,
                         bool isMirrored) const {
    // The move stands before the scaling, so the drawing's own 0 0 lands on the place. Only the x
    // scale turns negative for a mirrored thing, which flips it about that spot and leaves it
    // upright.
    return svgText("<g transform=\"translate(%.1f %.1f) scale(%.2f %.2f)\">", place.x, place.y,
                   isMirrored ? -size : size, size) +
           easel.part("port/life/" + drawing, values) + "</g>";
}

std::string Mason::tree(const std::string& kind, Spot place, double size) const {
    constexpr const char* greens[][3] = {
        {"#5c8f3f", "#8bb850", "#456f35"}, {"#4f8440", "#76aa4d", "#3b6a37"}, {"#6b9a45", "#9cc45a", "#4f7a38"}};
    constexpr const char* blossoms[][3] = {{"#eba3a3", "#fbd0c8", "#c9757f"}, {"#f2b9b0", "#ffe2d6", "#d48a8c"}};
    // A blossom has no drawing of its own: it is the "leaf" drawing in other colours. Any other
    // kind is itself the name of a drawing.
    const bool blooms = kind == "blossom";
    const auto& colours = blooms ? dice.pick(blossoms) : dice.pick(greens);
    const bool isMirrored = dice.share() < .5;
    // The line value shrinks more slowly than the size grows, so large trees get thicker lines,
    // but not in proportion. At size 2 it is 1.5 / 1.52 = .99, which the scaling makes 1.98, where
    // a fixed 1.5 would become 3.
    return thing(blooms ? "leaf" : kind, place, size,
                 {{"tone", colours[0]},
                  {"lit", colours[1]},
                  {"dim", colours[2]},
                  {"line", svgText("%.2f", 1.5 / std::pow(size, .6))}},
                 isMirrored);
}

std::string Mason::person(Spot place, double size) const {
    constexpr const char* hats[] = {"#5a371d", "#8a6238", "#efe4c3"};
    const std::string hat = dice.pick(hats), load = dice.share() < .25 ? "1" : "0";
    return thing("person", place, size, {{"coat", dice.pick(people.coats).text()}, {"hat", hat}, {"load", load}});
}

std::string Mason::crate(Spot place, double size) const {
    House box(place, {9 * size, 8 * size, 7.5 * size}, 24, 0, 2);
    box.drawBox(crateWood, 7.5 * size);
    // A brace runs across each visible wall, from the bottom at one end to the top at the other.
    // The 7.5 is the height of the box and must change with it.
    for (const House::Wall& wall : box.walls())
        box.line({wall.at(-wall.length / 2, 0), wall.at(wall.length / 2, 7.5 * size)}, ink, .8, .5);
    // Half the width and half the depth of the box above, because a House measures from its
    // middle. The lid is laid at the full height.
    const double x = 4.5 * size, y = 4 * size, z = 7.5 * size;
    box.face({{-x, -y, z}, {x, -y, z}, {x, y, z}, {-x, y, z}}, mix(crateWood, cream, .3));
    return box.svg();
}

// A table of wares under a striped awning.
std::string Mason::stall(Spot place, Colour awning, double size, double turn) const {
    constexpr Colour wares[] = {"#d9543f", "#e6b143", "#7da84a", "#c98f4a", "#8f5fa0", "#efe4c3"};
    // These are half measures: at size 1 the table is 34 wide and 17 deep, reaching from -17 to 17
    // and from -8.5 to 8.5.
    const double x = 17 * size, y = 8.5 * size;
    House table(place, {2 * x, 2 * y, 20 * size}, turn, 0, 2.2);
    // The posts at +y come before the table, which may then cover them. Those at -y wait for the
    // second House, so that they stand in front of table and wares.
    for (const double side : {-x, x}) table.beam({side, y, 0}, {side, y, 22 * size}, paleWood, 1.3);
    table.drawBox(wood, 8 * size);
    table.face({{-x, -y, 8 * size}, {x, -y, 8 * size}, {x, y, 8 * size}, {-x, y, 8 * size}}, "#e2b981");
    table.finishLayer();
    std::string goods;
    // One draw picks the first colour, and each column takes the next one in the list, going round
    // at its end. With first at 5 the three columns get colours 5, 0 and 1, the same in all three
    // rows.
    const size_t first = dice.below(std::size(wares));
    for (int i = 0; i < 9; i++) {
        // The nine wares stand in columns and rows of -1, 0 and 1 about the middle. Their centres
        // lie 1.6 sizes above the table top at 8, and the dice shift them along the width only.
        const Spot spot = table.at({(i % 3 - 1) * x * .62 + dice.between(-2, 2), (i / 3 - 1) * y * .5, 9.6 * size});
        goods += svgText("<circle cx=\"%.1f\" cy=\"%.1f\" r=\"%.1f\" fill=\"%s\" stroke=\"#2f1a0d\" "
                         "stroke-width=\".9\"/>",
                         spot.x, spot.y, 2.7 * size, wares[(first + i % 3) % std::size(wares)].text().c_str());
    }
    // The wares are plain circles outside any House, so they are joined in by hand between the
    // table below and the awning above.
    std::string all = table.svg() + goods;
    // A second House with the same place, size and turn, so its points fit the table exactly. It
    // exists to be painted after the wares.
    House roof(place, {2 * x, 2 * y, 20 * size}, turn, 0, 2.2);
    for (const double side : {-x, x}) roof.beam({side, -y, 0}, {side, -y, 19 * size}, paleWood, 1.3);
    constexpr int stripes = 6;
    // The cloth reaches this far past the table on all sides. At size 1 it runs from -20.2 to
    // 20.2, so each of the six stripes is 6.73 wide.
    const double eave = 3.2 * size;
    for (int i = 0; i < stripes; i++) {
        const double left = lerp(-x - eave, x + eave, double(i) / stripes);
        const double right = lerp(-x - eave, x + eave, (i + 1.0) / stripes);
        const Colour cloth = i % 2 ? Colour("#fff6e0") : awning;
        // The cloth slopes from 27 high at +y down to 17 at -y.
        roof.face({{left, -y - eave, 17 * size},
                   {right, -y - eave, 17 * size},
                   {right, y + eave, 27 * size},
                   {left, y + eave, 27 * size}},
                  mix(cloth, cream, .08));
        // The flap hangs from the low edge of its own stripe and shares both upper corners with
        // it. Its point is 4.6 sizes lower, and shade sets it off from the slope.
        roof.face({{left, -y - eave, 17 * size},
                   {right, -y - eave, 17 * size},
                   {(left + right) / 2, -y - eave, 12.4 * size}},
                  mix(cloth, shade, .14));
    }
    return all + roof.svg();
}

std::string Mason::house(Spot place, const Plan& plan) const {
    // Stilts need both flags and a people that builds on them. A part that stands on another
    // building has onGround false and so gets neither stilts nor a shadow.
    const double scale = plan.front.scale, stilts = plan.hasStilts && plan.onGround ? people.stilts * scale : 0;
    const auto [width, depth, height] = plan.size;
    // The stilts lift the whole House, so from here on height 0 is the raised floor and the ground
    // is at -stilts.
    House house(place, plan.size, plan.turn, plan.up + stilts, plan.outline);
    std::string shadow;
    if (plan.onGround) {
        // The shadow grows with the walls: a height of 30 gives 9, which moves the corners 9 to
        // the right and 3.78 down, as y grows downwards. The last corner moves down by only .30 of
        // it, or 2.7.
        const double far = height * .30;
        const auto corner = [&](double x, double y) { return house.at({x * width / 2, y * depth / 2, -stilts}); };
        const Spot back = corner(-1, -1), left = corner(1, -1), right = corner(1, 1);
        shadow = shape(straight({back,
                                 {back.x + far, back.y + far * .42},
                                 {left.x + far, left.y + far * .42},
                                 {right.x + far, right.y + far * .30},
                                 right,
                                 corner(-1, 1)}),
                       shade, " fill-opacity=\".22\"");
    }
    if (stilts) {
        // Corners and middles of the sides as shares of the half measures, with no post at the
        // middle of the +y side.
        constexpr Spot feet[] = {{-1, 1}, {1, 1}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {-1, 0}};
        for (const Spot foot : feet) {
            // With .46 in place of .5 the posts stand a little inside the walls: a width of 50
            // puts them at 23, not 25.
            const double x = foot.x * width * .46, y = foot.y * depth * .46;
            // The top reaches 1 above the floor, and the walls are drawn later, so the joint is
            // covered.
            house.beam({x, y, -stilts}, {x, y, 1}, "#a8763f", 1.7 * scale);
        }
    }
    house.drawWalls(plan.wall, people, plan.front, dice);
    // The walls must be closed off as a layer before the roof, which has to lie over them.
    house.finishLayer();
    const std::string kind = plan.kind.empty() ? people.roof : plan.kind;
    // Zero in the plan means the usual measure, so a rise or reach of exactly 0 cannot be asked
    // for. By default the shorter side counts: 60 by 40 with a people's rise of 1 gives 40 * .62 =
    // 24.8.
    house.drawRoof(kind, plan.roof, plan.rise ? plan.rise : std::min(width, depth) * people.rise * .62,
                   plan.over ? plan.over : 2.6 * scale);
    if (kind == "flat") house.drawHorns(plan.wall, scale);
    return shadow + house.svg();
}

// --- Towers ---

std::string Mason::flag(Spot place, Colour colour) const {
    // The pole runs from 1 below the place, so that it is rooted in the roof, to 14 above it. The
    // cloth begins at that top and flies 16 to the right, whichever way the building looks.
    return stroke(svgText("M%.1f %.1fv-15", place.x, place.y + 1), ink, 1.7) +
           inked(svgText("M%.1f %.1fq4 -3 8 0t8 0l-2 4l2 4q-4 3 -8 0t-8 0z", place.x, place.y - 14), colour, 1.2);
}

std::string Mason::tower(const std::string& kind, Spot place, double width, double height, Colour wall, Colour roof,
                         const std::string& banner, double lit) const {
    // How much of a height shows in the picture. It is needed wherever something in plain picture
    // coordinates must meet a point of a House.
    constexpr double rising = .87;
    std::string all;
    if (kind == "pagoda") {
        // One tier for each 21 of height, but at least three: 80 gives 3 and 105 gives 5. The
        // height is then shared out evenly.
        const int tiers = std::max(3, int(height / 21));
        const double high = height / tiers;
        for (int i = 0; i < tiers; i++) {
            // Each tier is narrower by .12 of the lowest one's width. The side stays above zero up
            // to nine tiers, which means heights under 210.
            const double side = width * (1 - i * .12);
            // Tiers go from the bottom up, so each covers the middle of the roof below it. The
            // 1.02 lifts them slightly apart.
            House tier(place, {side, side, high}, 18, i * high * 1.02, 2.4);
            tier.drawWalls(wall, people, {.scale = width / 30, .hasDoor = i == 0, .lit = lit, .floors = 1}, dice);
            tier.finishLayer();
            // The roofs between tiers are flattened to .62, to leave room for the tier above; the
            // top one keeps its full rise.
            tier.drawRoof("court", roof, high * (i < tiers - 1 ? .62 : 1), 5.5);
            all += tier.svg();
        }
        // The foot of the spike, worked out in picture coordinates. A height of 63 has three tiers
        // of 21, so it lies 55.9 + 19.95, about 75.9 above the place. This branch returns without
        // using the banner.
        const double tip = place.y - height * rising * 1.02 - high * .95;
        return all + stroke(svgText("M%.1f %.1fv-12", place.x, tip + 2), ink, 3.4) +
               stroke(svgText("M%.1f %.1fv-11", place.x, tip + 2), brass, 1.6);
    }
    // Every other kind is round: "mud" gets a dome there, and any name not known here gets a
    // pointed hat.
    if (kind != "campanile" && kind != "watch")
        return roundTower(kind, place, width, height, wall, roof, banner, lit);

    // A square tower, or a platform on legs.
    const bool isWatch = kind == "watch";
    // A watch tower keeps its cabin in the top .34 of the height and leaves the rest to the legs.
    // At 50 the cabin is 17 high and stands 33 up.
    House body(place, {width, width, isWatch ? height * .34 : height}, 24, isWatch ? height * .66 : 0, 2.4);
    if (isWatch) {
        constexpr Spot legs[] = {{-1, 1}, {1, 1}, {-1, -1}, {1, -1}};
        for (const Spot leg : legs) {
            // Heights count from the cabin's floor, so the ground is at -.66 of the height. The
            // feet stand wider than the tops, .62 of the width against .42, which splays the legs.
            body.beam({leg.x * width * .62, leg.y * width * .62, -height * .66},
                      {leg.x * width * .42, leg.y * width * .42, 0}, "#b9854f", 2);
        }
        body.beam({-width * .6, -width * .6, -height * .6}, {width * .44, -width * .44, -height * .08}, "#b9854f",
                  1.4);
    }
    // Shutters are removed from a copy, as the people are shared with all other buildings.
    People plain = people;
    plain.shutters.clear();
    body.drawWalls(
        wall, plain,
        {.scale = width / 15, .hasDoor = false, .lit = lit, .floors = isWatch ? 1 : std::max(2, int(height / 22))},
        dice);
    if (!isWatch) {
        for (const House::Wall& side : body.walls()) {
            // Two bands run along each visible wall, one at .70 of the height and one just under
            // the roof. They start from the wall's tone in the light, so they stay darker than the
            // face they lie on.
            for (const double share : {.70, .97}) {
                body.line({side.at(-side.length / 2, height * share), side.at(side.length / 2, height * share)},
                          mix(body.tone(wall, side.normal), ink, .35), 1.6);
            }
        }
    }
    body.finishLayer();
    body.drawRoof("hip", roof, width * (isWatch ? .7 : .95), 2.5);
    return body.svg() + (banner.empty() ? "" : flag({place.x, place.y - (height + width * .9) * rising}, banner));
}

std::string Mason::roundTower(const std::string& kind, Spot place, double width, double height, Colour wall,
                              Colour roof, const std::string& banner, double lit) const {
    // The rim is an ellipse half as high as it is wide, and top is the height of its middle. The
    // .87 is the same as in tower, so round and square towers of equal height match.
    const double x = place.x, y = place.y, r = width / 2, e = width / 4, top = y - height * .87;
    const bool isMud = kind == "mud";
    // Mud walls lean inwards: the foot is 1.18 times as wide as the top.
    const double foot = r * (isMud ? 1.18 : 1);
    // Both arcs bulge downwards, at the foot and at the rim, so the wall's upper edge is the near
    // side of the rim. The roof drawn later has to cover it.
    std::string all =
        inked(svgText("M%.1f %.1fL%.1f %.1fA%.1f %.1f 0 0 0 %.1f %.1fL%.1f %.1fA%.1f %.1f 0 0 1 %.1f %.1fz", x - r,
                      top, x - foot, y, foot, e, x + foot, y, x + r, top, r, e, x - r, top),
              toneInPort(wall, {-.5, -.8, 0}), 2);
    // The right edge stays .8 inside the wall, so that the shading leaves the ink outline free.
    all += shape(svgText("M%.1f %.1fL%.1f %.1fQ%.1f %.1f %.1f %.1fL%.1f %.1fz", x + r * .25, top, x + r * .3,
                         y + e * .92, x + r * .8, y + e * .7, x + foot - .8, y, x + r - .8, top),
                 mix(wall, shade, .30));
    // One window for each 15 of height, in turn to the right and left, 13 apart in the picture. At
    // a height of 62 there are four, the lowest ending 50 below the top of a wall that shows as
    // 53.9. Each window takes one draw.
    for (int i = 0; i < int(height / 15); i++) {
        const double u = x + r * (i % 2 ? -.35 : .1);
        all += shape(svgText("M%.1f %.1fv-5q%.1f -3 %.1f 0v5z", u, top + 11 + i * 13, width * .07, width * .14),
                     dice.share() < lit ? lamp : Colour("#4a3440"));
    }
    double tip = top - width * 1.5;
    if (isMud) { // beams that stick out, and a dome
        // The rows lie 12, 29 and 46 below the top, and the count keeps them above the foot. A
        // height of 50 shows as 43.5 and has room for two; 56 shows as 48.7 and takes three.
        for (int i = 0; i < std::min(3, int((height * .87 - 14) / 17) + 1); i++) {
            // The dashes break one line across the tower into a row of short ends. It goes .12 of
            // the radius past the wall's top on each side.
            all += stroke(svgText("M%.1f %.1fh%.1f", x - r * 1.12, top + 12 + i * 17, r * 2.24), "#5d2f1c", 1.5,
                          " stroke-dasharray=\"2 3.4\"");
        }
        all +=
            inked(svgText("M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fA%.1f %.1f 0 0 1 "
                          "%.1f %.1fz",
                          x - r, top, x - r, top - r * 1.1, x - r * .3, top - r * 1.4, x, top - r * 2.1, x + r * .3,
                          top - r * 1.4, x + r, top - r * 1.1, x + r, top, r, e, x - r, top),
                  mix(wall, cream, .12), 1.8);
        all += shape(svgText("M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fz", x + r * .2,
                             top + e * .9, x + r * .55, top - r * .8, x + r * .2, top - r * 1.3, x + 1,
                             top - r * 1.8, x + r * .5, top - r * 1.2, x + r * .95, top - r, x + r - .8, top + 1),
                     mix(wall, shade, .28));
        // Slightly below the dome's point at 2.1 radii, so that the flagpole starts inside it.
        tip = top - r * 2;
    } else { // a pointed hat
        // The brim's curve passes e + 1.5 below the top at its middle, just under the rim's lowest
        // point at e. With e at 6 that is 7.5 against 6, so the rim is hidden.
        all += inked(svgText("M%.1f %.1fL%.1f %.1fL%.1f %.1fQ%.1f %.1f %.1f %.1fz", x - r - 3, top + 1, x, tip,
                             x + r + 3, top + 1, x, top + e * 2 + 2, x - r - 3, top + 1),
                     roof, 2);
        // The light side, and the dark one after it, end at 1.42 widths while the hat's point is
        // at 1.5, which keeps the outline at the tip whole.
        all += shape(svgText("M%.1f %.1fL%.1f %.1fL%.1f %.1fz", x - r - 1, top + 1.4, x - .6, top - width * 1.42,
                             x - r * .25, top + e + .6),
                     mix(roof, cream, .30));
        all += shape(svgText("M%.1f %.1fL%.1f %.1fL%.1f %.1fz", x + r + 1.6, top + 1, x + .4, top - width * 1.42,
                             x + r * .35, top + e + .4),
                     mix(roof, shade, .28));
    }
    return all + (banner.empty() ? "" : flag({x, tip}, banner));
}

std::string Mason::dome(Spot place, double r, Colour colour) const {
    const double x = place.x, y = place.y;
    std::string all =
        inked(svgText("M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fA%.1f %.1f 0 "
                      "0 1 %.1f %.1fz",
                      x - r, y, x - r, y - r * .9, x - r * .5, y - r * 1.15, x, y - r * 1.2, x + r * .5,
                      y - r * 1.15, x + r, y - r * .9, x + r, y, r, r * .3, x - r, y),
              colour, 1.9);
    all += shape(svgText("M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fz", x - r * .82,
                         y - r * .1, x - r * .8, y - r * .8, x - r * .4, y - r * 1.05, x - r * .1, y - r * 1.1,
                         x - r * .4, y - r * .8, x - r * .5, y - r * .4, x - r * .45, y + r * .1),
                 mix(colour, cream, .4));
    all += shape(svgText("M%.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fC%.1f %.1f %.1f %.1f %.1f %.1fz", x + r * .4,
                         y + r * .2, x + r * .5, y - r * .5, x + r * .3, y - r * .95, x + 1, y - r * 1.12,
                         x + r * .5, y - r * 1.08, x + r * .96, y - r * .8, x + r * .93, y + r * .05),
                 mix(colour, shade, .28));
    // The cream block starts at 1.15 radii, inside the shell, and the cone at 1.43, inside the
    // block. These overlaps keep gaps from showing.
    return all +
           inked(svgText("M%.1f %.1fh%.1fv%.1fh%.1fz", x - r * .16, y - r * 1.15, r * .32, -r * .3, -r * .32),
                 cream, 1.4) +
           inked(svgText("M%.1f %.1fL%.1f %.1fL%.1f %.1fz", x - r * .25, y - r * 1.43, x, y - r * 1.9, x + r * .25,
                         y - r * 1.43),
                 colour, 1.4);
}

// --- The four houses ---

std::string Mason::hall(bool isGreat, double side) const {
    constexpr double scale = 1.5;
    const Colour wall = people.walls[0], roof = people.roofs[0];
    const std::string banner = people.awnings[0].text();
    // Side mirrors x alone. An empty kind stands for the people's own tower, which also lets a
    // caller give hasFlag without choosing a kind.
    const auto addTower = [&](double x, double y, double width, double height, std::string kind = "",
                              bool hasFlag = true) {
        return tower(kind.empty() ? people.tower : kind, {side * x, y}, width, height, wall, roof,
                     hasFlag ? banner : "", .5);
    };
    // One plan serves all wings of the hall. The add below reads it at each call, so a change made
    // between calls holds for every later wing until it is set again.
    Plan plan{.size = {},
              .turn = side * 20,
              .wall = wall,
              .roof = roof,
              .front = {.scale = scale, .lit = .45},
              .outline = 2.8};
    const auto add = [&](double x, double y, House::Size size) {
        plan.size = size;
        return house({side * x, y}, plan);
    };
    std::string all;
    // The people's tower also chooses the layout of the hall. In each branch, what is added first
    // lies behind.
    if (people.tower == "spire") {
        if (isGreat) all += addTower(-62, -26, 22, 66) + addTower(58, -32, 24, 80);
        all += addTower(-32, -26, 24, 62) + add(6, -14, {92, 46, 34});
        // At a right angle to the main wing: 20 - 90 = -70.
        plan.turn = side * -70;
        plan.rise = 24;
        all += add(-20, -3, {40, 30, 34});
    } else if (people.tower == "campanile") {
        all += addTower(54, -28, 22, 70) + (isGreat ? addTower(-60, -26, 20, 58) : "") + add(0, -14, {100, 46, 34});
        // From here the plan describes an upper storey, without door, shadow or stilts, set 44 up.
        // A great hall gets a dome there instead.
        plan.onGround = plan.front.hasDoor = false;
        plan.front.floors = 1;
        plan.up = 44;
        all += isGreat ? dome({0, -56}, 21, "#5f9f90") : add(-2, -20, {34, 30, 12});
    } else if (people.tower == "watch") {
        if (isGreat) all += addTower(-60, -24, 18, 52) + addTower(62, -32, 18, 58);
        // This layout needs a people with at least four wall colours and three roof colours.
        plan.wall = people.walls[3];
        plan.roof = people.roofs[2];
        plan.kind = "hip";
        plan.rise = 20;
        // The small tower's foot is 40 higher in the picture than the hall's, so it seems to grow
        // out of the roof. It must be added after the hall.
        all += add(2, -14, {98, 46, 30}) + addTower(4, -54, 17, 26, "campanile");
    } else if (people.tower == "mud") {
        all += addTower(-50, -22, 24, 50) + addTower(50, -30, 24, 56) + (isGreat ? addTower(4, -36, 32, 74) : "");
        // The two slim towers come after the wing and therefore stand before its front.
        all += add(0, -14, {92, 44, 36}) + addTower(-20, -1, 16, 42, "", false) + addTower(8, 4, 16, 42, "", false);
    } else {
        if (isGreat) all += addTower(-70, -26, 24, 62, "", false) + addTower(72, -36, 24, 70, "", false);
        House terrace({0, -12}, {122, 66, 8}, side * 20, 0, 2.8);
        terrace.drawBox("#c9c4b2", 8);
        // The floor of the terrace: 61 and 33 are half of its 122 by 66, and 8 is its height. The
        // first house below is set up by the same 8.
        terrace.face({{-61, -33, 8}, {61, -33, 8}, {61, 33, 8}, {-61, 33, 8}}, "#e9e2cc");
        all += terrace.svg();
        plan.onGround = false;
        plan.front.floors = 1;
        plan.over = 7;
        plan.up = 8;
        plan.rise = 15;
        all += add(0, -12, {98, 46, 22});
        plan.front.hasDoor = false;
        // The lower walls end at 8 + 22 = 30 and their roof rises 15 more. At 40 the upper storey
        // starts within that roof, and being drawn later it covers the ridge.
        plan.up = 40;
        plan.rise = 17;
        all += add(0, -14, {60, 28, 12});
    }
    return all;
}

std::string Mason::market(double side) const {
    std::string all = house({side * 4, -34}, {.size = {96, 36, 27},
                                              .turn = side * 20,
                                              .wall = people.walls.back(),
                                              .roof = people.roofs.back(),
                                              .front = {.scale = 1.35, .lit = .3},
                                              .hasStilts = false,
                                              .outline = 2.8});
    // From the farthest to the nearest, so that each stall may overlap the one before.
    constexpr Spot stalls[] = {{34, -22}, {-6, -10}, {-46, 4}};
    // The outer two stalls take the second awning colour and the middle one the first, so a people
    // needs at least two.
    for (int i = 0; i < 3; i++)
        all += stall({side * stalls[i].x, stalls[i].y}, people.awnings[i % 2 ? 0 : 1], 1.12, side * 20);
    return all + person({side * 62, -4}, 1.1) + crate({side * 44, 4}, 1) + thing("barrel", {side * 30, 6}, 1);
}

std::string Mason::pub(double side) const {
    // Gabled peoples use their last roof colour but one, for instance index 3 of five; the others
    // use the second. Either way at least two are needed.
    const Colour roof = people.roof == "gable" ? people.roofs[people.roofs.size() - 2] : people.roofs[1];
    std::string all = house({side * 20, -22}, {.size = {58, 44, 36},
                                               .turn = side * 20,
                                               .wall = people.walls[1],
                                               .roof = roof,
                                               .front = {.scale = 1.4, .lit = 1},
                                               .outline = 2.8});
    // The lower wing stands nearer and comes second, so it overlaps the main house where they
    // meet.
    all += house({side * -24, -8}, {.size = {44, 44, 26},
                                    .turn = side * 20,
                                    .wall = people.walls[0],
                                    .roof = roof,
                                    .front = {.scale = 1.3, .lit = 1},
                                    .outline = 2.8});
    if (people.chimneys > 0) {
        // The heights are fixed to fit the main house above, and only x follows the side. The
        // shaft ends at -83 and the cap starts at -82, 1.5 wider on each side, so they overlap.
        all += inked(svgText("M%.1f -66h9v-17h-9z", side * 34), "#a9715a", 2) +
               inked(svgText("M%.1f -82h12v-4h-12z", side * 34 - 1.5), "#c58d70", 1.8) +
               thing("smoke", {side * 34 + 5, -92}, 1.1);
    }
    // Mug, barrels and guests keep their places when the building is mirrored.
    all += thing("mug", {-62, 0}, 1);
    for (const Spot barrel : {Spot{30, 6}, Spot{39, 3}, Spot{36, 9}}) all += thing("barrel", barrel, 1.05);
    return all + person({54, 5}, 1.1) + person({63, 3}, 1.1);
}

// A shed, a crane, and a ship whose ribs are still bare.
std::string Mason::yard() const {
    // The remainder keeps the index valid for a people with few roof colours: with two it falls
    // back to the first. The list must not be empty.
    std::string all = house({40, -38}, {.size = {66, 40, 24},
                                        .turn = 20,
                                        .wall = mix(people.walls[0], paleWood, .45),
                                        .roof = people.roofs[2 % people.roofs.size()],
                                        .front = {.scale = 1.3, .lit = .2},
                                        .hasStilts = false,
                                        .outline = 2.8});
    all += timber("M-58 -6V-96L-8 -112", 4, crateWood) + timber("M-58 -62L-30 -104", 2.4, crateWood);
    // The rope hangs from near the end of the crane's arm and stops just above the beam it
    // carries.
    all += stroke("M-10 -110V-84", ink, 1.3) + timber("M-24 -82h26", 3, "#dba86e");
    return all + "<g transform=\"translate(-4 2)\">" + slip() + "</g>" + person({62, 6}, 1.1) +
           person({-70, 2}, 1.1);
}

std::string Mason::slip() const {
    std::string all;
    for (int i = 0; i < 5; i++) all += timber(svgText("M%d 8V-6", -48 + i * 23), 3, "#8a5a34");
    Line keel, sheer, middle;
    for (int i = 0; i <= 12; i++) {
        // Both are shares from 0 to 1 that act at the ends alone: stern falls to 0 at t = .12, bow
        // starts at .72. Squared, they bend the keel up softly, from -8 to -16 at the left end and
        // to -38 at the right.
        const double t = i / 12.0, bow = std::max(0.0, (t - .72) / .28), stern = std::max(0.0, (.12 - t) / .12);
        keel.push_back({lerp(-58, 58, t), -8 - 30 * bow * bow - 8 * stern * stern});
        // The upper edge is lowest at t = .45, at -42, and climbs to about -48.7 at the stern and
        // -51.2 at the bow.
        sheer.push_back({lerp(-64, 70, t), -42 - 24 * std::pow(std::abs(t - .45), 1.6)});
        // About halfway between keel and upper edge; the planking ends here and the ribs above it
        // stay bare. It reads the points just added, so it must come third.
        middle.push_back({lerp(keel[i].x, sheer[i].x, .5), lerp(keel[i].y, sheer[i].y, .52)});
    }
    // The far ribs.
    for (int i = 1; i < 12; i++) {
        // Shifted right and up to pass for the other side of the hull. They come before the
        // planks, which hide their lower parts, and the two ends are left out.
        all += timber(svgText("M%.1f %.1fQ%.1f %.1f %.1f %.1f", keel[i].x + 9, keel[i].y - 9, sheer[i].x + 13,
                              lerp(keel[i].y, sheer[i].y, .5) - 4, sheer[i].x + 9, sheer[i].y - 5),
                      1.8, "#a8763f");
    }
    // A line along the hull: share 0 is the keel and 1 the upper edge of the planking.
    const auto planks = [&](double share) {
        Line line;
        for (size_t i = 0; i < keel.size(); i++)
            line.push_back({lerp(keel[i].x, middle[i].x, share), lerp(keel[i].y, middle[i].y, share)});
        return line;
    };
    // Reversed, so that the outline goes along the keel to the bow and returns above it to the
    // stern without crossing itself.
    const Line back(middle.rbegin(), middle.rend());
    // The second path loses its first character and gets an L, which joins it to the first.
    // Otherwise it would begin a shape of its own.
    all += inked(soft(keel) + "L" + soft(back).substr(1) + "z", "#b5743f", 2.4);
    all += shape(soft(planks(.55)) + "L" + soft(back).substr(1) + "z", "#d09a62");
    for (const double share : {.33, .66}) all += stroke(soft(planks(share)), ink, .9, " stroke-opacity=\".5\"");
    for (int i = 0; i <= 12; i++) {
        all += timber(svgText("M%.1f %.1fQ%.1f %.1f %.1f %.1f", middle[i].x, middle[i].y,
                              lerp(middle[i].x, sheer[i].x, .8) + (i < 7 ? 1 : 2),
                              lerp(middle[i].y, sheer[i].y, .5), sheer[i].x, sheer[i].y),
                      2.2, "#e0b67f");
    }
    // This changes the points themselves, so it has to wait until the ribs are drawn. Their tips
    // then stand out 3 above the rail.
    for (Spot& spot : sheer) spot.y += 3;
    // The stem, keel and stern post come last, to cover the ends of planks and ribs. Their flat
    // part at -8 matches the keel line.
    return all + timber(soft(sheer), 1.8, "#e9c68f") +
           timber("M66 -46L62 -22Q60 -10 50 -8H-56L-62 -44", 2.6, "#93602f");
}

/*
 * Draws the lower part of a port as SVG text, from back to front, since what is added later covers
 * what came before. The water goes first, then three stretches of quay, the jetty, people and
 * cargo, the vessels, the mole and the birds. The middle stretch, between basinLeft and
 * basinRight, is set back from the two beside it. Chance comes from dice that the methods share,
 * so a roll added or moved changes what is drawn after it.
 */
#include <cmath>

#include "content/pictures/painters/ports/Port.h"
#include "content/pictures/painters/ships/Ship.h"

using palette::cream;
using palette::foam;
using palette::ink;
using palette::shade;

// The quay and the water of a port.

namespace {

constexpr double basinEdge = 462, leftEdge = 484, rightEdge = 480;

std::string jetty(Spot from, Spot to, double wide) {
    // The deck's outline, moved by the two offsets. The same shape serves as the shadow on the
    // water and as the deck itself.
    const auto outline = [&](double aside, double down) {
        return svgText("M%g %gL%g %gh%gL%g %gz", from.x + aside, from.y + down, to.x + aside, to.y + down, wide,
                       from.x + wide + aside, from.y + down);
    };
    std::string all = shape(outline(10, 14), "#06304a", " fill-opacity=\".25\"");
    // Shares of the way from the land; the last pair stands at the very end. The piles go before
    // the deck, which hides their heads.
    for (const double t : {.35, .68, 1.0}) {
        for (const double side : {0.0, wide}) {
            const std::string pile = svgText("M%.1f %.1fv12", lerp(from.x, to.x, t) + side, lerp(from.y, to.y, t));
            all += stroke(pile, ink, 5.4) + stroke(pile, "#8a5a34", 3);
        }
    }
    all += inked(outline(0, 0), "#c99a63", 2.4);
    // From 1 to 10 of 11, so the lines part the deck evenly and none falls on its ends.
    for (int i = 1; i < 11; i++) {
        const Spot plank = lerp(from, to, i / 11.0);
        all += stroke(svgText("M%.1f %.1fh%g", plank.x, plank.y, wide), ink, .9, " stroke-opacity=\".45\"");
    }
    return all;
}

} // namespace

std::string Port::drawHarbour() {
    const double left = basinLeft, right = basinRight;
    std::string all = drawWater();
    // The outer stretches run past the picture, which is 960 wide, so that their ends are not
    // seen.
    all += drawQuay(left, right, basinEdge) + drawQuay(-20, left, leftEdge) + drawQuay(right, 980, rightEdge);
    // An upright line of ink at both corners of the basin marks the step between the quay edges.
    for (const double x : {left, right}) all += stroke(svgText("M%.0f 462V502", x), ink, 2.2);
    const Mason::Values banner{{"tone", people.awnings[0].text()}, {"lit", people.awnings[1].text()}};
    for (const double x : {left - 30, right + 26}) all += mason.thing("flagpole", {x, 470}, 1, banner);
    all += jetty({16, 486}, {30, 546}, 30);
    for (const double x : {left - 70, left - 20, left + 26, left + 44, right - 30, right + 60, right + 82, 880.0,
                           42.0, 64.0, 150.0}) {
        // Whoever stands at the basin must stand higher on the picture, as its edge is at 462 and
        // not near 480. The roll then shifts them by 8 up to 4 down.
        const double y = x > left && x < right ? 450 : 470;
        all += mason.person({x, y + dice.between(-8, 4)}, 1.25);
    }
    for (const Spot crate :
         {Spot{left + 84, 452}, {left + 97, 453}, {left + 90, 445}, {right + 108, 470}, {right + 121, 471}})
        all += mason.crate(crate, 1.2);
    for (const Spot barrel : {Spot{left + 114, 454}, {left + 124, 457}, {right + 136, 473}, {100, 474}})
        all += mason.thing("barrel", barrel, 1.2);
    // The large ship lies near the middle of the basin and the next vessel to the right of it.
    // drawAfloat keeps these two places free by numbers of its own, so they must be changed
    // together.
    all += drawAfloat() + drawShip(ships.large, 2, {(left + right) / 2 - 4, 522}, 1.56);
    all += view.isGreat ? drawShip(ships.small, 6, {right + 92, 528}, 1.25)
                        : mason.thing("boat", {right + 74, 530}, 1.3, {{"sail", people.awnings[0].text()}});
    all += mason.thing("boat", {92, 534}, .95, {{"sail", "#fff6de"}}) + mason.thing("boat", {left - 60, 507}, .8);
    all += drawMole();
    return all + drawBirds();
}

std::string Port::drawWater() {
    const double left = basinLeft, right = basinRight;
    std::string all;
    // The water's upper edge from left to right, with the steps of the quay. It is left open, so
    // that the deep water and the shallows can each close it in their own way.
    const std::string shore = svgText("M-20 %gH%.0fV%gH%.0fV%gH980", leftEdge, left, basinEdge, right, rightEdge);
    all += shape(shore + "V640H-20z", people.water);
    constexpr struct {
        double reach;
        Colour colour;
        // Widest first: each narrower and paler strip is laid over the one before.
        double share;
    } shallows[] = {{66, "#3795a3", .35}, {48, "#5cb3b0", .25}, {31, "#93d3c2", .2}};
    for (const auto& shallow : shallows) {
        // One shift for a whole strip moves its waves along, so that the strips don't run in step.
        const double shift = dice.between(0, 6);
        Line line;
        // From right to left, because the shore ends on the right and the outline has to come
        // back.
        for (int x = 1000; x >= -20; x -= 20) {
            // Outside the basin one value stands for both quay edges, 484 and 480.
            const double edge = x > left && x < right ? basinEdge : 482;
            // The two waves move a point by less than 6 either way. The strips are at least 17
            // apart, so their points don't cross.
            line.push_back({double(x), edge + shallow.reach + 4 * std::sin(x / 70.0 + shift) +
                                           2 * std::sin(x / 27.0 + shift)});
        }
        // The curve's text begins with M, which would start a new outline; putting L in its place
        // joins it to the shore.
        all += shape(shore + "L" + soft(line).substr(1) + "z", mix(shallow.colour, people.water, shallow.share));
    }
    // The id holds for the whole SVG, so nothing else in the picture may be called "deep".
    all +=
        "<linearGradient id=\"deep\" x1=\"0\" y1=\"0\" x2=\"0\" y2=\"1\"><stop offset=\"0\" stop-color=\"#1b6580\" "
        "stop-opacity=\"0\"/><stop offset=\"1\" stop-color=\"#175a78\" stop-opacity=\".6\"/></linearGradient>"
        "<rect y=\"530\" width=\"960\" height=\"110\" fill=\"url(#deep)\"/>";
    for (int i = 0; i < 44; i++) {
        // Values in braces are worked out from left to right, so x gets the first roll and y the
        // second.
        const Spot spot{dice.between(0, 940), dice.between(522, 632)};
        const double size = dice.between(.55, .95);
        all += svgText(
            "<path transform=\"translate(%.1f %.1f) scale(%.2f)\" d=\"%s\" fill=\"none\" stroke=\"#d5f3ea\" "
            "stroke-width=\"2.2\" stroke-linecap=\"round\" stroke-opacity=\".5\"/>",
            spot.x, spot.y, size, dice.share() < .5 ? "M0 0c6 -6 13 -6 18 0c5 -6 12 -6 18 0" : "M0 0h26M8 5h30");
    }
    return all;
}

// Clear of the ships, the boats and the mole.
std::string Port::drawAfloat() {
    std::string all;
    // There is nothing to pick from an empty list, and leaving here also rolls no dice.
    if (people.afloat.empty()) return all;
    const double berth = (basinLeft + basinRight) / 2;
    for (double x = dice.between(160, 190); x < 800; x += dice.between(90, 120)) {
        // Free are 165 on both sides of the berth, and from 10 to 150 to the right of the basin.
        // The loop's end at 800 keeps clear of the mole. A place that is not clear is skipped, but
        // the next step is still rolled.
        const bool isClear = std::abs(x - berth) > 165 && std::abs(x - basinRight - 80) > 70;
        if (isClear)
            all += mason.thing(dice.pick(people.afloat), {x, dice.between(534, 552)}, dice.between(.75, 1));
    }
    return all;
}

std::string Port::drawBirds() {
    constexpr struct {
        Spot place;
        double size;
    } gulls[] = {{{330, 122}, .8}, {{372, 148}, .6}, {{812, 176}, .55}, {{704, 128}, .6}};
    const std::string kind = people.birds.empty() ? "gull" : people.birds;
    std::string all;
    for (const auto& gull : gulls) all += mason.thing(kind, gull.place, gull.size);
    // These come on top of the four fixed birds; a flock of 0 adds none.
    for (int i = 0; i < people.flock; i++)
        all += mason.thing(kind, {dice.between(90, 920), dice.between(62, 190)}, dice.between(.35, .75), {},
                           dice.share() < .5);
    return all;
}

std::string Port::drawQuay(double left, double right, double y) {
    // The foam goes first, so that the quay covers its upper part and leaves a strip along the
    // foot. On a wharf it spans 19 to 25 below the edge and the dark reaches 21, so 4 remain.
    std::string all =
        shape(svgText("M%.0f %gH%.0fv6H%.0fz", left, y + 19, right, left), foam, " fill-opacity=\".9\"");
    if (people.hasWharf) { // planks on piles
        // The dark below the deck, seen between the piles.
        all += shape(svgText("M%.0f %gH%.0fv21H%.0fz", left, y, right, left), mix(people.water, shade, .45));
        for (int x = int(left) + 8; x < right; x += 26)
            all +=
                stroke(svgText("M%d %gv27", x, y), ink, 7.5) + stroke(svgText("M%d %gv26", x, y), "#a06a3a", 4.6);
        // The deck reaches from 17 above the edge to 7 below. Its front board and the line along
        // the edge are laid over it, and so it must come after the piles.
        all += inked(svgText("M%.0f %gH%.0fv24H%.0fz", left - 1, y - 17, right + 1, left - 1), "#d0a46c", 2) +
               shape(svgText("M%.0f %gH%.0fv6H%.0fz", left, y, right, left), "#a8763f") +
               stroke(svgText("M%.0f %gH%.0f", left, y, right), ink, 1.2);
        std::string planks;
        for (int x = int(left) + 11; x < right; x += 12) planks += svgText("M%d %gv16", x, y - 16);
        all += stroke(planks, ink, .9, " stroke-opacity=\".4\"");
    } else {
        all += drawWall({{left, y}, {lerp(left, right, .33), y}, {lerp(left, right, .67), y}, {right, y}}, 20,
                        people.bank[2]);
    }
    // The margins keep the heads within the stretch; one no longer than 74 gets none.
    for (double x = left + 40; x < right - 34; x += 74) { // bollards
        all += inked(svgText("M%.0f %gv-8h7v8z", x, y + 2), "#5a4a48", 1.5) +
               inked(svgText("M%.0f %gh11v-4h-11z", x - 2, y - 5), "#7d6a64", 1.4);
    }
    return all;
}

// The harbour light; some countries keep a fire on a tower of their own kind.
std::string Port::drawMole() {
    constexpr Spot foot{930, 486};
    // The block is 64 wide at the top and 90 at the bottom, and its foot lies 8 below the given
    // spot, just where the foam begins.
    std::string all = inked(svgText("M%g %gh64l8 16h-90z", foot.x - 34, foot.y - 8), people.bank[2], 2.2) +
                      shape(svgText("M%g %gh96v5h-96z", foot.x - 46, foot.y + 8), foam, " fill-opacity=\".9\"") +
                      shape(svgText("M%g %gh60l2 4h-66z", foot.x - 32, foot.y - 7), mix(people.bank[2], cream, .5));
    // The other kinds of tower get the lighthouse here.
    if (people.tower == "mud" || people.tower == "pagoda") {
        return all +
               mason.tower(people.tower, {foot.x, foot.y - 4}, 30, 74, people.walls[0], people.roofs[0], "", 1);
    }
    return all + mason.thing("lighthouse", {foot.x, foot.y - 6}, 2.1, {{"tone", people.awnings[0].text()}});
}

std::string Port::drawShip(const ShipType& type, int heading, Spot place, double size) {
    // The scale works first, about the ship's own origin, and then the move, so a change of size
    // leaves the place as it is.
    return svgText("<g transform=\"translate(%g %g) scale(%g)\">", place.x, place.y, size) +
           Ship(type, heading, .2).svg(0) + "</g>";
}

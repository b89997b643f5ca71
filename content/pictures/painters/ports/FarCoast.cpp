/*
 * Draws far mountains and mist as SVG text. A mountain is given as points on a field one wide and
 * one high, which two helpers set on its foot and stretch to its size. Its lit shape is drawn
 * whole, and the dark side is laid over the right of it along the same edge. The kind chooses the
 * outline, and an unknown kind becomes the smoking cone.
 */
#include "content/pictures/painters/ports/FarCoast.h"

using palette::cream;
using palette::shade;

std::string peak(const std::string& kind, Spot foot, double wide, double high, Colour colour, Colour air) {
    const auto [x, y] = foot;
    // Both sides come from the one colour: 28 parts in a hundred towards cream, 16 towards shade.
    const Colour lit = mix(colour, cream, .28), dark = mix(colour, shade, .16);
    // On a field as wide and high as the mountain.
    const auto at = [&, x = x, y = y](const Line& line, bool closed = true) {
        Line placed;
        // The field's y runs up and the picture's down, hence the minus: at a height of 100, a
        // spot at .8 lands 80 above the foot.
        for (const Spot& spot : line) placed.push_back({x + spot.x * wide, y - spot.y * high});
        return straight(placed, closed);
    };
    // Takes one sign of commands for each spot, so both must be equally long. A blank writes no
    // letter and lets the spot belong to the command before it: "MC  C  " is a start and two
    // curves of three spots, seven in all.
    const auto curve = [&, x = x, y = y](std::initializer_list<Spot> spots, const char* commands) {
        std::string path;
        for (const Spot& spot : spots) {
            if (*commands != ' ') path += *commands;
            commands++;
            path += svgText("%.1f %.1f ", x + spot.x * wide, y - spot.y * high);
        }
        return path + "z";
    };
    if (kind == "crag") {
        const Line left{{-.5, 0}, {-.30, .40}, {-.22, .46}, {-.10, .80}};
        const Line ridge{{0, 1}, {.09, .74}, {.22, .52}, {.30, .44}, {.52, 0}};
        Line whole = left, side = ridge;
        whole.insert(whole.end(), ridge.begin(), ridge.end());
        // From the right foot the dark side runs back up inside the mountain, and closing the path
        // brings it to the summit again.
        side.insert(side.end(), {{.10, 0}, {0, .30}, {.06, .55}});
        return shape(at(whole), lit) + shape(at(side), dark) +
               shape(at({{0, 1},
                         {.09, .74},
                         {.13, .66},
                         {.05, .70},
                         {.01, .58},
                         {-.05, .68},
                         {-.13, .60},
                         {-.14, .70},
                         {-.10, .80}}),
                     "#fffaf0", " fill-opacity=\".85\"");
    }
    if (kind == "mesa") {
        // The first four points of the dark side repeat the right edge of the whole, so no lit rim
        // shows there. A change to one needs the same change in the other.
        return shape(at({{-.5, 0}, {-.36, .55}, {-.32, .60}, {-.28, 1}, {.26, 1}, {.31, .62}, {.36, .54}, {.5, 0}}),
                     lit) +
               shape(at({{.26, 1}, {.31, .62}, {.36, .54}, {.5, 0}, {.12, 0}, {.14, .56}, {.10, .62}, {.08, 1}}),
                     dark) +
               stroke(at({{-.30, .80}, {.285, .80}}, false), dark, 3, " stroke-opacity=\".5\"") +
               stroke(at({{-.35, .56}, {.345, .56}}, false), dark, 2, " stroke-opacity=\".5\"");
    }
    if (kind == "needle") {
        // The dark side ends with the same curve as the whole, for the same reason as on the mesa.
        return shape(curve({{-.5, 0}, {-.34, .5}, {-.36, 1}, {0, 1}, {.34, 1}, {.30, .5}, {.5, 0}}, "MC  C  "),
                     lit) +
               shape(curve({{.06, 0}, {.16, .5}, {.12, .9}, {0, 1}, {.34, 1}, {.30, .5}, {.5, 0}}, "MC  C  "),
                     dark) +
               shape(curve({{-.29, .78}, {-.26, 1.02}, {-.1, 1.1}, {0, 1.08}, {.2, 1.1}, {.28, .9}, {.26, .74}},
                           "MC  C  "),
                     mix("#5f8f6a", air, .3));
    }
    // Offsets from the summit in the picture's own units: the plume keeps its size however big the
    // mountain is.
    constexpr struct {
        double x, y, size;
    } plume[] = {{0, 3, 8}, {7, 12, 11}, {20, 20, 14}, {38, 26, 17}, {60, 29, 16}, {80, 29, 11}, {95, 27, 7}};
    std::string smoke;
    for (const auto& puff : plume)
        smoke += svgText("<circle cx=\"%.1f\" cy=\"%.1f\" r=\"%g\"/>", x + puff.x, y - high - puff.y, puff.size);
    // The smoke lies behind the cone. Opacity on the group fades the puffs as one, so their
    // overlaps don't show.
    return "<g fill=\"#fffaf0\" opacity=\".8\">" + smoke + "</g>" +
           shape(curve({{-.5, 0}, {-.16, .25}, {-.07, 1}, {.07, 1}, {.16, .25}, {.5, 0}}, "MQ LQ "), lit) +
           shape(curve({{.04, 0}, {.05, .4}, {.02, 1}, {.07, 1}, {.16, .25}, {.5, 0}}, "MQ LQ "), dark);
}

std::string mist(Spot first, Spot second) {
    const auto bank = [](Spot middle, double wide, double high, double opacity) {
        return svgText(
            "<ellipse cx=\"%.0f\" cy=\"%.0f\" rx=\"%g\" ry=\"%g\" fill=\"#fffaf0\" fill-opacity=\"%g\"/>", middle.x,
            middle.y, wide, high, opacity);
    };
    // The last two ellipses cross the places, the x of one bank with the y of the other, which
    // blends the two banks.
    return bank(first, 420, 13, .5) + bank(second, 300, 9, .5) + bank({second.x - 120, first.y + 12}, 420, 13, .7) +
           bank({first.x + 160, second.y + 10}, 300, 9, .7);
}

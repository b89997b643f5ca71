/*
 * Holds the marks for sails as lists of coloured outlines, looked up by name. The outlines come
 * from small helpers for ovals, stars and bars or are written out point by point, on a field whose
 * y runs down. Within a mark the shapes go from back to front, so their order matters.
 */
#include "content/pictures/painters/ships/ShipMarks.h"

#include <cmath>
#include <map>
#include <numbers>

using std::numbers::pi;

namespace {

constexpr Colour red = "#c23a2c", bone = "#efe6d2", hollow = "#3a3038", gold = "#e6b24a", pale = "#cfe3df",
                 fire = "#e8702e", glow = "#ffd36b";

// width and height are reaches from the middle, so the whole oval is twice as wide and high. Small
// ovals make do with 8 corners.
Line ring(double x, double y, double width, double height, int corners = 14) {
    Line line;
    for (int i = 0; i < corners; i++) {
        const double angle = i * 2 * pi / corners;
        line.push_back({x + width * std::cos(angle), y + height * std::sin(angle)});
    }
    return line;
}

// Points and hollows in turn.
Line star(int points, double inner) {
    // Starts at the top, since angle 0 gives (0, -1). star(4, .3) has 8 corners: the even ones
    // reach 1, the odd ones .3.
    Line line;
    for (int i = 0; i < points * 2; i++) {
        const double angle = i * pi / points, reach = i % 2 ? inner : 1;
        line.push_back({reach * std::sin(angle), -reach * std::cos(angle)});
    }
    return line;
}

Line bar(Spot from, Spot to, double half) {
    // The two ends must differ, or size is 0 and the division fails. From (0, -.55) to (0, .85)
    // with a half of .10, size is 1.4 and aside is (-.10, 0), so the bar spans x from -.10 to .10.
    const double x = to.x - from.x, y = to.y - from.y, size = std::hypot(x, y);
    const Spot aside{-y / size * half, x / size * half};
    return {{from.x + aside.x, from.y + aside.y},
            {to.x + aside.x, to.y + aside.y},
            {to.x - aside.x, to.y - aside.y},
            {from.x - aside.x, from.y - aside.y}};
}

} // namespace

std::vector<MarkShape> shapesOfMark(const std::string& mark) {
    // Built once, at the first call. Dark shapes such as the skull's eyes and the anchor's ring
    // are paint laid over the shape before them, not holes; moved forward in the list, they would
    // vanish beneath it.
    static const std::map<std::string, std::vector<MarkShape>> marks{
        {"star", {{star(4, .3), red}}},
        {"skull",
         {{ring(0, -.13, .61, .63), bone},
          {{{-.30, .17}, {.30, .17}, {.24, .83}, {-.24, .83}}, bone},
          {ring(-.24, -.06, .18, .22, 8), hollow},
          {ring(.24, -.06, .18, .22, 8), hollow}}},
        {"anchor",
         {{ring(0, -.72, .22, .22), gold},
          {ring(0, -.72, .10, .10), hollow},
          {bar({0, -.55}, {0, .85}, .10), gold},
          {bar({-.45, -.32}, {.45, -.32}, .09), gold},
          {{{-.85, .15},
            {-.55, .30},
            {-.45, .50},
            {0, .70},
            {.45, .50},
            {.55, .30},
            {.85, .15},
            {.70, .65},
            {0, 1},
            {-.70, .65}},
           gold}}},
        {"gale",
         {{{{-.9, -.45}, {.2, -.55}, {.75, -.75}, {.55, -.95}, {.95, -.85}, {.95, -.5}, {.3, -.3}, {-.9, -.2}},
           pale},
          {{{-.95, .0}, {.3, -.08}, {.95, .0}, {.95, .3}, {.6, .45}, {.72, .2}, {.2, .17}, {-.95, .22}}, pale},
          {{{-.6, .45}, {.1, .42}, {.45, .6}, {.3, .9}, {-.05, .85}, {.15, .72}, {-.6, .66}}, pale}}},
        {"crown",
         {{{{-.85, .6}, {-.95, -.5}, {-.45, .0}, {0, -.8}, {.45, .0}, {.95, -.5}, {.85, .6}}, gold},
          {bar({-.82, .78}, {.82, .78}, .12), gold},
          {ring(0, .2, .16, .18, 8), red}}},
        {"claw",
         {{{{-.2, 1},
            {-.75, .4},
            {-.85, -.25},
            {-.4, -.9},
            {-.05, -.95},
            {-.3, -.45},
            {-.1, .05},
            {.2, -.1},
            {.25, -.6},
            {.75, -.85},
            {.9, -.3},
            {.75, .35},
            {.25, 1}},
           fire},
          {ring(0, .55, .16, .16, 8), hollow}}},
        {"sun", {{star(12, .62), fire}, {ring(0, 0, .55, .55), glow}, {ring(0, 0, .28, .28), red}}},
        {"eye",
         {{{{-1, 0}, {-.6, -.45}, {0, -.65}, {.6, -.45}, {1, 0}, {.6, .45}, {0, .65}, {-.6, .45}}, glow},
          {ring(0, 0, .42, .55), red},
          {ring(0, 0, .14, .5, 8), hollow}}},
    };
    const auto known = marks.find(mark);
    // The caller gets its own copy, so it may change the shapes without touching the table.
    return known == marks.end() ? std::vector<MarkShape>() : known->second;
}

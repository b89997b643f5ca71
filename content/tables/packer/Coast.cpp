/*
 * Turns the land and water of a sea into a net of knots that hold the way to the nearest coast,
 * and answers distances from it. The constructor does all the measuring: first the patches, then
 * the straight pieces of coast in those that have one, then the spreading of what their knots have
 * learned. A way enters a knot only through offer, which keeps the shortest and queues the knot in
 * ring for the spreading. Afterwards distance only reads.
 */
#include "content/tables/packer/Coast.h"

#include <algorithm>
#include <utility>

using engine::Point;

namespace {

// Knots count in parts of a map unit.
constexpr float fine = 128;
// Who is farther from the coast doesn't know it.
constexpr float reach = 160 * fine;
// Longer than reach, so the first offer within reach wins against it. Ways have to fit 16 bits:
// 160 units are 20480 parts, below 32767.
constexpr int16_t farAway = INT16_MAX;

// Between four knots, from the lower left.
constexpr struct {
    int column, row;
} corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};

float product(Point a, Point b) { return a.x * b.x + a.y * b.y; }

float squared(Point offset) { return product(offset, offset); }

Point nearestOnLine(Point from, Point to, Point point) {
    const Point way = to - from;
    const float length = squared(way);
    // The length is a squared one, so the quotient is a share of the way, and clamping keeps the
    // result between the ends. From 0/0 to 8/0, the point 10/3 gives 80 / 64, cut to 1: the end
    // 8/0. Equal ends would divide by zero.
    return length == 0 ? from : from + way * std::clamp(product(point - from, way) / length, 0.0f, 1.0f);
}

} // namespace

Coast::Coast(const SeaPlan& sea)
    : columns((sea.width() + 2 * margin) / step), rows((sea.height() + 2 * margin) / step) {
    // All patches must stand before the first findCoast: its offers reach into neighbours, whose
    // knots begin with their patch's land. patchOf counts in this same order.
    for (int row = 0; row < rows; row += patchSize)
        for (int column = 0; column < columns; column += patchSize)
            patches.push_back({sea.isLand(placeOf(column, row)), {}});
    for (int row = 0; row < rows; row += patchSize) {
        for (int column = 0; column < columns; column += patchSize) {
            const bool land = patches[patchOf(column, row)].land;
            const bool coast = std::ranges::any_of(corners, [&](const auto& corner) {
                return land !=
                       sea.isLand(placeOf(column + corner.column * patchSize, row + corner.row * patchSize));
            });
            if (coast) findCoast(sea, column, row);
        }
    }
    spread();
}

float Coast::distance(Point point) const {
    // Stays just below the last knot, so that column + 1 and row + 1 exist: with 100 columns, x
    // ends at 98.999.
    const float x = std::clamp((point.x + margin) / step, 0.0f, columns - 1.001f);
    const float y = std::clamp((point.y + margin) / step, 0.0f, rows - 1.001f);
    const int column = int(x), row = int(y);
    // Each knot around the point takes the coast that it knows for a straight one.
    const auto tell = [&](int c, int r) {
        const Knot knot = at(c, r);
        const Point coast = Point{float(knot.x), float(knot.y)} / fine;
        const float length = coast.length();
        // The line stands square to the knot's way. With the coast 10 to the right of the knot and
        // the point 3 to the right, 7 remain; at 12 it is -2, the other side.
        const float distance = length == 0 ? 0 : product(coast, placeOf(c, r) + coast - point) / length;
        return knot.land ? distance : -distance;
    };
    const float right = x - column, up = y - row;
    return (tell(column, row) * (1 - right) + tell(column + 1, row) * right) * (1 - up) +
           (tell(column, row + 1) * (1 - right) + tell(column + 1, row + 1) * right) * up;
}

// In one patch.
void Coast::findCoast(const SeaPlan& sea, int left, int bottom) {
    float shapes[patchSize + 1][patchSize + 1];
    for (int row = 0; row <= patchSize; ++row) {
        for (int column = 0; column <= patchSize; ++column) {
            shapes[row][column] = float(sea.shape(placeOf(left + column, bottom + row)));
            // The last row and column belong to the next patches; here they only close the
            // outermost squares.
            if (row < patchSize && column < patchSize)
                at(left + column, bottom + row).land = shapes[row][column] > 0;
        }
    }
    for (int row = 0; row < patchSize; ++row) {
        for (int column = 0; column < patchSize; ++column) {
            findCoastBetween(left + column, bottom + row,
                             {shapes[row][column], shapes[row][column + 1], shapes[row + 1][column + 1],
                              shapes[row + 1][column]});
        }
    }
}

// Between four knots the coast is a straight line from side to side; where two lines cross them, two.
void Coast::findCoastBetween(int column, int row, const float (&shapes)[4]) {
    Point cuts[4];
    int count = 0;
    for (int i = 0; i < 4; ++i) {
        const int next = (i + 1) % 4;
        if ((shapes[i] > 0) == (shapes[next] > 0)) continue;
        const Point start = placeOf(column + corners[i].column, row + corners[i].row);
        const Point end = placeOf(column + corners[next].column, row + corners[next].row);
        // Where the shape would be 0 if it changed evenly: from 3 to -1 after 3/4 of the side. One
        // is above 0 and the other isn't, so the divisor is never 0.
        cuts[count++] = start + (end - start) * (shapes[i] / (shapes[i] - shapes[next]));
    }
    // Round the four sides the sign changes 0, 2 or 4 times, so the cuts come in pairs.
    for (int i = 0; i < count; i += 2) {
        for (const auto& corner : corners) {
            const int c = column + corner.column, r = row + corner.row;
            offer(c, r, nearestOnLine(cuts[i], cuts[i + 1], placeOf(c, r)));
        }
    }
}

// Ring by ring, knots hand on what they know to their neighbours.
void Coast::spread() {
    std::vector<KnotPlace> last;
    // Comes to an end because offer queues a knot only when its way gets shorter.
    while (!ring.empty()) {
        std::swap(ring, last);
        ring.clear();
        for (const KnotPlace here : last) {
            const Knot& knot = at(here.column, here.row);
            const Point coast = placeOf(here.column, here.row) + Point{float(knot.x), float(knot.y)} / fine;
            for (int row = here.row - 1; row <= here.row + 1; ++row)
                for (int column = here.column - 1; column <= here.column + 1; ++column) offer(column, row, coast);
        }
    }
}

Point Coast::placeOf(int column, int row) { return {float(column * step - margin), float(row * step - margin)}; }

size_t Coast::patchOf(int column, int row) const {
    return size_t(row / patchSize) * (columns / patchSize) + column / patchSize;
}

Coast::Knot& Coast::at(int column, int row) {
    Patch& patch = patches[patchOf(column, row)];
    if (patch.knots.empty()) patch.knots.assign(patchSize * patchSize, {farAway, farAway, patch.land});
    return patch.knots[row % patchSize * patchSize + column % patchSize];
}

Coast::Knot Coast::at(int column, int row) const {
    const Patch& patch = patches[patchOf(column, row)];
    if (patch.knots.empty()) return {farAway, farAway, patch.land};
    return patch.knots[row % patchSize * patchSize + column % patchSize];
}

void Coast::offer(int column, int row, Point coast) {
    const Point way = (coast - placeOf(column, row)) * fine;
    // Tested before at is called, which would look outside the net or make knots for a patch too
    // far from the coast.
    if (column < 0 || row < 0 || column >= columns || row >= rows || squared(way) > reach * reach) return;
    Knot& knot = at(column, row);
    if (squared(way) >= squared({float(knot.x), float(knot.y)})) return;
    knot.x = int16_t(way.x);
    knot.y = int16_t(way.y);
    ring.push_back({column, row});
}

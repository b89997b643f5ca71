#include "content/tables/packer/Coast.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Point;

namespace {

// Knots count in parts of a map unit.
constexpr float fine = 128;
// Who is farther from the coast doesn't know it.
constexpr float reach = 160 * fine;
constexpr int16_t farAway = INT16_MAX;

float product(Point a, Point b) { return a.x * b.x + a.y * b.y; }

float squared(Point offset) { return product(offset, offset); }

Point nearestOnLine(Point from, Point to, Point point) {
    const Point way = to - from;
    const float length = squared(way);
    return length == 0 ? from : from + way * std::clamp(product(point - from, way) / length, 0.0f, 1.0f);
}

} // namespace

Coast::Coast(const SeaPlan& sea)
    : columns((sea.width() + 2 * margin) / step + 1), rows((sea.height() + 2 * margin) / step + 1) {
    knots.reserve(size_t(columns) * rows);
    std::vector<float> lower, upper;
    for (int row = 0; row < rows; ++row) {
        std::swap(lower, upper);
        upper.clear();
        for (int column = 0; column < columns; ++column) {
            upper.push_back(float(sea.shape(placeOf(column, row))));
            knots.push_back({farAway, farAway, upper.back() > 0});
        }
        if (row > 0) findCoast(row - 1, lower, upper);
    }
    spread();
}

float Coast::distance(Point point) const {
    const float x = std::clamp((point.x + margin) / step, 0.0f, columns - 1.001f);
    const float y = std::clamp((point.y + margin) / step, 0.0f, rows - 1.001f);
    const int column = int(x), row = int(y);
    // Each knot around the point takes the coast that it knows for a straight one.
    const auto tell = [&](int c, int r) {
        const Point coast = coastOf(c, r);
        const Point inland = (placeOf(c, r) - coast) * (at(c, r).land ? 1.0f : -1.0f);
        const float length = inland.length();
        return length == 0 ? 0 : product(point - coast, inland) / length;
    };
    const float right = x - column, up = y - row;
    return (tell(column, row) * (1 - right) + tell(column + 1, row) * right) * (1 - up) +
           (tell(column, row + 1) * (1 - right) + tell(column + 1, row + 1) * right) * up;
}

Point Coast::placeOf(int column, int row) const {
    return {float(column * step - margin), float(row * step - margin)};
}

Point Coast::coastOf(int column, int row) const {
    const Knot& knot = at(column, row);
    return placeOf(column, row) + Point{float(knot.x), float(knot.y)} / fine;
}

void Coast::offer(int column, int row, Point coast) {
    Knot& knot = at(column, row);
    const Point way = (coast - placeOf(column, row)) * fine;
    if (squared(way) > reach * reach || squared(way) >= squared({float(knot.x), float(knot.y)})) return;
    knot.x = int16_t(way.x);
    knot.y = int16_t(way.y);
    ring.push_back(row * columns + column);
}

// Between four knots the coast is a straight line from side to side; where two lines cross them, two.
void Coast::findCoast(int row, const std::vector<float>& lower, const std::vector<float>& upper) {
    constexpr struct {
        int column, row;
    } corners[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (int column = 0; column + 1 < columns; ++column) {
        const float shapes[] = {lower[column], lower[column + 1], upper[column + 1], upper[column]};
        Point cuts[4];
        int count = 0;
        for (int i = 0; i < 4; ++i) {
            const int next = (i + 1) % 4;
            if ((shapes[i] > 0) == (shapes[next] > 0)) continue;
            const Point start = placeOf(column + corners[i].column, row + corners[i].row);
            const Point end = placeOf(column + corners[next].column, row + corners[next].row);
            cuts[count++] = start + (end - start) * (shapes[i] / (shapes[i] - shapes[next]));
        }
        for (int i = 0; i < count; i += 2) {
            for (const auto& corner : corners) {
                const int c = column + corner.column, r = row + corner.row;
                offer(c, r, nearestOnLine(cuts[i], cuts[i + 1], placeOf(c, r)));
            }
        }
    }
}

// Ring by ring, knots hand on what they know to their neighbours.
void Coast::spread() {
    std::vector<int> last;
    while (!ring.empty()) {
        std::swap(ring, last);
        ring.clear();
        for (const int here : last) {
            const int column = here % columns, row = here / columns;
            const Point coast = coastOf(column, row);
            for (int r = std::max(row - 1, 0); r <= std::min(row + 1, rows - 1); ++r)
                for (int c = std::max(column - 1, 0); c <= std::min(column + 1, columns - 1); ++c)
                    offer(c, r, coast);
        }
    }
}

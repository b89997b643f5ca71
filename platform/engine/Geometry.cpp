/*
 * Holds the longer calculations on points, rectangles and transforms. They work on values alone
 * and share no state.
 */
#include "platform/engine/Geometry.h"

#include <algorithm>
#include <cmath>

namespace engine {

float Point::length() const { return std::hypot(x, y); }

Point Point::normalized() const {
    const float distance = length();
    return distance > 0 ? *this / distance : Point();
}

Rect Rect::intersection(const Rect& other) const {
    const float left = std::max(x, other.x), right = std::min(x + width, other.x + other.width);
    const float bottom = std::max(y, other.y), top = std::min(y + height, other.y + other.height);
    // Rectangles that lie apart give a width or height of 0, not a negative one: 0 to 10 and 20 to
    // 30 give x = 20, width 0.
    return {left, bottom, std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
}

Rect Transform::boundsOf(const Rect& rect) const {
    const Transform& move = *this;
    // All four corners are needed, since a rotation can make any of them the outermost.
    const Point corners[] = {move({rect.x, rect.y}), move({rect.x + rect.width, rect.y}),
                             move({rect.x, rect.y + rect.height}),
                             move({rect.x + rect.width, rect.y + rect.height})};
    Point low = corners[0], high = corners[0];
    for (const Point corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Ask canInvert() first: a determinant of 0 has no reciprocal.
Transform Transform::inverted() const {
    const float scale = 1 / (a * d - b * c);
    const Transform turn{d * scale, -b * scale, -c * scale, a * scale, 0, 0};
    // The way back has to undo the shift in the turned space. For x' = 2x + 10 it is 5, which
    // gives x = 0.5x' - 5.
    const Point origin = turn({x0, y0});
    return {turn.a, turn.b, turn.c, turn.d, -origin.x, -origin.y};
}

} // namespace engine

#pragma once

#include "platform/engine/Geometry.h"

namespace engine {

// One finger on the screen, from down to up. Points are in node units of the screen; a node converts them with
// toNodeSpace().
class Touch {
public:
    Touch(int finger, Point point) : finger(finger), start(point), now(point) {}

    // From 0, the lowest free number. The left mouse button is finger 0.
    const int finger;
    Point startLocation() const { return start; }
    Point location() const { return now; }

    void moveTo(Point point) { now = point; }

private:
    Point start, now;
};

} // namespace engine

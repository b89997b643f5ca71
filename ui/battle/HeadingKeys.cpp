/*
 * Lays eight arrows clockwise on a circle, each in a plain and a chosen picture, and joins them
 * with dashes. An arrow's index is also the heading it stands for, so choose() only swaps
 * visibility. Pictures, touch test and dashes all take their places from onRing(), which keeps
 * them together.
 */
#include "ui/battle/HeadingKeys.h"

#include <cmath>
#include <numbers>

#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

constexpr float ring = 100, chosenRing = 98;

// 0 is straight up and 2 is to the right: onRing(100, 2) gives {100, 0}.
Point onRing(float radius, float eighths) {
    const float angle = eighths * std::numbers::pi_v<float> / 4;
    return Point{std::sin(angle), std::cos(angle)} * radius;
}

} // namespace

HeadingKeys::HeadingKeys() {
    for (size_t i = 0; i < keys.size(); ++i) {
        keys[i] = placePicture(this, "point-bg-1.png", onRing(ring, float(i)));
        chosen[i] = placePicture(this, "point-bg-2.png", onRing(chosenRing, float(i)));
        for (const auto& key : {keys[i], chosen[i]}) key->setRotation(45 * float(i));
    }
}

void HeadingKeys::choose(_Direction heading) {
    for (size_t i = 0; i < keys.size(); ++i) {
        const bool isChosen = int32_t(i) == heading;
        keys[i]->setVisible(!isChosen);
        chosen[i]->setVisible(isChosen);
    }
}

bool HeadingKeys::isOnArrow(Point place) const {
    constexpr float room = 35;
    for (size_t i = 0; i < keys.size(); ++i) {
        // Neighbours stand about 76 pixels apart, so two circles of 35 don't overlap.
        if ((place - onRing(ring, float(i))).length() <= room) return true;
    }
    return false;
}

// Dashes from arrow to arrow.
void HeadingKeys::draw(engine::Renderer& renderer) {
    constexpr int dashes = 48;
    constexpr float width = 2.5f, lengthOfDash = 0.55f;
    constexpr uint8_t pale = 130;
    for (int i = 0; i < dashes; ++i) {
        // Six dashes to an eighth: dash 6 begins at 1.0, on an arrow, and ends at about 1.09.
        const float from = 8 * float(i) / dashes, to = 8 * (float(i) + lengthOfDash) / dashes;
        const Point dash[] = {onRing(ring, from) / engine::pixelsPerUnit, onRing(ring, to) / engine::pixelsPerUnit};
        renderer.drawLines(dash, width, engine::white, pale);
    }
}

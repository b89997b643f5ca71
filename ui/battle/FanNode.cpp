/*
 * Draws fans around a centre, one for each chosen side of a heading, fading outwards and edged by
 * a bright rim. setDirection computes all corners anew, and draw merely hands them over, so a turn
 * costs work but a frame does not.
 */
#include "ui/battle/FanNode.h"

#include <algorithm>
#include <cmath>
#include <numbers>

using engine::Point;
using engine::Renderer;

namespace {

constexpr int32_t step = 5;
constexpr struct {
    FanNode::Side side;
    int32_t angle;
} directions[] = {{FanNode::Ahead, 0}, {FanNode::Right, 90}, {FanNode::Astern, 180}, {FanNode::Left, 270}};

constexpr engine::Color glow{190, 65, 20}, rimColor{0xff, 0xd0, 0x8a};
constexpr uint8_t strong = 128, faint = 16;
constexpr float rimWidth = 3;

// Degrees count clockwise from above.
Point onCircle(float radius, int32_t degrees) {
    const float angle = float(degrees) * std::numbers::pi_v<float> / 180;
    return Point{std::sin(angle), std::cos(angle)} * (radius / engine::pixelsPerUnit);
}

Renderer::Corner corner(Point place, uint8_t opacity) { return {place, glow.red, glow.green, glow.blue, opacity}; }

} // namespace

// Half of 180 is already a full circle; more would paint the fan over itself.
FanNode::FanNode(uint8_t sides, int32_t halfAngle, float innerRadius, float outerRadius)
    : sides(sides), halfAngle(std::clamp(halfAngle, 0, 180)), inner(innerRadius), outer(outerRadius) {
    setDirection(_DirectionUp);
}

void FanNode::setDirection(_Direction heading) {
    corners.clear();
    rims.clear();
    for (const auto& [side, angle] : directions) {
        if (!(sides & side) || halfAngle == 0) continue;
        // Headings count in steps of 45 degrees: heading 2 with the right side gives 90 + 90 =
        // 180, straight down.
        const int32_t middle = 45 * int32_t(heading) + angle;
        std::vector<Point>& rim = rims.emplace_back();
        for (int32_t at = middle - halfAngle; at < middle + halfAngle; at += step) {
            // The last piece may be narrower. A half angle of 12 runs from -12 in steps of 5 to 8,
            // and then ends at 12 instead of 13.
            const int32_t next = std::min(at + step, middle + halfAngle);
            corners.insert(corners.end(),
                           {corner(onCircle(inner, at), strong), corner(onCircle(inner, next), strong),
                            corner(onCircle(outer, at), faint), corner(onCircle(outer, next), faint)});
            rim.push_back(onCircle(outer, at));
        }
        rim.push_back(onCircle(outer, middle + halfAngle));
    }
}

void FanNode::draw(Renderer& renderer) {
    renderer.drawQuads({}, {0, 0, 1, 1}, corners);
    // One line for each fan, or strokes would join separate fans.
    for (const auto& rim : rims) renderer.drawLines(rim, rimWidth, rimColor, opacity());
}

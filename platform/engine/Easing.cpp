/*
 * Turns the elapsed fraction of an action into its progress along a curve. eased() settles the two
 * ends itself and looks everything between them up in a table of functions, indexed by the value
 * of Ease.
 */
#include <cmath>
#include <numbers>

#include "platform/engine/Action.h"

namespace engine {

namespace {

// How far the back curves swing beyond their ends.
constexpr float swing = 1.70158f, doubleSwing = swing * 1.525f;
// Is π/2: the sine and cosine curves run through a quarter of the circle, from 0 to 1.
constexpr float halfTurn = std::numbers::pi_v<float> / 2;

// Four parabolas in a row, each with its lowest point at middle / width and the height floor
// there. For t = 0.5, t * width is 1.375, which picks the second: x is -0.045 and the result about
// 0.766.
float bounceOut(float t, float) {
    constexpr float height = 7.5625f, width = 2.75f;
    constexpr struct {
        float until, middle, floor;
    } bounces[] = {{1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {2.75f, 2.625f, 0.984375f}};
    const auto* bounce = bounces;
    while (t * width >= bounce->until && bounce != std::end(bounces) - 1) ++bounce;
    const float x = t - bounce->middle / width;
    return height * x * x + bounce->floor;
}

// In the first half v runs from 0 to 1, in the second from -1 to 0. Both formulas give 0.5 at t =
// 0.5, so the halves meet.
float backInOut(float t, float) {
    const float v = t < 0.5f ? 2 * t : 2 * t - 2;
    return t < 0.5f ? v * v * ((doubleSwing + 1) * v - doubleSwing) / 2
                    : 1 + v * v * ((doubleSwing + 1) * v + doubleSwing) / 2;
}

// In the order of Ease.
constexpr float (*curves[])(float t, float rate) = {
    [](float t, float rate) { return std::pow(t, 1 / rate); },
    [](float t, float rate) { return t < 0.5f ? std::pow(2 * t, rate) / 2 : 1 - std::pow(2 - 2 * t, rate) / 2; },
    [](float t, float) { return std::exp2(10 * (t - 1)); },
    [](float t, float) { return 1 - std::exp2(-10 * t); },
    [](float t, float) { return 1 - std::cos(t * halfTurn); },
    [](float t, float) { return std::sin(t * halfTurn); },
    [](float t, float) { return t * t * ((swing + 1) * t - swing); },
    [](float t, float) {
        const float u = t - 1;
        return 1 + u * u * ((swing + 1) * u + swing);
    },
    backInOut,
    bounceOut,
};

} // namespace

float eased(Ease ease, float fraction, float rate) {
    // The ends are exact, whatever the curve.
    if (fraction <= 0) return 0;
    // Needed by the exponential curves, which come close to their ends without reaching them: 2 to
    // the power of -10 is about 0.001, not 0.
    if (fraction >= 1) return 1;
    return curves[size_t(ease)](fraction, rate);
}

} // namespace engine

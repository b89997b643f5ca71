/*
 * Makes repeatable chance by mixing whole-number places with a seed, and smooth noise by blending
 * the chances at the four corners around a point.
 */
#include "content/tables/packer/Noise.h"

#include <cmath>

float chanceAt(int x, int y, uint32_t seed) {
    // Unsigned numbers wrap around on overflow, so negative places work as well.
    uint32_t mixed = uint32_t(x) * 374761393u + uint32_t(y) * 668265263u + seed * 1274126177u;
    mixed = (mixed ^ mixed >> 13) * 1274126177u;
    // The low 16 bits over 65535, so both 0 and 1 can come up.
    return float((mixed ^ mixed >> 16) & 0xffff) / 65535;
}

float noiseAt(float x, float y, uint32_t seed, int periodX, int periodY) {
    const float left = std::floor(x), low = std::floor(y);
    float right = x - left, up = y - low;
    // Flattens the blend near the corners, so that no creases show: 0.25 becomes 0.15625, while
    // 0.5 stays.
    right *= right * (3 - 2 * right);
    up *= up * (3 - 2 * up);
    // The remainder of a negative place is negative, so the period is added once more: -1 with
    // period 8 gives 7.
    const auto wrapped = [](int place, int period) { return period ? (place % period + period) % period : place; };
    const auto knot = [&](int column, int row) {
        return chanceAt(wrapped(int(left) + column, periodX), wrapped(int(low) + row, periodY), seed);
    };
    const float lower = knot(0, 0) * (1 - right) + knot(1, 0) * right;
    const float upper = knot(0, 1) * (1 - right) + knot(1, 1) * right;
    return (lower * (1 - up) + upper * up) * 2 - 1;
}

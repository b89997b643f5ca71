/*
 * Places a centred row of star pictures, earned ones first.
 */
#include "ui/toolkit/Stars.h"

#include <algorithm>

#include "ui/toolkit/Place.h"

namespace {

constexpr int32_t most = 5;
constexpr float small = 0.3f, step = 17;

} // namespace

Stars::Stars(int32_t level, Places places) {
    const int32_t earned = std::clamp(level, 0, most);
    const int32_t count = places == Places::All ? most : earned;
    for (int32_t i = 0; i < count; ++i) {
        // Centred on zero: two stars stand at -8.5 and 8.5, five run from -34 to 34.
        const engine::Point place{(float(i) - float(count - 1) / 2) * step, 0};
        placePicture(this, i < earned ? "gui-star.png" : "gui-starback.png", place)->setScale(small);
    }
}

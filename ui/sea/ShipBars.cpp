#include "ui/sea/ShipBars.h"

#include <algorithm>

#include "ui/toolkit/Place.h"

namespace {

// One bar: its field, its sign and itself, and where they stand. An empty name is no picture.
struct Bar {
    const char *field, *sign, *bar;
    // Of the field's and the sign's middle, and of the bar's left end.
    engine::Point fieldPlace, signPlace, barPlace;
};
constexpr std::array<Bar, 2> looks[] = {
    // Panel: one field for both
    {{{"fight-progress-bg.png", "", "fight-sailor-progress.png", {}, {}, {-17, 4}},
      {"", "", "fight-durability-progress.png", {}, {}, {-17, -6}}}},
    // Button: its picture has the fields and the signs
    {{{"", "", "player-button-sailor.png", {}, {}, {9, 10.5f}},
      {"", "", "player-button-durability.png", {}, {}, {9, -14.5f}}}},
    // Card
    {{{"pirateShip-progress-bg.png",
       "pirateShip-sailor .png",
       "pirateShip-sailor-progress.png",
       {8, 11},
       {-40, 11},
       {-25, 11}},
      {"pirateShip-progress-bg.png",
       "pirateShip-durable .png",
       "pirateShip-durable-progress.png",
       {8, -11},
       {-40, -11},
       {-25, -11}}}},
    // Hull
    {{{}, {"progress-bg.png", "hull-icon.png", "progress.png", {16, 0}, {-56, 0}, {-37, 0}}}},
};
// With less than this, it is time to worry.
constexpr float low = 0.3f;
constexpr engine::Color lowColor{255, 110, 90};

} // namespace

ShipBars::ShipBars(Look look) {
    const std::array<Bar, 2>& parts = looks[size_t(look)];
    for (size_t i = 0; i < parts.size(); ++i) {
        const Bar& part = parts[i];
        if (!part.bar) continue;
        if (*part.field) placePicture(this, part.field, part.fieldPlace);
        if (*part.sign) placePicture(this, part.sign, part.signPlace);
        bars[i] = placePicture(this, part.bar, part.barPlace);
        bars[i]->setAnchor({0, 0.5f});
    }
}

void ShipBars::fill(const engine::Ref<engine::Sprite>& bar, int64_t value, int64_t most) {
    if (!bar) return;
    const float share = most > 0 ? std::clamp(float(value) / float(most), 0.0f, 1.0f) : 0;
    bar->setScale(share, 1);
    bar->setColor(share < low ? lowColor : engine::white);
}

#pragma once

#include <vector>

#include "model/Award.h"
#include "ui/toolkit/Place.h"

// The awards of a level, in a ring around a board. A light runs along them, slower and slower, and stops at the one that
// was drawn. It lies on the screen as the screen's own things do.
class AwardWheel : public engine::Layer {
public:
    static constexpr int32_t places = 14;

    // A touch on an award gives its place.
    AwardWheel(const std::vector<_Award>& awards, const engine::Callback& onTouch);

    void showAward(int32_t place) { cells[size_t(place)]->setVisible(true); }
    // The board in the middle, with jewels around it and lights behind.
    void showBoard();

    // The light begins at the first award. The callbacks get each place that it comes to, and nothing when it has
    // stopped.
    void turn(int32_t drawn, const engine::Callback& onStep, const engine::Callback& onStop);

private:
    void placeAward(const engine::Ref<engine::Menu>& menu, const _Award& award);
    void onCellTouched(engine::MenuItem* cell) { onTouch(int(cell->tag())); }
    void light(int32_t place, bool on);
    void advance();

    const engine::Callback onTouch;
    std::vector<engine::Ref<Button>> cells;
    int32_t position = 0, target = 0;
    float delay = 0;
    engine::Callback onStep, onStop;
};

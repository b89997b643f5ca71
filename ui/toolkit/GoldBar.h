#pragma once

#include "ui/toolkit/ValueBar.h"

// Gold: what the player has, or what something costs.
class GoldBar : public ValueBar {
public:
    explicit GoldBar(int32_t style, float width = 0)
        : ValueBar({"gold-bar.png", "gold-icon-small.png", "gold_turning.amt.plist", true}, style, width) {}

    void updateGolds(int64_t gold, bool animate = false) { updateValue(gold, animate); }
    void setCoinColor(engine::Color color) { setLabelColor(color); }
};

/*
 * Sets up a ValueBar with the pictures for coins and passes its own calls straight on to it,
 * keeping no state itself.
 */
#pragma once

#include "ui/toolkit/ValueBar.h"

// Coins: what the player has, or what something costs.
class CoinBar : public ValueBar {
public:
    explicit CoinBar(int32_t style, float width = 0)
        : ValueBar({"coin-bar.png", "coin-icon-small.png", "coin_turning.amt.plist", true}, style, width) {}

    void updateCoins(int64_t coins, bool animate = false) { updateValue(coins, animate); }
    void setCoinNull() { setValueNull(); }
    void setCoinColor(engine::Color color) { setLabelColor(color); }
};

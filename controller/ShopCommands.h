#pragma once

// What is sold for gold, and what comes with it.
class ShopCommands {
public:
    // --- Factors of the player's VIP level on prices, and on what battles teach; 1 without one ---
    float getTradeScale() const;
    float getStoreDiscount() const;
    float getShipMakeDiscount() const;
    float getRefreshAdjutantDiscount() const;
    float getRemakeAdjutatDiscount() const;
    float getExpSacle() const;
};

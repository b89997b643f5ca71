#pragma once

// What is sold for gold, and what comes with it.
class ShopCommands {
public:
    // --- Factors of the player's VIP level on prices; 1 without one ---
    float getTradeScale() const { return 1; }
    float getStoreDiscount() const { return 1; }
    float getShipMakeDiscount() const { return 1; }
    float getRefreshAdjutantDiscount() const { return 1; }
};

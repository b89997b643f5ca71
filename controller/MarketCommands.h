#pragma once

#include <cstdint>

// The market of the city where the player is, and his hold. Each trade is of up to so many of what the list shows
// at that place.
class MarketCommands {
public:
    void buyGoodsAtIndex(int32_t index, int32_t amount);
    void sellGoodsAtIndex(int32_t index, int32_t amount);
};

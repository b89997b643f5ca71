#pragma once

#include <cstdint>

// What the player sells during one visit to a market. At its end the achievements hear of it. In levels nothing counts.
class TradeRecord {
public:
    static TradeRecord* singleton();

    // A visit begins.
    void reset() { *this = {}; }
    void recordSale(uint32_t goodsID, int32_t quantity, int32_t area, int64_t profit);
    // It ends.
    void submit();

private:
    int64_t earnings = 0;
    // Something that is in fashion in this port.
    bool soldHot = false, sold = false;
};

#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"

namespace engine {
class Value;
}

// A tip that the player bought: where which goods have come into fashion.
struct QuotationResult {
    bool success = false;
    std::string cityName, goodsName;
    int32_t days = 0;
};

// Makes one goods hot in one discovered city and tells the player where. Tips for coins are few a day, tips for
// gold are not; the caller takes the price.
class QuotationGenerator {
public:
    static QuotationGenerator* singleton();

    // The limits, from the server's login reply.
    void initWithData(const engine::Value& reply);

    int32_t restNumGenerateByCoin() const;
    // In seconds.
    int64_t restTimeForNextGenerateByCoin() const;
    QuotationResult generateByGold() { return generateQuotation(); }
    QuotationResult generateByCoin();

    // Of the day of the last one.
    Count numGenerateByCoin;
    BigCount lastTimeGenerateByCoin;
    Count goldForGenerate, maxNumGenerateByCoin, intervalOfGenerateByCoin;

private:
    static QuotationResult generateQuotation();
};

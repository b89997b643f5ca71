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

    // Of the day of the last one, and its time.
    int64_t getNumGenerateByCoin() const { return numGenerateByCoin; }
    void setNumGenerateByCoin(int64_t number) { numGenerateByCoin = number; }
    int64_t getLastTimeGenerateByCoin() const { return lastTimeGenerateByCoin; }
    void setLastTimeGenerateByCoin(int64_t time) { lastTimeGenerateByCoin = time; }
    int64_t getMaxNumGenerateByCoin() const { return maxNumGenerateByCoin; }
    // What the next one costs. For coins each of a day is dearer than the one before.
    int64_t getCoinForGenerate() const;
    int64_t getGoldForGenerate() const { return goldForGenerate; }

private:
    static QuotationResult generateQuotation();

    Count numGenerateByCoin;
    BigCount lastTimeGenerateByCoin;
    Count maxNumGenerateByCoin, intervalOfGenerateByCoin;
    Count goldForGenerate;
};

/*
 * Turns a tip into a real fashion: it draws a random city and product, makes the goods hot there
 * and reports both names. Both ways to pay end in generateQuotation, but generateByCoin first
 * checks the day's count and the waiting time, and books the tip afterwards. The count and the
 * time of the last tip belong together, since a count from an earlier day is read as 0.
 */
#include "model/QuotationGenerator.h"

#include <algorithm>
#include <vector>

#include "controller/GameClock.h"
#include "controller/SeaCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/Product.h"
#include "platform/engine/Value.h"

namespace {

constexpr int32_t attempts = 10;

int64_t now() { return gameClock().getServerTime(); }

// Discovered cities on the current map that have room for a fashion.
std::vector<City*> candidates() {
    const CCityManager* cities = CCityManager::singleton();
    const uint32_t mapID = seaDesk().getCurMapID();
    std::vector<City*> found;
    for (int32_t i = 0; City* city = cities->cityInMapAtIndex(mapID, i); ++i) {
        // A city is full once its second place for hot goods is taken.
        const bool full = city->getHotGoodsAtIndex(1).goods;
        if (city->getShowCity() && city->followsFashions() && !full) found.push_back(city);
    }
    return found;
}

} // namespace

QuotationGenerator* QuotationGenerator::singleton() {
    static QuotationGenerator generator;
    return &generator;
}

void QuotationGenerator::initWithData(const engine::Value& reply) {
    if (!reply.isDict()) return;
    // A missing key sets the default, even where an earlier reply had set another value.
    const auto number = [&reply](const char* key, int32_t other) {
        return reply.has(key) ? reply[key].toInt() : other;
    };
    goldForGenerate = number("gold_generate_quotation", 3);
    maxNumGenerateByCoin = number("max_generate_quotation", 5);
    intervalOfGenerateByCoin = number("interval_generate_quotation", 3600);
}

int32_t QuotationGenerator::restNumGenerateByCoin() const {
    const bool today = BWIsSameDay(now(), lastTimeGenerateByCoin);
    return heldInt32(std::max<int64_t>(0, maxNumGenerateByCoin - (today ? getNumGenerateByCoin() : 0)));
}

int64_t QuotationGenerator::restTimeForNextGenerateByCoin() const {
    // A new day lifts the wait: a tip at 23:50 does not hold back one at 0:05, even with an
    // interval of an hour.
    if (!BWIsSameDay(now(), lastTimeGenerateByCoin)) return 0;
    return std::max<int64_t>(0, lastTimeGenerateByCoin + intervalOfGenerateByCoin - now());
}

int64_t QuotationGenerator::getCoinForGenerate() const {
    // With 5 a day, the first costs 2000, the second 8000 and the fifth 50000. Read the price
    // before generateByCoin, because its success already moves this on to the next one.
    const int64_t which = maxNumGenerateByCoin - restNumGenerateByCoin() + 1;
    return 2000 * which * which;
}

QuotationResult QuotationGenerator::generateByCoin() {
    const int64_t rest = restNumGenerateByCoin();
    if (rest == 0 || restTimeForNextGenerateByCoin() > 0) return {};
    const QuotationResult result = generateQuotation();
    if (result.success) {
        // The rest already allows for a new day: with a maximum of 5 and 4 booked yesterday it is
        // 5, so the count restarts at 1. A failed draw books nothing.
        numGenerateByCoin = maxNumGenerateByCoin - rest + 1;
        lastTimeGenerateByCoin = now();
    }
    return result;
}

QuotationResult QuotationGenerator::generateQuotation() {
    const std::vector<City*> cities = candidates();
    if (cities.empty() || Product::numOfProducts() == 0) return {};
    for (int32_t attempt = 0; attempt < attempts; ++attempt) {
        City* city = cities[size_t(randomIntBetween(0, int32_t(cities.size()) - 1))];
        const Product* product = Product::getProductAtIndex(randomIntBetween(0, Product::numOfProducts() - 1));
        // The city can refuse the goods; then a new pair is drawn, which may be the same again.
        if (city->addHotGoods(product->getID(), City::fashionDays)) {
            return {true, city->getName(), product->getName(), City::fashionDays};
        }
    }
    return {};
}

/*
 * Checks how many market tips a player may draw, by coin and by gold. The fixture resets the
 * shared generator and has the server allow two coin tips a day; the tests then move the clock or
 * change the discovered cities and read back the results.
 */
#include "model/Product.h"
#include "model/QuotationGenerator.h"
#include "tests/model/GameTest.h"

namespace {

struct QuotationGeneratorTest : GameTest {
    QuotationGeneratorTest() {
        generator = {};
        answer(1, 1, {{"role_id", "5"}, {"max_generate_quotation", "2"}});
    }

    static void setHour(int32_t day, int32_t hour) {
        const std::tm time{.tm_hour = hour, .tm_mday = day, .tm_mon = 6, .tm_year = 2024};
        answer(17, 1, {{"systemtime", engine::Value(BWTimeLocal(time))}});
    }

    QuotationGenerator& generator = *QuotationGenerator::singleton();
};

TEST_F(QuotationGeneratorTest, CoinsBuyAFewADayAndOneAnHour) {
    // The rows share one generator, so their order counts: the second try in hour 9 is refused
    // without costing a tip, hour 10 uses up the last, hour 12 is refused for the day, and day 2
    // starts again from two.
    const struct {
        int32_t day, hour;
        bool success;
        int32_t left;
    } cases[] = {
        {1, 9, true, 1}, {1, 9, false, 1}, {1, 10, true, 0}, {1, 12, false, 0}, {2, 0, true, 1},
    };
    for (const auto& c : cases) {
        setHour(c.day, c.hour);
        EXPECT_EQ(generator.generateByCoin().success, c.success) << "day " << c.day << ", hour " << c.hour;
        EXPECT_EQ(generator.restNumGenerateByCoin(), c.left) << "day " << c.day << ", hour " << c.hour;
    }
}

TEST_F(QuotationGeneratorTest, TellsOfDiscoveredCitiesWithRoomForAFashion) {
    CCityManager* cities = CCityManager::singleton();
    cities->clearCityState();
    EXPECT_FALSE(generator.generateByGold().success) << "nobody has discovered any";

    City* city = cities->GetCity(2013);
    city->setShowCity(true);
    // A tip takes the city's next hot goods; after both slots a third finds none.
    for (int32_t slot = 0; slot < 2; ++slot) {
        const QuotationResult tip = generator.generateByGold();
        EXPECT_EQ(tip.cityName, city->getName());
        EXPECT_EQ(tip.goodsName, city->getHotGoodsAtIndex(slot).goods->getProduct()->getName());
        EXPECT_EQ(city->getHotGoodsAtIndex(slot).restDays, tip.days);
    }
    EXPECT_FALSE(generator.generateByGold().success);
    EXPECT_EQ(generator.getNumGenerateByCoin(), 0);
}

} // namespace

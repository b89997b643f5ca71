/*
 * Checks a single city and its goods without the rest of the game: prices, monthly recovery,
 * growth, fashions and the list of goods shown. The fixture fills the shared product table, and
 * port() then builds a city from a grade and a boom. Tests change the city or its goods directly,
 * let days or a month pass, and read the same objects again.
 */
#include <gtest/gtest.h>

#include "model/City.h"
#include "model/Product.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

constexpr uint32_t rum = 1001, silk = 1002, salt = 1003;

// A port that sells rum and silk.
struct CityTest : testing::Test {
    CityTest() {
        Value::List products;
        for (const uint32_t id : {silk, rum, salt})
            products.push_back(Value::Dict{{"ID", Value(id)}, {"Worth", "20"}});
        Product::initWithDictionary(Value::Dict{{"Product", products}});
    }

    // Product 77 is not in the table, so it must drop out of the goods for sale, which leaves two.
    // Salt is a known product and has an entry in the market although it is not sold.
    static City port(int32_t grade, int32_t boom) {
        return City(Value::Dict{{"ID", "2013"},
                                {"Level", Value(grade)},
                                {"Development", Value(boom)},
                                {"GoodsForSale", Value::List{Value(rum), "77", Value(silk)}}});
    }
};

TEST_F(CityTest, PriceFollowsTradeBoomAndFashion) {
    // The rows fit price × (1 + volume / (2 × boom)), where a boom of 0 divides by 1: 100 × (1 +
    // 3) makes 400. Fashion multiplies by five after the floor of 1, so 100 at -9950 gives 0.5,
    // then 1, then 5. Results too large stop at INT32_MAX.
    const struct {
        int32_t boom, volume, price;
        bool hot;
        int32_t pays;
    } cases[] = {
        {5000, 0, 100, false, 100},
        {5000, 10'000, 100, false, 200},
        {5000, -10'000, 100, false, 1}, // never for nothing
        {0, 3, 100, false, 400},
        {5000, -9950, 100, true, 5}, // the floor comes before the fashion
        {0, INT32_MAX, INT32_MAX, true, INT32_MAX},
    };
    for (const auto& c : cases) {
        City city = port(1, c.boom);
        Goods* goods = city.GetGoodsInCityWithID(rum);
        goods->setPrice(c.price);
        goods->setTurnVolume(c.volume);
        goods->setHot(c.hot);
        EXPECT_EQ(goods->getActualPriceForBuy(&city), c.pays) << "boom " << c.boom << ", volume " << c.volume;
        EXPECT_EQ(goods->getActualPriceForSale(&city), c.pays) << "boom " << c.boom << ", volume " << c.volume;
    }
}

TEST_F(CityTest, MarketsForgetTradeAndFillUpEachMonth) {
    City city = port(3, 20'000);
    Goods* goods = city.GetGoodsInCityWithID(silk);
    // A month takes off a fifth, rounded towards zero but at least one: -12 loses 2 and becomes
    // -10, while 3 loses 1 and becomes 2. That minimum lets small volumes reach zero.
    for (const auto& [before, after] : {std::pair{100, 80}, {-12, -10}, {3, 2}, {1, 0}, {0, 0}, {-1, 0}}) {
        goods->setTurnVolume(before);
        // The two trades cancel out in turnover, yet the amount bought stays at 7 because selling
        // does not reduce it.
        goods->addTurnVolume(7, false);
        goods->addTurnVolume(-7, false);
        EXPECT_EQ(goods->getBuyAmount(), 7);
        city.balance();
        EXPECT_EQ(goods->getTurnVolume(), after) << "from " << before;
        EXPECT_EQ(goods->getBuyAmount(), 0);
    }
    EXPECT_EQ(goods->getDeliquty(), 251);
    EXPECT_EQ(city.GetGoodsInCityWithID(salt)->getDeliquty(), 0) << "not for sale here";
}

TEST_F(CityTest, GrowsWithWhatThePlayerInvests) {
    // A point of boom costs 16 × grade² coins, and each 10,000 points raise the grade. From grade
    // 1, 160,000 coins reach grade 2, another 640,000 reach grade 3, and there 144 buy one more
    // point. Growth stops at grade 10 and 90,000, and grade 0 becomes 1 even without coins.
    const struct {
        int32_t grade, boom;
        int64_t coins;
        int32_t nextGrade, nextBoom;
    } cases[] = {
        {0, 0, 0, 1, 0},
        {1, 0, 159'999, 1, 9999},
        {1, 0, 160'000, 2, 10'000},
        {1, 0, 160'000 + 640'000 + 144, 3, 20'001},
        {3, 20'000, 1000, 3, 20'006},
        {9, 80'000, INT64_MAX, 10, 90'000},
        {10, 90'000, 1'000'000, 10, 90'000},
    };
    for (const auto& c : cases) {
        City city = port(c.grade, c.boom);
        city.setTotalInvestment(c.coins);
        city.develop();
        EXPECT_EQ(city.getGrade(), c.nextGrade) << c.coins << " coins at grade " << c.grade;
        EXPECT_EQ(city.getBoom(), c.nextBoom) << c.coins << " coins at grade " << c.grade;
        // Coins that do not make a whole point are spent as well: 1000 at grade 3 buy six points
        // for 864, and the other 136 are not kept.
        EXPECT_EQ(city.getTotalInvestment(), 0);
    }
}

TEST_F(CityTest, HasTwoFashionsAtMostAndForgetsThem) {
    City city = port(1, 0);
    EXPECT_FALSE(city.addHotGoods(rum, 0));
    EXPECT_FALSE(city.addHotGoods(77, 5));
    EXPECT_TRUE(city.addHotGoods(rum, 5));
    EXPECT_FALSE(city.addHotGoods(rum, 9)) << "it is in fashion already";
    EXPECT_TRUE(city.addHotGoods(silk, 8));
    EXPECT_FALSE(city.addHotGoods(salt, 9)) << "there is no room for a third";

    // Rum's five days are over, while silk has 8 - 5 = 3 left and must close the gap at index 0.
    city.passDays(5);
    EXPECT_FALSE(city.GetGoodsInCityWithID(rum)->isHot());
    EXPECT_EQ(city.getHotGoodsAtIndex(0).goods, city.GetGoodsInCityWithID(silk)) << "the other moves up";
    EXPECT_EQ(city.getHotGoodsAtIndex(0).restDays, 3);
    EXPECT_EQ(city.getHotGoodsAtIndex(1).goods, nullptr);
}

TEST_F(CityTest, ShowsWhatScriptsLeaveOnItsList) {
    City city = port(1, 0);
    EXPECT_EQ(city.numOfGoodsInCity(), 2);
    city.setSaleGoodsShow(rum, false);
    // A hidden product stays in the market but leaves no gap in the shown list, so silk moves to
    // index 0. An index off either end gives null.
    EXPECT_EQ(city.numOfSaleShownGoods(), 1);
    EXPECT_EQ(city.getSaleShownGoods(0), city.GetGoodsInCityWithID(silk));
    EXPECT_EQ(city.getSaleShownGoods(1), nullptr);
    EXPECT_EQ(city.getSaleShownGoods(-1), nullptr);
}

} // namespace

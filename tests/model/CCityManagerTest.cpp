/*
 * Runs the city manager over the game's loaded world, and over one tiny manager built by hand, to
 * check prices, loading, trade between cities, fashions and discovery. The fixture holds the
 * shared singleton, and its helpers boil whole markets down to one count that can be compared
 * after days or months have passed. Trade and discovery hang on switches in FunctionMgr, so those
 * tests set the switch before they act.
 */
#include "model/Product.h"
#include "tests/model/GameTest.h"

namespace {

struct CCityManagerTest : GameTest {
    CCityManager* cities = CCityManager::singleton();

    // In all markets of a map.
    int32_t movedMarkets(uint32_t mapID) const {
        int32_t moved = 0;
        // The walk ends at the first index without a city. Goods with a turnover are counted, not
        // added up, so +5 and -5 make two instead of cancelling out.
        for (int32_t i = 0; City* city = cities->cityInMapAtIndex(mapID, i); ++i) {
            for (const Goods& goods : city->getGoods()) moved += goods.getTurnVolume() != 0;
        }
        return moved;
    }
    int32_t hotGoods() const {
        int32_t hot = 0;
        for (const auto& [id, city] : cities->getCities()) {
            for (const Goods& goods : city->getGoods()) hot += goods.isHot();
        }
        return hot;
    }
};

TEST_F(CCityManagerTest, EveryCityHasItsPricesAndSellsSupplies) {
    ASSERT_GT(cities->totalOfCities(), 50);
    for (const auto& [id, city] : cities->getCities()) {
        bool sellsSupplies = false;
        for (int32_t i = 0; const Goods* goods = city->getGoodsInCityAtIndex(i); ++i) {
            EXPECT_GT(goods->getPrice(), 1) << "goods " << goods->getID() << " in city " << id;
            sellsSupplies |= goods->getProduct()->getType() == Product::supplies;
        }
        EXPECT_TRUE(sellsSupplies) << "city " << id;
    }
}

TEST_F(CCityManagerTest, KeepsTheFirstOfTwoCitiesAndSkipsThoseBeyondTheSeas) {
    using engine::Value;
    const auto city = [](const char* id, const char* type) { return Value::Dict{{"ID", id}, {"Type", type}}; };
    CCityManager few;
    // One of the three rows survives: the second 2001 does not overwrite the first, whose type
    // stays 1, and 10001 is left out.
    few.initWithDictionary(
        Value::Dict{{"City", Value::List{city("2001", "1"), city("2001", "2"), city("10001", "1")}}});
    EXPECT_EQ(few.totalOfCities(), 1);
    EXPECT_EQ(few.GetCity(2001)->getType(), 1);
    EXPECT_EQ(few.GetCity(10'001), nullptr);
    EXPECT_EQ(few.numOfCitiesInMap(10), 0);
    EXPECT_EQ(few.cityAtIndex(2), nullptr);
}

TEST_F(CCityManagerTest, CitiesOfThePlayersSeaTradeWithEachOther) {
    // With the switch off, five days must leave every turnover at zero; only then does movement
    // after switching it on prove that trade caused it.
    FunctionMgr::singleton()->setOpen(Function::AutoTrade, false);
    cities->passDays(5);
    EXPECT_EQ(movedMarkets(2), 0);
    FunctionMgr::singleton()->setOpen(Function::AutoTrade);
    cities->passDays(5);
    EXPECT_GT(movedMarkets(2), 0);
    EXPECT_EQ(movedMarkets(4), 0);
    // Trade among the cities changes turnover but must not count as goods bought.
    EXPECT_EQ(cities->GetCity(2013)->getGoodsInCityAtIndex(0)->getBuyAmount(), 0);
}

TEST_F(CCityManagerTest, FashionsSpreadToNeighboursOrBeginAnew) {
    City* home = cities->GetCity(2013);
    const uint32_t product = home->getGoodsInCityAtIndex(0)->getID();
    ASSERT_TRUE(home->addHotGoods(product, 1000));
    // A single refresh need not carry the fashion over, so it gets a hundred chances.
    for (int32_t month = 0; month < 100; ++month) cities->refreshHotGoods();
    bool spread = false;
    for (int32_t side = 0; side < 4; ++side) {
        City* neighbour = cities->GetCity(home->getAdjacentCityIDByIndex(side));
        // A side may have no neighbour, but a neighbour that exists must have an entry for the
        // product, since the result is used unchecked.
        spread |= neighbour && neighbour->GetGoodsInCityWithID(product)->isHot();
    }
    EXPECT_TRUE(spread);

    cities->clearCityState();
    EXPECT_EQ(hotGoods(), 0);
    // Stops at the first refresh that brings a fashion, so the count of exactly one shows that a
    // fresh start begins with a single product in a single city.
    for (int32_t month = 0; month < 100 && hotGoods() == 0; ++month) cities->refreshHotGoods();
    EXPECT_EQ(hotGoods(), 1);
}

TEST_F(CCityManagerTest, SailorsDiscoverCitiesThatTheyPass) {
    cities->clearCityState();
    City* city = cities->GetCity(2012);
    // Measured from the point 85, 85 beyond the city's position, this lies 199 away and is near
    // enough; one more makes 200, which is too far.
    const engine::Point near = city->getPosition() + engine::Point{85, 85 - 199};
    FunctionMgr::singleton()->setOpen(Function::FindCity, false);
    EXPECT_EQ(cities->FindNewCity(near), nullptr);
    FunctionMgr::singleton()->setOpen(Function::FindCity);
    EXPECT_EQ(cities->FindNewCity(near - engine::Point{0, 1}), nullptr) << "too far away";
    EXPECT_EQ(cities->FindNewCity(near), city);
    EXPECT_EQ(cities->numOfFoundCitiesInMap(2), 1);
    EXPECT_EQ(cities->FindNewCity(near), nullptr) << "nobody discovers it twice";
}

} // namespace

#include "tests/model/GameTest.h"

using CCityManagerTest = GameTest;

TEST_F(CCityManagerTest, EveryCityHasItsPricesAndSellsSupplies) {
    const CCityManager* cities = CCityManager::singleton();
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

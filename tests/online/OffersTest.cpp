/*
 * Tests two lists of offers that the server sends, the hot sale and the exchanges. The sale test
 * follows how items are read, looked up and aged as the clock moves on. The exchange test sends
 * the same offers under several app versions and counts those that remain.
 */
#include "foundation/Device.h"
#include "online/ExchangeActivity.h"
#include "online/SaleActivity.h"
#include "tests/model/OnlineTest.h"

namespace {

struct OffersTest : OnlineTest {
    ~OffersTest() override {
        *sale = {};
        *exchange = {};
        // The version is a global, so the last one tried would otherwise stay for later tests in
        // the same run.
        appVersion = "";
    }

    SaleActivity* sale = SaleActivity::singleton();
    ExchangeActivity* exchange = ExchangeActivity::singleton();
};

TEST_F(OffersTest, TheHotSaleIsReadAndGrowsOld) {
    const auto offer = [](int32_t id, const char* type) -> JsonText {
        return {{"id", id}, {"gold", 10}, {"sale", 1}, {"item_type", type}, {"item_id", 7}, {"item_num", 3}};
    };
    EXPECT_TRUE(sale->needDownloadGoods());
    says(18, 2, {{"result", 0}, {"list", std::vector{offer(1, "coin"), offer(2, "rep"), offer(3, "medal")}}});
    // The three item types in the order sent; "medal" is read as a prop.
    const _AwardType types[] = {_AwardTypeCoin, _AwardTypeReputation, _AwardTypeProp};
    for (int32_t i = 0; i < 3; ++i) {
        EXPECT_EQ(sale->getGoodsAtIndex(i)->items, (std::vector<_GameAward>{{types[i], 7, 3}}));
    }
    EXPECT_EQ(sale->getGoodsWithID(2), sale->getGoodsAtIndex(1));
    EXPECT_FALSE(sale->getGoodsWithID(4));

    // A failed answer neither empties the list nor renews it. At 300 seconds after the good answer
    // the list still counts as fresh, one second later it has to be fetched again.
    setTime(engine::Clock::seconds() + 300);
    says(18, 2, {{"result", 1}});
    EXPECT_EQ(sale->numOfGoods(), 3) << "the server is in trouble";
    EXPECT_FALSE(sale->needDownloadGoods());
    setTime(engine::Clock::seconds() + 1);
    EXPECT_TRUE(sale->needDownloadGoods());
}

TEST_F(OffersTest, ExchangesWaitForTheVersionThatKnowsThem) {
    const auto offer = [](int32_t id, const JsonText& version) -> JsonText {
        return {
            {"id", id},
            {"required_version", version},
            {"item", {{"type", "gold"}, {"number", 5}}},
            {"changes", std::vector<JsonText>{{{"type", "prop"}, {"id", 5004}, {"number", 9}}}},
        };
    };
    const std::vector offers{offer(1, {}), offer(2, ""), offer(3, "1.10")};
    // Versions are compared letter by letter.
    const std::pair<const char*, int32_t> cases[] = {{"1.1", 2}, {"1.10", 3}, {"1.9", 3}};
    // The version is set before the answer, because offers are sifted as they are read. "1.1" is a
    // mere beginning of "1.10" and so comes before it, while "1.9" comes after it, since '9' is
    // greater than '1'. Each answer replaces the list, so the counts don't add up.
    for (const auto& [version, number] : cases) {
        appVersion = version;
        says(16, 7, {{"result", 0}, {"list", offers}});
        EXPECT_EQ(exchange->numOfItems(), number) << version;
    }
    const ExchangeItem* last = exchange->getItemWithID(3);
    EXPECT_EQ(last->award.number, 5);
    EXPECT_EQ(last->items, (std::vector<_GameAward>{{_AwardTypeProp, 5004, 9}}));
}

} // namespace

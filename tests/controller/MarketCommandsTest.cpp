/*
 * Trades goods and buys market news through the controller, then compares the rows shown, the
 * captain's money and the notices sent. The fixture is itself the current challenge, so its
 * callback writes into the same log as the screens and its place among the notices can be checked.
 * Reading the log with heard() also starts a new one, so each check covers only what happened
 * since the last.
 */
#include "battle/ChallengeController.h"
#include "model/Product.h"
#include "model/QuotationGenerator.h"
#include "model/Ship.h"
#include "tests/controller/DeskTest.h"
#include "world/SceneMap.h"

namespace {

// A captain with a ship in port, and a challenge that wants goods.
struct MarketCommandsTest : DeskTest, Challenge {
    MarketCommandsTest() : Challenge(9) {
        player()->setMoney(10'000);
        player()->buyShip(111001);
        ChallengeController::singleton()->setCurChallenge(this);
    }
    // The controller is a singleton that outlives the test, so it must not keep a pointer to this
    // fixture.
    ~MarketCommandsTest() override { ChallengeController::singleton()->setCurChallenge(nullptr); }

    bool onAddCargo() override {
        log.push_back("challenge");
        return false;
    }
};

TEST_F(MarketCommandsTest, TellsWhomATradeConcerns) {
    const int64_t before = player()->getMoney();
    // Makes sure that five can be bought at all; otherwise the exact sums below would fail for the
    // wrong reason.
    EXPECT_GE(controller->tryToBuyGoodsAtIndex(0), 5);
    controller->buyGoodsAtIndex(0, 5);
    EXPECT_EQ(heard(), (Log{"player", "stock", "hold", "fleet", "challenge"}));
    ASSERT_EQ(controller->numOfHoldGoods(), 1);
    const _GameHoldGoods hold = controller->gameHoldGoodsAtIndex(0);
    EXPECT_EQ(hold.id, controller->gameMarketGoodsAtIndex(0).id);
    EXPECT_EQ(hold.quantity, 5);
    EXPECT_EQ(player()->getMoney(), before - 5 * hold.cost);

    const int64_t poorer = player()->getMoney();
    controller->sellGoodsAtIndex(0, 5);
    // Selling sends the same notices as buying except the one to the challenge, which hears only
    // of cargo coming in.
    EXPECT_EQ(heard(), (Log{"player", "stock", "hold", "fleet"}));
    EXPECT_EQ(controller->numOfHoldGoods(), 0);
    EXPECT_EQ(player()->getMoney(), poorer + 5 * hold.salePrice);
}

TEST_F(MarketCommandsTest, ShowsWhatIsDearAndWhatTheOfficerAdds) {
    City* city = player()->getInCity();
    city->setBoom(5000);
    Goods* goods = city->getSaleShownGoods(0);
    goods->setPrice(100);
    goods->setTurnVolume(2000);
    goods->setDeliquty(40);
    goods->setBuyAmount(10);
    _GameMarketGoods row = controller->gameMarketGoodsAtIndexInCity(0, city->getID());
    EXPECT_EQ(row.name, goods->getProduct()->getName());
    EXPECT_EQ(row.price, 120);
    EXPECT_EQ(row.pricePercent, 120);
    // The stock is 40 less the 10 already bought. With 50 bought the difference would be negative,
    // and the whole stock then counts as extra.
    EXPECT_EQ(row.stock, 30);
    EXPECT_EQ(row.extraStock, 0);

    // More was bought than there is now: all that is left is his doing.
    goods->setBuyAmount(50);
    row = controller->gameMarketGoodsAtIndex(0);
    EXPECT_EQ(row.extraStock, row.stock);
}

TEST_F(MarketCommandsTest, SurvivesRowsThatAreNotThere) {
    // One index below the first row and one far past the last: commands must do nothing and
    // queries must give a row with id 0.
    for (const int32_t index : {-1, 99}) {
        controller->buyGoodsAtIndex(index, 1);
        controller->sellGoodsAtIndex(index, 1);
        EXPECT_EQ(controller->gameMarketGoodsAtIndex(index).id, 0u);
        EXPECT_EQ(controller->gameHoldGoodsAtIndex(index).id, 0u);
    }
    player()->addCargo(2001, 5, 10);
    // City 0 means no city. The cargo stays in the hold, yet its row comes back empty because
    // there is no market to price it.
    player()->setInCityID(0);
    controller->buyGoodsAtIndex(0, 1);
    EXPECT_EQ(controller->numOfMarketGoods(), 0);
    EXPECT_EQ(controller->gameHoldGoodsAtIndex(0).id, 0u) << "nobody buys it where there is no market";
    EXPECT_EQ(player()->getCargo().size(), 1u);
}

TEST_F(MarketCommandsTest, NewsForCoinsBecomeDearerAndAreLimited) {
    QuotationGenerator* news = QuotationGenerator::singleton();
    news->initWithData(engine::Value::Dict{{"interval_generate_quotation", "0"}, {"max_generate_quotation", "2"}});
    news->setLastTimeGenerateByCoin(0);
    model->getSceneMap()->setMapID(2);
    for (const auto& [id, city] : CCityManager::singleton()->getCities()) city->setShowCity(true);

    const struct {
        int64_t coins;
        int32_t answer;
        int64_t rest, paid;
    } cases[] = {{1999, newsAnswers::coinsShort, 2, 0},
                 {10'000, newsAnswers::possible, 2, 2000},
                 {10'000, newsAnswers::possible, 1, 8000},
                 {17'999, newsAnswers::coinsShort, 0, 0},
                 {18'000, newsAnswers::noneLeftToday, 0, 0}};
    for (const auto& c : cases) {
        player()->setMoney(c.coins);
        EXPECT_EQ(controller->gameGoodsRefresh().restByCoin, c.rest);
        EXPECT_EQ(controller->isCoinRefresh(), c.answer);
        EXPECT_EQ(controller->RefreshInfor(newsPayments::coins).success, c.paid > 0);
        EXPECT_EQ(c.coins - player()->getMoney(), c.paid);
        // A refused purchase must take nothing and tell nobody.
        EXPECT_EQ(heard(), c.paid > 0 ? Log{"player"} : Log{});
    }

    // Gold still works after the coin purchases are used up. It costs 3, so 5 leaves 2, and the
    // second attempt fails without touching them.
    model->setGold(5);
    EXPECT_TRUE(controller->RefreshInfor(newsPayments::gold).success);
    EXPECT_EQ(model->getGold(), 2);
    EXPECT_FALSE(controller->RefreshInfor(newsPayments::gold).success);
    EXPECT_EQ(model->getGold(), 2);
}

} // namespace

#include <string>
#include <vector>

#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "model/Ship.h"
#include "tests/model/GameTest.h"

namespace {

using Log = std::vector<std::string>;

// The trade screen, and a challenge that wants goods.
struct MarketCommandsTest : GameTest, GameListener, Challenge {
    MarketCommandsTest() : Challenge(9) {
        player()->setMoney(10'000);
        player()->buyShip(111001);
        for (const ListenerKind kind : {ListenerKind::Player, ListenerKind::MarketGoods, ListenerKind::HoldGoods})
            controller->addListener(kind, this);
        ChallengeController::singleton()->setCurChallenge(this);
    }
    ~MarketCommandsTest() override { ChallengeController::singleton()->setCurChallenge(nullptr); }

    void updateFromPlayer(const _GamePlayer& fresh) override {
        log.push_back("player");
        coins = fresh.coins;
    }
    void updateFromMarketGoods() override { log.push_back("market"); }
    void updateExistMarketGoods() override { log.push_back("stock"); }
    void updateFromHoldGoods() override { log.push_back("hold"); }
    bool onAddCargo() override {
        log.push_back("challenge");
        return false;
    }

    GameController* controller = GameController::singleton();
    Log log;
    int64_t coins = 0;
};

TEST_F(MarketCommandsTest, TellsWhomATradeConcerns) {
    EXPECT_EQ(log, (Log{"player", "market", "hold"})) << "a new listener gets the state at once";
    const int64_t before = coins;

    log.clear();
    controller->buyGoodsAtIndex(0, 5);
    EXPECT_EQ(log, (Log{"player", "stock", "hold", "challenge"}));
    ASSERT_EQ(player()->getCargo().size(), 1u);
    EXPECT_EQ(player()->getCargo()[0].getQuantity(), 5);
    EXPECT_EQ(coins, before - 5 * player()->getCargo()[0].getCost());

    log.clear();
    controller->sellGoodsAtIndex(0, 5);
    EXPECT_EQ(log, (Log{"player", "stock", "hold"}));
    EXPECT_EQ(player()->getCargo().size(), 0u);
    EXPECT_EQ(coins, player()->getMoney());
}

TEST_F(MarketCommandsTest, SurvivesRowsThatAreNotThere) {
    for (const int32_t index : {-1, 99}) {
        controller->buyGoodsAtIndex(index, 1);
        controller->sellGoodsAtIndex(index, 1);
    }
    player()->setInCityID(0);
    controller->buyGoodsAtIndex(0, 1);
    EXPECT_EQ(player()->getCargo().size(), 0u);
}

} // namespace

/*
 * Checks the VIP levels: gold is added up, getVipQualification climbs one level at a time and
 * reports the outcome as a number, and the level reached brings coins, a place for a ship and
 * better prices. It all hangs on the table that open() sends; while VIP is closed no gold is
 * counted and the discount is 1. The manager is shared, so the fixture resets it before and after
 * a test.
 */
#include "online/CVipManager.h"

#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "controller/ShopCommands.h"
#include "online/ShoppingMall.h"
#include "tests/model/OnlineTest.h"

namespace {

// Six levels for 100 to 600 gold. The second brings a place for a ship.
struct CVipManagerTest : OnlineTest {
    CVipManagerTest() { *vip = {}; }
    ~CVipManagerTest() override { *vip = {}; }

    static void open(int32_t isOpen = 1) {
        // Builds a table with the keys "1" to "6" in even steps: sixOf(95, -5) runs from 95 down
        // to 70. The shop reads these as percent, so level 2 pays 0.9.
        const auto sixOf = [](int32_t first, int32_t step) {
            JsonText levels = JsonText::written("{}");
            for (int32_t i = 0; i < 6; ++i) levels.add(std::to_string(i + 1), first + i * step);
            return levels;
        };
        says(25, 1,
             {{"vipdata",
               {
                   {"result", 0},
                   {"isOpen", isOpen},
                   {"vipGoldNeed", sixOf(100, 100)},
                   {"Store", sixOf(95, -5)},
                   {"getMoney", sixOf(1000, 1000)},
                   {"ShipLock", {{"2", 1}}},
               }}});
    }

    CVipManager* vip = CVipManager::singleton();
};

TEST_F(CVipManagerTest, LevelsAreBoughtOneByOne) {
    vip->accumulateGold(50);
    EXPECT_EQ(vip->getTotalGold(), 0) << "closed";
    EXPECT_EQ(vip->getVipQualification(), 3);
    open();
    vip->accumulateGold(299);
    player()->setMoney(0);
    player()->setShipMax(7);

    // The prices add up: level 1 is reached at 100 gold and level 2 at 100 + 200 = 300. With 299
    // the first call climbs and returns 0, the second returns 1.
    EXPECT_EQ(vip->getMayReachVipLevel(), 1);
    EXPECT_EQ(vip->getVipQualification(), 0);
    EXPECT_EQ(vip->getVipQualification(), 1) << "one piece of gold is missing";
    EXPECT_EQ(vip->getPlayerVipData(1).goldNeeded, 1);
    EXPECT_EQ(vip->getPlayerVipData(1).goldStep, 200);
    EXPECT_EQ(player()->getMoney(), 1000);
    EXPECT_EQ(player()->getShipMax(), 7);

    // Together with the 299 this is more than 32 bits can hold; a total that wrapped below zero
    // would end the climb.
    vip->accumulateGold(INT32_MAX);
    EXPECT_EQ(vip->getVipQualification(), 0);
    // There is gold for all the levels, but one call climbs just one: 1000 + 2000 coins.
    EXPECT_EQ(player()->getMoney(), 3000) << "each level brings its coins at once";
    EXPECT_EQ(player()->getShipMax(), 8);
    // Climbs until a call returns something other than 0, which happens at level 6 with the answer
    // 2.
    while (vip->getVipQualification() == 0) {
    }
    EXPECT_EQ(vip->getPlayerVipLevel(), 6);
    EXPECT_EQ(vip->getVipQualification(), 2);
    EXPECT_EQ(vip->getPlayerVipData(6).goldStep, 0);
}

TEST_F(CVipManagerTest, FactorsHoldWhileVipIsOpen) {
    vip->setPlayerVipLevel(2);
    EXPECT_EQ(shopDesk().getStoreDiscount(), 1) << "the server has said nothing yet";
    open();
    EXPECT_FLOAT_EQ(shopDesk().getStoreDiscount(), 0.9f);
    EXPECT_EQ(shopDesk().getTradeScale(), 1) << "no such table";
    // A failed reply must not replace the table received before.
    says(25, 1, {{"vipdata", {{"result", 1}}}});
    EXPECT_FLOAT_EQ(shopDesk().getStoreDiscount(), 0.9f) << "the server is in trouble";
    vip->setPlayerVipLevel(0);
    EXPECT_EQ(shopDesk().getStoreDiscount(), 1);
    vip->setPlayerVipLevel(2);
    // His level is still 2, but closing VIP alone takes the discount away.
    open(0);
    EXPECT_EQ(shopDesk().getStoreDiscount(), 1);
}

TEST_F(CVipManagerTest, WhoHasRisenPaysTheNewPriceAtOnce) {
    ShoppingMall* mall = ShoppingMall::singleton();
    *mall = {};
    const auto price = [&] {
        const JsonText plans{{"goods_id", 1001}, {"goods_type", 1}, {"price", 100}, {"count", 1}, {"shelf", 0}};
        // The list is sent again only when the mall asks for it. The 95 below therefore shows that
        // climbing a level marks the old list as out of date.
        if (mall->isNeedDownload()) says(18, 1, {{"count", 1}, {"goodslist", std::vector<JsonText>{plans}}});
        return int64_t{mall->PropertyAtIndexWithType(_ShopPapers, 0)->price};
    };
    open();
    EXPECT_EQ(price(), 100);
    vip->accumulateGold(100);
    EXPECT_EQ(vip->getVipQualification(), 0);
    EXPECT_EQ(price(), 95);
    *mall = {};
}

// In a level they would end with it.
TEST_F(CVipManagerTest, TheDaysCoinsWaitWhileHePlaysALevel) {
    open();
    vip->setPlayerVipLevel(1);
    player()->setMoney(0);
    Challenge level(6);
    // The same reply comes twice, first during a level and then without one. The first must
    // neither pay nor note the coins as taken, or the second could not pay. Ending with null also
    // keeps the controller from pointing to a level that is gone.
    for (Challenge* played : {&level, static_cast<Challenge*>(nullptr)}) {
        ChallengeController::singleton()->setCurChallenge(played);
        says(17, 4, {{"result", 0}, {"vip_coin", 0}});
        EXPECT_EQ(player()->getMoney(), played ? 0 : 1000);
    }
}

TEST_F(CVipManagerTest, TheDaysCoinsComeOnce) {
    open();
    vip->setPlayerVipLevel(3);
    player()->setMoney(0);
    // The coins are a running total. Nothing comes while the server says they were taken; then
    // 3000 are paid. An hour later the server still says 0, but the day is the same, and after 24
    // hours another 3000 follow.
    const struct {
        int32_t takenOnServer, hours;
        int64_t coins;
    } logins[] = {{1, 0, 0}, {0, 0, 3000}, {0, 1, 3000}, {0, 24, 6000}};
    for (const auto& login : logins) {
        setTime(1'700'000'000 + login.hours * 3600);
        says(17, 4, {{"result", 0}, {"vip_coin", login.takenOnServer}});
        EXPECT_EQ(player()->getMoney(), login.coins) << login.hours;
    }
}

} // namespace

/*
 * Checks what the controller tells and does about treasures: the battle effect it names, the sale
 * of treasures for money and prestige, and the exchange that takes a set of them for a reward. The
 * treasure manager is a singleton that outlives a test, so the fixture empties it before each one
 * and the cases fill it with addTreasureWithID.
 */
#include "model/TreasureMgr.h"
#include "tests/controller/DeskTest.h"

namespace {

constexpr uint32_t bell = 1, compass = 2, lantern = 5;

struct TreasureCommandsTest : DeskTest {
    TreasureCommandsTest() { treasures->clearAllTreasure(); }

    TreasureMgr* treasures = TreasureMgr::singleton();
};

TEST_F(TreasureCommandsTest, TreasuresTellWhatTheyDoInBattle) {
    EXPECT_EQ(controller->gameTreasureWithID(1).fightEffect, "");
    EXPECT_EQ(controller->gameTreasureWithID(3).fightEffect.substr(0, 8), "Attack +");
}

TEST_F(TreasureCommandsTest, PaysForWhatThePlayerHas) {
    // A bell brings 900 coins and 22 reputation, so two bring 1800 and 44. Asking for nine with
    // three in hand sells the three for 2700 and 66, while zero, a negative number or a treasure
    // he lacks changes nothing.
    const struct {
        uint32_t id;
        int32_t has, sells;
        int64_t coins, reputation;
        int32_t left;
    } cases[] = {
        {bell, 3, 2, 1800, 44, 1}, {bell, 3, 9, 2700, 66, 0}, {bell, 3, 0, 0, 0, 3},
        {bell, 3, -2, 0, 0, 3},    {77, 0, 1, 0, 0, 0},
    };
    for (const auto& c : cases) {
        treasures->clearAllTreasure();
        treasures->addTreasureWithID(c.id, c.has);
        player()->setMoney(0);
        player()->setPrestige(0);
        controller->sellTreasureWithIDAndNum(c.id, c.sells);
        EXPECT_EQ(player()->getMoney(), c.coins) << c.sells;
        EXPECT_EQ(player()->getPrestige(), c.reputation) << c.sells;
        EXPECT_EQ(controller->GetNumOfMyTreasureWithID(c.id), c.left) << c.sells;
    }
}

TEST_F(TreasureCommandsTest, ShowsWhatTheExchangeGivesAndWants) {
    // The number of items is itself the first index past the end, and the answer there is a record
    // whose ids are -1.
    const _GameTreasureReward none = controller->treasureRewardItemAtIndex(controller->numOfRewardItem());
    EXPECT_EQ(none.id, -1);
    EXPECT_EQ(none.goodsID, -1);

    treasures->addTreasureWithID(bell, 2);
    treasures->addTreasureWithID(compass, 2);
    const _GameTreasureReward part = controller->treasureRewardItemAtIndex(0);
    EXPECT_EQ(part.name, BWLocalizedString("COMPONENT_NAME_5003"));
    EXPECT_EQ(part.icon, "component-icon-5003.png");
    EXPECT_EQ(part.treasures[0].owned, 2);
    EXPECT_EQ(part.treasures[2].treasureID, lantern);
    EXPECT_EQ(part.treasures[2].owned, 0);
    EXPECT_FALSE(part.claimable);
    EXPECT_EQ(controller->treasureRewardItemAtIndex(1).icon, "sale-rep-icon.png");

    // The lantern was all that was missing. The exchange then uses up everything he holds: two
    // bells, two compasses and the lantern.
    treasures->addTreasureWithID(lantern, 1);
    EXPECT_TRUE(controller->treasureRewardItemAtIndex(0).claimable);
    EXPECT_EQ(controller->RequestTrasureReward(uint32_t(part.id)), treasureAnswers::exchanged);
    EXPECT_EQ(controller->numOfPlayerAllTreasures(), 0);
}

} // namespace

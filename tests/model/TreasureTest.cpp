/*
 * Checks what a player can do with treasures: collect them, use them up in battle and trade them
 * for rewards. The fixture empties the shared manager before a test. In battle a treasure turns
 * into a skill, which blocks another of its type until the battle ends. The exchange tests bring
 * the price of an offer, ask for it and compare the answer with what was paid and gained; a
 * refusal must cost nothing.
 */
#include "model/TreasureMgr.h"

#include <fstream>

#include "model/Part.h"
#include "model/SkillTotalMgr.h"
#include "model/TreasureExchangeMgr.h"
#include "tests/model/GameTest.h"

namespace {

struct TreasureTest : GameTest {
    TreasureTest() { treasures->clearAllTreasure(); }

    int64_t owned(uint32_t id) const {
        const Treasure* treasure = treasures->getTreasureFromListWithID(id);
        return treasure ? treasure->getNumOfObtained() : 0;
    }

    TreasureMgr* treasures = TreasureMgr::singleton();
};

TEST_F(TreasureTest, PlayerOwnsUpTo99OfEach) {
    constexpr uint32_t bell = 1;
    // Adding succeeds if at least one piece fits and stops at the limit: 98 + 5 gives 99. With
    // INT64_MAX, a sum made before the limit is applied would overflow. Taking is all or nothing:
    // 3 - 4 is refused and leaves 3.
    const struct {
        int64_t before, change;
        bool done;
        int64_t after;
    } cases[] = {
        {0, 3, true, 3},  {98, 5, true, 99}, {99, 1, false, 99}, {1, INT64_MAX, true, 99},
        {5, 0, false, 5}, {3, -3, true, 0},  {3, -4, false, 3},
    };
    for (const auto& c : cases) {
        treasures->clearAllTreasure();
        treasures->addTreasureWithID(bell, c.before);
        const bool done = c.change < 0 ? treasures->delTreasureWithID(bell, -c.change)
                                       : treasures->addTreasureWithID(bell, c.change);
        EXPECT_EQ(done, c.done) << c.change << " to " << c.before;
        EXPECT_EQ(owned(bell), c.after) << c.change << " to " << c.before;
        // Counts kinds and not pieces: 99 bells make 1.
        EXPECT_EQ(treasures->numOfPlayerTreasures(), c.after > 0);
    }
    EXPECT_FALSE(treasures->addTreasureWithID(bell, -1)) << "the server may say anything";
    EXPECT_FALSE(treasures->delTreasureWithID(bell, -1));
    EXPECT_FALSE(treasures->addTreasureWithID(77, 1));
    // These 3 are left from the last row, as the refused calls changed nothing.
    EXPECT_EQ(owned(bell), 3);
}

TEST_F(TreasureTest, BattleUsesThemUpOneByOne) {
    constexpr int32_t defence = 2;
    constexpr uint32_t smallShield = 9, greatShield = 11;
    // Although the great shield goes in first, the small one is used first.
    treasures->addTreasureWithID(greatShield, 1);
    treasures->addTreasureWithID(smallShield, 1);
    EXPECT_TRUE(treasures->checkUseForBattle(defence));
    EXPECT_EQ(owned(smallShield), 0);
    EXPECT_EQ(owned(greatShield), 1);
    EXPECT_TRUE(SkillTotalMgr::singleton()->playerHaveTreasureSkill(defence));
    EXPECT_FALSE(treasures->checkUseForBattle(defence)) << "the first one still works";

    // Ends the skill of the small shield, which frees the place for the great one.
    SkillTotalMgr::singleton()->onBattleFinish();
    EXPECT_TRUE(treasures->checkUseForBattle(defence));
    EXPECT_EQ(owned(greatShield), 0);
    SkillTotalMgr::singleton()->onBattleFinish();

    // A grade that is not there, such as 4 of type 2, gives 0 percent. The cooling depends on the
    // type alone.
    const struct {
        int32_t type, grade, percent, coolingRound;
    } effects[] = {{2, 1, 15, 5}, {2, 3, 40, 5}, {2, 4, 0, 5}, {5, 2, 20, 1}, {0, 1, 0, 0}, {6, 1, 0, 0}};
    for (const auto& effect : effects) {
        EXPECT_EQ(treasures->getEffectWithTypeAndGrade(effect.type, effect.grade), effect.percent);
        EXPECT_EQ(treasures->getCoolingRoundWithType(effect.type), effect.coolingRound);
    }
}

// --- The exchange ---

struct TreasureExchangeTest : TreasureTest {
    // Exactly what an offer asks for.
    void bringPriceOf(uint32_t offer) {
        for (const auto& price : exchange->GetTreasureExchangeWithID(offer)->treasures) {
            treasures->addTreasureWithID(price.treasureID, price.count);
        }
    }
    void fillBag() {
        while (!player()->isPackageFull()) player()->addProperty(2001, false, 1);
    }

    // The order matters: the names stand for the 0, 1 and 2 that PlayerRequest2Change returns.
    enum Answer : int32_t { bagIsFull, exchanged, notPossible };
    static constexpr uint32_t cannon = 1, reputation = 2, plans = 3, fogbottle = 4, materials = 5;
    TreasureExchangeMgr* exchange = TreasureExchangeMgr::singleton();
};

TEST_F(TreasureExchangeTest, GivesEveryKindOfReward) {
    // An offer takes exactly its price, so the next one must fail until its own is brought. The
    // one piece of treasure 20 that fogbottle gives is all that remains at the end.
    for (const uint32_t offer : {cannon, reputation, plans, fogbottle, materials}) {
        EXPECT_EQ(exchange->PlayerRequest2Change(offer), notPossible) << "without treasures";
        bringPriceOf(offer);
        EXPECT_EQ(exchange->PlayerRequest2Change(offer), exchanged) << offer;
    }
    EXPECT_EQ(player()->numOfParts(), 1);
    EXPECT_EQ(player()->getPrestige(), 120);
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(1009), 1);
    EXPECT_EQ(player()->getPackage().countOfPropertyWithID(5004), 3);
    EXPECT_EQ(owned(20), 1);
    EXPECT_EQ(treasures->GetMyTreasureCount(), 1) << "all the others were paid";
    EXPECT_EQ(exchange->PlayerRequest2Change(77), notPossible);
}

TEST_F(TreasureExchangeTest, TakesNothingForARewardThatDoesNotFit) {
    bringPriceOf(fogbottle);
    // The reward is one more of treasure 20, which is now at its limit.
    treasures->addTreasureWithID(20, 99);
    EXPECT_EQ(exchange->PlayerRequest2Change(fogbottle), notPossible);
    treasures->clearAllTreasure();

    for (const uint32_t offer : {cannon, plans, materials}) bringPriceOf(offer);
    const int64_t brought = treasures->GetMyTreasureCount();
    fillBag();
    EXPECT_EQ(exchange->PlayerRequest2Change(plans), bagIsFull);
    EXPECT_EQ(exchange->PlayerRequest2Change(materials), bagIsFull);
    // Parts have a limit of their own, and when it is reached the answer is notPossible instead of
    // bagIsFull.
    while (player()->numOfParts() < Player::maxParts) {
        player()->addPart(Part::createPartWithAddAppend(1001, false));
    }
    EXPECT_EQ(exchange->PlayerRequest2Change(cannon), notPossible);
    EXPECT_EQ(treasures->GetMyTreasureCount(), brought);
}

TEST_F(TreasureExchangeTest, AsksForThreeTreasures) {
    constexpr uint32_t withoutCounts = 1, sameTwice = 2, onlyTwo = 3;
    // The last row lacks its fifth cell; the array holds a null pointer there, and the loop leaves
    // that cell out of the table.
    const char* rows[][5] = {
        {R"("ID")", R"("GoodsType")", R"("TreasureID1")", R"("TreasureID2")", R"("TreasureID3")"},
        {"1", "1", "1", "2", "3"},
        {"2", "1", "1", "2", "1"},
        {"3", "1", "1", "2"},
    };
    std::ofstream table(folder.path + "slk/Treasure_Exchange.slk");
    for (size_t y = 0; y < std::size(rows); ++y) {
        for (size_t x = 0; x < 5; ++x) {
            // One SYLK cell record: rows and columns count from 1, and text stands in quotes while
            // numbers do not.
            if (rows[y][x]) table << "C;Y" << y + 1 << ";X" << x + 1 << ";K" << rows[y][x] << "\r\n";
        }
    }
    // Flushes the table to disk before it is read.
    table.close();
    exchange->InitTreasureExchangeData();
    for (const uint32_t id : {1, 2, 3}) treasures->addTreasureWithID(id, 1);
    EXPECT_TRUE(exchange->GetExchangeResult(withoutCounts)) << "one of each";
    // Treasure 1 is asked for twice, so a single piece does not pay for both.
    EXPECT_FALSE(exchange->GetExchangeResult(sameTwice));
    treasures->addTreasureWithID(1, 1);
    EXPECT_TRUE(exchange->GetExchangeResult(sameTwice));
    // She has both treasures it names, yet an offer that lacks the third is not granted.
    EXPECT_FALSE(exchange->GetExchangeResult(onlyTwo));
    EXPECT_EQ(exchange->PlayerRequest2Change(withoutCounts), exchanged);
    // Without a count in the table, the reward is a single point.
    EXPECT_EQ(player()->getPrestige(), 1);
}

} // namespace

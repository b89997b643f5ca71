/*
 * Plays a captain at his treasure cabinet and at the lottery, with the harbour's replies fed in by
 * hand through serverSays(). A test sets what he owns or stores, presses fixed points of the
 * layout, lets frames pass and then reads the texts on the scene or the model behind them. Nothing
 * answers by itself, so a test decides whether a reply comes late, in another order, or not at
 * all. The treasures are cleared before each test; the lottery test resets its own singleton.
 */
#include "controller/GameNotices.h"
#include "controller/TreasureCommands.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Storage.h"
#include "model/TreasureMgr.h"
#include "online/Lottery.h"
#include "platform/engine/Clock.h"
#include "tests/ServerSays.h"
#include "tests/ui/GameStage.h"
#include "ui/shop/LotteryView.h"
#include "ui/toolkit/FloatMessageMgr.h"
#include "ui/toolkit/Waiting.h"
#include "ui/treasures/ShowroomLayer.h"

using engine::Point;
using testing::HasSubstr;
using testing::Not;

namespace {

// Where a question has its consenting button.
constexpr Point yes{375, 213};
// Seconds until a wait for the harbour is given up with "No answer".
constexpr float patience = 30;

// A captain who opens his treasure cabinet.
class TreasuresTest : public GameStage {
protected:
    TreasuresTest() {
        beginGame();
        player().setRoleID(1000);
        TreasureMgr::singleton()->clearAllTreasure();
    }
    // The cabinet is made only if there is none, so a second call just changes the tab. A test
    // that closes it must also set cabinet to nullptr, or the next open() would press on a scene
    // without it.
    void open(Point tab) {
        if (!cabinet) cabinet = show(engine::make<ShowroomLayer>(nullptr));
        press(tab);
        play(20);
    }
    static void own(uint32_t id, int64_t count) { TreasureMgr::singleton()->addTreasureWithID(id, count); }
    static int64_t owned(uint32_t id) {
        return TreasureMgr::singleton()->getTreasureWithID(id)->getNumOfObtained();
    }
    // One of each lies in his storage, under the ids from 1 on.
    static void store(const std::vector<int32_t>& treasures) {
        // The id is worked out before the entry is added, so {3, 3, 5} gets the ids "1", "2" and
        // "3". Ids name the entry, goodsid the treasure, and two entries may hold the same
        // treasure.
        std::vector<JsonText> entries;
        for (const int32_t treasure : treasures)
            entries.push_back({{"id", std::to_string(entries.size() + 1)},
                               {"goodsid", treasure},
                               {"goodstype", 1},
                               {"goodscnt", 1}});
        serverSays(4, 0,
                   {{"minorMsg", 1},
                    {"result", 0},
                    {"goodstype", 1},
                    {"listsize", entries.size()},
                    {"goodslist", entries}});
    }
    std::string seen() const { return textsOf(*scene); }

    static constexpr Point mine{110, 530}, rewards{258, 530}, board{635, 530}, storage{783, 530};
    engine::Ref<ShowroomLayer> cabinet;
};

// Nine treasures need a second page and eight do not. Selling the ninth empties the page he is
// looking at, so the view has to go back to page 1 instead of showing an empty one.
TEST_F(TreasuresTest, APageThatSellsOutGivesWayToTheOneBefore) {
    for (uint32_t id = 1; id <= 9; ++id) own(id, 1);
    open(mine);
    // A drag of 400 to the left turns the page. The director takes its own units, hence the
    // division that press() does not ask for.
    director.touchDown(0, Point{700, 100} / engine::pixelsPerUnit);
    director.touchMove(0, Point{300, 100} / engine::pixelsPerUnit);
    director.touchUp(0, Point{300, 100} / engine::pixelsPerUnit);
    play(20);
    ASSERT_THAT(seen(), HasSubstr("2<color"));
    treasureDesk().sellTreasureWithIDAndNum(9, 1);
    notices().NoticMyTreasureUpdate();
    play(20);
    EXPECT_THAT(seen(), HasSubstr("1<color"));
    EXPECT_THAT(seen(), HasSubstr("Treasures: 8"));
}

TEST_F(TreasuresTest, ThreeTreasuresBecomeAReward) {
    const auto reward = treasureDesk().treasureRewardItemAtIndex(1);
    // He gets exactly the price and nothing over, so after the swap the cabinet must count 0.
    for (const auto& price : reward.treasures) own(price.treasureID, price.count);
    const int64_t before = player().getPrestige();
    open(rewards);
    press({719, 48});
    play(40);
    press(yes);
    play(20);
    EXPECT_EQ(player().getPrestige(), before + 120);
    EXPECT_THAT(seen(), HasSubstr("Treasures: 0"));
    // What he lacks now can't be pressed.
    press({719, 48});
    play(40);
    press(yes);
    // A second reward would make it before + 240.
    EXPECT_EQ(player().getPrestige(), before + 120);
}

// Ninety-nine of a kind is the most he can hold. With 98 of treasure 3, the first from the storage
// makes 99 and fits; the second is the same kind, would make 100, and brings the message.
TEST_F(TreasuresTest, NothingIsTakenOutThatHasNoPlace) {
    constexpr Point first{250, 304}, second{406, 304};
    own(3, 98);
    open(storage);
    store({3, 3, 5});
    press(first);
    play(20);
    EXPECT_THAT(seen(), Not(HasSubstr("ninety-nine")));
    press(second);
    play(40);
    EXPECT_THAT(seen(), HasSubstr("ninety-nine"));
}

// Both requests are out before any reply. The first reply names entry 2, so treasure 5 arrives
// although it was asked for last. The refusal names no entry and must free entry 1, the one still
// waiting.
TEST_F(TreasuresTest, HeTakesMoreWhileTheFirstIsOnItsWay) {
    constexpr Point first{250, 304}, second{406, 304}, take{480, 36};
    open(storage);
    store({3, 5});
    for (const Point treasure : {first, second}) {
        press(treasure);
        press(take);
    }
    EXPECT_TRUE(Storage::singleton()->isOnItsWay(1));
    EXPECT_TRUE(Storage::singleton()->isOnItsWay(2));
    serverSays(
        4, 0,
        {{"minorMsg", 3}, {"result", 0}, {"listsize", 1}, {"goodslist", std::vector<JsonText>{{{"id", "2"}}}}});
    EXPECT_EQ(owned(5), 1);
    serverSays(4, 0, {{"minorMsg", 3}, {"result", -1}});
    // Moves the floating messages on by hand, so that the refusal is on the scene when its text is
    // read.
    FloatMessageMgr::singleton()->update(1);
    play(20);
    EXPECT_THAT(seen(), HasSubstr(BWLocalizedString("STRING_21107")));
    EXPECT_FALSE(Storage::singleton()->isOnItsWay(1)) << "he may try it again";
}

TEST_F(TreasuresTest, WhatIsOnItsWayComesAlsoWhenHeHasClosedTheCabinet) {
    open(storage);
    store({3});
    press({250, 304});
    press({480, 36});
    cabinet->removeFromParent();
    // Drops the test's own hold too, so the reply can't lean on a cabinet that is merely off the
    // scene.
    cabinet = nullptr;
    serverSays(
        4, 0,
        {{"minorMsg", 3}, {"result", 0}, {"listsize", 1}, {"goodslist", std::vector<JsonText>{{{"id", "1"}}}}});
    // He began with none, so the 1 comes from the reply alone.
    EXPECT_EQ(owned(3), 1);
}

// Its letter has got lost, or the answer.
TEST_F(TreasuresTest, HeAsksAgainForWhatNeverCame) {
    constexpr Point treasure{250, 304}, take{480, 36}, ok{480, 213};
    // Holds the clock at its present time, so that only advance() moves it from here on. It must
    // be released at the end, or later tests would keep it.
    engine::Clock::set(engine::Clock::microseconds());
    const auto isOnItsWay = [] { return Storage::singleton()->isOnItsWay(1); };
    const auto takeIt = [this] {
        press(treasure);
        press(take);
    };
    open(storage);
    store({3});
    takeIt();
    EXPECT_TRUE(isOnItsWay());
    // The clock and the waits are moved separately and by the same 30 seconds, that is 30,000,000
    // microseconds.
    engine::Clock::advance(int64_t(patience) * 1'000'000);
    Waiting::updateAll(patience);
    play(20);
    EXPECT_THAT(seen(), HasSubstr("No answer"));
    EXPECT_FALSE(isOnItsWay());
    // The complaint has to be closed first, as it lies over the cabinet.
    press(ok);
    play(20);
    takeIt();
    EXPECT_TRUE(isOnItsWay());
    engine::Clock::release();
}

TEST_F(TreasuresTest, HeReadsWhatIsWantedForATreasure) {
    for (uint32_t id = 7; id <= 14; ++id) own(id, 1);
    open(rewards);
    press({245, 339});
    play(20);
    EXPECT_THAT(seen(), HasSubstr("Drowned bell: others only swap it for Singing compass or Salamander flint."));
}

// The letters are still under way when he leaves.
TEST_F(TreasuresTest, NobodyWaitsForTheSwapBoardOnceTheCabinetIsClosed) {
    const auto complains = [this] {
        // One second more than the patience, so any wait still open must have run out.
        Waiting::updateAll(patience + 1);
        play(20);
        return seen().find("No answer") != std::string::npos;
    };
    open(board);
    cabinet->removeFromParent();
    cabinet = nullptr;
    EXPECT_FALSE(complains());
    open(board);
    // The same steps with the cabinet left open do bring the complaint, which shows that the check
    // above could have failed.
    EXPECT_TRUE(complains());
}

// After a swap the game asks for offers of what he gave, too.
TEST_F(TreasuresTest, OffersOfAnotherTreasureDontEmptyTheBoard) {
    constexpr const char* nothing = "None of yours hangs here";
    const auto answer = [this](int treasure) {
        const JsonText offer{{"id", "7"}, {"roleid", "2000"}, {"treasureid", treasure}, {"swapedid", 1}};
        serverSays(3, 0, {{"minorMsg", 2}, {"listsize", 1}, {"treasureslist", std::vector<JsonText>{offer}}});
        return seen();
    };
    open(board);
    const std::vector<JsonText> offered{{{"treasureid", 6}}, {{"treasureid", 8}}};
    serverSays(3, 0, {{"minorMsg", 5}, {"listsize", 2}, {"leftlist", offered}});
    press({178, 310});
    EXPECT_THAT(answer(6), HasSubstr("Captain 2000"));
    EXPECT_THAT(answer(8), Not(HasSubstr(nothing)));
    EXPECT_THAT(answer(6), HasSubstr("Captain 2000"));
    serverSays(3, 0, {{"minorMsg", 2}, {"listsize", 0}});
    EXPECT_THAT(seen(), HasSubstr(nothing));
}

TEST_F(TreasuresTest, ALuckyNumberIsHisWhenTheHarbourSaysSo) {
    constexpr Point ball{130, 490}, coins{480, 285};
    *Lottery::singleton() = {};
    const auto lottery = show(engine::make<LotteryView>(nullptr));
    // Goes as far as his consent. The harbour's reply is not part of it, so no number is his yet.
    const auto buyFor = [&](int64_t purse) {
        player().setMoney(purse);
        press(ball);
        play(40);
        press(coins);
        press(yes);
        play(20);
        // Notices come up with the root view.
        GameView::singleton()->update(frame);
        return seen();
    };
    EXPECT_THAT(buyFor(100'000), Not(HasSubstr("more than your purse holds")));
    // One coin short of the price of 100,000.
    EXPECT_THAT(buyFor(99'999), HasSubstr("more than your purse holds"));
    player().setMoney(100'000);
    serverSays(31, 1, {{"result", 0}, {"buy_num", 1}, {"buy_type", 2}});
    // The reply takes the price: 100,000 - 100,000 leaves 0.
    EXPECT_EQ(player().getMoney(), 0);
    EXPECT_THAT(seen(), HasSubstr("Number 1 is yours"));
}

} // namespace

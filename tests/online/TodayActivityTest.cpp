/*
 * Announces activities by their hours and moves the clock over their beginnings and ends. Spending
 * is added up in TodayActivityStatistic while an activity is open; once it is over the player gets
 * medals, which the tests read from the letters that leave the game. Payment is made by the frame
 * update or by the arrival of the next list, and it waits while a level, a battle or a lost
 * connection stands in the way. The list, the progress and the news are singletons, so each test
 * begins and ends by emptying them.
 */
#include "online/TodayActivity.h"

#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/ShipCommands.h"
#include "controller/ThingsInBag.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/TrackMgr.h"
#include "online/CFloatMsg.h"
#include "online/SailFundActivity.h"
#include "online/TodayActivityStatistic.h"
#include "tests/model/OnlineTest.h"

namespace {

// The day's list, by hours from now.
struct TodayActivityTest : OnlineTest {
    TodayActivityTest() {
        reset();
        playerDesk().setGameState(1);
    }
    ~TodayActivityTest() override {
        reset();
        playerDesk().setGameState(0);
    }
    // Used before and after each test: before it against what other tests have left, after it so
    // that nothing of this one is left to them.
    void reset() {
        today->ResetActivity();
        *progress = {};
        CFloatMsg::singleton()->Clear();
    }

    // The times travel as text, in seconds, and are given here in hours from hour(0). For an
    // activity that counts spending, the target is the amount that earns something once and the
    // factor is the number of medals for it.
    static JsonText activity(const char* name, int32_t kind, int64_t from, int64_t to, int32_t target = 0,
                             int32_t factor = 0) {
        return {
            {"name", name},
            {"activity_type", kind},
            {"begin_time", std::to_string(hour(from))},
            {"end_time", std::to_string(hour(to))},
            {"begin_marquee", std::string(name) + " begins"},
            {"param1", target},
            {"param2", factor},
        };
    }
    static void announce(const std::vector<JsonText>& activities) { says(16, 8, {{"list", activities}}); }
    static constexpr int64_t hour(int64_t number) { return 1'700'000'000 + number * 3600; }
    // Setting the clock alone changes nothing; the one frame after it lets the activities open,
    // close and pay. Where a test calls setTime by itself, it wants the clock moved without that
    // frame.
    static void goTo(int64_t time) {
        setTime(time);
        GameController::singleton()->updateAlways(0.03f);
    }
    // Takes the news out of the queue until it is empty, so each call tells what is new since the
    // last one.
    static std::string news() {
        std::string all;
        for (std::string text; CFloatMsg::singleton()->PopFloatMsg(text);) all += text + "; ";
        return all;
    }
    // The medals that came by mail.
    std::vector<std::string> medals() {
        // Reading empties the letters. A second call therefore shows whether anything was paid
        // again, and a bare letters() before the end clears away what doesn't matter.
        std::vector<std::string> numbers;
        for (const Wire::Message& letter : letters()) {
            if (letter.messageClass == 2) numbers.push_back(letter.body()["present"]["number"].text());
        }
        return numbers;
    }
    static void spend(int32_t gold) { TrackMgr::singleton()->addRawConsumeRecord("prop", 1, gold, 0, 0, 0); }

    TodayActivity* today = TodayActivity::singleton();
    TodayActivityStatistic* progress = TodayActivityStatistic::singleton();
};

using Medals = std::vector<std::string>;

TEST_F(TodayActivityTest, OpenAndCloseByTheServersClock) {
    announce({
        activity("Market", _todayActivityExchange, -1, 1),
        activity("Past", _todayActivityAnnouncement, -2, -1),
        activity("Hunt", _todayActivityBosses, 1, 2, 0, 150),
        activity("Guards", _todayActivityMineGuards, 0, 3, 7, 200),
    });
    // Market never appears among the names although its hours cover the first cases: being listed
    // is not the same as having the open mark.
    const auto open = [&] {
        std::string names;
        for (int32_t i = 0; i < today->GetActivityAmount(); ++i) {
            if (today->GetActivity(i)->open) names += today->GetActivity(i)->name + " ";
        }
        return names;
    };
    // The beginning itself is still closed and the end still open: Guards begins at hour(0) and
    // opens a second later, Hunt ends at hour(2) and closes a second later.
    const struct {
        int64_t time;
        const char *open, *news;
    } cases[] = {
        {hour(0), "", ""},
        {hour(0) + 1, "Guards ", ""}, // a newcomer doesn't know of activities
        {hour(1) + 1, "Hunt Guards ", "Hunt begins; "},
        {hour(2), "Hunt Guards ", ""},
        {hour(2) + 1, "Guards ", ""}, // it ends without a cry
    };
    for (const auto& c : cases) {
        goTo(c.time);
        EXPECT_EQ(open(), c.open) << c.time;
        EXPECT_EQ(news(), c.news) << c.time;
        // The icon is what makes him an old hand. It stays shut through the first two cases, so
        // Guards opens in silence, and is there when Hunt begins.
        FunctionMgr::singleton()->setOpen(Function::ActiveIcon, c.time > hour(0));
    }
    // What is usable comes first: Market, then Guards, the one activity still open. The tag below
    // is thus put on Guards, and with it the highlight goes out.
    today->Sort();
    EXPECT_EQ(today->GetActivity(0)->name, "Market");
    EXPECT_EQ(today->GetActivity(1)->name, "Guards");
    EXPECT_TRUE(today->GetHightLights());
    today->SetTags(1, true);
    EXPECT_FALSE(today->GetHightLights());
}

TEST_F(TodayActivityTest, SpendingPaysWhenItEnds) {
    announce({activity("Spend", _todayActivityGoldSpent, 0, 1, 100, 2)});
    // Paid before the activity opens, so it must not count. Only 150 + 100 = 250 do.
    spend(1000);
    goTo(hour(0) + 1);
    spend(150);
    spend(100);
    EXPECT_EQ(progress->GetMineActivityData(_todayActivityGoldSpent, 0), 250);
    letters();
    goTo(hour(1) + 1);
    // 250 holds the target of 100 twice in full, and each time brings 2 medals: 2 * 2 = 4. The
    // remaining 50 earn nothing.
    EXPECT_EQ(medals(), Medals{"4"});
    announce({});
    EXPECT_EQ(medals(), Medals()) << "not again";
}

// The game was not running when it ended.
TEST_F(TodayActivityTest, SpendingPaysWithTheNextList) {
    announce({
        activity("Spend", _todayActivityGoldSpent, 0, 1, 100, 2),
        activity("Free", _todayActivityReputationSpent, 0, 1, 0, 2),
        activity("Island", _todayActivityIslandTaken, 0, 1, 2),
    });
    // The three activities have one payment between them. Spend gives 4 as before, Free has a
    // target of 0, which must neither pay nor be divided by, and Island has no factor.
    goTo(hour(0) + 1);
    spend(250);
    progress->AccumulateActivity(_todayActivityReputationSpent, 0, 90);
    progress->AccumulateActivity(_todayActivityIslandTaken, 2, 1);
    progress->AccumulateActivity(_todayActivityIslandTaken, 1, 1); // another grade
    // Progress is saved together with the hours, target, factor and title of its activity, so it
    // can still be paid when the server no longer lists it.
    const std::string saved = progress->GetStatisticsSaveString().text();
    EXPECT_TRUE(saved.starts_with(R"([{"activity_type":2,"activity_data":250,"time_begin":1700000000,)"
                                  R"("time_end":1700003600,"data1":100,"data2":2,"title":"Spend"},)"))
        << saved;

    JsonObject record;
    record.parseJson(saved);
    // A record holding each entry twice must load as if it held it once, or the spending would be
    // paid double.
    engine::Value twice = record.parsedArray;
    for (const engine::Value& entry : record.parsedArray.list()) twice.append(entry);
    progress->SetSattisticsSaveString(twice);
    EXPECT_EQ(progress->GetStatisticsSaveString().text(), saved) << "each once";

    letters();
    // No frame runs here, so it is the empty list that finds the activity over and pays.
    // Afterwards nothing is left to save.
    setTime(hour(20));
    announce({});
    EXPECT_EQ(medals(), Medals{"4"});
    EXPECT_EQ(progress->GetStatisticsSaveString().text(), "[]");
}

// After the level he has the game from before it.
TEST_F(TodayActivityTest, SpendingPaysOnceWhenItEndsInALevel) {
    announce({activity("Spend", _todayActivityGoldSpent, 0, 1, 100, 2)});
    goTo(hour(0) + 1);
    spend(250);
    // A fresh game asks the device who plays.
    player()->setRoleID(0);
    ChallengeController* levels = ChallengeController::singleton();
    levels->enterChallenge(16);
    ASSERT_TRUE(levels->getCurChallenge());
    letters();
    // Neither the frame nor the list may pay while the level lasts. As the old game comes back
    // afterwards, a payment made now would be forgotten with the level, and the spending paid once
    // more.
    goTo(hour(1) + 1);
    announce({});
    EXPECT_EQ(medals(), Medals()) << "in the level";
    levels->exitChallenge(0);
    announce({});
    EXPECT_EQ(medals(), Medals{"4"});
    announce({});
    EXPECT_EQ(medals(), Medals()) << "not again";
}

// Until a battle is over, his record says that he has lost it.
TEST_F(TodayActivityTest, SpendingEndsAfterHisBattle) {
    announce({activity("Spend", _todayActivityGoldSpent, 0, 1, 100, 2)});
    goTo(hour(0) + 1);
    spend(250);
    letters();
    recordDesk().setBattleRunning(true);
    goTo(hour(1) + 1);
    EXPECT_EQ(medals(), Medals());
    // The end of the battle doesn't pay by itself; the next frame does, without a new list.
    recordDesk().setBattleRunning(false);
    goTo(hour(1) + 2);
    EXPECT_EQ(medals(), Medals{"4"});
}

TEST_F(TodayActivityTest, SpendingIsKeptWhileNobodyCanPay) {
    announce({activity("Spend", _todayActivityGoldSpent, 0, 1, 100, 2)});
    goTo(hour(0) + 1);
    spend(250);
    // With nobody to pay, the 250 must stay where they are after the end, or they would be lost to
    // him.
    g_NetworkState = false;
    BSDAsyncSocket::singleton()->onDisconnect();
    goTo(hour(1) + 1);
    EXPECT_EQ(progress->GetMineActivityData(_todayActivityGoldSpent, 0), 250);
}

TEST_F(TodayActivityTest, WhateverHePaysForCountsAsSpent) {
    constexpr uint32_t map = 4001;
    constexpr int32_t boost = 2;
    const JsonText offer{{"id", boost}, {"payment", BuffSkill::reputation}, {"price", 30}, {"effect_val", 2}};
    says(20, 1, {{"buffskills", std::vector<JsonText>{offer}}});
    player()->addProperty(map, false, 1);
    model->setGold(100);
    player()->setPrestige(1000);
    // Target and factor are 1, since this test looks at the progress alone and never comes to the
    // payment.
    announce({activity("Gold", _todayActivityGoldSpent, 0, 1, 1, 1),
              activity("Reputation", _todayActivityReputationSpent, 0, 1, 1, 1)});
    goTo(hour(0) + 1);

    // The sums run on from row to row: a place costs 125 reputation, the boost 30 more, which
    // makes 155, and the map adds 5 gold. The lambdas capture nothing and so fit a plain function
    // pointer; map and boost can be named in them because they are constants.
    const struct {
        const char* what;
        void (*pay)();
        int32_t gold, reputation;
    } purchases[] = {
        {"a place in the fleet", [] { shipDesk().unlockFleet(); }, 0, 125},
        {"a boost", [] { BuffSkillMgr::singleton()->buyBuffSkill(boost); }, 0, 125 + 30},
        {"a treasure map", [] { findTreasure(map); }, 5, 125 + 30},
    };
    for (const auto& purchase : purchases) {
        purchase.pay();
        EXPECT_EQ(progress->GetMineActivityData(_todayActivityGoldSpent, 0), purchase.gold) << purchase.what;
        EXPECT_EQ(progress->GetMineActivityData(_todayActivityReputationSpent, 0), purchase.reputation)
            << purchase.what;
    }
}

TEST_F(TodayActivityTest, TheSailFundIsThereWhileItCanBeBought) {
    SailFundActivity* fund = SailFundActivity::singleton();
    // Both must hold, that the server has the fund open and that he hasn't bought it. Otherwise
    // the announced activity disappears from the list.
    const struct {
        int32_t isOpen;
        bool bought;
        int32_t listed;
    } cases[] = {{1, false, 1}, {1, true, 0}, {0, false, 0}};
    for (const auto& c : cases) {
        announce({activity("Fund", _todayActivitySailFund, 0, 1)});
        // Set before the server's answer, for the list is looked at after that.
        fund->setIsBuyed(c.bought);
        says(30, 1, {{"list", {{"isOpen", c.isOpen}}}});
        EXPECT_EQ(today->GetActivityAmount(), c.listed) << c.isOpen << c.bought;
    }
    *fund = {};
}

} // namespace

/*
 * Tests the defence of the rock: its announcement, opening and closing, the encouragements bought
 * for gold, and the lists of heroes and the boss. Server answers go in through says. What comes
 * out is read from the manager, from the marquee, and from the news text, to which each listener
 * callback adds a word, so that both the number and the order of the events can be compared.
 */
#include "online/ProtectActivityMgr.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/GameRecord.h"
#include "controller/RecordCommands.h"
#include "foundation/TrackMgr.h"
#include "model/FunctionMgr.h"
#include "online/AchieveStatistics.h"
#include "online/CFloatMsg.h"
#include "tests/model/OnlineTest.h"
#include "world/RefreshFreeMode.h"

namespace {

struct ProtectActivityMgrTest : OnlineTest, GameListener {
    ProtectActivityMgrTest() {
        manager->Clear();
        GameController::singleton()->addObserver(ObserverKind::ProtectActivityInfo, this);
        GameController::singleton()->addObserver(ObserverKind::Battle, this);
    }
    ~ProtectActivityMgrTest() override { manager->Clear(); }

    // One encouragement that always works, one that never does, and eight more.
    static void announce() {
        const auto step = [](int32_t gold, int32_t probability, int32_t attack) -> JsonText {
            return {
                {"gold", gold}, {"probability", probability}, {"attack", attack}, {"armor", 2}, {"durability", 3}};
        };
        std::vector<JsonText> steps{step(10, 100, 5), step(20, 0, 7)};
        // Indexes 2 to 10 are all alike: 90 gold, probability 100, attack 99.
        steps.resize(11, step(90, 100, 99));
        says(21, 1,
             {{"list",
               std::vector<JsonText>{{
                   {"id", 1},
                   {"name", "The rock"},
                   {"begin_marquee", "To the guns!"},
                   {"success_marquee", "%s has done it!"},
                   {"fail_marquee", "Tomorrow, perhaps"},
                   {"awards", std::vector<JsonText>{std::vector<JsonText>{{{"type", "coin"}, {"number", 9}}}}},
                   {"invigorate", steps},
               }}}});
    }
    static void state(int32_t opening, const char* hero = "") {
        says(21, 3,
             {{"result", 0},
              {"activity_id", 1},
              {"opening", opening},
              {"hero_nickname", hero},
              {"hero_role_id", *hero ? "7" : "0"}});
    }
    // Takes one message off the marquee; the text stays empty when there is none.
    static std::string cry() {
        std::string text;
        CFloatMsg::singleton()->PopFloatMsg(text);
        return text;
    }

    void eventProtectActivityInfor() override { news += "state "; }
    void worldBossFightFinish() override { news += "over "; }
    void onDowonloadHeroFinish() override { news += "heroes "; }
    void onUpdateWorldBossData() override { news += "boss "; }

    ProtectActivityMgr* manager = ProtectActivityMgr::singleton();
    std::string news;
};

TEST_F(ProtectActivityMgrTest, CaptainsAreEncouragedForGold) {
    model->setGold(1000);
    EXPECT_EQ(manager->BeginInvigorate(), -1) << "nobody encourages yet";
    EXPECT_EQ(manager->GetInVigorateCost(), 0);
    announce();
    AchieveStatistics::singleton()->Clear();
    // The result is 0 for success, -1 when there is nothing to buy, -2 for too little gold and -3
    // for bad luck, which costs the gold all the same. At level n the attack in force is that of
    // step n - 1 and the next is that of step n. Buying at level 9 leads to level 10, the last,
    // where the next attack is 0.
    const struct {
        int32_t level, gold;
        int32_t result, goldLeft, attack, next;
    } cases[] = {
        {0, 9, -2, 9, 0, 5},  {0, 10, 0, 0, 5, 7},     {1, 20, -3, 0, 5, 7},
        {9, 90, 0, 0, 99, 0}, {10, 90, -1, 90, 99, 0},
    };
    for (const auto& c : cases) {
        says(21, 7, {{"result", 0}, {"activity_id", 1}, {"invigorate", c.level}});
        model->setGold(c.gold);
        // Stores the gold held before the purchase. If BeginInvigorate didn't save by itself, the
        // reload below would bring back 10 where 0 is expected.
        recordDesk().saveRecord();
        EXPECT_EQ(manager->BeginInvigorate(), c.result) << c.level;
        // The server keeps the level, so the game keeps the price.
        GameRecord::singleton()->loadAllGameRecord(player()->getRoleID());
        EXPECT_EQ(model->getGold(), c.goldLeft) << c.level;
        EXPECT_EQ(manager->GetInvigorateProp().attack, c.attack) << c.level;
        EXPECT_EQ(manager->GetInvigorateNextProp().attack, c.next) << c.level;
    }
    // 10 + 20 + 90: the unlucky try counts, the two refused ones don't, and reloading the record
    // adds nothing.
    EXPECT_EQ(AchieveStatistics::singleton()->GetStatisticsData(_AchieveUsingGold, 0), 120) << "counted once";
}

TEST_F(ProtectActivityMgrTest, OpensAndCloses) {
    announce();
    state(1);
    state(0);
    EXPECT_EQ(cry(), "") << "she can't sail there yet";
    // The same messages cry out only once this function is open.
    FunctionMgr::singleton()->setOpen(Function::DefendActive);
    news.clear();

    announce();
    const ProtectActivityLiancourtRocks* rock = manager->GetActivity(1);
    EXPECT_EQ(rock->awards.at(0).at(0).number, 9);
    EXPECT_EQ(letterTexts().back(), R"(21/3 {"activity_id":1})") << "it asks whether it is open";
    state(0);
    EXPECT_EQ(news, "");
    state(1);
    // Repeating a state is no news: two openings give one "state " and one marquee.
    state(1);
    EXPECT_EQ(std::exchange(news, ""), "state ");
    EXPECT_EQ(cry(), "To the guns!");

    says(21, 4, {{"result", 0}, {"activity_id", 1}, {"invigorate", 3}});
    news.clear();
    // Closing with a hero's name means victory: the fight ends before the new state is reported,
    // the encouragements are gone, and the name takes the place of %s.
    state(0, "Anne");
    EXPECT_EQ(news, "over state ");
    EXPECT_EQ(rock->invigorate, 0);
    EXPECT_EQ(cry(), "Anne has done it!");
    state(1);
    // Removes the opening cry, so that the next one read is the closing one.
    cry();
    state(0);
    EXPECT_EQ(cry(), "Tomorrow, perhaps");
}

TEST_F(ProtectActivityMgrTest, KnowsTheHeroesAndTheBoss) {
    const std::vector<JsonText> heroes{{{"rank", 2}, {"name", "Me"}, {"damage", 70}},
                                       {{"rank", 1}, {"name", "Anne"}, {"damage", 90}}};
    says(21, 5, {{"result", 0}, {"last_time", 77}, {"list", heroes}});
    EXPECT_EQ(manager->getProtectRankeOwn().damage, 70);
    // A failed answer clears the player's own entry, whereas the boss further down keeps his last
    // values. Listeners are told in both cases, hence each word twice in the news.
    says(21, 5, {{"result", 1}});
    EXPECT_EQ(manager->getProtectRankeOwn().damage, 0);

    says(21, 6, {{"result", 0}, {"boss", {{"ship_id", 534901}, {"durability", 5}}}});
    says(21, 6, {{"result", 1}});
    const _worldBossAdjust& boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo();
    EXPECT_EQ(boss.shipID, 534901);
    EXPECT_EQ(boss.durable, 5);
    EXPECT_EQ(news, "heroes heroes boss boss ");
    // The boss is kept in another singleton, which the fixture doesn't reset.
    RefreshFreeMode::singleton()->getAdjustWorldBossInfo() = {};
}

} // namespace

/*
 * Tests the awards for buying gold, from the server's announcement to the coins. Purchases raise
 * the gold reached for each award; when it is enough, the game asks the server with 16/3, a good
 * answer makes the award due, RechargeGet claims it, and the answer 16/4 pays it out. The helpers
 * play the server's side and turn the award list into short values to compare. The last test
 * starts one step earlier, with the purchase of a pack in the store.
 */
#include "online/RechargeMgr.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "online/CVipManager.h"
#include "online/StoreManager.h"
#include "tests/model/OnlineTest.h"
#include "ui/frame/GameView.h"

namespace {

// The last day of January and the first of February, at noon.
struct RechargeMgrTest : OnlineTest, GameListener {
    RechargeMgrTest() {
        *rewards = {};
        // The clock has to stand inside the awards' two weeks, and on a month's last day, so that
        // a test can step into the next month.
        setTime(january);
        GameController::singleton()->addObserver(ObserverKind::RechargeAward, this);
    }
    ~RechargeMgrTest() override { *rewards = {}; }

    static int64_t noonOf(int month, int day) {
        std::tm time{};
        time.tm_year = 2026, time.tm_mon = month, time.tm_mday = day, time.tm_hour = 12;
        return BWTimeLocal(time);
    }
    // Two weeks around them.
    static JsonText award(int32_t id, _rechargeType type, int32_t needed) {
        // Conditions and rewards travel as JSON text inside the JSON, so both are turned into text
        // before they go into the letter.
        const JsonText conditions{
            {"begintime", noonOf(1, 25)},
            {"endtime", noonOf(2, 7)},
            {"conditionlist", std::vector<JsonText>{{{"number", needed}}}},
        };
        // The coins depend on the id, so the player's money tells which award was paid. The "moon"
        // sent along is a kind that must not disturb the coins.
        const JsonText coins{{"type", "coin"}, {"id", 0}, {"number", 100 * id}};
        return {
            {"id", id},
            {"type", type},
            {"conditions", conditions.text()},
            {"rewards", JsonText(std::vector{coins, JsonText{{"type", "moon"}}}).text()},
        };
    }
    static void announce(const std::vector<JsonText>& open, const std::vector<JsonText>& due = {},
                         const std::vector<JsonText>& taken = {}) {
        says(16, 2, {{"activitieslist", open}, {"rewardslist", due}, {"completedlist", taken}});
    }
    // Reached so far, in the order of the list.
    std::vector<int64_t> reached() const {
        // Gold counted towards each award, which is not the same as gold bought: it depends on the
        // award's kind.
        std::vector<int64_t> gold;
        for (int32_t i = 0; i < rewards->getSizeOfRech(); ++i) {
            gold.push_back(rewards->getRecharge(i)->condition.rechedGold);
        }
        return gold;
    }
    // Writes each award as id:state, where 0 is still open, 1 is due and 2 is taken.
    std::string states() const {
        std::string all;
        for (int32_t i = 0; i < rewards->getSizeOfRech(); ++i) {
            const _rechargeData* activity = rewards->getRecharge(i);
            all += std::to_string(activity->id) + ":" + std::to_string(activity->state) + " ";
        }
        return all;
    }

    void eventGetRechAward(const _rechargeData& award) override { got.push_back(award.id); }

    const int64_t january = noonOf(1, 31), february = noonOf(2, 1);
    RechargeMgr* rewards = RechargeMgr::singleton();
    std::vector<int32_t> got;
};

using Gold = std::vector<int64_t>;

TEST_F(RechargeMgrTest, CountsEachKindInItsWay) {
    // Sent in reverse, to show that the list gets its own order. The award of no kind is dropped,
    // and 9999 is out of reach, so nothing falls due while counting.
    announce({
        award(5, _rechargeEveryDay, 9999),
        award(4, _rechargeTotal, 9999),
        award(3, _rechargeSingleDay, 9999),
        award(2, _rechargeSingle, 9999),
        award(1, _rechargeFirst, 9999),
        award(9, _rechargeNone, 9999),
    });
    EXPECT_TRUE(letterTexts().back().starts_with("16/5 ")) << "what has he bought so far?";
    // Bought at 11 o'clock today, at noon yesterday, and on 1 January, which is before the awards
    // begin. So today has 10 and the total is 10 + 20 = 30; first and single purchases take
    // nothing from the past.
    const std::vector<JsonText> bought{{{"time", january - 3600}, {"gold", 10}},
                                       {{"time", january - 86'400}, {"gold", 20}},
                                       {{"time", noonOf(1, 1)}, {"gold", 40}}};
    says(16, 5, {{"rech_list", bought}});
    EXPECT_EQ(reached(), (Gold{0, 0, 10, 30, 10})) << "first, single, this day, total, every day";
    rewards->onFinishRecharge(500);
    rewards->onFinishRecharge(300);
    // The first kind follows the latest purchase, 300, and the single kind keeps the largest, 500.
    // The day has 10 + 500 + 300 = 810 and the total 30 + 800 = 830.
    EXPECT_EQ(reached(), (Gold{300, 500, 810, 830, 810}));
    setTime(february);
    rewards->onFinishRecharge(7);
    EXPECT_EQ(reached(), (Gold{7, 500, 7, 837, 7})) << "a new day, also in a new month";
}

TEST_F(RechargeMgrTest, AwardsAreDueAndClaimedOnce) {
    announce({award(1, _rechargeTotal, 100), award(2, _rechargeEveryDay, 100), award(3, _rechargeTotal, 500)});
    // Throws away the letters sent so far, so that only those caused by the purchase are compared.
    letters();
    rewards->onFinishRecharge(100);
    EXPECT_EQ(letterTexts(), (std::vector<std::string>{R"(16/3 {"roleid":"0","activityid":"1"})",
                                                       R"(16/3 {"roleid":"0","activityid":"2"})"}));
    says(16, 3, {{"activityid", "1"}, {"result", 1}});
    says(16, 3, {{"activityid", "2"}, {"result", 1}});
    EXPECT_EQ(states(), "1:1 2:1 3:0 2:0 ") << "due, and the daily one is open again";

    player()->setMoney(0);
    // The argument is a place in the list, not an id: place 2 holds award 3, which is still open.
    // Place 0 holds award 1, and its claim blocks others until the answer comes.
    rewards->RechargeGet(2);
    EXPECT_TRUE(rewards->isClaimReady()) << "that one isn't due";
    rewards->RechargeGet(0);
    EXPECT_FALSE(rewards->isClaimReady());
    says(16, 4, {{"activityid", "1"}, {"result", 0}});
    says(16, 4, {{"activityid", "1"}, {"result", 1}});
    // A repeated answer must not pay again. The refusal before it reached the listener as id 0,
    // and the paid award has moved to the end of the list.
    says(16, 4, {{"activityid", "1"}, {"result", 1}});
    EXPECT_EQ(player()->getMoney(), 100);
    EXPECT_EQ(got, (std::vector<int32_t>{0, 1})) << "refused, then given";
    EXPECT_EQ(states(), "2:1 3:0 2:0 1:2 ");
}

TEST_F(RechargeMgrTest, AnAwardOnItsWayIsHisAlsoWhenHeLeaves) {
    announce({}, {award(1, _rechargeTotal, 100)});
    player()->setMoney(0);
    rewards->RechargeGet(0);
    playerDesk().setGameState(1);
    // The message is only posted here; the game is left when handleMsg runs. The server's answer
    // comes after that and must still pay.
    BWPostMessage(messageExitGame);
    EngineExtension::singleton()->handleMsg();
    EXPECT_EQ(playerDesk().getGameState(), 0);
    says(16, 4, {{"activityid", "1"}, {"result", 1}});
    EXPECT_EQ(player()->getMoney(), 100);
    GameView::cleanupSingleton();
}

TEST_F(RechargeMgrTest, AnAwardIsDueThoughTheFirstWordOfItWasLost) {
    announce({award(1, _rechargeTotal, 100), award(2, _rechargeTotal, 101)});
    letters();
    // Purchases reported by the server count as well: 100 is enough for award 1, but one short for
    // award 2.
    says(16, 5, {{"rech_list", std::vector<JsonText>{{{"time", january - 3600}, {"gold", 100}}}}});
    const std::vector<std::string> word{R"(16/3 {"roleid":"0","activityid":"1"})"};
    EXPECT_EQ(letterTexts(), word);
    activityDesk().CheckRechCondition();
    EXPECT_EQ(letterTexts(), std::vector<std::string>()) << "the answer is on its way";
    // A refusal ends the waiting, so the next check asks again.
    says(16, 3, {{"activityid", "1"}, {"result", 0}});
    activityDesk().CheckRechCondition();
    EXPECT_EQ(letterTexts(), word);
}

TEST_F(RechargeMgrTest, TheServersListsComeAgain) {
    // The second round must give the same list, not a doubled one. Award 2 is both open and due
    // but appears once, as due. The daily award 3 stays open beside the one already taken.
    for (int32_t logins = 0; logins < 2; ++logins) {
        announce({award(1, _rechargeTotal, 100), award(2, _rechargeTotal, 100), award(3, _rechargeEveryDay, 100)},
                 {award(2, _rechargeTotal, 100)}, {award(3, _rechargeEveryDay, 100)});
        EXPECT_EQ(states(), "2:1 1:0 3:0 3:2 ");
        EXPECT_TRUE(rewards->hasDueAward());
    }
}

// --- The packs ---

TEST_F(RechargeMgrTest, GoldIsBoughtInPacks) {
    CVipManager* vip = CVipManager::singleton();
    says(25, 1, {{"vipdata", {{"isOpen", 1}}}});
    announce({award(1, _rechargeTotal, 9999)});
    model->setGold(0);
    letters();
    // Pack 5 costs 149.99 and brings 2280 gold. There is no pack 6 or -1, so these add no gold and
    // send no letter.
    for (const int32_t pack : {5, 6, -1}) {
        StoreManager::onPurchaseStep(0, pack);
        StoreManager::onPurchaseProduct(pack, "order");
    }
    EXPECT_EQ(model->getGold(), 2280);
    EXPECT_EQ(vip->getTotalGold(), 2280);
    EXPECT_EQ(reached(), Gold{2280});
    EXPECT_EQ(
        letterTexts(),
        (std::vector<std::string>{
            R"(9/4 {"role_id":"0","optype":"request","money":149.990000,"gold":2280})",
            R"(9/4 {"role_id":"0","optype":"addgold","money":149.990000,"gold":2280})",
            R"(9/2 {"role_id":"0","device":200,"channel":3080,"money":149.990000,"gold":2280,"transaction_id":"order"})",
        }));
    *vip = {};
}

} // namespace

/*
 * Takes the server's answers about boxes, the shop, activities, awards and achievements and hands
 * them to the shared managers that keep such data. Simple answers go through a common template or
 * a short lambda in the table at the end, while the longer handlers unpack lists into the
 * managers' own structures. Where listeners are notified, this comes after the data is stored, so
 * that a screen reading the manager finds the new state. Lists that an answer replaces are cleared
 * before they are filled again.
 */
#include "battle/BuffSkillMgr.h"
#include "battle/Challenge.h"
#include "battle/ChallengeController.h"
#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/replies/ShipOfCaptain.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CAchieve.h"
#include "online/CVipManager.h"
#include "online/ExchangeActivity.h"
#include "online/LoginActivity.h"
#include "online/Lottery.h"
#include "online/MohoMgr.h"
#include "online/RechargeMgr.h"
#include "online/SailFundActivity.h"
#include "online/SaleActivity.h"
#include "online/ShoppingMall.h"
#include "online/TodayActivity.h"
#include "online/TodayActivityStatistic.h"
#include "online/TreasureBoxMgr.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/MessageBox.h"
#include "world/NpcStrategy.h"

// Boxes, the shop, and the activities with their awards.

using engine::Value;

namespace {

// Hands the answer to the one who keeps such things, and tells the screens that it has come.
template <class Keeper, void (Keeper::*read)(const Value&), ObserverKind kind, void (GameListener::*event)()>
void handOver(const Value& answer) {
    (Keeper::singleton()->*read)(answer);
    // Keeper, method and event are template arguments, so each instance is an ordinary function
    // that takes only the answer and fits into a row of the table.
    notify(kind, event);
}

// --- The shop, and what is offered for a time ---

void onDownloadShopGoods(const Value& answer) {
    ShoppingMall::singleton()->onDownloadShopGoods(answer);
    notify(ObserverKind::ShoppingMall, &GameListener::eventRespondShopGoods, answer);
}

// The statistic deals with closed activities first, while TodayActivity has not yet been reset.
// The new list is added after that, so an answer with an empty list adds none.
void onDownloadTodayActivity(const Value& answer) {
    TodayActivityStatistic::singleton()->ProcessClosedAcitvity();
    TodayActivity* today = TodayActivity::singleton();
    today->ResetActivity();
    for (const Value& activity : answer["list"].list()) {
        today->AddActivityData({
            .kind = activity["activity_type"].toInt(),
            .name = activity["name"].text(),
            .timeDescription = activity["time_desc"].text(),
            .intro = activity["intro"].text(),
            .beginMarquee = activity["begin_marquee"].text(),
            .endMarquee = activity["end_marquee"].text(),
            .beginTime = activity["begin_time"].toInt(),
            .endTime = activity["end_time"].toInt(),
            .target = activity["param1"].toInt(),
            .factor = activity["param2"].toInt(),
            .chance = activity["param3"].toInt(),
        });
    }
}

// What a challenge may give. The server counts them from 1, and the first has the id 6.
void onGetChallengeAwardData(const Value& answer) {
    // The server's number is shifted by beforeFirst to get the game's id: 1 becomes 6, and 3
    // becomes 8.
    Challenge* challenge = ChallengeController::singleton()->getChallengeWithID(
        answer["challenge_ID"].toUnsigned() + ChallengeRow::beforeFirst);
    // For an id without a challenge the answer is dropped, and the listeners hear nothing.
    if (!challenge) return;
    challenge->requestAwardDataCallBack(answer);
    notify(ObserverKind::Challenge, &GameListener::onDownloadChallengeAwardFinish);
}

// The price is taken here, and only once the server has answered 0. A result of -1 shows a message
// and stops at the next check; other codes stop there without one. Nothing of the lottery's state
// changes before that check.
void onRespondBuyLuckNum(const Value& answer) {
    constexpr int32_t refused = -1, forGold = 1;
    const int32_t result = answer["result"].toInt();
    if (result == refused) MessageBox::showOK(BWLocalizedString("STRING_8109"));
    if (result != 0) return;
    Lottery* lottery = Lottery::singleton();
    lottery->boughtNumber = answer["buy_num"].toInt();
    lottery->paymentType = answer["buy_type"].toInt();
    // Only a buy_type of 1 is paid in gold; every other value is paid in coins, as a negative
    // addition.
    if (lottery->paymentType == forGold) GameModel::singleton()->ConsumeGold(int32_t{Lottery::gold}, "LUCK_NUM");
    else player().addCoins(-Lottery::coins);
    recordDesk().saveGoldOnly();
    notify({ListenerKind::Player, ListenerKind::Lottery});
    MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_8108"), lottery->boughtNumber));
}

// Sets the same boughtNumber as a purchase does, but takes no payment.
void onQueryLastAndNewLuckNum(const Value& answer) {
    Lottery::singleton()->boughtNumber = answer["buy_num"].toInt();
    Lottery::singleton()->lastNumber = answer["last_num"].toInt();
    notify(ListenerKind::Lottery);
}

// --- Awards for coming back, and for buying gold ---

void onDownloadLoginAward(const Value& answer) {
    // Only a positive time sets the clock, so zero does not put it back.
    if (const int32_t now = answer["systemtime"].toInt(); now > 0) gameClock().setServerTime(now);
    const Value& days = answer["LoginRewardData"];
    // The server names the days from "1", the game counts them from 0: with seven entries, day 0
    // reads "1" and day 6 reads "7". The number of entries ends the loop, so the names must run on
    // without a gap; with "1", "2" and "4" the loop would stop after asking for "3".
    for (int32_t day = 0; std::cmp_less(day, days.size()); ++day) {
        std::vector<_GameAward> awards;
        // A fresh list for each day, because it is moved away at the end of the round. A day
        // without awards is still added, with an empty list.
        for (const Value& award : days[std::to_string(day + 1)].list()) {
            awards.push_back(AwardCommands::awardFromDict(award));
        }
        LoginActivity::singleton()->addDayAward(day, std::move(awards));
    }
    notify(ObserverKind::FinishLoadLoginAward, &GameListener::eventFinishLoadLoginAward);
}

void onDownloadRechActivity(const Value& answer) {
    RechargeMgr::singleton()->initFromServer(answer);
    querySerial(std::to_string(playerDesk().getPlayerRoleID()));
}

// --- Achievements, and the captains who have the most ---

void onQueryAchieve(const Value& answer) {
    // Achievements, honors and awards by place come in one answer. The old configuration is
    // cleared once, before the first of them is added, and the listeners are told when all three
    // are in.
    CAchieve* achievements = CAchieve::singleton();
    achievements->ClearConfig();
    for (const Value& each : answer["achievement"].list()) {
        achievements->AddAchieveData(each["category"].toInt(),
                                     {
                                         .id = each["id"].toInt(),
                                         .name = each["name"].text(),
                                         .contType = _AchieveStatisticsTargetType(each["cond_type"].toInt()),
                                         .condParam = each["cond_param"].toInt(),
                                         .condGoal = each["cond_goal"].toInt(),
                                         .point = each["points"].toInt(),
                                         .honorID = each["honor_id"].toInt(),
                                         .award = AwardCommands::awardFromDict(each["award"]),
                                     });
    }
    for (const Value& honor : answer["honor"].list())
        achievements->AddHonorFromServer(honor["id"].toInt(), honor["name"].text());
    constexpr int32_t lastPlace = 100;
    // The places are looked up by name from "1" to "100". A missing one is skipped and does not
    // end the loop, so the server may leave gaps. The awards are added in rising order, without
    // their place number.
    for (int32_t number = 1; number <= lastPlace; ++number) {
        const Value& place = answer["awards"][std::to_string(number)];
        if (place.isNone()) continue;
        achievements->AddAchieveAwards(
            {AwardCommands::awardFromDict(place["award1"]), AwardCommands::awardFromDict(place["award2"]),
             place["power"].toInt(), place["armor"].toInt(), place["durability"].toInt(), place["sailor"].toInt()});
    }
    notify(ObserverKind::Achieve, &GameListener::onDownloadAchieveFinish);
}

void onQueryTopTenPlayer(const Value& answer) {
    // On a failed query the captains from the last good answer stay, since this comes before the
    // list is cleared.
    if (answer["result"].toInt() != 0) return;
    CAchieve* achievements = CAchieve::singleton();
    achievements->ClearTopPlayer();
    for (const Value& each : answer["players"].list()) {
        const Value& officer = each["adjutant"];
        // The answer holds only the id of the honor; the manager looks it up, and it is
        // onQueryAchieve that hands honors over to it by id. The military value and the skills
        // come from the officer's part of the entry, not from the captain's own.
        _AchieveTopPlayer captain{
            .roleID = each["role_id"].toInt64(),
            .name = captainName(each["name"].text(), each["role_id"].toInt64()),
            .honor = achievements->GetHonorFromServer(each["honor_id"].toInt()),
            .vip = each["vip"].toInt(),
            .military = officer["Military"].toInt(),
            .skills = {officer["SkillID0"].toInt(), officer["SkillID1"].toInt(), officer["SkillID2"].toInt()},
        };
        // The ships are added before the captain is handed over, in the order the server lists
        // them.
        for (const Value& ship : each["ships"].list()) captain.ships.push_back(shipOfCaptain(ship));
        achievements->AddAchieveTopPlayer(captain);
    }
    for (const Value& item : answer["items"].list())
        achievements->AddChallengeAwards(AwardCommands::awardFromDict(item), item["probability"].toInt());
    // Both updates run last, when the captains and the challenge awards of this answer have been
    // handed over.
    achievements->UpdateAchieve();
    AchievementStrategy::singleton()->updateTopAchieveShipBuffer();
}

// Each row pairs a message's class and command with its handler. The lambdas capture nothing and
// reach their manager through its singleton, so they can stand beside plain functions.
constexpr MessageHandler replies[] = {
    {6, 2, onGetChallengeAwardData},
    {14, 1,
     handOver<TreasureBoxMgr, &TreasureBoxMgr::initFromServer, ObserverKind::TreasureBoxLoadFinish,
              &GameListener::eventTreasureBoxLoadFinish>},
    {14, 2, [](const Value&) { MohoMgr::singleton()->setPermitState(_MohoPermitted); }},
    {14, 3,
     handOver<MohoMgr, &MohoMgr::requestMohoDataCallback, ObserverKind::Moho,
              &GameListener::eventGetMohoDataFinish>},
    {16, 1, onDownloadLoginAward},
    {16, 2, onDownloadRechActivity},
    {16, 3, [](const Value& answer) { RechargeMgr::singleton()->rechargeAwardCre(answer); }},
    {16, 4, [](const Value& answer) { RechargeMgr::singleton()->rechargeAwardGet(answer); }},
    {16, 5, [](const Value& answer) { RechargeMgr::singleton()->queryRecharge(answer); }},
    {16, 7,
     handOver<ExchangeActivity, &ExchangeActivity::onDownloadItemsCompleted, ObserverKind::FinishLoadActivityExc,
              &GameListener::eventFinishLoadActivityExc>},
    {16, 8, onDownloadTodayActivity},
    {16, 9,
     [](const Value& answer) {
         // Only a result of 1 marks the award as taken; any other value marks it as not taken. The
         // event is the one that onDownloadLoginAward sends, so its listeners must expect it for
         // either change.
         LoginActivity::singleton()->setTakenOnServer(answer["result"].toInt() == 1);
         notify(ObserverKind::FinishLoadLoginAward, &GameListener::eventFinishLoadLoginAward);
     }},
    {18, 1, onDownloadShopGoods},
    {18, 2,
     handOver<SaleActivity, &SaleActivity::onDownloadGoodsCompleted, ObserverKind::HotSaleLoadDataFinish,
              &GameListener::eventHotSaleDataLoadFinish>},
    {19, 1, onQueryAchieve},
    {19, 2, onQueryTopTenPlayer},
    {20, 1,
     handOver<BuffSkillMgr, &BuffSkillMgr::downloadBuffDataCallback, ObserverKind::BuffSkill,
              &GameListener::eventQueryBuffRespond>},
    {25, 1, [](const Value& answer) { CVipManager::singleton()->initBaseData(answer); }},
    {30, 1, [](const Value& answer) { SailFundActivity::singleton()->readFundList(answer["list"]); }},
    {31, 1, onRespondBuyLuckNum},
    {31, 2, onQueryLastAndNewLuckNum},
};

} // namespace

// With constinit the table has to be ready before any code runs at start-up, so it does not depend
// on the order in which files set up their globals.
constinit const MessageTable shopReplies = replies;

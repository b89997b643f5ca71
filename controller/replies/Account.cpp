#include <algorithm>
#include <cstdlib>
#include <iterator>

#include "controller/AwardCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/Settings.h"
#include "foundation/ShareMgr.h"
#include "foundation/TrackMgr.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/QuotationGenerator.h"
#include "online/AchieveStatistics.h"
#include "online/CInviteCode.h"
#include "online/CVipManager.h"
#include "online/LoginActivity.h"
#include "online/PackSend.h"
#include "online/ProtectActivityMgr.h"
#include "online/ShoppingMall.h"
#include "platform/engine/Log.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Veil.h"
#include "world/MineIslandMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"

// Who the player is, what time it is, and his record.

using engine::Value;

namespace {

void onUpdateAppVersion(const Value& answer) {
    gameClock().setServerTime(answer["systime"].toInt());
    ResourceFight::singleton()->setServerCurTime(answer["systime"].toInt());
    Settings::strReViewUrl = answer["review_url"].text();
    if (answer.has("share_content")) ShareMgr::singleton()->shareText = answer["share_content"].text();

    const int32_t upgrade = answer["upgrade"].toInt();
    if (upgrade == 0) return recordDesk().beginLoadRecord();
    engine::log("Version %s is out: %s", answer["lastestversion"].text().c_str(),
                answer["upgradecontents"].text().c_str());
    notify(ObserverKind::NeedUpdate, &GameListener::eventDealNeedUpdate,
           _updataInfo{upgrade, answer["upgradeurl"].text()});
}

// What invitation codes can give, and the player's own.
void readInvitations(const Value& answer) {
    Settings::usedInvitationCode = answer["usedinvitationcode"].toBool();
    if (answer["result"].toInt() != 0) return;
    Settings::invitationCode = answer["invitationcode"].text();
    CInviteCode* code = CInviteCode::singleton();
    code->Clear();
    for (const Value& item : answer["list"].list())
        code->AddAwardColl({item["type"].text(), item["num"].toInt(), item["itemid"].toInt()});
}

// The server is full, or he plays on another device. He is told, and has to leave.
bool isRefused(const Value& answer) {
    constexpr struct {
        int32_t result;
        const char* reason;
    } refusals[] = {{-3, "STRING_20965-3"}, {-5, "STRING_LOGIN_ERROR1"}};
    const auto refusal =
        std::ranges::find(refusals, answer["result"].toInt(), [](const auto& each) { return each.result; });
    if (refusal == std::end(refusals)) return false;
    ExitMsgBox("Error", BWLocalizedString(refusal->reason));
    notify(ObserverKind::StopProcess, &GameListener::eventStopProcess);
    return true;
}

void onRequestRoleID(const Value& answer) {
    // An answer that was damaged on its way names nobody, and the launch screen asks again.
    const int64_t role = answer["role_id"].toInt64();
    if (isRefused(answer) || role <= 0) return;
    recordDesk().setLoggedIn(true);
    player().setRoleID(role);
    SaveProgress::singleton()->saveRoleIDtoPilst();
    PackSend::singleton()->introduceConnections();
    // He was asked twice, and plays already.
    if (playerDesk().getGameState() == 1) return;
    if (answer.has("update_goods_interval"))
        ShoppingMall::singleton()->setRefreshInterval(answer["update_goods_interval"].toInt());
    ResourceFight* fight = ResourceFight::singleton();
    fight->onLoadResFightInfo(answer);
    gameClock().setUpdateServerTime(answer["heartbeat_interval"].toFloat());
    fight->setServerCurTime(answer["sys_timestamp"].toInt());
    fight->onConstInit(answer);
    MineIslandMgr::singleton()->initMineAreaData(answer);
    notify(ObserverKind::BeginLoadRecord, &GameListener::eventBeginLoadRecord);
    recordDesk().syncRecord(answer["save_count"].toInt(), answer["download_save"].toBool());
    PackSend::singleton()->sendDeviceToken();
    readInvitations(answer);
    QuotationGenerator::singleton()->initWithData(answer);
    PirateShipMgr::singleton()->onConstInit(answer);
    TrackMgr::singleton()->upload();
}

// --- What he gets only once ---

// For his name on the social platform.
void onBindFacebookID(const Value& answer) {
    if (answer["result"].toInt() != 0 || !answer.has("award_type")) return;
    const _GameAward award{AwardCommands::awardStringToType(answer["award_type"].text()),
                           answer["award_id"].toUnsigned(), answer["award_number"].toInt()};
    awardDesk().gainForGood(award);
    notify({ListenerKind::Player, ListenerKind::Package, ListenerKind::HoldGoods});
    MessageBox::showOK(
        StringWithFormat(BWLocalizedString("STRING_1201"), awardDesk().iconTextWithAward(award), award.number));
    recordDesk().savePackageOnly();
}

// Gold that the server owes him, or takes back as far as he has it.
void onGoldRectify(const Value& answer) {
    GameModel* model = GameModel::singleton();
    const int64_t owed = answer["golds"].toInt(), change = std::max(owed, -model->getGold());
    if (answer["state"].toInt() != 0 || change == 0) return;
    model->ChangeGold(change > 0 ? _Add : _Sub, uint32_t(std::abs(change)));
    notify(ListenerKind::Player);
    if (answer.has("context")) {
        const std::string title = BWLocalizedString("gold") + (change > 0 ? " +" : " -");
        TipMsgBox(title + FormatNumber(std::abs(change)), answer["context"].text());
    }
    GameRecord::singleton()->saveGoldOnly(player().getRoleID());
}

void onQueryAwardGetLog(const Value& answer) {
    const bool taken = answer["vip_coin"].toInt() != 0;
    // In a level they would end with it: he gets them when he enters the game again.
    if (answer["result"].toInt() != 0 || taken || challengeDesk().isInChallenge()) return;
    CVipManager::singleton()->getMoneyEveryDay();
    notify(ListenerKind::Player);
    recordDesk().saveGoldOnly();
}

// --- The server's clock ---

void countLoginDay(int32_t now) {
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    if (BWIsSameDay(statistics->getLastLogin(), now)) return;
    statistics->setLastLogin(now);
    statistics->AccumulateLoginDays(1);
}

void onQueryServerTime(const Value& answer) {
    const int32_t before = gameClock().getServerTime(), now = answer["systemtime"].toInt();
    if (isRefused(answer) || answer["result"].toInt() != 0 || now <= 0) return;
    gameClock().setServerTime(now);
    ResourceFight* islands = ResourceFight::singleton();
    islands->setServerCurTime(now);
    // A new day brings new battles.
    islands->checkResetFightTimes(islands->getResFightTimeStamp());
    LoginActivity::singleton()->updateStatus();
    notify(ObserverKind::FinishLoadLoginAward, &GameListener::eventFinishLoadLoginAward);
    if (before != 0 && !BWIsSameDay(before, now)) {
        PackSend::singleton()->sendQueryTodayActivity();
        PackSend::singleton()->sendQueryProtectActivity();
        PackSend::singleton()->sendRequestGetAwardsLog();
        PackSend::singleton()->sendQueryLoginAwardLogToday();
    }
    countLoginDay(now);
    ProtectActivityMgr::singleton()->QueryActivityState();
}

void onServerError(const Value&) {
    Veil::singleton()->setEnable(false);
    BWHideActivityIndicator();
    MessageBox::showOK(BWLocalizedString("STRING_20965-2"), {&notices(), &GameNotices::onExitGameByServerError},
                       nullptr, BWLocalizedString("STRING_0014"));
}

constexpr MessageHandler replies[] = {
    {1, 1, onRequestRoleID},    {1, 2, onBindFacebookID},
    {1, 4, onUpdateAppVersion}, {1, 6, [](const Value&) { notices().NoticeBindSocial(true); }},
    {1, 5, onServerError},      {1, 7, onGoldRectify},
    {17, 1, onQueryServerTime}, {17, 4, onQueryAwardGetLog},
};

} // namespace

constinit const MessageTable accountReplies = replies;

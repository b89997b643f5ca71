#include "battle/BattleScene.h"
#include "controller/AwardCommands.h"
#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "online/CFloatMsg.h"
#include "online/ProtectActivityMgr.h"
#include "platform/engine/Value.h"
#include "world/RefreshFreeMode.h"

// The defence against the world boss.

using engine::Value;

namespace {

void tellScreens() { notify(ObserverKind::ProtectActivityInfo, &GameListener::eventProtectActivityInfor); }

void onDownloadProtectActivity(const Value& answer) {
    ProtectActivityMgr* manager = ProtectActivityMgr::singleton();
    manager->Clear();
    for (const Value& listed : answer["list"].list()) {
        ProtectActivityLiancourtRocks activity;
        activity.id = listed["id"].toInt();
        activity.name = listed["name"].text();
        activity.timeText = listed["time_desc"].text();
        activity.intro = listed["intro"].text();
        activity.beginTime = listed["begin_time"].toInt();
        activity.endTime = listed["end_time"].toInt();
        activity.beginMarquee = listed["begin_marquee"].text();
        activity.successMarquee = listed["success_marquee"].text();
        activity.failMarquee = listed["fail_marquee"].text();
        activity.beginFloatMsg = listed["float_msg"].text();
        for (const Value& tier : listed["awards"].list()) {
            std::vector<_GameAward>& awards = activity.awards.emplace_back();
            for (const Value& award : tier.list()) awards.push_back(AwardCommands::awardFromDict(award));
        }
        size_t level = 0;
        for (const Value& step : listed["invigorate"].list()) {
            manager->SetInvigorateData(level++, step["gold"].toInt(), step["probability"].toInt(),
                                       {step["attack"].toInt(), step["armor"].toInt(), step["durability"].toInt()});
        }
        manager->AddProtectedActivity(std::move(activity));
    }
    manager->QueryActivityState();
}

void onDownloadProtectActivityState(const Value& answer) {
    if (answer["result"].toInt() == -1) return;
    ProtectActivityMgr* manager = ProtectActivityMgr::singleton();
    ProtectActivityLiancourtRocks* activity = manager->GetActivity(answer["activity_id"].toInt());
    if (!activity) return;
    const bool opening = answer["opening"].toInt() == 1;
    const std::string& hero = answer["hero_nickname"].text();
    if (opening != activity->GetOpenState()) {
        if (opening) {
            activity->OpenActivity();
        } else {
            manager->CloseActivity(activity->id);
            const bool hasFallen = answer["hero_role_id"].toInt64() != 0;
            if (activity->isWithinReach())
                CFloatMsg::singleton()->PushFloatMsg(activity->GetEndMarquee(hero, hasFallen));
            BattleScene::singleton()->onDefendActOver();
            notices().noticeWorldBossFightFinish();
        }
        notices().NoticeFloatMessageArrived();
        tellScreens();
    }
    if (!hero.empty()) activity->heroName = hero;
}

// Asked for, or because the server remembers it.
void onInvigorate(const Value& answer) {
    ProtectActivityLiancourtRocks* activity =
        ProtectActivityMgr::singleton()->GetActivity(answer["activity_id"].toInt());
    if (answer["result"].toInt() != 0 || !activity) return;
    activity->invigorate = answer["invigorate"].toInt();
    tellScreens();
}

void onDownloadProtectActivityRank(const Value& answer) {
    ProtectActivityMgr* manager = ProtectActivityMgr::singleton();
    manager->heroes.clear();
    if (answer["result"].toInt() == 0) {
        manager->heroesTime = answer["last_time"].toInt();
        for (const Value& hero : answer["list"].list()) {
            manager->heroes.push_back({hero["rank"].toInt(), hero["name"].text(), hero["damage"].toInt()});
        }
    }
    notices().noticeDowanloadHeroFinish();
}

void onUpdateWorldbossData(const Value& answer) {
    if (answer["result"].toInt() == 0) {
        const Value& boss = answer["boss"];
        RefreshFreeMode::singleton()->getAdjustWorldBossInfo() = {
            .shipID = boss["ship_id"].toInt(),
            .maxDurable = boss["max_durability"].toInt(),
            .durable = boss["durability"].toInt(),
            .attack = boss["attack"].toInt(),
            .armor = boss["armor"].toInt(),
            .totalInvigorate = boss["total_invigorate"].toInt(),
            .invigorateLimit = boss["fuzzy_invigorate_limit"].toInt(),
        };
    }
    notify(ObserverKind::ProtectActivityInfo, &GameListener::onUpdateWorldBossData);
}

constexpr MessageHandler replies[] = {
    {21, 1, onDownloadProtectActivity},     {21, 3, onDownloadProtectActivityState}, {21, 4, onInvigorate},
    {21, 5, onDownloadProtectActivityRank}, {21, 6, onUpdateWorldbossData},          {21, 7, onInvigorate},
};

} // namespace

constinit const MessageTable defenceReplies = replies;

#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/SaveProgress.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/TextTools.h"
#include "online/CChatsManager.h"
#include "online/CFloatMsg.h"
#include "online/CLeaderRank.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"

// What captains hear and see of each other: chat, notices, leaderboards.

using engine::Value;

namespace {

bool succeeded(const Value& answer) { return answer["result"].toInt() == 0; }

// --- Chat ---

void onSendPrivateChatCallBack(const Value& answer) {
    constexpr int32_t nobodyThere = 1;
    const int32_t result = answer["result"].toInt();
    // Who writes too fast is refused as well, but his partner is still there.
    const char* text = result == 0 ? "STRING_CHAT_0012" : "CHAT_TOO_FAST";
    if (result == nobodyThere) {
        CChatsManager::singleton()->setPrivateChatUser(0, "");
        text = "STRING_CHAT_0026";
    }
    FloatMessage::showContent(BWLocalizedString(text));
}

void onDownloadWorldChats(const Value& answer) {
    if (!succeeded(answer)) return;
    CChatsManager::singleton()->initWorldChatData(answer["msg"]);
    notices().noticeDownloadChatsDataFinish();
}

void onDownloadPrivateChats(const Value& answer) {
    if (!succeeded(answer)) return;
    CChatsManager* chats = CChatsManager::singleton();
    const size_t before = chats->getPrivateChats().size();
    chats->initPrivateChatData(answer["msg"]);
    if (chats->getPrivateChats().size() != before) SaveProgress::singleton()->savePrivateChats();
    notices().noticeDownloadChatsDataFinish();
}

// --- Notices ---

void onReceiveFloatMsg(const Value& answer) {
    constexpr int32_t fromKeys = 2;
    if (succeeded(answer) && answer.has("list")) {
        CFloatMsg* news = CFloatMsg::singleton();
        news->Clear();
        for (const Value& each : answer["list"].list()) {
            const std::string& content = each["content"].text();
            if (each["type"].toInt() == fromKeys)
                news->PushForFloatMsgFromServer(content, each["name"].text(), each["param1"].text());
            else news->PushFloatMsg(content);
        }
    }
    notices().NoticeFloatMessageArrived();
}

// --- Leaderboards ---

// What each board ranks.
struct RankedValue {
    RANKETYPE board;
    const char* key;
};
constexpr RankedValue rankedValues[] = {
    {_RankeFortune, "riches"},
    {_RankeForce, "fleet_power"},
    {_RankeChallenge, "challenge_score"},
    {_RankeAdjutant, "adjutant_score"},
    {_RankeTreasure, "treasure_count"},
    {_RankeAchieve, "achievement"},
    {_RankeCompetition, "challenge_score"},
};

LEADERENTRY entryOf(const Value& entry, const char* value) {
    // Some captains are called by their numbers.
    const std::string &name = entry["name"].text(), &role = entry["role_id"].text();
    return {
        .rank = entry["rank"].toInt(),
        .name = captainName(name == role ? "" : name, entry["role_id"].toInt64()),
        .value = entry[value].toInt(),
        .shipCount = entry["fleet_ship_count"].toInt(),
        .adjutantID = entry["adjutant_id"].toInt(),
        .adjutantName = entry["adjutant_name"].text(),
    };
}

void onReceiveRankeRequest(const Value& answer) {
    const auto* known = std::ranges::find(rankedValues, answer["type"].toInt(), &RankedValue::board);
    if (known == std::end(rankedValues)) return;
    std::vector<LEADERENTRY> entries;
    for (const Value& entry : answer["list"].list()) entries.push_back(entryOf(entry, known->key));

    if (known->board == _RankeCompetition) {
        if (entries.empty()) return;
        const LEADERENTRY &own = entries.front(), &best = entries.back();
        return notices().onGetChallengeScore({best.name, best.value, own.name, own.value, own.rank});
    }
    CLeaderRank* ranks = CLeaderRank::singleton();
    ranks->SetPeopleCount(known->board, answer["count"].toInt());
    ranks->ReFreshLaskRanke(known->board);
    ranks->Clear(known->board);
    for (LEADERENTRY& entry : entries) ranks->AddRanke(known->board, std::move(entry));
    notify(ObserverKind::RankDataArrived, &GameListener::eventRankDataArrived);
}

// --- What the server wants the game to do ---

void onRespondDoScript(const Value& answer) {
    if (answer.has("string")) ScriptMgr::singleton()->doScriptString(answer["string"].text());
}

constexpr MessageHandler replies[] = {
    {11, 2, onReceiveFloatMsg},    {12, 1, onReceiveRankeRequest},  {40, 2, onSendPrivateChatCallBack},
    {40, 3, onDownloadWorldChats}, {40, 4, onDownloadPrivateChats}, {13, 1, onRespondDoScript},
};

} // namespace

constinit const MessageTable chatReplies = replies;

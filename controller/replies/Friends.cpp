#include <map>
#include <set>

#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "controller/GameNotices.h"
#include "controller/MessageTable.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/replies/ShipOfCaptain.h"
#include "foundation/FacebookController.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "foundation/Settings.h"
#include "model/Award.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/Value.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"

// Friends, and what lies in the mailbox: letters, presents, requests, mail.

using engine::Value;

namespace {

SocialInfo& social() { return *SocialInfo::singleton(); }
bool succeeded(const Value& answer) { return answer["result"].toInt() == 0; }

// Many answers only matter to the screen that shows them.
template <void (GameListener::*event)(const Value&)>
void tellScreens(const Value& answer) {
    notify(ObserverKind::Social, event, answer);
}

// --- What friends show ---

// Two of the messages write the skills' keys differently.
_visitFriend shownBy(const Value& id, const Value& shown, const char* skillKey) {
    _visitFriend record{.platformID = id.text(),
                        .honorID = shown.has("honor_id") ? shown["honor_id"].toInt() : 1,
                        .vip = shown["vip"].toInt()};
    for (const Value& ship : shown["ships"].list()) {
        if (_aPlayerShip* place = elementAt(record.ships, ship["IndexInFleet"].toInt()))
            *place = shipOfCaptain(ship);
    }
    size_t number = 0;
    for (const Value& treasure : shown["treasures"].list()) {
        if (number < record.treasures.size()) record.treasures[number++] = treasure["ID"].toUnsigned();
    }
    const Value& officer = shown["adjutant"];
    _DBAdjutant& adjutant = record.adjutant;
    adjutant.id = officer["ID"].toUnsigned();
    adjutant.name = officer["Name"].text();
    adjutant.level = officer["Lv"].toInt();
    adjutant.curExp = officer["CurExp"].toInt();
    adjutant.maxExp = officer["CurMaxExp"].toInt();
    adjutant.military = officer["Military"].toInt();
    adjutant.trade = officer["Trade"].toInt();
    adjutant.explore = officer["Explore"].toInt();
    adjutant.loyal = officer["Loyal"].toInt();
    adjutant.salary = officer["Salary"].toInt();
    adjutant.price = officer["Price"].toInt();
    for (size_t slot = 0; slot < adjutant.skills.size(); ++slot) {
        adjutant.skills[slot] = officer[skillKey + std::to_string(slot)].toInt();
    }
    return record;
}

void onVisitFriend(const Value& answer) {
    if (!succeeded(answer)) return;
    const _visitFriend shown = shownBy(answer["friend_id"], answer["visit_friend"], "SkillID");
    if (answer.has("visit_award")) {
        const _GameAward award = AwardCommands::awardFromDict(answer["visit_award"]);
        awardDesk().gainForGood(award);
        recordDesk().savePackageOnly();
        const std::string icon = awardDesk().iconTextWithAward(award);
        if (!icon.empty()) {
            MessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_1202"),
                                                icon + "x" + std::to_string(int64_t{award.number})));
        }
    }
    social().presentGiven = answer.has("present_flag");
    social().presentAskedFor = answer.has("require_flag");
    notify(ObserverKind::Social, &GameListener::receiveVisitFriend, shown);
}

void onRequestFriendsInfo(const Value& answer) {
    if (succeeded(answer) && answer.has("friends")) {
        social().ClearFriendsGameData();
        for (const Value& shown : answer["friends"].list())
            social().AddVisitFriendObj(shownBy(shown["friend_id"], shown, "SKillID"));
    }
    social().updataFriendShips();
}

// --- Who they are ---

void onQueryAllFriendsData(const Value& answer) {
    if (!succeeded(answer)) return;
    std::map<int64_t, int32_t> letters;
    for (const Value& writer : answer["leave_mc_list"].list())
        letters[writer["role_id1"].toInt64()] = writer["num"].toInt();
    std::map<std::string, int64_t> players;
    for (const Value& each : answer["friends_list"].list()) players[each["id"].text()] = each["role_id"].toInt64();
    std::set<std::string> invited;
    for (const Value& each : answer["invitee_id_list"].list()) invited.insert(each["id"].text());

    social().ClearFriends();
    for (const auto& [id, name] : FacebookController::singleton()->GetAllFriendsID()) {
        if (const int64_t* role = lookUp(players, id)) {
            const int32_t* number = lookUp(letters, *role);
            social().AddUserInfoObj({id, name, *role, number ? *number : 0});
        } else if (!invited.contains(id)) {
            social().AddNoDataUserObj({id, name});
        }
    }
    AchieveStatistics::singleton()->UpdateStatisticsMakeFriends(int32_t(social().getFriends().size()));
    notices().NoticeDownLoadFriends();
    PackSend::singleton()->sendRequestFriendsMSG(true);
    social().onFriendsData(gameClock().getServerTime());
}

void onRespondInviteFriend(const Value& answer) {
    constexpr int32_t playsAlready = -2, wasInvited = -3;
    const int32_t result = answer["result"].toInt();
    if (result == 0 && answer.has("platform_id"))
        FacebookController::singleton()->inviteFriends(answer["platform_id"].text());
    if (result == playsAlready) MessageBox::showOK(BWLocalizedString("STRING_0023"));
    if (result == wasInvited) MessageBox::showOK(BWLocalizedString("STRING_0024"));
}

// --- An invitation code ---

void welcome(const Value& items) {
    std::vector<std::pair<std::string, int32_t>> things;
    for (const Value& item : items.list()) {
        const _AwardType type = AwardCommands::awardStringToType(item["type"].text());
        const _GameAward award{type, item["itemid"].toUnsigned(), item["num"].toInt()};
        awardDesk().gainForGood(award);
        things.emplace_back(awardDesk().nameWithAward(award.type, award.subID), item["num"].toInt());
    }
    if (things.size() >= 3) {
        FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_0071"), things[0].first,
                                                   things[0].second, things[1].first, things[1].second,
                                                   things[2].first, things[2].second));
    }
    Settings::usedInvitationCode = true;
    recordDesk().savePackageOnly();
}

void onReceiveInviteCodeGetAwardMsg(const Value& answer) {
    // It is good; there is none; he has used one; it is his own.
    constexpr const char* texts[] = {"STRING_0042", "STRING_0043", "STRING_0044", "STRING_0045"};
    const int32_t result = answer["result"].toInt();
    const auto* text = elementAt(texts, -int64_t{result});
    if (!text) return;
    if (result == 0) welcome(answer["list"]);
    MessageBox::showOK(BWLocalizedString(text));
}

// --- The mailbox ---

void onRequestAllMsgNum(const Value& answer) {
    if (succeeded(answer)) notices().notifySocialReceiveMsgNum(answer);
    social().setMsgObject(answer);
}

void onLeaveMessageEnd(const Value& answer) {
    if (succeeded(answer)) AchieveStatistics::singleton()->AddStatisticsLeaveMessage();
    notify(ObserverKind::Social, &GameListener::eventLeaveMessage, answer["result"].toInt());
}

// Generous people are talked about.
void onPresentGoodsToFriends(const Value& answer) {
    if (answer.has("result") && succeeded(answer)) {
        AchieveStatistics::singleton()->AddStatisticsGiveFriends();
        playerDesk().addReputation(1);
        recordDesk().savePackageOnly();
    }
    tellScreens<&GameListener::eventGivePresent>(answer);
}

void onDemandGoodsForFriends(const Value& answer) {
    if (succeeded(answer)) AchieveStatistics::singleton()->AddStatisticsRequestFriends();
    tellScreens<&GameListener::eventRequirePresent>(answer);
}

// What lay in the deleted messages is the player's now.
template <void (GameListener::*event)(const Value&),
          bool (RecordCommands::*save)() = &RecordCommands::savePackageOnly>
void unpack(const Value& answer) {
    const Value::List& awards = answer["list"].list();
    for (const Value& award : awards) awardDesk().gainForGood(AwardCommands::awardFromDict(award));
    if (!awards.empty()) (recordDesk().*save)();
    tellScreens<event>(answer);
}

constexpr MessageHandler replies[] = {
    {2, 1, onVisitFriend},
    {2, 2, onRequestFriendsInfo},
    {2, 3, onRequestAllMsgNum},
    {2, 4, tellScreens<&GameListener::eventGetPresentList>},
    {2, 5, onPresentGoodsToFriends},
    {2, 6, onDemandGoodsForFriends},
    {2, 7, tellScreens<&GameListener::eventQueryMessage>},
    {2, 8, onLeaveMessageEnd},
    {2, 9, tellScreens<&GameListener::eventQueryPresents>},
    {2, 10, tellScreens<&GameListener::eventQueryRequires>},
    {2, 11, onQueryAllFriendsData},
    {2, 12, tellScreens<&GameListener::eventQuerySystemMessage>},
    {2, 13, tellScreens<&GameListener::eventDeleteLeaveMessage>},
    {2, 14, unpack<&GameListener::eventDeleteSystemMessage, &RecordCommands::saveRecord>},
    {2, 15, unpack<&GameListener::eventDeletePresentMessage>},
    {2, 16, tellScreens<&GameListener::eventRespondRequireMessage>},
    {2, 17, unpack<&GameListener::eventDeleteRequireMessage>},
    {2, 19, onRespondInviteFriend},
    {2, 21, onReceiveInviteCodeGetAwardMsg},
};

} // namespace

constinit const MessageTable friendReplies = replies;

/*
 * Turns shop, box, activity, buff and achievement requests into numbered messages, where the first
 * number picks a group and the second the message in it. Most methods just fill in a small JSON
 * object and send it; the helpers at the top write awards and the body that several messages
 * share. Nothing is kept here between calls, and no method waits for an answer. The recharge
 * messages serve RechargeMgr, which decides when they are due.
 */
#include "controller/AwardCommands.h"
#include "controller/GameClock.h"
#include "model/Award.h"
#include "model/GameModel.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "platform/engine/Clock.h"

// Boxes, the shop, and the activities with their awards.

namespace {

// Some questions say nothing, but not with an empty body.
const JsonText nothing{{"NULL", "NULL"}};

// Writes an award drawn from a box as a type, an id and a number. Which field holds the number
// depends on the type: a coin award of 500 becomes "coin", 0, 500, since coins and reputation have
// no id of their own.
JsonText drawnText(const _Award& award) {
    const auto text = [](const char* type, uint32_t id, int64_t number) -> JsonText {
        return {{"itemtype", type}, {"itemid", id}, {"num", number}};
    };
    switch (award.type) {
    case _AwardTypeProp:
    // Props and boxes share the word "prop"; propID alone tells them apart.
    case _AwardTypeBox: return text("prop", award.propID, award.quantity);
    case _AwardTypeCoin: return text("coin", 0, award.coin);
    case _AwardTypeReputation: return text("rep", 0, award.reputation);
    // Other types still yield an empty object, so the list has as many entries as there were
    // awards.
    default: return JsonText::written("{}");
    }
}

JsonText awardText(const _GameAward& award) {
    return {
        {"type", AwardCommands::awardTypeToString(award.type)},
        {"id", award.subID},
        {"number", int64_t{award.number}},
    };
}

// Serves both award types. The writer must take the same type as the vector holds, because Award
// is deduced from both arguments, and the order of the awards is kept.
template <class Award>
JsonText listOf(const std::vector<Award>& awards, JsonText (*write)(const Award&)) {
    std::vector<JsonText> list;
    for (const Award& award : awards) list.push_back(write(award));
    return list;
}

// The body shared by messages 3 and 4 of group 16. The activity's id goes as text, not as a
// number.
JsonText aboutActivity(int32_t activityID) {
    return {{"roleid", ownRole()}, {"activityid", std::to_string(activityID)}};
}

} // namespace

// --- Treasure boxes and award boxes ---

void PackSend::sendRequestTreasureBoxData() { send(14, 1, nothing); }
void PackSend::sendRequestMohoData() { send(14, 3, nothing); }

// goldLeft is read at the moment of sending, so it reflects goldCost only if the caller has
// already taken the gold.
void PackSend::sendOpenBoxResult(const std::vector<_Award>& awards, int32_t goldCost, int32_t count,
                                 int32_t usedItemID) {
    send(14, 2,
         {
             {"RoleID", ownRoleNumber()},
             {"UDID", UDID},
             {"timeStamp", engine::Clock::seconds()},
             {"goldCost", goldCost},
             {"useditemid", usedItemID},
             {"count", count},
             {"goldLeft", GameModel::singleton()->getGold()},
             {"awards", listOf(awards, drawnText)},
         });
}

// --- The shop, and what is offered for a time ---

void PackSend::sendQueryShopGoods() { send(18, 1, {}); }
void PackSend::sendQueryGoodsForSale() { send(18, 2, {}); }
void PackSend::sendQueryExchange() { send(16, 7, {}); }
void PackSend::sendQueryTodayActivity() { send(16, 8, {}); }

// The role comes from the caller here, not from ownRoleNumber(), and is narrowed to 32 bits.
void PackSend::sendRequestSailFund(int64_t roleID, int32_t fundType, int32_t goldReturn, int32_t returnDays) {
    send(30, 2,
         {
             {"role_id", int32_t(roleID)},
             {"fund_type", fundType},
             {"gold_return", goldReturn},
             {"return_days", returnDays},
         });
}

void PackSend::sendNumLuck(int32_t buyType, int32_t number) {
    send(31, 1, {{"buy_type", buyType}, {"buy_num", number}, {"role_id", ownRoleNumber()}});
}

void PackSend::sendQueryLastAndNewLuckNum() { send(31, 2, {{"role_id", ownRoleNumber()}}); }

// --- Awards for coming back, and for buying gold ---

void PackSend::sendQueryLoginAward() { send(16, 1, {}); }

// Levels count from 0 in the game and from 1 in this log, so level 0 is sent as 1. The time is the
// server's, by the game clock, and not engine::Clock as in the box and buff messages.
void PackSend::sendLoginAwardLog(int32_t level, const std::vector<_GameAward>& awards) {
    send(16, 6,
         {
             {"role_id", ownRoleNumber()},
             {"level", level + 1},
             {"time", std::to_string(gameClock().getServerTime())},
             // A text that holds JSON.
             {"awards", listOf(awards, awardText).text()},
         });
}

void PackSend::sendUploadGetAwardsLog(int32_t kind) {
    send(17, 5, {{"roleid", ownRoleNumber()}, {"gettype", kind}});
}

void PackSend::sendPlayerVipLogToServer(int32_t goldTotal, int32_t vipLevel) {
    send(25, 2, {{"role_id", ownRoleNumber()}, {"gold_total", goldTotal}, {"vip_level", vipLevel}});
}

void PackSend::sendActiviRechargeAward() { send(16, 2, {{"roleid", ownRole()}}); }
// Sent by RechargeMgr::CheckRecharge once enough gold has been bought; message 4 below is sent
// when the player claims the award.
void PackSend::sendCreaRechargeAward(int32_t activityID) { send(16, 3, aboutActivity(activityID)); }
void PackSend::sendDeleRechargeAward(int32_t activityID) { send(16, 4, aboutActivity(activityID)); }

// RechargeMgr::initFromServer passes the earliest begin and the latest end of the activities still
// running, in seconds.
void PackSend::sendQueryRechargeAward(int32_t begin, int32_t end) {
    send(16, 5,
         {
             {"role_id", ownRole()},
             {"begin_time", std::to_string(begin)},
             {"end_time", std::to_string(end)},
         });
}

// --- Buffs ---

void PackSend::sendQueryBuff() { send(20, 1, {}); }

void PackSend::sendBuffSkillRecord(int32_t buffID, int32_t payment, int32_t price) {
    send(20, 2,
         {
             {"buff_id", buffID},
             {"role_id", ownRoleNumber()},
             {"time_stamp", engine::Clock::seconds()},
             {"payment", payment},
             {"price", price},
         });
}

// --- Achievements ---

void PackSend::sendQueryAchieve() { send(19, 1, {}); }
void PackSend::sendQueryTopTenPlayer() { send(19, 2, {}); }

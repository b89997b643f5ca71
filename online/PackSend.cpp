#include "online/PackSend.h"

#include <algorithm>
#include <array>

#include "battle/Challenge.h"
#include "controller/GameController.h"
#include "foundation/Format.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/JsonObject.h"
#include "model/Award.h"
#include "online/Send.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/engine/UserDefaults.h"

namespace {

// How far a purchase of gold came, as the server's records name it.
constexpr std::array purchaseSteps = {"request", "success",   "failed",           "reset", "addgold", "cancel",
                                      "check",   "IPAupload", "IPAuploadFialure", "others"};

} // namespace

PackSend* PackSend::singleton() {
    static PackSend instance;
    return &instance;
}

PackSend::PackSend() : deviceID(getAndroidDeviceIDJNI()) {
    // It logs the player in: the start is enough to tell devices apart.
    engine::log(" the devices ID is :%.4s...", deviceID.c_str());
}

// --- Launch and login ---

void PackSend::sendAppVersion() {
    JsonObject message;
    message.addDictString("AppVersion", BWAppVersion());
    message.addDictInterger("ChannelPlatform", BWGetChannelType());
    send(message, 1, 4);
}

void PackSend::sendUDID() {
    JsonObject message;
    message.addDictString("deviceid", deviceID);
    message.addDictString("UDID", UDID);
    if (!userID.empty()) message.addDictString("playdeckUserID", userID);
    message.addDictInterger("device", BWGetDeviceModel());
    message.addDictString("AppVersion", BWAppVersion());
    send(message, 1, 1);
}

void PackSend::sendQueryServerTime(bool loggedIn) {
    JsonObject message;
    message.addDictString("client_time", std::to_string(engine::Clock::seconds()));
    if (loggedIn) {
        message.addDictString("roleid", ownRole());
        message.addDictString("deviceid", deviceID);
    }
    send(message, 17, 1);
}

void PackSend::sendBindSocialAccountRequest(int32_t platform, const std::string& id) {
    JsonObject message;
    message.addDictInterger("platform_type", platform);
    message.addDictString("platform_id", id);
    send(message, 1, 6);
}

void PackSend::sendQueryLoginAwardLogToday() {
    JsonObject message;
    message.addDictInterger("role_id", ownRoleNumber());
    send(message, 16, 9);
}

void PackSend::sendRequestGetAwardsLog() {
    JsonObject message;
    message.addDictInterger("roleid", ownRoleNumber());
    send(message, 17, 4);
}

// --- Friends ---

bool PackSend::sendRequestFriendsMSG(bool force) {
    const SocialInfo* social = SocialInfo::singleton();
    if (!force && social->areMessageCountsFresh()) {
        GameController::singleton()->notifySocialReceiveMsgNum(social->getMsgObject());
        return false;
    }
    JsonObject message;
    message.addDictInterger("platform_type", _PlatformFacebook);
    message.addDictString("role_id", ownRole());
    send(message, 2, 3);
    return true;
}

void PackSend::sendQueryFriendsGameData(int32_t platform,
                                        const std::vector<std::pair<std::string, std::string>>& friends) {
    JsonObject message;
    message.addDictInterger("platform_type", platform);
    message.addDictString("platform_id", SocialInfo::singleton()->getPlatformID());
    message.addDictString("role_id", ownRole());
    JsonObject list;
    list.startArray();
    for (const auto& [id, name] : friends) {
        JsonObject entry;
        entry.addDictString("id", id);
        entry.addDictString("name", name);
        list.addArrayObject(&entry);
    }
    message.addDictObject("friends_id", &list);
    send(message, 2, 11);
}

void PackSend::sendInviteFriendSucceed(int32_t platform, const std::string& platformID) {
    JsonObject message;
    message.addDictInterger("platform_type", platform);
    message.addDictString("role_id", ownRole());
    message.addDictString("platform_id", platformID);
    send(message, 2, 20);
}

void PackSend::sendSystemMessage(_PlatformType platform, int64_t toRole, const std::string& content,
                                 const _GameAward* present, int64_t fromRole) {
    JsonObject message;
    message.addDictInterger("platform_type", platform);
    if (fromRole != 0) message.addDictString("role_id1", std::to_string(fromRole));
    message.addDictString("role_id2", toRole != 0 ? std::to_string(toRole) : ownRole());
    message.addDictString("content", content);
    if (present) {
        JsonObject award;
        const std::string type = GameController::awardTypeToString(present->type);
        if (!type.empty()) award.addDictString("type", type);
        award.addDictInterger("id", int32_t(present->subID));
        award.addDictInterger("number", int32_t(present->number));
        message.addDictObject("present", &award);
    }
    send(message, 2, 18);
}

// --- Challenges ---

void PackSend::sendChallengePass(const Challenge& level) {
    JsonObject message;
    message.addDictString("RoleID", ownRole());
    message.addDictInterger("ID", int32_t(level.id));
    message.addDictInterger("Lock", level.isLocked);
    message.addDictInterger("UnlockTips", level.unlockTips);
    message.addDictInterger("Passed", level.passed);
    message.addDictInterger("Score", int32_t(level.score));
    message.addDictInterger("Level", int32_t(level.level));
    message.addDictInterger("SuccessCount", int32_t(level.successCount));
    send(message, 6, 1);
}

// --- What happens to captains elsewhere ---

void PackSend::sendFloatMsgQuery() {
    JsonObject message;
    message.addDictString("role_id", ownRole());
    send(message, 11, 2);
}

void PackSend::sendFloatMsg(const std::string& formatKey, const std::string& thingsKey) {
    send(11, 1, {{"role_id", ownRole()}, {"format_key", formatKey}, {"things_key", thingsKey}});
}

// --- Buffs ---

void PackSend::sendQueryBuff() { send(20, 1, JsonText()); }

void PackSend::sendBuffSkillRecord(int32_t buffID, int32_t payment, int32_t price) {
    send(20, 2,
         {{"buff_id", buffID},
          {"role_id", ownRoleNumber()},
          {"time_stamp", engine::Clock::seconds()},
          {"payment", payment},
          {"price", price}});
}

// --- Usage ---

void PackSend::sendTrackAction(const std::map<std::string, int32_t>& counts) {
    JsonObject message;
    message.addDictString("role_id", ownRole());
    for (const auto& [action, count] : counts) message.addDictInterger(action, count);
    send(message, 9, 1);
}

void PackSend::sendTrackPurchase(double money, int32_t gold, const std::string& order) {
    JsonObject message;
    message.addDictString("role_id", ownRole());
    message.addDictInterger("device", BWGetDeviceModel());
    message.addDictInterger("channel", BWGetChannelType());
    message.addDictDouble("money", money);
    message.addDictInterger("gold", gold);
    message.addDictString("transaction_id", order);
    send(message, 9, 2);
}

void PackSend::sendTrackConsume(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                                int32_t coin, int32_t medal) {
    JsonObject message;
    message.addDictString("role_id", ownRole());
    message.addDictString("item_type", itemType);
    message.addDictInterger("item_id", itemID);
    message.addDictInterger("gold", gold);
    message.addDictInterger("reputation", reputation);
    message.addDictInterger("coin", coin);
    message.addDictInterger("medal", medal);
    send(message, 9, 3);
}

void PackSend::sendPurchaseStepResult(int32_t step, double money, int32_t gold) {
    constexpr int32_t last = int32_t(purchaseSteps.size()) - 1;
    JsonObject message;
    message.addDictString("role_id", ownRole());
    message.addDictString("optype", purchaseSteps[size_t(step < 0 ? last : std::min(step, last))]);
    message.addDictDouble("money", money);
    message.addDictInterger("gold", gold);
    send(message, 9, 4);
}

// --- The player's record ---

void PackSend::sendGamePlayTimeMessage(int64_t seconds) {
    JsonObject message;
    message.addDictString("role_id", ownRole());
    message.addDictString("play_time", std::to_string(seconds));
    send(message, 10, 5);
}

void PackSend::sendGamePlayTimeMessage() {
    const std::string stored = engine::UserDefaults::getString("GameplayTime", "0");
    if (stored == "0") return;
    const int32_t seconds = engine::Value(stored).toInt();
    engine::log("sendGamePlayTimeMessage(%d)", seconds);
    sendGamePlayTimeMessage(seconds);
}

void PackSend::downLoadAllRecord() {
    JsonObject message;
    message.addDictString("udid", UDID);
    message.addDictString("AppVersion", BWAppVersion());
    message.addDictString("deviceid", deviceID);
    send(message, 10, 7);
}

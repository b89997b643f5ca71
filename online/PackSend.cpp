/*
 * Builds the messages about the account, the time, challenges and the use of the game, and hands
 * each to send with the pair of numbers that marks its kind. The constructor reads the device's id
 * once, and sendUDID and introduction share it. setUserID and setUDID have to come before
 * sendUDID, which sends whatever those members hold at that moment. introduction serves both the
 * time query after login and the greeting for new connections, so the two say the same. Where a
 * message makes sense only for a known player, hasRole is asked first and the call may end without
 * sending.
 */
#include "online/PackSend.h"

#include <algorithm>
#include <array>

#include "battle/Challenge.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/MessageFrame.h"
#include "online/Send.h"
#include "online/SocialInfo.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"

// Who the player is, what time it is, and how he uses the game.

namespace {

// How far a purchase of gold came, as the server's records name it.
constexpr std::array purchaseSteps = {"request", "success",   "failed",           "reset", "addgold", "cancel",
                                      "check",   "IPAupload", "IPAuploadFialure", "others"};

std::string now() { return std::to_string(engine::Clock::seconds()); }

} // namespace

// The object is built at the first call, so that is also when the device's id is fetched from
// Java.
PackSend* PackSend::singleton() {
    static PackSend instance;
    return &instance;
}

PackSend::PackSend() : deviceID(getAndroidDeviceIDJNI()) {
    // It logs the player in: the start is enough to tell devices apart.
    engine::log(" the devices ID is :%.4s...", deviceID.c_str());
}

// --- Account and time ---

void PackSend::sendAppVersion() {
    send(1, 4, {{"AppVersion", BWAppVersion()}, {"ChannelPlatform", BWGetChannelType()}});
}

void PackSend::sendUDID() {
    // An empty userID is replaced by a default JsonText, while the other members go as they are.
    send(1, 1,
         {
             {"deviceid", deviceID},
             {"UDID", UDID},
             {"playdeckUserID", userID.empty() ? JsonText() : userID},
             {"device", BWGetDeviceModel()},
             {"AppVersion", BWAppVersion()},
         });
}

JsonText PackSend::introduction() const {
    // client_time is the moment of this call, not of the sending.
    return {{"client_time", now()}, {"roleid", ownRole()}, {"deviceid", deviceID}};
}

void PackSend::sendQueryServerTime(bool loggedIn) {
    // Before the login only the time goes out, and ownRole is not even asked.
    send(17, 1, loggedIn ? introduction() : JsonText{{"client_time", now()}});
}

void PackSend::introduceConnections() const {
    // The message is packed here and left with the socket, not queued through send. It has the
    // same numbers, 17 and 1, as the time query.
    BSDAsyncSocket::singleton()->setGreeting(MessageFrame::pack(17, 1, introduction().text()));
}

void PackSend::sendDeviceToken() {
    // Nothing reaches a desktop while the game is closed.
    if (hasRole()) send(1, 3, {{"role_id", ownRole()}, {"token", ""}});
}

void PackSend::sendRequestGoldRectify() {
    if (hasRole()) send(1, 7, {{"role_id", ownRole()}});
}

void PackSend::sendBindSocialAccountRequest(int32_t platform, const std::string& id) {
    send(1, 6, {{"platform_type", platform}, {"platform_id", id}});
}

void PackSend::sendFacebookID() {
    // Unlike sendBindSocialAccountRequest, which takes platform and id from its caller, this one
    // reads them from SocialInfo and ties them to the role.
    if (!hasRole()) return;
    const SocialInfo* social = SocialInfo::singleton();
    send(1, 2,
         {
             {"platform_type", _PlatformFacebook},
             {"role_id", ownRole()},
             {"platform_id", social->getPlatformID()},
             {"platform_name", social->getPlatformName()},
         });
}

void PackSend::sendUnBindPlatform() { send(1, 8, {{"platform_type", _PlatformFacebook}, {"role_id", ownRole()}}); }

void PackSend::sendQueryLoginAwardLogToday() { send(16, 9, {{"role_id", ownRoleNumber()}}); }
// The role goes out through ownRoleNumber here, not through ownRole, and its member is spelt
// roleid where the message above has role_id. Such spellings change from message to message, so
// none should be copied from a neighbour.
void PackSend::sendRequestGetAwardsLog() { send(17, 4, {{"roleid", ownRoleNumber()}}); }

// --- Challenges ---

void PackSend::sendChallengePass(const Challenge& level) {
    // The braces in int32_t{} and int64_t{} allow only conversions that lose nothing: if a field
    // of Challenge became too wide for its message, this would no longer compile.
    send(6, 1,
         {
             {"RoleID", ownRole()},
             {"ID", level.id},
             {"Lock", int32_t{level.isLocked}},
             {"UnlockTips", int32_t{level.unlockTips}},
             {"Passed", int32_t{level.passed}},
             {"Score", int64_t{level.score}},
             {"Level", int64_t{level.level}},
             {"SuccessCount", int64_t{level.successCount}},
         });
}

void PackSend::sendRequestChallengeAwardData(int32_t levelID) { send(6, 2, {{"challengeID", levelID}}); }

// --- Usage ---

void PackSend::sendTrackAction(const std::map<std::string, int32_t>& counts) {
    JsonText message{{"role_id", ownRole()}};
    // Each action becomes a member of its own, named by the map's key and in the map's sorted
    // order, after role_id. With no counts the message still leaves, holding the role alone.
    for (const auto& [action, count] : counts) message.add(action, count);
    send(9, 1, message);
}

void PackSend::sendTrackPurchase(double money, int32_t gold, const std::string& order) {
    send(9, 2,
         {
             {"role_id", ownRole()},
             {"device", BWGetDeviceModel()},
             {"channel", BWGetChannelType()},
             {"money", money},
             {"gold", gold},
             {"transaction_id", order},
         });
}

void PackSend::sendTrackConsume(const std::string& itemType, int32_t itemID, int32_t gold, int32_t reputation,
                                int32_t coin, int32_t medal) {
    send(9, 3,
         {
             {"role_id", ownRole()},
             {"item_type", itemType},
             {"item_id", itemID},
             {"gold", gold},
             {"reputation", reputation},
             {"coin", coin},
             {"medal", medal},
         });
}

void PackSend::sendPurchaseStepResult(int32_t step, double money, int32_t gold) {
    // The last name, "others", also catches each step outside the table, so a new name belongs
    // before it and at the index that callers pass.
    constexpr int32_t last = int32_t(purchaseSteps.size()) - 1;
    // With ten names, last is 9: step 2 gives "failed", step 12 is cut to 9 and gives "others",
    // and so does step -1. The test for a negative step must come before the cast to size_t, which
    // would turn it into a huge index.
    const char* name = purchaseSteps[size_t(step < 0 ? last : std::min(step, last))];
    send(9, 4, {{"role_id", ownRole()}, {"optype", name}, {"money", money}, {"gold", gold}});
}

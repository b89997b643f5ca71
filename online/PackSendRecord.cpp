#include "controller/GameController.h"
#include "foundation/Global.h"
#include "online/PackSend.h"
#include "online/Send.h"
#include "online/SocialInfo.h"
#include "platform/engine/Log.h"
#include "platform/engine/UserDefaults.h"

// The player's record on the server.

void PackSend::sendCheckHaveRecordMessage(int32_t kind) {
    if (kind == 1 || kind == 2) send(10, kind + 2, {{"role_id", ownRole()}});
}

void PackSend::downLoadAllRecord() {
    send(10, 7, {{"udid", UDID}, {"AppVersion", BWAppVersion()}, {"deviceid", deviceID}});
}

void PackSend::downLoadAllRecordWithPlat() {
    send(10, 7,
         {
             {"udid", UDID},
             {"AppVersion", BWAppVersion()},
             {"deviceid", deviceID},
             {"platform_type", _PlatformFacebook},
             {"platform_id", SocialInfo::singleton()->getPlatformID()},
         });
}

void PackSend::sendGamePlayTimeMessage(int64_t seconds) {
    send(10, 5, {{"role_id", ownRole()}, {"play_time", std::to_string(seconds)}});
}

void PackSend::sendGamePlayTimeMessage() {
    const std::string stored = engine::UserDefaults::getString("GameplayTime", "0");
    if (stored == "0") return;
    const int32_t seconds = engine::Value(stored).toInt();
    engine::log("sendGamePlayTimeMessage(%d)", seconds);
    sendGamePlayTimeMessage(seconds);
}

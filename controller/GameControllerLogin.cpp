/*
 * Takes the player from the start of the game to the loading of his record, by handling the
 * server's answers. The answer about the app version either starts the loading or reports an
 * upgrade to the screens. initRoleID() marks the player as logged out and sends the device's id;
 * onRequestRoleID() then refuses him or marks him as logged in, stores his role and starts the
 * heartbeat. The handlers share loggedIn and serverTime with the rest of the hub.
 */
#include "controller/GameController.h"
#include "controller/SaveProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/JsonObject.h"
#include "foundation/ShareMgr.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/QuotationGenerator.h"
#include "online/PackSend.h"
#include "platform/engine/Log.h"
#include "ui/toolkit/SysSetting.h"

namespace {

// Payloads that are not JSON are read as an empty value. It is static because the caller gets a
// reference, which has to stay valid after the return.
const engine::Value& bodyOf(const engine::Object* reply) {
    static const engine::Value none;
    const auto* json = dynamic_cast<const JsonObject*>(reply);
    return json ? json->parsedDict : none;
}

} // namespace

// Ties message numbers to member functions with the hub as their target. 21023 and 21024 share one
// handler, which does not look at the number.
void GameController::hearMessages() {
    // In the order in which the messages were given their numbers.
    const struct {
        uint32_t id;
        bool (GameController::*handler)(int32_t, engine::Object*);
    } messages[] = {
        {1016, &GameController::onExitGameByDisCon},
        {21023, &GameController::NoticePlaydeckLoginComlpete},
        {21024, &GameController::NoticePlaydeckLoginComlpete},
        {257, &GameController::onRequestRoleID},
        {1025, &GameController::onUpdateAppVersion},
        {273, &GameController::onQueryServerTime},
    };
    for (const auto& message : messages) BWRegisterConsumerForMsg(this, message.handler, message.id);
}

bool GameController::NoticePlaydeckLoginComlpete(int32_t, engine::Object*) {
    // Both ids are set before the observers are told, so that requests which they send in answer
    // already go out under them.
    PackSend::singleton()->setUserID(PlaydeckUserID);
    PackSend::singleton()->setUDID(PlaydeckUUID);
    onPlaydeckLoginComplete(true);
    return true;
}

void GameController::onPlaydeckLoginComplete(bool succeeded) {
    notify(ObserverKind::PlaydeckLoginComplete, &GameListener::eventPlaydeckLoginComplete, succeeded);
}

bool GameController::onExitGameByDisCon(int32_t, engine::Object*) {
    BSDAsyncSocket::singleton()->canotConnectSysAlarm();
    return true;
}

void GameController::sendAppVersion() { PackSend::singleton()->sendAppVersion(); }

bool GameController::onUpdateAppVersion(int32_t, engine::Object* reply) {
    const engine::Value& answer = bodyOf(reply);
    // The version answer also carries the server's time, so the clock is set before the first
    // heartbeat.
    serverTime = answer["systime"].toInt();
    SysSetting::strReViewUrl = answer["review_url"].text();
    // The share text is replaced only when the server sends one; otherwise the present text stays.
    if (answer.has("share_content")) ShareMgr::singleton()->shareText = answer["share_content"].text();

    const int32_t upgrade = answer["upgrade"].toInt();
    // 0 means that no upgrade is offered, and loading begins at once. With any other value this
    // handler does not start it: the observers get the value and the address of the upgrade, and
    // what follows is up to them.
    if (upgrade == 0) {
        beginLoadRecord();
        return true;
    }
    engine::log("Version %s is out: %s", answer["lastestversion"].text().c_str(),
                answer["upgradecontents"].text().c_str());
    notify(ObserverKind::NeedUpdate, &GameListener::eventDealNeedUpdate,
           _updataInfo{upgrade, answer["upgradeurl"].text()});
    return true;
}

bool GameController::initRoleID() {
    // Cleared before the request goes out, so an earlier login does not count while the answer is
    // awaited. onRequestRoleID() sets it again.
    loggedIn = false;
    PackSend::singleton()->sendUDID();
    return true;
}

bool GameController::onRequestRoleID(int32_t, engine::Object* reply) {
    const engine::Value& answer = bodyOf(reply);
    // Answers that end the start, and what the player is told.
    const struct {
        int32_t result;
        const char* reason;
    } refusals[] = {{-3, "STRING_20965-3"}, {-5, "STRING_LOGIN_ERROR1"}};
    // Only -3 and -5 end the start here: the player sees the reason, the observers are told to
    // stop, and loggedIn stays as it was. Any other result goes on as a login below.
    for (const auto& refusal : refusals) {
        if (answer["result"].toInt() != refusal.result) continue;
        ExitMsgBox("Error", BWLocalizedString(refusal.reason));
        notify(ObserverKind::StopProcess, &GameListener::eventStopProcess);
        return true;
    }
    loggedIn = true;
    // A server in trouble names none; the player stays who he was.
    const int64_t role = answer["role_id"].toInt64();
    // Only a role above 0 replaces the player's own. It is set in the model first and then saved.
    if (Player* player = GameModel::singleton()->getPlayer(); player && role > 0) {
        player->setRoleID(role);
        SaveProgress::singleton()->saveRoleIDtoPilst();
    }
    // Starts the regular questions for the server's time. An interval below 1 becomes 60 seconds
    // there.
    setUpdateServerTime(answer["heartbeat_interval"].toFloat());
    notify(ObserverKind::BeginLoadRecord, &GameListener::eventBeginLoadRecord);
    QuotationGenerator::singleton()->initWithData(answer);
    TrackMgr::singleton()->upload();
    return true;
}

bool GameController::onQueryServerTime(int32_t, engine::Object* reply) {
    const engine::Value& answer = bodyOf(reply);
    // Only result 0 sets the clock; after any other answer the last known time stays.
    if (answer["result"].toInt() == 0) serverTime = answer["systemtime"].toInt();
    return true;
}

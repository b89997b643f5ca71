/*
 * Decides when the player's record is loaded, saved, uploaded or fetched, and leaves the work
 * itself to GameRecord and PackSend. After the login, syncRecord compares save counts and either
 * loads the local record or asks for the server's. While the game runs, updateRecord drives two
 * timers: one starts uploads, the other gives up on an answer. Answers and timeouts both end in
 * onRecordUploaded, and the screens hear of results through notify. canSaveRecord guards
 * saveRecord and uploadAllRecord, so a request at a bad moment is dropped, not queued.
 */
#include "controller/RecordCommands.h"

#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/GameRecord.h"
#include "controller/Notify.h"
#include "foundation/BSDAsyncSocket.h"
#include "model/Adventure.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/TreasureMgr.h"
#include "online/CVipManager.h"
#include "online/PackSend.h"
#include "online/SailFundActivity.h"
#include "platform/engine/UserDefaults.h"
#include "script/ScriptMgr.h"
#include "script/StoryMgr.h"
#include "script/TasklogMgr.h"
#include "world/ResourceFight.h"

namespace {

// After how many seconds the record is uploaded by itself: the server may change it, and the device remembers.
constexpr const char* uploadInterval = "AutoSaveInterval";
constexpr int32_t usualUploadInterval = 300;
// So long an upload may go unanswered.
constexpr float answerSeconds = 30;

} // namespace

RecordCommands::RecordCommands()
    : uploadTimer(float(engine::UserDefaults::getInteger(uploadInterval, usualUploadInterval))),
      answerTimer(answerSeconds) {
    // Nothing has been sent yet; a running timer would report a failed upload after 30 seconds.
    answerTimer.stop();
}

int32_t RecordCommands::startupCommunicationThread() { return BSDAsyncSocket::singleton()->startSendRecvThread(); }
bool RecordCommands::isConnectedToServer() const { return BSDAsyncSocket::singleton()->getNetWorkState(); }

// --- Login ---

void RecordCommands::sendAppVersion() { PackSend::singleton()->sendAppVersion(); }

bool RecordCommands::initRoleID() {
    // Stays false until setLoggedIn is called. The true returned below doesn't mean that the login
    // has succeeded.
    loggedIn = false;
    // Whoever he was before speaks no more.
    BSDAsyncSocket::singleton()->setGreeting({});
    PackSend::singleton()->sendUDID();
    return true;
}

void RecordCommands::waitPlaydeckLoginComplete() {
    notify(ObserverKind::WaitPlaydeckLoginComplete, &GameListener::eventWaitPlaydeckLoginComplete);
}

void RecordCommands::onPlaydeckLoginComplete(bool succeeded) {
    notify(ObserverKind::PlaydeckLoginComplete, &GameListener::eventPlaydeckLoginComplete, succeeded);
}

// --- The record on this device ---

bool RecordCommands::canSaveRecord() const {
    const GameModel* model = GameModel::singleton();
    return model->holdsOwnGame() && !ChallengeController::singleton()->getCurChallenge() &&
           !model->getAdventure()->getExcavation() && !BattleScene::singleton()->active && !battleRunning &&
           !ScriptMgr::singleton()->scriptRunning;
}

bool RecordCommands::checkRecord() const { return GameRecord::singleton()->checkGameRecord(player().getRoleID()); }

// A refusal returns without telling the listeners; a write that was tried is reported to them,
// whether it worked or not.
bool RecordCommands::saveRecord() {
    if (!canSaveRecord()) return false;
    const int32_t result = GameRecord::singleton()->saveAllGameRecord(player().getRoleID());
    notify(ObserverKind::SaveGame, &GameListener::eventLocalSaveGame, result);
    return result == recordAnswers::done;
}

bool RecordCommands::saveQuietly() {
    return GameRecord::singleton()->saveQuietly(player().getRoleID()) == recordAnswers::done;
}

// The upload doesn't depend on the local write: it is tried even when that one fails.
void RecordCommands::saveAndUploadRecord() {
    saveRecord();
    uploadAllRecord(false);
}

// --- A game begins ---

void RecordCommands::resetGameProgress() {
    ChallengeController::singleton()->clear();
    ScriptMgr::singleton()->reset();
    resetProgressForDownloadSave();
    GameModel::singleton()->restoreChallengeData();
    SailFundActivity::singleton()->clearSailFundRecordInSave();
    newGame = true;
    // Comes after resetGameData, which resetProgressForDownloadSave calls, so that the values of
    // the first day aren't cleared again.
    GameModel::singleton()->initNewGameInfo();
    CVipManager::singleton()->clearPlayerVipInfo();
}

void RecordCommands::resetProgressForDownloadSave() {
    FunctionMgr::singleton()->initState();
    StoryMgr::singleton()->clearAll();
    ScriptMgr::singleton()->resetScriptOnly();
    TasklogMgr::singleton()->clear();
    BuffSkillMgr::singleton()->clear();
    TreasureMgr::singleton()->clearAllTreasure();
    ResourceFight::singleton()->initResData();
    GameModel::singleton()->resetGameData();
}

// --- The record on the server ---

void RecordCommands::syncRecord(int32_t serverCount, bool serverInsists) {
    GameRecord* record = GameRecord::singleton();
    const int64_t roleID = player().getRoleID();
    outdated = false;
    // When the server insists, noRecord skips the local load and leads straight to the download.
    int32_t result = serverInsists ? recordAnswers::noRecord : record->loadSaveCountOnly(roleID);
    // With a count of 7 here and 5 on the server the local record is loaded; with 5 here and 7
    // there it isn't. Equal counts favour the local one, which spares a download.
    if (result == recordAnswers::done && record->getSaveCount() >= serverCount) {
        result = record->loadAllGameRecord(roleID);
        PackSend::singleton()->sendRequestGoldRectify();
        if (result == recordAnswers::done) {
            newGame = ScriptMgr::singleton()->isStoryUntold();
            return finishLoadRecord();
        }
    }
    // This one failure ends the attempt with an event of false; the others, like a count that is
    // too low, go on to the download.
    if (result == recordAnswers::noJson)
        return notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, false);
    // Takes over the server's count, so that later uploads count on from it.
    record->setSaveCount(serverCount);
    downLoadAllRecord();
}

void RecordCommands::downLoadAllRecord() { PackSend::singleton()->downLoadAllRecord(); }
void RecordCommands::downLoadAllRecordWithPlat() { PackSend::singleton()->downLoadAllRecordWithPlat(); }

void RecordCommands::finishLoadRecord() {
    ResourceFight::singleton()->onLoginDeal();
    notify(ObserverKind::FinishLoadRecord, &GameListener::eventFinishLoadRecord, true);
}

void RecordCommands::uploadAllRecord(bool reset) {
    // What isn't sent has no answer to wait for.
    if (!canSaveRecord()) return;
    PackSend::singleton()->uploadAllRecord(reset);
    GameRecord::singleton()->onUpload();
    // A second upload while one is unanswered doesn't lengthen the wait.
    if (!answerTimer.isRunning()) answerTimer.restart();
}

void RecordCommands::sendGoldOnly() {
    // It would stand in the newer record.
    if (outdated) return;
    // With gold that he has just bought, and not a word of the purchase, the server's copy would get it a second time.
    if (GameRecord::singleton()->hasToUpload()) return uploadAllRecord(false);
    PackSend::singleton()->sendGoldSave();
}

void RecordCommands::onRecordUploaded(int32_t result) {
    constexpr int32_t newerIsThere = -2;
    if (result == newerIsThere) outdated = true;
    if (result == 0) GameRecord::singleton()->onUploaded();
    answerTimer.stop();
    // Each failure makes the next wait four times as long, 30, 120, then 480 seconds, and a
    // success brings it back to 30.
    answerTimer.setInterval(result == 0 ? answerSeconds : 4 * answerTimer.getInterval());
    notify(ObserverKind::SaveGame, &GameListener::eventSaveGame, result);
}

void RecordCommands::setAutoSaveInterval(int32_t seconds) {
    uploadTimer.setInterval(float(seconds));
    uploadTimer.restart();
    engine::UserDefaults::setInteger(uploadInterval, seconds);
}

void RecordCommands::updateRecord(float dt) {
    constexpr int32_t noAnswer = 1;
    if (answerTimer.advance(dt)) onRecordUploaded(noAnswer);
    // The timer's advance stands first so that it is called during battles and scripts too; behind
    // canSaveRecord it would stand still there.
    if (uploadTimer.advance(dt) && canSaveRecord() && !outdated) {
        // The count goes up before the record is sent, since syncRecord tells by it which copy is
        // newer.
        GameRecord::singleton()->increaseSaveCount();
        uploadAllRecord(false);
    }
    GameRecord::singleton()->saveRemembered();
}

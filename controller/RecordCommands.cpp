#include "controller/RecordCommands.h"

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/GameRecord.h"
#include "controller/Notify.h"
#include "foundation/BSDAsyncSocket.h"
#include "model/Adventure.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/PackSend.h"

int32_t RecordCommands::startupCommunicationThread() { return BSDAsyncSocket::singleton()->startSendRecvThread(); }
bool RecordCommands::isConnectedToServer() const { return BSDAsyncSocket::singleton()->getNetWorkState(); }

// --- Login ---

void RecordCommands::sendAppVersion() { PackSend::singleton()->sendAppVersion(); }

bool RecordCommands::initRoleID() {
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

// --- The record ---

bool RecordCommands::canSaveRecord() const {
    const GameModel* model = GameModel::singleton();
    return model->holdsOwnGame() && !ChallengeController::singleton()->getCurChallenge() &&
           !model->getAdventure()->getExcavation() && !BattleScene::singleton()->active;
}

bool RecordCommands::saveRecord() {
    if (!canSaveRecord()) return false;
    const int32_t result = GameRecord::singleton()->saveAllGameRecord(player().getRoleID());
    notify(ObserverKind::SaveGame, &GameListener::eventLocalSaveGame, result);
    return result == 0;
}

// There is no record yet that could be sent.
void RecordCommands::uploadAllRecord(bool) {}

void RecordCommands::saveAndUploadRecord() {
    saveRecord();
    uploadAllRecord(false);
}

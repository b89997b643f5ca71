#include "controller/RecordCommands.h"

#include "controller/Notify.h"
#include "foundation/BSDAsyncSocket.h"
#include "online/PackSend.h"

int32_t RecordCommands::startupCommunicationThread() { return BSDAsyncSocket::singleton()->startSendRecvThread(); }
bool RecordCommands::isConnectedToServer() const { return BSDAsyncSocket::singleton()->getNetWorkState(); }

// --- Login ---

void RecordCommands::sendAppVersion() { PackSend::singleton()->sendAppVersion(); }

bool RecordCommands::initRoleID() {
    loggedIn = false;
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

// There is no game yet whose record could be kept.
bool RecordCommands::saveRecord() { return false; }
void RecordCommands::uploadAllRecord(bool) {}

void RecordCommands::saveAndUploadRecord() {
    saveRecord();
    uploadAllRecord(false);
}

#include "controller/GameController.h"
#include "controller/MessageTable.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "model/GameModel.h"
#include "online/PackSend.h"

// The player comes into the game, and leaves it.

using engine::Value;

namespace {

void onEnterGame(const Value&) {
    GameModel::singleton()->enterGame();
    GameController::singleton()->setGameState(1);
    PackSend::singleton()->sendActiviRechargeAward();
}

void onExitGameByDisCon(const Value&) {
    GameController::singleton()->setGameState(0);
    BSDAsyncSocket::singleton()->canotConnectSysAlarm();
}

// The platform says who he is, now or since long.
void onPlaydeckLogin(const Value&) {
    PackSend::singleton()->setUserID(PlaydeckUserID);
    PackSend::singleton()->setUDID(PlaydeckUUID);
    GameController::singleton()->onPlaydeckLoginComplete(true);
}

constexpr MessageHandler events[] = {
    {messageEnterGame, onEnterGame},
    {messageExitGameByDisCon, onExitGameByDisCon},
    {messagePlaydeckHasLoginOn, onPlaydeckLogin},
    {messagePlaydeckLoginComplete, onPlaydeckLogin},
};

} // namespace

constinit const MessageTable comingAndGoing = events;

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "controller/GameRecord.h"
#include "controller/MessageTable.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CChatsManager.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"

// The player comes into the game, and leaves it.

using engine::Value;

namespace {

void onEnterGame(const Value&) {
    GameModel::singleton()->enterGame();
    GameController::singleton()->setGameState(1);
    PackSend::singleton()->sendActiviRechargeAward();
}

// --- One way out, whatever ends the game ---

void saveOnTheWayOut(bool upload) {
    GameController* controller = GameController::singleton();
    ResourceFight* contest = ResourceFight::singleton();
    // What the mine waters close is open in the record.
    const bool isAmongMines = PirateShipMgr::singleton()->getMode() == _gameModeMine;
    if (isAmongMines) contest->dealFunctionOutResFight();
    controller->saveRecord();
    if (upload) controller->uploadAllRecord(false);
    if (isAmongMines) contest->dealFunctionInResFight();
}

// A battle, a dig or a challenge was on. Nobody has won it: the game is again as it was saved last.
void abandon() {
    GameController::singleton()->setBattleRunning(false);
    BattleScene::singleton()->reset();
    ChallengeController* levels = ChallengeController::singleton();
    levels->inChallengeSession = false;
    // Under no number it is given up, and fetches the real game back.
    if (levels->getCurChallenge()) return levels->exitChallenge(0);
    GameRecord::singleton()->loadAllGameRecord(player().getRoleID());
}

void leaveGame(bool upload) {
    GameController* controller = GameController::singleton();
    if (controller->getGameState() != 1) return;
    if (controller->canSaveRecord()) saveOnTheWayOut(upload);
    else abandon();
    RechargeMgr::singleton()->CleanRecharge();
    controller->setGameState(0);
    NpcMgr::singleton()->clear();
    CChatsManager::singleton()->setCanRequest(false, _ChatWorld);
}

void onExitGame(const Value&) { leaveGame(true); }
void onExitGameByDevice(const Value&) { leaveGame(false); }
void onExitGameByDisCon(const Value&) {
    leaveGame(false);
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
    {messageExitGame, onExitGame},
    {messageExitGameByDisCon, onExitGameByDisCon},
    {messageExitGameByDevice, onExitGameByDevice},
    {messagePlaydeckHasLoginOn, onPlaydeckLogin},
    {messagePlaydeckLoginComplete, onPlaydeckLogin},
};

} // namespace

constinit const MessageTable comingAndGoing = events;

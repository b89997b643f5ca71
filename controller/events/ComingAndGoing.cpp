#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/ChallengeCommands.h"
#include "controller/CityCommands.h"
#include "controller/EventText.h"
#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/LoadProgress.h"
#include "controller/MessageTable.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "foundation/FacebookController.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CChatsManager.h"
#include "online/CFloatMsg.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"
#include "ui/toolkit/MessageBox.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"

// The player comes into the game, and leaves it.

using engine::Value;

namespace {

// Some come for a level, whose number stands there.
void onEnterGame(const Value& content) {
    const uint32_t level = EventText(content).id();
    if (level != 0) cityDesk().returnToPort();
    GameModel::singleton()->enterGame();
    if (recordDesk().isNewGame()) {
        GameView::singleton()->showStory();
        notices().SetNextDayNotice();
    } else if (level != 0) {
        GameView::singleton()->enterChallengeInitLayer(level);
    } else {
        GameView::singleton()->continueGame();
    }
    recordDesk().setNewGame(false);
    PirateShipMgr::singleton()->refreshPirates();
    playerDesk().setGameState(1);
    challengeDesk().sendWaitingPrize();
    CFloatMsg::singleton()->Clear();
    if (FacebookController* platform = FacebookController::singleton();
        platform->IsBindPlatform() && !platform->haveDownloadMyInfo()) {
        platform->RequestMyPlatform();
    }
    if (!BuffSkillMgr::singleton()->isListReceived()) BuffSkillMgr::singleton()->downloadBuffData();
    // Not when he leaves: an award may be on its way.
    RechargeMgr::singleton()->CleanRecharge();
    PackSend::singleton()->sendActiviRechargeAward();
    LoadProgress::singleton()->loadPrivateChats();
}

// --- One way out, whatever ends the game ---

// A battle, a dig, a challenge or a script was on. Nobody has ended it: the game is again as it was saved last.
void abandon() {
    recordDesk().setBattleRunning(false);
    BattleScene::singleton()->reset();
    ChallengeController* levels = ChallengeController::singleton();
    levels->inChallengeSession = false;
    // Under no number it is given up, and fetches the real game back.
    if (levels->getCurChallenge()) return levels->exitChallenge(0);
    GameRecord::singleton()->loadAllGameRecord(player().getRoleID());
}

void leaveGame(bool upload) {
    if (playerDesk().getGameState() != 1) return;
    if (!recordDesk().canSaveRecord()) abandon();
    else if (upload) recordDesk().saveAndUploadRecord();
    else recordDesk().saveRecord();
    ScriptMgr::singleton()->leaveGame();
    GameView::singleton()->exitGame();
    playerDesk().setGameState(0);
    NpcMgr::singleton()->clear();
    CChatsManager::singleton()->setCanRequest(false, _ChatWorld);
}

void onExitGame(const Value&) { leaveGame(true); }
void onExitGameByDevice(const Value&) { leaveGame(false); }
void onExitGameByDisCon(const Value&) {
    // The launch screen says by itself that nobody answers.
    if (playerDesk().getGameState() != 1) return;
    leaveGame(false);
    BSDAsyncSocket::singleton()->canotConnectSysAlarm();
}

void onCanotConnect(const Value&) { MessageBox::showOK(BWLocalizedString("STRING_2096")); }

// Once, and only where there is something to review.
void onAppStoreEvaluate(const Value&) {
    if (Settings::strReViewUrl.empty() || player().getAppStoreEvaluate() == 0) return;
    MessageBox::showFree(BWLocalizedString("STRING_0028"), BWLocalizedString("STRING_0029"),
                         BWLocalizedString("STRING_0030"), {&notices(), &GameNotices::GoAppStoreEvaluate},
                         {&notices(), &GameNotices::CancelAppstoreEvaluate});
}

// The platform says who he is, now or since long.
void onPlaydeckLogin(const Value&) {
    PackSend::singleton()->setUserID(PlaydeckUserID);
    PackSend::singleton()->setUDID(PlaydeckUUID);
    recordDesk().onPlaydeckLoginComplete(true);
}

constexpr MessageHandler events[] = {
    {messageEnterGame, onEnterGame},
    {messageExitGame, onExitGame},
    {messageExitGameByDisCon, onExitGameByDisCon},
    {messageExitGameByDevice, onExitGameByDevice},
    {messageCanotConnect, onCanotConnect},
    {messageAppStoreEvaluate, onAppStoreEvaluate},
    {messagePlaydeckHasLoginOn, onPlaydeckLogin},
    {messagePlaydeckLoginComplete, onPlaydeckLogin},
};

} // namespace

constinit const MessageTable comingAndGoing = events;

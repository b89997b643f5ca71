/*
 * Turns events from sailing, officers, battles, the server and the social side into calls on the
 * registered screens. Control comes in through a method named after the event, and notify hands it
 * to the observers of one kind, with a record or number where the event has one. Where an event
 * also has work to do, such as setting map tiles, removing battle marks, paying a reward or
 * sending to the server, that work stands beside the notice, and its place before or after it
 * matters. Apart from the stored challenge score, the methods shown here keep no state in the
 * controller itself.
 */
#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/Challenge.h"
#include "controller/GameController.h"
#include "controller/Notify.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"
#include "foundation/Settings.h"
#include "world/SceneMap.h"

// What the rooms below announce to the screens.

// --- What happens at sea ---

void GameController::eventSeasonChanged(uint32_t season) {
    notify(ObserverKind::Time, &GameListener::eventSeasonChanged, season);
}

void GameController::onMyPlayerAutoSailOver() { notify(ObserverKind::Sail, &GameListener::eventOnAutoSailOver); }

void GameController::encounterPirate(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, slot);
}

void GameController::encounterBoss(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventEncounterBoss, slot);
}

void GameController::pirateShipRefreshTips() { notify(ObserverKind::Sail, &GameListener::eventRefreshPirateShip); }

void GameController::sailIntoPortDistance(uint32_t cityID) {
    notify(ObserverKind::Sail, &GameListener::eventInCityPortDistance, cityID);
}

void GameController::enterMapEntry(uint32_t mapID, engine::Point appear) {
    // The record is a temporary made for this call, so a screen that needs the map or the point
    // later must copy them.
    notify(ObserverKind::Sail, &GameListener::eventInMapEntry, _GameMapEntry{mapID, appear});
}

void GameController::eventAddSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventAddSeaEvent, slot);
}

void GameController::eventRemoveSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventRemoveSeaEvent, slot);
}

void GameController::ShowMinePort(uint32_t cityID) {
    notify(ObserverKind::Sail, &GameListener::eventShowMinePort, cityID);
    // The tiles are set after the notice, so an observer that looks at the map while handling the
    // event still finds it without this change.
    GameModel::singleton()->getSceneMap()->setTilesForMinePort(cityID);
}

// Mine states have a kind of their own, so a screen registered only for Sail does not hear them.
void GameController::updateIslandState(int32_t mineID) {
    notify(ObserverKind::MineIslandUpdateState, &GameListener::eventMineStateUpdate, mineID);
}

void GameController::excavationCountdown(int32_t seconds) {
    // Whole seconds travel on the same kind as the per-frame countdowns, but through their own
    // method, so the two cannot be mixed up.
    notify(ObserverKind::Countdown, &GameListener::eventExcavationCountdown, seconds);
}

// --- Officers ---

void GameController::gameAdjutantDealSalary(const _GameAdjutantPaySalary& payment) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantDealSalary, payment);
}

void GameController::gameAdjutantLevelUp(const _GameAdjutantLevelUp& rise) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantLevelUp, rise);
    // The screens hear of every rise, but one gained in a challenge stays out of the player's
    // statistics.
    if (!isInChallenge()) AchieveStatistics::singleton()->AddStatisticsAdjutantLevel(rise.level);
}

void GameController::addAdjutantExperience(const _GameAdjutantAddExp& gain) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantAddExperience, gain);
}

void GameController::eventTargetChanged(int32_t skillSlot) {
    notify(ObserverKind::SkillLayer, &GameListener::eventTargetSkillIndexChanged, skillSlot);
}

// --- Battles and challenges ---

void GameController::NoticeAttackInfo(const _BattleInfo& info) {
    notify(ObserverKind::Battle, &GameListener::eventBattleSceneInfo, info);
}

void GameController::NoticeAttackEffect(const _AttackEffect& effect) {
    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult, effect);
}

void GameController::onMilitarySkillOver(const _skillUse& use) {
    // Must stay ahead of the early return below: skill 1005 leaves the method in the loop, and its
    // marks would remain on the foes if they were removed after it.
    BattleScene::singleton()->unmarkFoes(_CampType(use.camp), int32_t(use.skillID));
    // Repairs and reinforcements are over at once, and the player has seen them.
    for (const uint32_t instant : {1005u, 1006u, 1022u}) {
        if (use.skillID == instant) return;
    }
    // Reached only by skills outside the list above, so a screen must not count on this event for
    // each skill used.
    notify(ObserverKind::Adjutant, &GameListener::eventMilitarySkillOver, use);
}

void GameController::notifySkillCountDown(const _updateSkillCountDownInfo& info) {
    // Tiny remainders are dropped: 0.02 is sent, 0.005 is not. The last value a screen gets is
    // therefore still above zero.
    if (info.seconds > 0.01f) notify(ObserverKind::Battle, &GameListener::updateSkillCountDownInfo, info);
}

void GameController::challenge_15_tips(const _Challenge15_tips& tips) {
    notify(ObserverKind::Challenge, &GameListener::eventChallenge15Tips, tips);
}

void GameController::eventAccumulationWine(int32_t total) {
    notify(ObserverKind::Challenge, &GameListener::eventAccumulationWine, total);
}

void GameController::onGetChallengeScore(const _GCChallengeInfo& score) {
    // The member has to hold the new score before the listeners are told, since the notice passes
    // none along.
    challengeScore = score;
    notify(ListenerKind::GCChallengeInfo);
}

void GameController::noticeWorldBossFightFinish() {
    notify(ObserverKind::Battle, &GameListener::worldBossFightFinish);
}

void GameController::noticeDowanloadHeroFinish() {
    notify(ObserverKind::Battle, &GameListener::onDowonloadHeroFinish);
}

// --- What comes from outside ---

void GameController::NoticeFloatMessageArrived() {
    notify(ObserverKind::FloatMessageArrived, &GameListener::eventFloatMessageArrived);
}

// Goes out as a posted message and not through notify, so being registered as an observer does not
// bring it.
void GameController::NoticeAppStoreEvaluate() { BWPostMessage(messageAppStoreEvaluate); }

void GameController::GoAppStoreEvaluate() {
    BWOpenURL(Settings::strReViewUrl);
    // Coins, reputation and the flag are all changed before the one Player notice, so the screens
    // show the complete result in a single update.
    player().addCoins(10'000);
    player().addReputation(50);
    player().setAppStoreEvaluate(0);
    notify(ListenerKind::Player);
    FloatMessage::showContent(BWLocalizedString("STRING_0031"));
}

void GameController::onExitGameByServerError() { ExitGameJNI(); }

void GameController::NoticeRechargeUpdate() {
    notify(ObserverKind::RechargeUpdate, &GameListener::eventRechargeUpdate);
}

void GameController::NoticeRechargeAward(const _rechargeData& award) {
    notify(ObserverKind::RechargeAward, &GameListener::eventGetRechAward, award);
}

void GameController::NoticeTreasureStorageListSize() {
    notify(ObserverKind::TreasureStorage, &GameListener::dealwithTheNoticeofTreasureSotrageSize);
}

void GameController::NoticeDownLoadTreasureStorage() {
    notify(ObserverKind::TreasureStorage, &GameListener::dealwithTreasureStorageList);
}

void GameController::NoticeDownLoadSwapList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithSwapTreasureList);
}

void GameController::NoticDownLoadMySwapTreasureList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithMyTreasureSwapList);
}

void GameController::NoticDownLoadSwapTreasureLeftList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithTreasureLeftList);
}

void GameController::NoticeUpdateTreasureExchange() {
    notify(ObserverKind::ExchangeTreasure, &GameListener::UpdateTreasureExchange);
}

void GameController::NoticMyTreasureUpdate() {
    notify(ObserverKind::SellTreasure, &GameListener::UpdateMyTreasure);
}

// Sent as two events in a fixed order: a screen that overrides both handles the login first and
// the binding after it.
void GameController::NoticeLoginFacebook() {
    notify(ObserverKind::Social, &GameListener::dealwithLoginFacebook);
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
}

void GameController::NoticeInviteFriendSucceed(const std::string& text) {
    // An empty text stops everything: no message to the server, no count, no script call and no
    // notice.
    if (text.empty()) return;
    PackSend::singleton()->sendInviteFriendSucceed(1, text);
    AchieveStatistics::singleton()->AddStatisticsInviteFriends();
    ScriptMgr::singleton()->onInviteFriend();
    // The screens come last, so by the time they react the invitation has been sent, counted and
    // given to the script.
    notify(ObserverKind::Social, &GameListener::dealwithInviteFriendSucceed, text);
}

void GameController::NoticeBackFacebookID() { notify(ObserverKind::Social, &GameListener::dealwithBackFacebookID); }
void GameController::NoticeShowMyNickName() { notify(ObserverKind::Social, &GameListener::showMyNickName); }

void GameController::NoticeBindSocial(bool bound) {
    notify(ObserverKind::Social, &GameListener::eventBindSocailIdReq, bound);
}

void GameController::NoticeDealWithFriends() { notify(ObserverKind::Social, &GameListener::dealwithFriensInfo); }

void GameController::NoticeDownLoadFriends() {
    // The screens are told before the request below is sent, so this notice cannot yet contain its
    // answer.
    NoticeDealWithFriends();
    PackSend::singleton()->sendRandFrends();
}

void GameController::notifySocialReceiveMsgNum(const engine::Value& counts) {
    // The value is passed on unopened, so its layout is a matter between the sender and the
    // screens that read it.
    notify(ObserverKind::Social, &GameListener::receiveMsgNum, counts);
}

void GameController::NoticeDownLoadHeadImage(const std::string& id) {
    notify(ObserverKind::Social, &GameListener::dealwithHeadImage, id);
}

void GameController::noticeDownloadChatsDataFinish() {
    notify(ObserverKind::ChatSystem, &GameListener::eventDownloadChatsDataFinish);
}

// The score has a kind separate from Achieve, so a screen that wants both must register twice.
void GameController::updateAchieveScore() {
    notify(ObserverKind::AchieveScore, &GameListener::eventUpdateAchieveScore);
}

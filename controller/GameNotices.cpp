/*
 * Turns what happens at sea, in battle and on the server's side into calls on the listening
 * screens. Most methods hand one listener method and its argument to notify(), with an
 * ObserverKind that chooses who hears it. Those with a ListenerKind pass no value, so the state
 * they tell of must be set before the notice. A few do other work beside the telling, such as
 * rewards, statistics, server requests or map tiles. The object itself holds just the last
 * challenge score and the flag about the world boss.
 */
#include "controller/GameNotices.h"

#include "battle/BattleNotices.h"
#include "battle/BattleScene.h"
#include "battle/Challenge.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/Notify.h"
#include "controller/RivalMessage.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Held.h"
#include "foundation/JavaCalls.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Skills.h"
#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "online/RechargeMgr.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Value.h"
#include "script/ScriptMgr.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/SceneMap.h"

// --- What happens at sea ---

void GameNotices::eventSeasonChanged(uint32_t season) {
    notify(ObserverKind::Time, &GameListener::eventSeasonChanged, season);
}

void GameNotices::onMyPlayerAutoSailOver() { notify(ObserverKind::Sail, &GameListener::eventOnAutoSailOver); }

void GameNotices::encounterPirate(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventEncounterPirate, slot);
}

void GameNotices::encounterBoss(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventEncounterBoss, slot);
}

void GameNotices::pirateShipRefreshTips() { notify(ObserverKind::Sail, &GameListener::eventRefreshPirateShip); }

void GameNotices::sailIntoPortDistance(uint32_t cityID) {
    notify(ObserverKind::Sail, &GameListener::eventInCityPortDistance, cityID);
}

void GameNotices::enterMapEntry(uint32_t mapID, engine::Point appear) {
    notify(ObserverKind::Sail, &GameListener::eventInMapEntry, _GameMapEntry{mapID, appear});
}

void GameNotices::eventAddSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventAddSeaEvent, slot);
}

void GameNotices::eventRemoveSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventRemoveSeaEvent, slot);
}

void GameNotices::ShowMinePort(uint32_t cityID) {
    notify(ObserverKind::Sail, &GameListener::eventShowMinePort, cityID);
    // The map's tiles are set by a direct call, after the notice to the listeners; both get the
    // same city.
    GameModel::singleton()->getSceneMap()->setTilesForMinePort(cityID);
}

void GameNotices::updateIslandState(int32_t mineID) {
    notify(ObserverKind::MineIslandUpdateState, &GameListener::eventMineStateUpdate, mineID);
}

void GameNotices::excavationCountdown(int32_t seconds) {
    notify(ObserverKind::Countdown, &GameListener::eventExcavationCountdown, seconds);
}

// --- Officers ---

void GameNotices::gameAdjutantDealSalary(const _GameAdjutantPaySalary& payment) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantDealSalary, payment);
}

void GameNotices::gameAdjutantLevelUp(const _GameAdjutantLevelUp& rise) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantLevelUp, rise);
    // The screens hear of the new level in either case, but one gained in a challenge stays out of
    // the achievements, since a challenge is a game apart from the player's own.
    if (!challengeDesk().isInChallenge()) AchieveStatistics::singleton()->AddStatisticsAdjutantLevel(rise.level);
}

void GameNotices::addAdjutantExperience(const _GameAdjutantAddExp& gain) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantAddExperience, gain);
}

void GameNotices::eventTargetChanged(int32_t skillSlot) {
    notify(ObserverKind::SkillLayer, &GameListener::eventTargetSkillIndexChanged, skillSlot);
}

// --- Battles and challenges ---

void GameNotices::NoticeAttackInfo(const _BattleInfo& info) {
    notify(ObserverKind::Battle, &GameListener::eventBattleSceneInfo, info);
}

void GameNotices::NoticeAttackEffect(const _AttackEffect& effect) {
    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult, effect);
}

void GameNotices::enemyUseMilitarySkill(const _skillUse& use) {
    // What the enemy does goes to the Adjutant observers, not to those of Battle.
    // onMilitarySkillOver uses the same kind, so whoever hears of the start of a skill can hear of
    // its end, too.
    notify(ObserverKind::Adjutant, &GameListener::eventEnmemyUseMilitarySkill, use);
}

void GameNotices::onMilitarySkillOver(const _skillUse& use) {
    // Stands before the early return below, so that the marks on the foes are taken off for the
    // instant skills as well.
    BattleScene::singleton()->unmarkFoes(_CampType(use.camp), int32_t(use.skillID));
    // Repairs and reinforcements are over at once, and the player has seen them.
    for (const uint32_t instant : {skills::repair, skills::enlist, skills::greatRepair}) {
        // For these three no listener hears of an end; a further skill that works at once belongs
        // in this list.
        if (use.skillID == instant) return;
    }
    notify(ObserverKind::Adjutant, &GameListener::eventMilitarySkillOver, use);
}

void GameNotices::notifySkillCountDown(const _updateSkillCountDownInfo& info) {
    // Times of about a hundredth of a second or less are dropped: 0.5 is passed on, 0.005 and 0
    // are not. A listener therefore can't wait for a zero to learn that a countdown is over.
    if (info.seconds > 0.01f) notify(ObserverKind::Battle, &GameListener::updateSkillCountDownInfo, info);
}

void GameNotices::challenge_15_tips(const _Challenge15_tips& tips) {
    notify(ObserverKind::Challenge, &GameListener::eventChallenge15Tips, tips);
}

void GameNotices::eventAccumulationWine(int32_t total) {
    notify(ObserverKind::Challenge, &GameListener::eventAccumulationWine, total);
}

void GameNotices::eventGameCenterOtherData(const _Message& message) {
    // Shares its kind with eventGameCenterSelf, so both reach the same observers, who tell them
    // apart by the method called.
    notify(ObserverKind::GameCenterSelf, &GameListener::eventInviteGameMessage, message);
}

void GameNotices::eventGameCenterSelf(const MessageInSelf& message) {
    notify(ObserverKind::GameCenterSelf, &GameListener::eventGameCenterInSelf, message);
}

void GameNotices::onGetChallengeScore(const _GCChallengeInfo& score) {
    // Kept before the notice, which carries no score: ListenerRegistry reads it back through
    // gameGCChallengeInfo(). A listener that is added later gets the last score in the same way.
    challengeScore = score;
    notify(ListenerKind::GCChallengeInfo);
}

void GameNotices::noticeWorldBossFightFinish() {
    notify(ObserverKind::Battle, &GameListener::worldBossFightFinish);
}

void GameNotices::noticeDowanloadHeroFinish() {
    notify(ObserverKind::Battle, &GameListener::onDowonloadHeroFinish);
}

// --- What comes from outside ---

void GameNotices::beginConnectServer() {
    notify(ObserverKind::BeginConnectServer, &GameListener::eventBeginConnectServer);
}

void GameNotices::NoticeFloatMessageArrived() {
    notify(ObserverKind::FloatMessageArrived, &GameListener::eventFloatMessageArrived);
}

void GameNotices::NoticeAppStoreEvaluate() { BWPostMessage(messageAppStoreEvaluate); }

void GameNotices::GoAppStoreEvaluate() {
    GoAppStoreevaluateJNI();
    player().addCoins(10'000);
    player().addReputation(50);
    player().setAppStoreEvaluate(0);
    // Coins and reputation are changed before this, so the listeners are told of a player who
    // already has them.
    notify(ListenerKind::Player);
    FloatMessage::showContent(BWLocalizedString("STRING_0031"));
}

// What is stored is the present time in seconds, not the time when he is to be asked; whoever
// reads it has to add the wait himself.
void GameNotices::SetNextDayNotice() { player().setAppStoreEvaluate(heldInt32(engine::Clock::seconds())); }

void GameNotices::onExitGameByServerError() { ExitGameJNI(); }

void GameNotices::NoticeRechargeUpdate() {
    notify(ObserverKind::RechargeUpdate, &GameListener::eventRechargeUpdate);
}

void GameNotices::NoticeRechargeAward(const _rechargeData& award) {
    // Refusals go the same way as awards, so a listener has to look at the id before it shows
    // anything as won.
    notify(ObserverKind::RechargeAward, &GameListener::eventGetRechAward, award);
}

void GameNotices::NoticeTreasureStorageListSize() {
    notify(ObserverKind::TreasureStorage, &GameListener::dealwithTheNoticeofTreasureSotrageSize);
}

void GameNotices::NoticeDownLoadTreasureStorage() {
    notify(ObserverKind::TreasureStorage, &GameListener::dealwithTreasureStorageList);
}

void GameNotices::NoticeDownLoadSwapList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithSwapTreasureList);
}

void GameNotices::NoticDownLoadMySwapTreasureList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithMyTreasureSwapList);
}

void GameNotices::NoticDownLoadSwapTreasureLeftList() {
    notify(ObserverKind::SwapTreasure, &GameListener::dealwithTreasureLeftList);
}

void GameNotices::NoticeUpdateTreasureExchange() {
    notify(ObserverKind::ExchangeTreasure, &GameListener::UpdateTreasureExchange);
}

void GameNotices::NoticMyTreasureUpdate() { notify(ObserverKind::SellTreasure, &GameListener::UpdateMyTreasure); }

void GameNotices::NoticeLoginFacebook() {
    notify(ObserverKind::Social, &GameListener::dealwithLoginFacebook);
    // Follows the login notice at once and goes to the same observers, so a screen that acts on
    // both has to bear two calls for one login.
    notify(ObserverKind::Social, &GameListener::eventAfterBindPlatform);
}

void GameNotices::NoticeInviteFriendSucceed(const std::string& text) {
    // Without a text nothing at all happens: no message to the server, no count for the
    // achievement, no script, no notice.
    if (text.empty()) return;
    PackSend::singleton()->sendInviteFriendSucceed(1, text);
    AchieveStatistics::singleton()->AddStatisticsInviteFriends();
    ScriptMgr::singleton()->onInviteFriend();
    notify(ObserverKind::Social, &GameListener::dealwithInviteFriendSucceed, text);
}

void GameNotices::NoticeBackFacebookID() { notify(ObserverKind::Social, &GameListener::dealwithBackFacebookID); }
void GameNotices::NoticeShowMyNickName() { notify(ObserverKind::Social, &GameListener::showMyNickName); }

void GameNotices::NoticeBindSocial(bool bound) {
    notify(ObserverKind::Social, &GameListener::eventBindSocailIdReq, bound);
}

void GameNotices::NoticeDealWithFriends() { notify(ObserverKind::Social, &GameListener::dealwithFriensInfo); }

void GameNotices::NoticeDownLoadFriends() {
    // The screens are told before the request goes out, so they don't wait for its answer.
    NoticeDealWithFriends();
    PackSend::singleton()->sendRandFrends();
}

void GameNotices::notifySocialReceiveMsgNum(const engine::Value& counts) {
    notify(ObserverKind::Social, &GameListener::receiveMsgNum, counts);
}

void GameNotices::NoticeDownLoadHeadImage(const std::string& id) {
    notify(ObserverKind::Social, &GameListener::dealwithHeadImage, id);
}

void GameNotices::noticeDownloadChatsDataFinish() {
    notify(ObserverKind::ChatSystem, &GameListener::eventDownloadChatsDataFinish);
}

void GameNotices::updateAchieveScore() {
    notify(ObserverKind::AchieveScore, &GameListener::eventUpdateAchieveScore);
}

/*
 * Passes on what happens in the model to the screens, mostly as a single notify that pairs an
 * observer kind with the GameListener method to call. A screen therefore hears an event only if it
 * is registered for that kind and overrides that method. A few calls do more than pass on: a level
 * rise also feeds the statistics, a score is stored before it is announced, and some skill events
 * are held back. Questions about the current challenge are answered from ChallengeController, so
 * no copy of its state is kept here.
 */
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "foundation/Global.h"
#include "online/AchieveStatistics.h"
#include "ui/toolkit/FloatMessage.h"

// What the model announces, and what it asks.

void GameController::eventSeasonChanged(uint32_t season) {
    notify(ObserverKind::Time, &GameListener::eventSeasonChanged, season);
}

void GameController::ShowMinePort(uint32_t cityID) {
    notify(ObserverKind::Sail, &GameListener::eventShowMinePort, cityID);
}

void GameController::gameAdjutantDealSalary(const _GameAdjutantPaySalary& payment) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantDealSalary, payment);
}

void GameController::gameAdjutantLevelUp(const _GameAdjutantLevelUp& rise) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantLevelUp, rise);
    // A rise during a challenge is still shown to the observers above, but it does not count in
    // the statistics.
    if (!isInChallenge()) AchieveStatistics::singleton()->AddStatisticsAdjutantLevel(rise.level);
}

void GameController::addAdjutantExperience(const _GameAdjutantAddExp& gain) {
    notify(ObserverKind::Adjutant, &GameListener::eventAdjutantAddExperience, gain);
}

void GameController::eventTargetChanged(int32_t skillSlot) {
    notify(ObserverKind::SkillLayer, &GameListener::eventTargetSkillIndexChanged, skillSlot);
}

void GameController::onMilitarySkillOver(const _skillUse& use) {
    // Repairs and reinforcements are over at once, and the player has seen them.
    for (const uint32_t instant : {1005u, 1006u, 1022u})
        if (use.skillID == instant) return;
    // Skill 1005 has already returned in the loop, while 1007 matches none of the three numbers
    // and is announced.
    notify(ObserverKind::Adjutant, &GameListener::eventMilitarySkillOver, use);
}

void GameController::notifySkillCountDown(const _updateSkillCountDownInfo& info) {
    // A remainder of 0.5 goes out, but 0.01 or 0 does not, so an observer cannot wait for a zero
    // here to learn that the countdown has ended.
    if (info.seconds > 0.01f) notify(ObserverKind::Battle, &GameListener::updateSkillCountDownInfo, info);
}

void GameController::onGetChallengeScore(const _GCChallengeInfo& score) {
    // Stored first because the notice below carries no score of its own.
    challengeScore = score;
    notify(ListenerKind::GCChallengeInfo);
}

void GameController::playerUseTreasureSkillFloatInfo(uint32_t treasureID) {
    const _GameTreasure treasure = gameTreasureWithID(treasureID);
    // The effect text is appended after the formatting, so nothing in it is read as a format.
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("TREASURE_FIGHT_EFFECT_0"), treasure.name) +
                              treasure.fightEffect);
}

void GameController::NoticeFloatMessageArrived() {
    notify(ObserverKind::FloatMessageArrived, &GameListener::eventFloatMessageArrived);
}

// Size and list reach the same TreasureStorage observers through separate methods, so one
// registration covers both.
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

bool GameController::isInChallenge() const { return ChallengeController::singleton()->getCurChallenge(); }

_GameChallenge GameController::getCurrentChallenge() const {
    const Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    // Without a challenge a default record comes back, so the caller gets a value either way and
    // the null pointer is not followed.
    return challenge ? _GameChallenge{challenge->id} : _GameChallenge();
}

_AchieveTopPlayer GameController::GetAchieveTopPlayer(int32_t) const { return {}; }
std::string GameController::GetHonorByLeaderSort(int32_t) const { return ""; }

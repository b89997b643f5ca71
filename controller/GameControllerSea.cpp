/*
 * Tells the screens what happens while sailing and fighting. Each event goes to the observers of
 * one kind: Sail for the voyage, Battle for attacks, Challenge and Countdown for their own.
 * Nothing is stored or checked on the way, so the caller decides when an event is due.
 */
#include "battle/BattleNotices.h"
#include "battle/Challenge.h"
#include "controller/GameController.h"
#include "ui/toolkit/FloatMessage.h"
#include "world/SceneMap.h"

// What the sea and its battles announce.

void GameController::onMyPlayerAutoSailOver() { notify(ObserverKind::Sail, &GameListener::eventOnAutoSailOver); }

// Pirates and bosses share the Sail kind and both pass a slot, so a screen tells them apart by the
// method called, not by the number.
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
    // Map and point are joined in a temporary record that is gone after the call.
    notify(ObserverKind::Sail, &GameListener::eventInMapEntry, _GameMapEntry{mapID, appear});
}

void GameController::eventAddSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventAddSeaEvent, slot);
}

void GameController::eventRemoveSeaEvent(int32_t slot) {
    notify(ObserverKind::Sail, &GameListener::eventRemoveSeaEvent, slot);
}

void GameController::challenge_15_tips(const _Challenge15_tips& tips) {
    notify(ObserverKind::Challenge, &GameListener::eventChallenge15Tips, tips);
}

void GameController::eventAccumulationWine(int32_t total) {
    notify(ObserverKind::Challenge, &GameListener::eventAccumulationWine, total);
}

void GameController::excavationCountdown(int32_t seconds) {
    notify(ObserverKind::Countdown, &GameListener::eventExcavationCountdown, seconds);
}

void GameController::NoticeAttackInfo(const _BattleInfo& info) {
    notify(ObserverKind::Battle, &GameListener::eventBattleSceneInfo, info);
}

void GameController::NoticeAttackEffect(const _AttackEffect& effect) {
    notify(ObserverKind::Battle, &GameListener::eventAttackEffectResult, effect);
}

// Shown directly as a floating message, so it appears without any screen being registered.
void GameController::onResourceFightFM(const std::string& text) { FloatMessage::showContent(text); }

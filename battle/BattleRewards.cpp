#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "model/Player.h"

void BattleShip::payForEnemy() {
    BattleScene* battle = BattleScene::singleton();
    battle->enemiesDestroyed += 1;
    if (battle->kind != _BattleChallenge) return;
    if (Challenge* level = ChallengeController::singleton()->getCurChallenge()) level->DeadinBattle(this);
}

void BattleShip::payForOwnShip() {
    BattleScene* battle = BattleScene::singleton();
    battle->shipsLost += 1;
    if (!isFlagship()) {
        GameController::singleton()->NoticeAttackInfo(
            {hull == 0 ? _BattleInfo::shipSunk : _BattleInfo::crewLost, slot});
    }
    // Friends take no cargo.
    player().getFleet().loseShip(slot, battle->kind != _BattleFriend);
    if (battle->kind != _BattleChallenge) return;
    if (Challenge* level = ChallengeController::singleton()->getCurChallenge()) level->DeadinBattleSelf(this);
}

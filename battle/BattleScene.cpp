#include "battle/BattleScene.h"

#include "battle/BattleShip.h"
#include "controller/GameController.h"
#include "model/SkillTotalMgr.h"

namespace {

constexpr float turnSeconds = 5;

} // namespace

BattleScene::BattleScene() = default;
BattleScene::~BattleScene() = default;

BattleScene* BattleScene::singleton() {
    static BattleScene scene;
    return &scene;
}

void BattleScene::setPhase(_BattleSceneType next) {
    phase = next;
    phaseStart = clock;
}

// So far it counts the turns, in which skills cool down.
_updateSkillCountDownInfo BattleScene::UpdateScene(float dt) {
    _updateSkillCountDownInfo countDown{.seconds = -1};
    clock += dt;
    if (phase == _BattlePlanning) {
        setPhase(_BattleExecuting);
    } else if (phase == _BattleExecuting) {
        countDown = SkillTotalMgr::singleton()->updateSkill(dt);
        if (clock - phaseStart > turnSeconds) {
            SkillTotalMgr::singleton()->onOneRoundPassed();
            setPhase(_BattleOrders);
        }
    }
    return countDown;
}

// None fight yet.
void BattleScene::useTreasureDurableSkill() {}
void BattleScene::useTreasureSailorSkill() {}

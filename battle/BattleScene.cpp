#include "battle/BattleScene.h"

#include "controller/ViewRecords.h"
#include "model/SkillTotalMgr.h"

namespace {

constexpr float turnSeconds = 5;

} // namespace

void BattleScene::setPhase(_BattleSceneType next) {
    phase = next;
    phaseTime = 0;
}

_updateSkillCountDownInfo BattleScene::UpdateScene(float dt) {
    _updateSkillCountDownInfo countDown{.seconds = -1};
    phaseTime += dt;
    if (phase == _BattlePlanning) {
        setPhase(_BattleExecuting);
    } else if (phase == _BattleExecuting) {
        countDown = SkillTotalMgr::singleton()->updateSkill(dt);
        if (phaseTime > turnSeconds) {
            SkillTotalMgr::singleton()->onOneRoundPassed();
            setPhase(_BattleOrders);
        }
    }
    return countDown;
}

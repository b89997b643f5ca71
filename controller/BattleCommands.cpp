#include "controller/BattleCommands.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/Notify.h"
#include "model/AdjutantMgr.h"
#include "model/SkillTotalMgr.h"

namespace {

BattleScene& battle() { return *BattleScene::singleton(); }

bool useSkill(_CampType camp, int32_t skillID, int64_t military) {
    MilitaryAlgorithm* skill = SkillTotalMgr::singleton()->getBattleSkill(camp, skillID);
    const bool ready = skill && skill->canUse();
    if (ready) {
        skill->lock(military);
        battle().markFoes(camp, skillID);
    }
    if (skillID == skills::repair || skillID == skills::greatRepair) battle().UseRepairSkill(camp);
    if (skillID == skills::enlist) battle().UseEnlistSkill(camp);
    return ready;
}

} // namespace

void BattleCommands::SetBattleState(_BattleSceneType phase) { battle().setPhase(phase); }

void BattleCommands::SetPlayerShipMove(int32_t slot, engine::Point destination, _Direction heading) {
    BattleShip* ship = battle().GetBattleShip(_CampPlayer, slot);
    if (ship && ship->isPlaced() && !(ship->flags & _TakesNoOrders)) ship->CaculateCommand(destination, heading);
}

std::vector<_MovePathSign> BattleCommands::getMovePathSign(engine::Point from, engine::Point to,
                                                           engine::Point reach) const {
    return battle().CaculateMovePath(from, to, reach);
}

// --- Skills ---

bool BattleCommands::adjutantSkillCanUse(_CampType camp, int32_t skillID) const {
    const MilitaryAlgorithm* skill = SkillTotalMgr::singleton()->getBattleSkill(camp, skillID);
    return skill && skill->canUse();
}

void BattleCommands::playerUseMiliSkill(int32_t slot) {
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    const int32_t skillID = officer ? officer->getSkillIDByIndex(slot) : 0;
    if (skillID != 0) useSkill(_CampPlayer, skillID, officer->getMilitary());
}

bool BattleCommands::npcUseMiliSkill(int32_t skillID) {
    const int64_t military = SkillTotalMgr::singleton()->getEnemyMilitary();
    if (military < 1 || !useSkill(_CampEnemy, skillID, military)) return false;
    notify(ObserverKind::Adjutant, &GameListener::eventEnmemyUseMilitarySkill,
           _skillUse{_CampEnemy, uint32_t(skillID)});
    return true;
}

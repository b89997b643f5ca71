/*
 * Stands between the screens and the one running battle: reads copy the scene's state into plain
 * structs, and orders are checked before they reach a ship or skill. A battle against a patrol
 * starts in a fixed order: the game is saved, the enemy's skills are set, the scene is built, and
 * showBattle brings it onto the screen if it became active. Skills of both sides pass through one
 * function, which refuses those that aren't ready.
 */
#include "controller/BattleCommands.h"

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameNotices.h"
#include "controller/RecordCommands.h"
#include "controller/ShipCommands.h"
#include "foundation/TrackMgr.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/SkillTotalMgr.h"
#include "ui/frame/GameView.h"
#include "world/MineNpcShip.h"
#include "world/PirateShipMgr.h"
#include "world/SceneMap.h"

namespace {

BattleScene& battle() { return *BattleScene::singleton(); }

// In battle some bosses come with another sail.
constexpr struct {
    uint32_t boss, shown;
} sails[] = {
    {434033, 334025}, {434034, 334024}, {434035, 334027}, {434082, 334064}, {434083, 334081}, {434094, 434047},
};

// Only id, picture and name are exchanged, so boss 434033 looks like 334025 but keeps its own
// hull, crew and guns. An id that isn't in the list is shown as itself.
_GameBoat typeShownFor(uint32_t id) {
    for (const auto& sail : sails) {
        if (sail.boss == id) return shipDesk().gameBoatWithID(sail.shown);
    }
    return shipDesk().gameBoatWithID(id);
}

_GameFightShip viewOf(const BattleShip* ship) {
    // A slot can hold a ship that isn't placed; for the screens that is an empty place with id 0.
    if (!ship || !ship->isPlaced()) return {};
    const _GameBoat type = typeShownFor(ship->id);
    // Turns speed into the distance of one turn: a speed of 21 gives 94.5, cut to 94. It leaves
    // out whatever else GetMaxMoveDistance takes into account, so the screen can show both.
    constexpr float secondsOfTurn = 4.5f;
    return {
        .id = type.id,
        .imageID = type.imageID,
        .name = type.name,
        .position = ship->position,
        .direction = ship->direction,
        .state = ship->state,
        .sailor = ship->sailors,
        .sailorMax = ship->maxSailors,
        .durable = ship->hull,
        .durableMax = ship->maxHull,
        .reach = int32_t(ship->GetMaxMoveDistance()),
        .ownReach = int32_t(float(ship->attributes.speed) * secondsOfTurn),
        .sideGuns = ship->sideGuns,
        .bowGuns = ship->bowGuns,
        .rangeMin = int32_t(ship->rangeMin),
        .rangeMax = int32_t(ship->GetMaxRangeData()),
        .angle = int32_t(ship->angle),
        .takesOrders = !(ship->flags & _TakesNoOrders),
    };
}

bool useSkill(_CampType camp, int32_t skillID, int64_t military) {
    MilitaryAlgorithm* skill = SkillTotalMgr::singleton()->getBattleSkill(camp, skillID);
    // Checked again here although a screen may have asked adjutantSkillCanUse before, because the
    // skill can have been used in the meantime.
    if (!skill || !skill->canUse()) return false;
    skill->lock(military);
    battle().markFoes(camp, skillID);
    // Every skill goes through markFoes; these few also act at once, for the camp that uses them.
    if (skillID == skills::repair || skillID == skills::greatRepair) battle().UseRepairSkill(camp);
    if (skillID == skills::enlist) battle().UseEnlistSkill(camp);
    return true;
}

} // namespace

bool BattleCommands::isInBattle() const { return battle().active; }
_BattleCreateType BattleCommands::GetBattleCreateType() const { return battle().kind; }
_BattleSceneType BattleCommands::getBattleState() const { return battle().getPhase(); }
_BattleOverType BattleCommands::GetBattleOverType() const { return battle().over; }
int64_t BattleCommands::GetBattleTurnNumber() const { return battle().turns; }

_GameBattlefieldRange BattleCommands::getGameBattlefieldRange() const {
    return {battle().area, battle().viewPoint1, battle().viewPoint2, battle().showsMiddle, battle().zone};
}

_BattleResult BattleCommands::SetBattleReshult() const {
    constexpr size_t most = 5;
    _BattleResult result{
        .reputation = battle().reputation,
        .sailorsLost = battle().sailorsLost,
        .supplyLost = battle().supplyLost,
        .experience = battle().experience,
    };
    // The outer loop sets the order of kinds and the limit holds for all together: from 3 goods, 1
    // treasure and 4 parts the screen gets the treasure, the 3 goods and 1 part. A kind that isn't
    // in this list is not shown.
    for (const NPCDrop::Kind kind : {NPCDrop::treasure, NPCDrop::prop, NPCDrop::goods, NPCDrop::part}) {
        for (const NPCDrop& drop : battle().gains) {
            if (drop.kind == kind && result.drops.size() < most) result.drops.push_back(drop);
        }
    }
    return result;
}

// --- Ships ---

_GameFightShip BattleCommands::GameFightShipInPlayerAtIndex(int32_t slot) const {
    return viewOf(battle().GetBattleShip(_CampPlayer, slot));
}

_GameFightShip BattleCommands::GameFightShipInEnemyAtIndex(int32_t slot) const {
    return viewOf(battle().GetBattleShip(_CampEnemy, slot));
}

_GameFightShip BattleCommands::GetFlagShip(_CampType camp) const { return viewOf(battle().side(camp).flagship); }

// --- Orders ---

void BattleCommands::SetBattleState(_BattleSceneType phase) { battle().setPhase(phase); }

void BattleCommands::SetPlayerShipMove(int32_t slot, engine::Point destination, _Direction heading) {
    BattleShip* ship = battle().GetBattleShip(_CampPlayer, slot);
    // The same flag feeds takesOrders in the view, so screens can tell beforehand which ships
    // would ignore this.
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
    // 0 covers both no officer and an empty slot. That is why officer can be used in the next line
    // without another check.
    const int32_t skillID = officer ? officer->getSkillIDByIndex(slot) : 0;
    if (skillID != 0) useSkill(_CampPlayer, skillID, officer->getMilitary());
}

bool BattleCommands::npcUseMiliSkill(int32_t skillID) {
    const int64_t military = SkillTotalMgr::singleton()->getEnemyMilitary();
    // An enemy without military has nobody to use skills, and useSkill isn't even tried.
    if (military < 1 || !useSkill(_CampEnemy, skillID, military)) return false;
    // Sent only after the skill has been laid on the ships, so whoever hears of it finds the marks
    // in place. The player's own skills send no such notice from here.
    notices().enemyUseMilitarySkill({_CampEnemy, uint32_t(skillID)});
    return true;
}

// --- Its beginning ---

bool BattleCommands::showBattle(int32_t enemyIndex) {
    // The scene must have been set up by the caller. If that left it inactive, nothing has been
    // touched yet and the player stays where he is.
    if (!battle().active) return false;
    battle().encounterIndex = enemyIndex;
    GameModel::singleton()->getSceneMap()->enterMineFight();
    recordDesk().setBattleRunning(true);
    // The view changes last, when the encounter's index and the running mark are set, so the
    // battlefield doesn't open on old values.
    GameView::singleton()->enterBattlefield();
    return true;
}

bool BattleCommands::onResourcePatrolShipBattle(int32_t slot) {
    const PirateShipMgr* pirates = PirateShipMgr::singleton();
    const auto* patrol = dynamic_cast<const MineNpcShip*>(pirates->currentPirateAtIndex(slot));
    // Comes before the save and the tracking, so a refused call leaves nothing behind. An empty
    // slot and a ship of another class both end here, since the cast gives null for each.
    if (pirates->getMode() != _gameModeMine || !patrol) return false;
    // Whoever leaves the game in the middle of the battle comes back to the port in front of the islands.
    recordDesk().saveQuietly();
    TrackMgr::singleton()->addTrackAction(_TrackOccupyFightPirate);
    SkillTotalMgr* skills = SkillTotalMgr::singleton();
    // A role id above 0 means that a captain holds the mine: his officer's skills and military
    // count, and the scene is built from the slot. Otherwise the usual enemy skills apply, and the
    // scene is built from the ship's template and fleet size. In both cases the skills are set
    // before InitScene.
    if (patrol->occupier.roleID > 0) {
        const _MineAdjutant& officer = patrol->occupier.adjutant;
        skills->initNpcSkillsByMineOccupyAdjutant(officer.skills, officer.military);
        battle().InitScene(slot, patrol->position, _BattlePatrol);
    } else {
        skills->updateNpcSkills();
        battle().InitScene(patrol->templateID, BattleScene::mineField, patrol->position, patrol->fleetSize,
                           _BattlePatrol);
    }
    // The slot is kept as the encounter's index, by which the enemy can be found again later.
    return showBattle(slot);
}

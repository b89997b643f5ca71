#include "battle/BattleScene.h"

#include "battle/BattleShip.h"
#include "battle/ChallengeController.h"
#include "controller/GameController.h"
#include "foundation/Lookup.h"
#include "model/SkillTotalMgr.h"

namespace {

constexpr float turnSeconds = 5;

} // namespace

BattleScene::BattleScene() {
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        for (int32_t slot = 0; auto& ship : side(camp).ships) ship = engine::make<BattleShip>(camp, slot++);
    }
}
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

// --- The sides ---

std::vector<BattleShip*> BattleSide::live() const {
    std::vector<BattleShip*> left;
    for (const auto& ship : ships) {
        if (ship->isAlive()) left.push_back(ship.get());
    }
    return left;
}

BattleShip* BattleScene::GetBattleShip(int32_t camp, int32_t slot) const {
    if (camp != _CampPlayer && camp != _CampEnemy) return nullptr;
    return elementAt(sides[camp == _CampEnemy].ships, slot);
}

int32_t BattleScene::numOfPlayeshipUnderFireCover() const {
    int32_t shells = 0;
    for (const BattleShip* ship : sides[1].live()) shells += ship->shellsInFlight();
    return shells;
}

// --- How it ends ---

void BattleScene::finish(_BattleOverType outcome, _BattleInfo::Kind notice) {
    over = outcome;
    setPhase(_BattleOver);
    GameController::singleton()->NoticeAttackInfo({notice});
}

void BattleScene::DealRunAwayObj(BattleShip* ship) {
    if (kind == _BattleChallenge) {
        if (Challenge* level = ChallengeController::singleton()->getCurChallenge()) level->LeaveBattle(ship);
        return;
    }
    ship->state = BattleShip::escaped;
    if (ship->camp == _CampEnemy) {
        if (kind == _BattleBoss) finish(_OverDrawn, _BattleInfo::drawn);
    } else if (!ship->isFlagship()) {
        ship->flags |= _TakesNoOrders;
    } else if (side(_CampEnemy).live().empty()) {
        finish(_OverWon, _BattleInfo::won);
    } else {
        finish(_OverFled, _BattleInfo::drawn);
    }
}

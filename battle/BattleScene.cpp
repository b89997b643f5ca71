/*
 * Runs a battle frame by frame and decides when and how it ends. UpdateScene acts on the phase:
 * planning takes one frame, executing lets the ships act for five seconds, and endTurn then lands
 * the shells, judges the turn and goes on to new orders or to the end. While orders are awaited
 * the phase stands still until setPhase is called from outside. Outcomes decided here pass through
 * finish, which keeps the first one.
 */
#include "battle/BattleScene.h"

#include <algorithm>

#include "battle/BattleShip.h"
#include "battle/ChallengeController.h"
#include "controller/BattleCommands.h"
#include "controller/GameNotices.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "online/CAchieve.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"

namespace {

constexpr float turnSeconds = 5;
constexpr int32_t mostTurns = 100;

// When the player's treasures come into their own.
enum : int32_t { hullCracked = 2, hullBreaking, crewHalved, lastShip };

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

// --- The sides ---

std::vector<BattleShip*> BattleSide::live() const {
    std::vector<BattleShip*> left;
    for (const auto& ship : ships) {
        if (ship->isAlive()) left.push_back(ship.get());
    }
    return left;
}

BattleShip* BattleScene::GetBattleShip(int32_t camp, int32_t slot) const {
    // Needed because side() takes whatever isn't the enemy for the player, so a wrong number would
    // yield one of the player's ships.
    if (camp != _CampPlayer && camp != _CampEnemy) return nullptr;
    return elementAt(side(_CampType(camp)).ships, slot);
}

BattleShip* BattleScene::GetProtectShip() const {
    const auto& ships = side(_CampPlayer).ships;
    const auto found =
        std::ranges::find_if(ships, [](const auto& ship) { return ship->isPlaced() && ship->flags & _Protected; });
    return found == ships.end() ? nullptr : found->get();
}

int64_t BattleScene::getSelfCurTotalDur() const {
    int64_t sum = CAchieve::singleton()->GetAddDurability();
    for (const BattleShip* ship : side(_CampPlayer).live()) sum += ship->hull;
    return sum;
}

int32_t BattleScene::numOfPlayeshipUnderFireCover() const {
    int32_t shells = 0;
    for (const BattleShip* ship : side(_CampEnemy).live()) shells += ship->shellsInFlight();
    return shells;
}

void BattleScene::landShells(_CampType camp) {
    for (BattleShip* ship : side(camp).live()) ship->clearDataTurnOver();
}

// --- A frame ---

void BattleScene::setPhase(_BattleSceneType next) {
    phase = next;
    phaseStart = clock;
}

_updateSkillCountDownInfo BattleScene::UpdateScene(float dt) {
    _updateSkillCountDownInfo countDown{.seconds = -1};
    if (!active) return countDown;
    clock += dt;
    const bool isForIsland = kind == _BattleOccupy || kind == _BattleGrab;
    // Stands before the switch: finish changes the phase, so the battle closes in the same frame
    // instead of playing on.
    if (isForIsland && ResourceFight::singleton()->battleUpdate(clock)) finish(_OverTimeUp, _BattleInfo::none);

    switch (phase) {
    case _BattlePlanning: planTurn(); break;
    case _BattleExecuting: countDown = executeTurn(dt); break;
    case _BattleOver:
        // A challenge closes its own battles.
        if (kind != _BattleChallenge) battleDesk().endBattle();
        break;
    default: break;
    }
    // Asked again, because endBattle may have closed the scene during this call.
    if (active) useTreasures();
    return countDown;
}

void BattleScene::planTurn() {
    for (BattleShip* ship : side(_CampPlayer).live()) {
        if (ship->flags & _SailsInLine && !ship->isImmobile()) ship->MoveLineAI();
    }
    EnemyShipAI();
    setPhase(_BattleExecuting);
}

_updateSkillCountDownInfo BattleScene::executeTurn(float dt) {
    // Goes slot by slot through both sides, so the player's first ship is followed by the enemy's
    // first, then the second ones, and neither side acts as a whole before the other.
    for (size_t i = 0; i < BattleSide::places; ++i) {
        for (const BattleSide& each : sides) each.ships[i]->AnalysCommand(dt);
    }
    // The player's shells arrive in the frame in which they are fired; the enemy's fly.
    landShells(_CampPlayer);
    const _updateSkillCountDownInfo countDown = SkillTotalMgr::singleton()->updateSkill(dt);
    if (clock - phaseStart > turnSeconds) endTurn();
    return countDown;
}

void BattleScene::useTreasures() {
    const BattleSide& own = side(_CampPlayer);
    const auto ships = own.live();
    const auto isBelow = [](int64_t number, double share, int64_t whole) {
        return double(number) < share * double(whole);
    };

    // The limits are strict: of 1000 points, 750 isn't yet below three quarters, 749 is. Several
    // treasures can act in one frame, as no condition excludes another.
    if (own.flagship->isPlaced() && isBelow(own.flagship->hull, 0.75, own.flagship->attributes.durable))
        useTreasure(hullCracked);
    if (std::ranges::any_of(ships, [&](auto* ship) { return isBelow(ship->hull, 0.25, ship->attributes.durable); }))
        useTreasure(hullBreaking);
    if (std::ranges::any_of(ships,
                            [&](auto* ship) { return isBelow(ship->sailors, 0.5, ship->attributes.sailor); }))
        useTreasure(crewHalved);
    if (ships.size() == 1) useTreasure(lastShip);
}

// --- The end of a turn ---

void BattleScene::endTurn() {
    SkillTotalMgr::singleton()->onOneRoundPassed();
    // Shells still in flight land before the turn is judged, so their damage counts for this turn.
    // The phase is set before judgeTurn, because finish may replace it with the end; the other way
    // round, that end could be overwritten.
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) landShells(camp);
    // A challenge may have decided it by now.
    setPhase(over == _OverNotYet ? _BattleOrders : _BattleOver);
    if (over == _OverNotYet) judgeTurn();
    Challenge* challenge = ChallengeController::singleton()->getCurChallenge();
    if (kind == _BattleChallenge && challenge) challenge->TurnOver();
}

void BattleScene::judgeTurn() {
    turns += 1;
    // The player's side is asked first, so if both sides are gone he has lost. chooseFlagships is
    // reached only with ships left on both sides, which its front() and back() need.
    if (side(_CampPlayer).live().empty()) finish(_OverLost, _BattleInfo::lost);
    else if (side(_CampEnemy).live().empty()) finish(_OverWon, _BattleInfo::won);
    else if (turns >= mostTurns) finish(_OverDrawn, _BattleInfo::drawn);
    else chooseFlagships();
}

void BattleScene::finish(_BattleOverType outcome, _BattleInfo::Kind notice) {
    if (over != _OverNotYet) return;
    over = outcome;
    setPhase(_BattleOver);
    if (notice != _BattleInfo::none && kind != _BattleChallenge) notices().NoticeAttackInfo({.kind = notice});
}

void BattleScene::chooseFlagships() {
    BattleSide& own = side(_CampPlayer);
    if (!own.flagship->isAlive()) {
        // Only a hull of 0 or an empty place counts as sunk; a flagship without crew or one that
        // fled gets the other notice.
        const bool isSunk = own.flagship->hull == 0 || !own.flagship->isPlaced();
        own.flagship = own.live().front();
        notices().NoticeAttackInfo(
            {.kind = isSunk ? _BattleInfo::flagshipSunk : _BattleInfo::flagshipLost, .value = own.flagship->slot});
    }
    // The enemy's last one leads.
    BattleSide& enemy = side(_CampEnemy);
    if (!enemy.flagship->isAlive()) enemy.flagship = enemy.live().back();
}

// --- Who leaves ---

void BattleScene::DealRunAwayObj(BattleShip* ship) {
    if (kind == _BattleChallenge) {
        if (Challenge* challenge = ChallengeController::singleton()->getCurChallenge())
            challenge->LeaveBattle(ship);
        return;
    }
    // Set before live() is asked below. An enemy other than a boss needs nothing more here, since
    // judgeTurn finds its side empty if it was the last.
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

void BattleScene::onDefendActOver() {
    if (active && kind == _BattleWorldBoss) finish(_OverBossSaved, _BattleInfo::bossSaved);
}

// --- The way of a ship ---

std::vector<_MovePathSign> BattleScene::CaculateMovePath(engine::Point from, engine::Point to,
                                                         engine::Point reach) const {
    constexpr float step = 8;
    const SceneMap* sea = GameModel::singleton()->getSceneMap();
    const engine::Point way = to - from, direction = way.normalized();
    const auto stepsTo = [&](engine::Point end) { return int32_t((end - from).length() / step); };
    // Both lengths are counted from the start in whole steps of 8. A way of 100 gives 12 steps and
    // marks at 16, 32 and so on to 96; with a reach of 50, which is 6 steps, those from 64 on are
    // beyond it.
    const int32_t steps = stepsTo(to), reachable = stepsTo(reach);

    std::vector<_MovePathSign> marks;
    bool blocked = false;
    for (int32_t i = 1; i <= steps; ++i) {
        const engine::Point point = from + direction * (step * float(i));
        if (sea->outOfRangeInPoint(point)) return {};
        // Once land is met, all later marks are blocked too. Odd steps are tested though they get
        // no mark, so land at 24 already shows in the mark at 32.
        blocked = blocked || sea->getTileInPoint(point) != SceneMap::free;
        if (i % 2 == 0) marks.push_back({point, blocked, i > reachable});
    }
    return marks;
}

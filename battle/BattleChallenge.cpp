/*
 * Runs the attempts at one battle level by the rules in its BattleLevel. init sets up map, fleet
 * and battle; TurnOver then judges the state, also when the clock has run out, and either ends the
 * attempt or returns to the orders and refills the enemy slots. Ships that leave or sink can end
 * it in between. The slot number ties an enemy to his entry in the area, his successors and his
 * count of returns. playedBefore outlasts an attempt and selects the later area.
 */
#include "battle/BattleChallenge.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/GameNotices.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "platform/engine/Random.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

// A ship of the next tier has an ID that is so much higher.
constexpr uint32_t oneTier = 1003;
constexpr int32_t highestTier = 4;

BattleScene& battle() { return *BattleScene::singleton(); }
BattleSide& own() { return battle().side(_CampPlayer); }
BattleSide& enemies() { return battle().side(_CampEnemy); }

} // namespace

const _ChallenAreaData& BattleChallenge::area() const {
    return playedBefore && rules.laterArea ? *rules.laterArea : rules.area;
}

LevelSea BattleChallenge::sea() const {
    LevelSea start{area().mapID, area().center};
    for (const auto& entry : area().enemyEntries)
        if (entry.shipID) start.shipTypes.push_back(entry.shipID);
    if (area().escortShipID) start.shipTypes.push_back(area().escortShipID);
    return start;
}

// --- An attempt ---

void BattleChallenge::init() {
    Challenge::init();
    returns = {};
    turnLimit = rules.turnLimit;
    timeLeft = rules.seconds;
    const _ChallenAreaData& field = area();
    const GameModel* model = GameModel::singleton();
    model->getSceneMap()->loadByMapID(field.mapID);
    model->getMyPlayer()->position = field.center;

    // The escort must join before the fleet's limits for crew and supply are read, and before
    // InitScene, as its index is used afterwards to find it in the battle.
    const int32_t escort = addEscort();
    Fleet& fleet = player().getFleet();
    fleet.changeSailor(fleet.getSailorMax());
    fleet.changeSupply(fleet.getSupplyMax());
    if (rules.repaired) player().addFullDurable();

    if (!battle().InitScene(field)) return;
    battle().zone = rules.zone;
    // It has a place of its own, however many ships the captain has brought.
    const auto start =
        std::ranges::find_if(field.ownEntries, [](const auto& each) { return each.flags & _Protected; });
    BattleShip* ship = battle().GetBattleShip(_CampPlayer, escort);
    if (!ship || start == field.ownEntries.end()) return;
    // In the first attempt at level 20 the third entry is the protected one: even if the captain
    // brings one ship and the escort is the second, it starts at {660, 2400} + {0, -450} = {660,
    // 1950}.
    ship->position = field.center + start->offset;
    ship->direction = start->direction;
    ship->flags = start->flags;
}

int32_t BattleChallenge::addEscort() {
    if (area().escortShipID == 0) return -1;
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(area().escortShipID));
    return player().getFleet().numOfShips() - 1;
}

void BattleChallenge::update(float seconds) {
    Challenge::update(seconds);
    if (rules.seconds == 0) return;
    if (!countdownPaused) {
        timeLeft = std::max(0.0f, timeLeft - seconds);
        if (timeLeft == 0) TurnOver();
    }
    notices().excavationCountdown(int32_t(timeLeft));
}

void BattleChallenge::over() {
    Challenge::over();
    playedBefore = true;
    battle().active = false;
    SkillTotalMgr::singleton()->onBattleFinish();
}

int64_t BattleChallenge::calculateScore() {
    const bool isEscort = type == _ChallengeEscort;
    const int64_t most = isEscort ? 1000 : 500;
    const BattleShip* escort = battle().GetProtectShip();
    const int64_t hulls = isEscort ? (escort ? pointsFor(escort->hull, escort->maxHull, most) : 0)
                                   : pointsFor(battle().getSelfCurTotalDur(), own().totalDurable, most);
    return keepScore({
        hulls,
        pointsFor(enemies().damage, enemies().totalDurable, most),
        pointsFor(1, battle().averageAttack, 5000),
    });
}

// --- How it ends ---

void BattleChallenge::end(bool won) {
    battle().active = false;
    finish(won);
}

void BattleChallenge::TurnOver() {
    // Loss is asked first: a player whose side is gone in the tenth of ten turns has lost,
    // although isWon would go by the turns alone.
    if (isLost()) return end(false);
    if (isWon()) return end(true);
    // Also when no enemy is left: others come.
    battle().over = _OverNotYet;
    battle().setPhase(_BattleOrders);
    sendShips();
}

bool BattleChallenge::isLost() const {
    // A beaten enemy is judged before the turn count, which therefore cannot spoil the win. In a
    // boarding level, sailors left on the ship in slot 0 mean that it was not taken.
    if (battle().over == _OverWon) return rules.boarding && enemies().ships[0]->sailors > 0;
    return battle().over == _OverLost || battle().turns > rules.lastTurn;
}

bool BattleChallenge::isWon() const {
    // The first rule that is set decides alone: with sinkings at 10, an empty sea after 3 does not
    // win.
    if (rules.seconds > 0) return timeLeft == 0;
    if (rules.turns > 0) return battle().turns >= rules.turns;
    if (rules.sinkings > 0) return battle().enemiesDestroyed >= rules.sinkings;
    return battle().over == _OverWon || rules.zone.contains(own().flagship->position);
}

void BattleChallenge::LeaveBattle(BattleShip* ship) {
    const auto means = [this](int leaving) { return (rules.leaving & leaving) != 0; };
    if (ship->camp == _CampEnemy) {
        if (means(BattleLevel::enemyLoses)) end(false);
    } else if (means(BattleLevel::lowerEdgeWins)) {
        end(isAtLowerEdge(ship->position));
    } else if (means(BattleLevel::escortWins)) {
        if (ship->flags & _Protected) end(true);
    } else if (means(BattleLevel::anyoneLoses)) {
        end(false);
    } else if (means(BattleLevel::flagshipLoses)) {
        if (ship->isFlagship()) end(false);
        else ship->state = BattleShip::escaped;
    }
}

// The way out leads round the corner on the right.
bool BattleChallenge::isAtLowerEdge(engine::Point place) const {
    constexpr float edge = 10, corner = 200;
    const engine::Rect field = area().field();
    // In a field from (0, 0) that is 1000 wide, {995, 150} counts as the way out and {995, 250}
    // does not.
    return place.y < field.y + edge || (place.x > field.x + field.width - edge && place.y < field.y + corner);
}

void BattleChallenge::DeadinBattleSelf(BattleShip* ship) {
    if (rules.escortNeeded && ship->flags & _Protected) end(false);
}

// --- Who comes later ---

void BattleChallenge::sendShips() {
    for (const auto& ship : enemies().ships) {
        const size_t slot = size_t(ship->slot);
        // A latecomer's slot number is also the number of turns after which he comes. If he is
        // sunk later, the other branch handles him.
        if (rules.latecomers[slot] != 0 && battle().turns == ship->slot) bringBack(*ship, rules.latecomers[slot]);
        else if (ship->state == BattleShip::sunk) sendSuccessor(*ship);
    }
    if (!rules.strangers.empty() && enemies().live().empty()) sendStranger();
}

void BattleChallenge::sendSuccessor(BattleShip& enemy) {
    // 122005 comes back as 123008 while his tier is below 4; at the top the same ID returns.
    if (rules.returnStronger) return bringBack(enemy, enemy.id + (enemy.tier < highestTier ? oneTier : 0));
    const auto& successors = rules.successors[size_t(enemy.slot)];
    // The list ends at its first 0. {532084, 532084, 533085} sends 532084 after the first two
    // sinkings, and 533085 after the third and all later ones.
    const size_t number = size_t(std::ranges::find(successors, 0u) - successors.begin());
    if (number > 0) bringBack(enemy, successors[std::min(returns[size_t(enemy.slot)]++, number - 1)]);
}

void BattleChallenge::sendStranger() {
    const size_t number = rules.strangers.size();
    const size_t next = rules.byLot ? engine::random32() % number : size_t(battle().enemiesDestroyed);
    bringBack(*enemies().ships[engine::random32() % enemies().ships.size()],
              rules.strangers[std::min(next, number - 1)]);
}

void BattleChallenge::bringBack(BattleShip& enemy, uint32_t shipID) {
    const _ChallenAreaData::Place& place = area().enemyEntries[size_t(enemy.slot)];
    if (!enemy.isPlaced()) enemies().shipCount += 1;
    if (!enemy.RestBatShip(shipID, area().center + place.offset, place.direction)) return;
    // The flags belong to the place, so a successor hunts the escort if the first ship in that
    // slot did.
    enemy.flags = place.flags;
    enemies().totalDurable += enemy.hull;
}

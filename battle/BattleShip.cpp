/*
 * Fills a battle place with a ship and carries that ship through a turn. The InitBatShip overloads
 * meet in fillFrom, which empties the place, then takes name and guns from the ship table and the
 * fighting values from its caller. An order comes in through CaculateCommand; AnalysCommand
 * carries it out frame by frame, first sailing, then burning, boarding and firing. Speed and range
 * are worked out anew at each call from attributes, skills and bought buffs, so they aren't stored
 * anywhere. Sides and the kind of battle are read from the BattleScene singleton.
 */
#include "battle/BattleShip.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle/AIAction.h"
#include "battle/BattleScene.h"
#include "battle/BuffSkillMgr.h"
#include "model/AdjutantMgr.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "online/Collect.h"
#include "platform/engine/Log.h"
#include "world/OtherPlayers.h"
#include "world/RefreshFreeMode.h"

namespace {

// These two fight to the end, as the world's boss does.
constexpr uint32_t proudBosses[] = {434034, 434111};

// 0 for a share of nothing.
bool isBelow(int64_t percent, int64_t part, int64_t whole) { return whole > 0 && part * 100 / whole < percent; }

} // namespace

// --- Filling the place ---

void BattleShip::Init() {
    // The id decides whether a place counts as filled. Name, attributes, hull and position keep
    // their old values until the next filling, so ask isPlaced before reading them.
    id = 0;
    state = none;
    flags = 0;
    command = {};
    target = nullptr;
    // Drops the shells, buffs and timers of the last ship.
    fight = {};
}

bool BattleShip::fillFrom(uint32_t templateID, const _AppendAttrib& values) {
    // Emptied before the lookup, so that an unknown template doesn't leave the last ship in the
    // place.
    Init();
    const ShipBase* type = ShipBase::GetShipBase(templateID);
    if (!type) return false;
    id = templateID;
    state = alive;
    name = type->getName();
    tier = type->getType();
    attributes = values;
    // The ship starts whole and fully manned. Callers whose ship comes damaged overwrite hull and
    // sailors afterwards.
    hull = maxHull = values.durable;
    sailors = maxSailors = values.sailor;
    secondsPerAttack = type->getSecondsPerAttack();
    secondsPerHand = type->getSecondsPerHand();
    rangeMin = type->getRangeMin();
    angle = type->getAngle();
    sideGuns = type->getSide();
    bowGuns = type->getFront();
    return true;
}

bool BattleShip::InitBatShip(const Ship& ship) {
    if (!fillFrom(ship.getID(), ship.getMaxAttrib())) return false;
    hull = ship.getCurDurable();
    sailors = ship.getCurSailor();
    return true;
}

bool BattleShip::InitBatShip(const _aPlayerShip& ship) { return fillFrom(ship.id, ship.attributes); }

bool BattleShip::InitBatShip(uint32_t templateID) {
    const ShipBase* type = ShipBase::GetShipBase(templateID);
    // For an unknown template the empty attributes only serve to make the call; fillFrom then
    // fails, so type isn't null below.
    if (!fillFrom(templateID, type ? type->getAttributes() : _AppendAttrib())) return false;
    if (RefreshFreeMode::checkShipIsWorldboss(templateID)) {
        // As the server says he is by now.
        const _worldBossAdjust& boss = RefreshFreeMode::singleton()->getAdjustWorldBossInfo();
        // A value of 0 or less leaves the one from the table. Hull and maximum are set separately,
        // so he can enter the battle damaged.
        if (boss.attack > 0) attributes.attack = boss.attack;
        if (boss.armor > 0) attributes.defense = boss.armor;
        if (boss.maxDurable > 0) maxHull = boss.maxDurable;
        if (boss.durable > 0) hull = boss.durable;
    }
    if (type->getShipPrice() > 0) Collect::singleton()->SetBoatMaps(int32_t(templateID));
    return true;
}

bool BattleShip::RestBatShip(uint32_t templateID, engine::Point place, _Direction heading) {
    // Looked up before anything changes, since InitBatShip would empty the place first.
    if (!ShipBase::GetShipBase(templateID)) {
        engine::log("ship ID is error");
        return false;
    }
    // Filling the place clears the flags, so they are carried across it.
    const uint16_t orders = flags;
    InitBatShip(templateID);
    flags = orders;
    position = place;
    direction = heading;
    return true;
}

// --- Sides ---

BattleSide& BattleShip::mySide() const { return BattleScene::singleton()->side(camp); }
BattleSide& BattleShip::otherSide() const { return BattleScene::singleton()->side(otherCamp()); }
bool BattleShip::isFlagship() const { return mySide().flagship == this; }

// --- A turn ---

void BattleShip::CaculateCommand(engine::Point destination, _Direction heading) {
    const engine::Point way = destination - position;
    // The whole command is replaced, which also sets stopOnContact back to false. Whoever wants it
    // must set it after this call.
    command = {
        .move = way != engine::Point(),
        .destination = destination,
        .heading = heading,
        .start = position,
        .unitDirection = way.normalized(),
        .distance = way.length(),
    };
    // Under way the ship faces its course; UpdateMove gives it the ordered heading on arrival.
    // From (0, 0) to (30, 40) the distance is 50 and the unit direction (0.6, 0.8).
    direction = command.move ? BWDirectionByOffset(way.x, way.y) : heading;
}

void BattleShip::AnalysCommand(float dt) {
    // Each step asks again whether the ship is alive, since the step before may have taken it out
    // of the battle.
    if (isAlive()) UpdateMove(dt);
    if (isAlive()) UpdateBuffAttack(dt);
    if (!isAlive()) return;
    UpdateNearAttack();
    UpdateFarAttack();
    UpdateAimArray(false);
    UpdateGhost();
    UpdateGhostArray(false);
}

void BattleShip::UpdateMove(float dt) {
    if (!command.move) return;
    if (command.stopOnContact) {
        // aimAt orders the ship to its own position, which ends the sailing and turns its guns to
        // the foe.
        if (const BattleShip* foe = AIAction(*this).FindShipInFarRange()) return aimAt(foe->position);
    }
    // The order stays, so the ship sails on if it is freed within the turn.
    if (isImmobile()) return;

    const engine::Point before = position, next = position + command.unitDirection * (float(getSpeed()) * dt);
    const bool isFree = canPass(next);
    if (isFree) position = next;
    // Measured from the start, so a step beyond the destination still counts as arrival: with
    // steps of 3 and a distance of 50 it stops at 51. A blocked way ends the order as well, at the
    // last free position.
    if (!isFree || (position - command.start).length() >= command.distance) {
        direction = command.heading;
        command.move = false;
    }
    BattleScene* battle = BattleScene::singleton();
    if (battle->area.contains(position)) return;
    // Nobody gets away from the world's boss.
    if (battle->kind == _BattleWorldBoss) position = before;
    else battle->DealRunAwayObj(this);
}

void BattleShip::clearDataTurnOver() {
    UpdateAimArray(true);
    UpdateGhostArray(true);
}

_Direction BattleShip::headingToFire(engine::Point way) const {
    const _Direction heading = BWDirectionByOffset(way.x, way.y);
    // Two eighths of a turn bring the side guns to bear: heading 7 becomes 1. With both kinds of
    // guns, the side decides.
    return sideGuns ? _Direction((heading + 2) % 8) : heading;
}

// --- How far it gets ---

engine::Point BattleShip::reachable(engine::Point place) const {
    const engine::Point way = place - position;
    const float reach = GetMaxMoveDistance();
    return way.length() > reach ? position + way.normalized() * reach : place;
}

int32_t BattleShip::getSpeed() const {
    const float base = float(attributes.speed);
    const float skilledSpeed = skilled({skills::speed, skills::greatSpeed}, base);
    const float slowed = suffered(skills::slow, 0);
    const float bought = camp == _CampPlayer ? BuffSkillMgr::singleton()->getAddtionSpeed(base) : 0;
    // Slowing takes its share of the skilled speed but not of the bought one, and can't bring it
    // below 0. Skilled to 120, slowed by 0.25 and with 10 bought, it is 120 * 0.75 + 10 = 100.
    return int32_t(skilledSpeed * std::max(0.f, 1 - slowed) + bought);
}

float BattleShip::GetMaxRangeData() const {
    const float base = float(attributes.range);
    float range = std::trunc(skilled({skills::range}, base));
    // The second skill is asked only when the first leaves the whole number as it was, so the two
    // don't add up. With a base of 300, a result of 300.6 is cut to 300 and counts as unchanged.
    if (range == base) range = std::trunc(skilled({skills::greatRange}, base));
    return camp == _CampPlayer ? range + BuffSkillMgr::singleton()->getAddtionRange(base) : range;
}

float BattleShip::GetMaxAttackRange() const {
    return skilled({skills::range, skills::greatRange}, float(attributes.range));
}

bool BattleShip::reaches(engine::Point from, _Direction heading, engine::Point place) const {
    const engine::Point way = place - from;
    const float distance = way.length();
    // The lower bound belongs to the range, the upper one doesn't. JudgeNearAttack takes what is
    // nearer than rangeMin, so no distance suits both.
    if (distance < float(rangeMin) || distance >= GetMaxRangeData()) return false;
    const engine::Point ahead = BWOffsetByDirection2(heading).normalized(), bearing = way.normalized();
    constexpr float pi = std::numbers::pi_v<float>;
    // Rounding can push the product of two unit vectors a little past 1, where acos has no result.
    const float off = std::acos(std::clamp(ahead.x * bearing.x + ahead.y * bearing.y, -1.f, 1.f));
    const float arc = float(angle) * pi / 180;
    // The angle off the heading has no sign, so one test covers both sides of the ship. With an
    // arc of 30 degrees, side guns bear from 60 to 120 and bow guns from 0 to 30.
    return (sideGuns && std::abs(off - pi / 2) <= arc) || (bowGuns && off <= arc);
}

bool BattleShip::JudgeGhostAttack(engine::Point ghost, const BattleShip& foe) const {
    return reaches(ghost, mySide().ghostHeading, foe.position);
}

bool BattleShip::JudgeNearAttack(const BattleShip& foe) const {
    return (foe.position - position).length() < float(rangeMin);
}

bool BattleShip::JudgeRunaway() const {
    if (std::ranges::count(proudBosses, id) || RefreshFreeMode::checkShipIsWorldboss(id)) return false;
    // The share is rounded down to whole percent: 149 of 1000 is 14 and flees, 150 is 15 and
    // doesn't. Low hull or low crew alone is enough.
    return isAlive() && (isBelow(15, hull, maxHull) || isBelow(15, sailors, maxSailors));
}

bool BattleShip::JudgeNeedFix() const { return isAlive() && isBelow(99, hull, maxHull); }

// --- Hull and crew ---

void BattleShip::ChangeCurSailor(int64_t change) {
    // Gains are dropped here as well as losses.
    if (camp == _CampEnemy && BattleScene::singleton()->kind == _BattleWorldBoss) return;
    sailors = std::min<int64_t>(sailors + change, maxSailors);
}

void BattleShip::SetDead() {
    // Set first, so that isAlive is already false while the loss is settled. The id stays, so the
    // place still counts as filled.
    state = sunk;
    camp == _CampPlayer ? payForOwnShip() : payForEnemy();
}

// --- What skills have laid on it ---

bool BattleShip::AddBuff(int32_t skillID) {
    if (HasBuff(skillID)) return false;
    fight.buffs.push_back(skillID);
    return true;
}

bool BattleShip::HasBuff(int32_t skillID) const { return std::ranges::count(fight.buffs, skillID); }
bool BattleShip::RemoveBuff(int32_t skillID) { return std::erase(fight.buffs, skillID); }

// --- Skills ---

float BattleShip::skilled(std::initializer_list<int32_t> skillIDs, float value, SkillEffects* effects) const {
    for (const int32_t id : skillIDs) {
        const float changed = SkillTotalMgr::singleton()->GetCalculateValueByID(id, value, camp);
        // The first skill that changes the value wins and the rest aren't asked, so the order of
        // the list is a ranking. A value of 100 that becomes 130 is noted as 30.
        if (changed == value) continue;
        if (effects) (*effects)[id] = changed - value;
        return changed;
    }
    return value;
}

float BattleShip::suffered(int32_t skillID, float value) const {
    // Passes the other camp as the owner of the skill, where skilled passes its own.
    return SkillTotalMgr::singleton()->GetCalculateValueByID(skillID, value, otherCamp());
}

float BattleShip::militaryInfluence() const {
    if (camp == _CampEnemy) return SkillTotalMgr::singleton()->npcMilitaryInfluence();
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    return officer ? officer->militaryInfluence() : 1;
}

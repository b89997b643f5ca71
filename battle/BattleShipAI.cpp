/*
 * Decides what a ship does in a turn when a captain leads it. The usual captain picks an attack by
 * the ship's type, judges how his side fares, chooses a target and answers the skills that he
 * wants, while bosses steer by the distance to a foe. Orders go through CaculateCommand, which
 * sets the course that UpdateMove sails later. The target and fight.danger are kept from turn to
 * turn, so a decision can depend on earlier ones.
 */
#include <algorithm>
#include <cmath>

#include "battle/AIAction.h"
#include "battle/BattleScene.h"
#include "foundation/Chance.h"
#include "foundation/Lookup.h"
#include "model/SkillTotalMgr.h"

namespace {

using Attack = SkillWishes (AIAction::*)(const BattleShip&);

// By the second digit of a ship's type. Merchants board, explorers fire from afar, fighters from near by.
Attack attackOf(uint32_t shipID) {
    // Digit 0 has no attack. For 434034 the digit is 43 % 10 = 3, which gives Bombard.
    constexpr Attack attacks[] = {nullptr, &AIAction::TouchAttack, &AIAction::FarBombard, &AIAction::Bombard};
    const bool hasSixDigits = shipID >= 100'000 && shipID < 1'000'000;
    const Attack* attack = hasSixDigits ? elementAt(attacks, shipID / 10'000 % 10) : nullptr;
    return attack ? *attack : nullptr;
}

// How a side fares.
enum _BattleStage { _StageNormal, _StageWeak, _StageDesperate };

// Multiplies instead of dividing, so nothing is rounded. With skills, a lone ship at 290 of 1000
// is desperate (2900 < 3000); without them it is weak (580 < 1000). The caller passes the live
// ships, so losses show in their number and not in the sums.
_BattleStage GetBattleStage(const std::vector<BattleShip*>& ships, bool haveSkills) {
    int64_t hulls = 0, whole = 0;
    for (const BattleShip* ship : ships) {
        hulls += ship->hull;
        whole += ship->attributes.durable;
    }
    if (haveSkills && ships.size() == 1 && hulls * 10 < whole * 3) return _StageDesperate;
    return ships.size() < 3 && hulls * 2 < whole ? _StageWeak : _StageNormal;
}

} // namespace

// --- The usual captain ---

bool BattleShip::hasAttackAI() const { return attackOf(id); }

SkillWishes BattleShip::pirateAttackAI() {
    const Attack attack = attackOf(id);
    if (!attack) {
        oldPirateAttackAI();
        return 0;
    }
    const bool haveSkills = SkillTotalMgr::singleton()->hasBattleSkills(camp);
    const _BattleStage stage = GetBattleStage(mySide().live(), haveSkills);
    if (stage == _StageDesperate) {
        RunAwayAI();
        return _WishSpeed | _WishRepair | _WishDefence;
    }
    chooseTarget(stage == _StageWeak, haveSkills);
    if (!target) {
        // An order to its own position cancels what is left of the last one.
        CaculateCommand(position, direction);
        return 0;
    }

    AIAction captain(*this);
    SkillWishes wishes = (captain.*attack)(*target);
    // Set after the attack has given its order, since CaculateCommand would clear it. When the
    // side is weak, the ship doesn't stop for other foes on the way to its target.
    command.stopOnContact = attack == &AIAction::Bombard && stage == _StageNormal;
    // Measured against the attributes, so bonuses to maxHull don't count: with a durable of 500, a
    // hull of 250 asks for repair.
    if (hull * 2 <= attributes.durable) wishes |= _WishRepair;
    if (sailors * 2 <= attributes.sailor) wishes |= _WishSailors;
    return wishes;
}

// He remembers his target, as long as his side is well.
void BattleShip::chooseTarget(bool isWeak, bool haveSkills) {
    const AIAction captain(*this);
    // While the side is weak the target is chosen anew each turn. A flagship that is no longer
    // alive is replaced in the next step.
    if (isWeak) target = haveSkills ? captain.FindLowDefenseEnemy() : otherSide().flagship;
    // The pointer names a place and not one ship, so a ship that RestBatShip puts there remains
    // the target.
    if (!target || !target->isAlive()) target = captain.FindNearestEnemy();
}

void BattleShip::oldPirateAttackAI() {
    const AIAction captain(*this);
    // One foe within reach is enough to stay. When no foe is found at all, the last order stands.
    if (captain.FindShipInNearRange() || captain.SelectFarAttackShip()) CaculateCommand(position, direction);
    else if (const BattleShip* foe = captain.nearest(1)) approach(*foe);
}

bool BattleShip::FirstAttObjAI() {
    const auto foes = otherSide().live();
    // Takes the first protected ship in the list, which needn't be the nearest.
    const auto found = std::ranges::find_if(foes, [](const BattleShip* foe) { return foe->flags & _Protected; });
    if (found == foes.end()) return false;
    approach(**found);
    return true;
}

// Straight at her when she is in range; else to somewhere around her.
void BattleShip::approach(const BattleShip& foe) {
    if (isImmobile()) return aimAt(foe.position);
    engine::Point place = foe.position;
    const float way = (place - position).length();
    if (way <= float(rangeMin) || way >= GetMaxRangeData()) {
        constexpr int32_t spread = 100;
        // Up to 100 off along each axis, so ships after the same foe don't all make for one point.
        place += {float(randomIntBetween(-spread, spread)), float(randomIntBetween(-spread, spread))};
    }
    // Cut to one turn's way before the heading is taken, because the guns must bear from where the
    // ship ends up.
    place = reachable(place);
    CaculateCommand(place, headingToFire(foe.position - place));
}

void BattleShip::MoveLineAI() { CaculateCommand(pointAhead(direction, GetMaxMoveDistance()), direction); }

void BattleShip::RunAwayAI() {
    // A little beyond the edge, or he would stop on it.
    constexpr float beyond = 10;
    const engine::Rect& field = BattleScene::singleton()->area;
    const engine::Point exits[] = {
        {field.x - beyond, position.y},
        {position.x, field.y + field.height + beyond},
        {field.x + field.width + beyond, position.y},
        {position.x, field.y - beyond},
    };
    const auto way = [this](engine::Point exit) { return (exit - position).length(); };
    // Kept here because CaculateCommand turns the ship to its course.
    const _Direction before = direction;
    // The nearest edge wins: at (100, 500) in a field from 0 to 1000 the ways are 110, 510, 910
    // and 510, so it makes for the first. An edge beyond one turn's reach is only approached.
    CaculateCommand(reachable(*std::ranges::min_element(exits, {}, way)), before);
    // Tries the first twentieth of a second of the way, 5 units at a speed of 100.
    if (canPass(position + command.unitDirection * (float(getSpeed()) * 0.05f))) return;
    // Land ahead.
    const auto aside = _Direction((before + 2) % 8);
    CaculateCommand(pointAhead(aside, GetMaxMoveDistance()), aside);
}

// --- Bosses: they keep a distance at which their guns reach, and the foe's don't ---

namespace {

// How far to sail towards her; below 0 away from her.
float safeAttackMoveDis(const BattleShip& me, const BattleShip& foe) {
    const float way = (foe.getOPdestPos() - me.position).length();
    const auto range = float(me.attributes.range);
    // He ends 10 inside his own range if he reaches at least as far as she does, else 10 outside
    // hers. From 500 away, with range 300 against 250, he sails 500 - 300 + 10 = 210 and lies at
    // 290. With 200 against 300 he sails 190 and lies at 310.
    return range >= foe.GetMaxAttackRange() ? way - range + 10 : way - float(foe.attributes.range) - 10;
}

} // namespace

// Where that leads off the field, he goes round her to either side, or beyond her.
BattleShip::Course BattleShip::keepDistance(const BattleShip& foe, engine::Point otherwise) const {
    const engine::Point aim = foe.getOPdestPos(), way = aim - position;
    const float reach = GetMaxMoveDistance(), safe = safeAttackMoveDis(*this, foe);
    const auto ahead = [&](float distance) {
        return Course{position + way.normalized() * std::min(reach, distance), distance < reach};
    };
    const Course direct = ahead(safe);
    // Points from the foe to the wanted place. A quarter turn keeps its length, so the ways round
    // her end at the same distance: (-290, 0) becomes (0, 290) and (0, -290).
    const engine::Point side = direct.place - aim;
    const Course courses[] = {
        direct,
        {aim + engine::Point{side.y, -side.x}, true},
        {aim + engine::Point{-side.y, side.x}, true},
        ahead(2 * way.length() - safe),
    };
    // The first course that ends inside the field wins. The last of them passes her: with 500
    // between them and 210 to sail, 2 * 500 - 210 = 790 lies 290 beyond her, if his reach allows
    // it.
    for (const Course& course : courses) {
        if (BattleScene::singleton()->area.contains(course.place)) return course;
    }
    return {otherwise, true};
}

void BattleShip::bossAttackAI() {
    const auto foes = otherSide().live();
    if (foes.empty()) return;
    const BattleShip& foe = *anyOf(foes);
    const engine::Point aim = foe.getOPdestPos();
    // When no course stays on the field, he sails straight at her as far as one turn takes him.
    const engine::Point place = isImmobile() ? position : keepDistance(foe, reachable(aim)).place;
    CaculateCommand(place, headingToFire(aim - place));
}

void BattleShip::worldBossAttackAI() {
    const auto foes = otherSide().live();
    if (foes.empty()) return;
    const auto wayTo = [this](const BattleShip* foe) {
        return std::trunc((foe->getOPdestPos() - position).length());
    };
    // Danger adds up over the turns, and 2 is enough to make him careful. Filling the place sets
    // it back to 0.
    const bool isBold = fight.danger < 2;
    const BattleShip& foe = isBold ? **std::ranges::min_element(foes, {}, wayTo) : *foes.front();
    const engine::Point aim = foe.getOPdestPos();
    engine::Point place = aim;
    if (!isBold) {
        const Course course = keepDistance(foe, position);
        place = course.place;
        // Until he arrives the danger stays, so he keeps his distance in the next turn too.
        if (course.arrives) fight.danger = 0;
    } else if (const float way = wayTo(&foe), reach = GetMaxMoveDistance(); way > reach) {
        // Nearer than one turn's way he sails right up to her. From farther off he aims to lie 20
        // inside his range: at 600, with range 300 and reach 450, the step is 320 and leaves 280.
        const float step = std::min(reach, way - std::trunc(GetMaxAttackRange()) + 20);
        place = position + (aim - position).normalized() * step;
    }
    if (isImmobile()) place = position;
    CaculateCommand(place, headingToFire(aim - place));
    // Judged by where the foes lie and point now, before they sail. With one such foe each turn,
    // danger goes from 0 to 1 to 2, so the third turn is the first careful one.
    fight.danger +=
        int32_t(std::ranges::count_if(foes, [&](const BattleShip* each) { return each->JudgeFarAttack(place); }));
}

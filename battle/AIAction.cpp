/*
 * Chooses foes for the ship me and writes its order for the turn. The finders look through the
 * live ships of the other side and return one of them or null. The three attacks take a foe by
 * reference, work out a destination and a heading from where she is or is ordered to, and return a
 * mask of wished skills. A ship that cannot move leaves them early, after at most turning its
 * guns. Some aims are drawn by lot, so the same position can lead to different orders.
 */
#include "battle/AIAction.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <utility>

#include "battle/BattleScene.h"
#include "controller/BattleCommands.h"
#include "foundation/Chance.h"

namespace {

bool chance(int32_t percent) { return randomIntBetween(0, 100) < percent; }

engine::Point somewhereNear(engine::Point place, int32_t spread) {
    return place +
           engine::Point{float(randomIntBetween(-spread, spread)), float(randomIntBetween(-spread, spread))};
}

} // namespace

// --- Among the foes ---

BattleShip* AIAction::nearest(float hardly, float within) const {
    BattleShip* best = nullptr;
    float bestWay = within;
    for (BattleShip* foe : me.otherSide().live()) {
        const float way = distanceTo(foe->position);
        // bestWay follows the pick, even to a farther foe. With hardly at 10, a foe at 100 with
        // hull 50 gives way to one at 108 with hull 30, since 108 < 110; from then on 108 is the
        // mark to beat.
        const bool nearer = way < bestWay, weaker = best && way < bestWay + hardly && foe->hull < best->hull;
        if (way >= within || !(nearer || weaker)) continue;
        best = foe;
        bestWay = way;
    }
    return best;
}

BattleShip* AIAction::FindShipInFarRange() const { return nearest(1, me.GetMaxRangeData() - 5); }

BattleShip* AIAction::FindLowDefenseEnemy() const {
    const auto foes = me.otherSide().live();
    const auto weakest =
        std::ranges::min_element(foes, {}, [](const BattleShip* foe) { return foe->attributes.defense; });
    return weakest == foes.end() ? nullptr : *weakest;
}

BattleShip* AIAction::FindShipInNearRange() const {
    // Held in a local, so that the result is compared with the end of the very list that was
    // searched.
    const auto foes = me.otherSide().live();
    const auto found = std::ranges::find_if(foes, [&](const BattleShip* foe) { return me.JudgeNearAttack(*foe); });
    return found == foes.end() ? nullptr : *found;
}

BattleShip* AIAction::SelectFarAttackShip() const {
    BattleShip* weakest = nullptr;
    for (BattleShip* foe : me.otherSide().live()) {
        if (me.JudgeFarAttack(*foe) && (!weakest || foe->hull < weakest->hull)) weakest = foe;
    }
    return weakest;
}

bool AIAction::JugeIsInNearDamage() const {
    return std::ranges::any_of(me.otherSide().live(),
                               [&](const BattleShip* foe) { return foe->JudgeNearAttack(me); });
}

bool AIAction::JugeIsInDamage() const {
    return JugeIsInNearDamage() || std::ranges::any_of(me.otherSide().live(), [&](const BattleShip* foe) {
               return foe->JudgeFarAttack(me);
           });
}

int64_t AIAction::getDamageAtPoint(engine::Point point) const {
    constexpr int64_t boarded = 5000;
    int64_t damage = 0;
    for (const BattleShip* foe : me.otherSide().live()) {
        // A foe who would stand within rangeMin counts 5000 in place of her attack, not on top of
        // it: one such foe and a gunner with attack 300 make 5300.
        const float way = (foe->getOPdestPos() - point).length();
        if (way <= float(foe->rangeMin)) damage += boarded;
        else if (way < foe->GetMaxRangeData()) damage += foe->attributes.attack;
    }
    return damage;
}

// --- Orders ---

bool AIAction::canReach(engine::Point place) const {
    return BattleScene::singleton()->area.contains(place) && distanceTo(place) <= me.GetMaxMoveDistance();
}

void AIAction::sail(engine::Point destination, engine::Point aim) {
    // The heading is reckoned from the destination, because the guns are to bear once the ship has
    // arrived.
    me.CaculateCommand(destination, me.headingToFire(aim - destination));
}

bool AIAction::turnGuns(engine::Point aim, float distance) {
    // The distance may belong to another place than aim: TouchAttack and Bombard guess the aim,
    // but pass the way to the foe's present position. Beyond range the weakest foe in reach
    // replaces the aim; with none, the order stays untouched.
    if (distance > me.GetMaxRangeData()) {
        const BattleShip* other = SelectFarAttackShip();
        if (!other) return false;
        aim = other->position;
    }
    me.aimAt(aim);
    return true;
}

// --- Ways to attack ---

SkillWishes AIAction::TouchAttack(const BattleShip& foe) {
    // Mostly he steers for where the foe is, else for where she will be, more or less.
    const auto guess = [](const BattleShip& ship) {
        // About 70 in 100 go to her present place, 15 to the ordered one, and 15 to a spot within
        // 120 units of that on either axis.
        if (chance(70)) return ship.position;
        return chance(50) ? ship.getOPdestPos() : somewhereNear(ship.getOPdestPos(), 120);
    };
    const engine::Point aim = guess(foe);
    if (me.isImmobile()) {
        turnGuns(aim, distanceTo(foe.position));
        if (JugeIsInNearDamage()) return _WishBoarding | _WishDefence;
        return JugeIsInDamage() ? _WishDefence : 0;
    }
    const bool canHold = battleDesk().adjutantSkillCanUse(me.camp, skills::embers);
    if (me.JudgeNearAttack(foe) && (!foe.command.move || canHold)) {
        me.CaculateCommand(me.position, me.direction);
        return _WishBoarding | _WishDefence;
    }

    const engine::Point destination = me.reachable(aim);
    const bool far = (aim - destination).length() > me.GetMaxRangeData();
    const BattleShip* other = far ? SelectFarAttackShip() : nullptr;
    // With nobody to fire at on the way he sails straight on.
    if (far && !other)
        me.CaculateCommand(destination, BWDirectionByOffset(aim.x - destination.x, aim.y - destination.y));
    else sail(destination, other ? guess(*other) : aim);
    return destination != aim ? _WishSpeed : 0;
}

SkillWishes AIAction::Bombard(const BattleShip& foe) {
    const engine::Point planned = foe.getOPdestPos();
    const engine::Point aim = chance(40) ? foe.position : somewhereNear(planned, me.attributes.range / 2);
    if (me.isImmobile()) {
        const bool fires = turnGuns(aim, distanceTo(foe.position));
        if (JugeIsInDamage()) return _WishDefence;
        return fires ? _WishAttack : 0;
    }
    if (distanceTo(foe.position) >= me.GetMaxRangeData() + 10) {
        const engine::Point destination = me.reachable(aim);
        sail(destination, aim);
        return destination != aim ? _WishSpeed : 0;
    }
    sail(FindShipInNearRange() ? placeBeside(foe) : aim, planned);
    return _WishAttack | _WishDefence;
}

// Too far to be boarded, and near enough to fire.
engine::Point AIAction::placeBeside(const BattleShip& foe) const {
    constexpr float diagonal = 1.415f;
    const auto shift = [&] {
        // Both axes get a shift, so the way is up to 1.414 times as long. For rangeMin 100 and a
        // maximum of 300 the shifts run from 70 to at most 212, which puts the place about 99 to
        // 299.8 units away.
        const int32_t way =
            randomIntBetween(int32_t(float(me.rangeMin) / diagonal), int32_t(me.GetMaxRangeData() / diagonal));
        return float(chance(50) ? way : -way);
    };
    engine::Point place;
    for (int tries = 0; tries < 100; ++tries) {
        place = foe.getOPdestPos() + engine::Point{shift(), shift()};
        // After a hundred misses the last roll is returned as it is, so the caller may get a place
        // out of reach.
        if (canReach(place)) break;
    }
    return place;
}

SkillWishes AIAction::FarBombard(const BattleShip& foe) {
    const engine::Point planned = foe.getOPdestPos();
    if (me.isImmobile()) {
        turnGuns(planned, distanceTo(planned));
        return JugeIsInDamage() ? _WishDefence : 0;
    }
    // On a circle around her, where fewest others reach him; the sooner he is there, the longer he fires.
    const float radius = std::trunc(me.GetMaxRangeData() - 10);
    // Stands when no point of the circle can be reached.
    engine::Point best = me.reachable(planned);
    auto least = std::pair(std::numeric_limits<int64_t>::max(), 0.f);
    for (int32_t degrees = 0; degrees < 360; degrees += 10) {
        const float angle = float(degrees) * std::numbers::pi_v<float> / 180;
        const engine::Point place = planned + engine::Point{std::sin(angle), std::cos(angle)} * radius;
        if (!canReach(place)) continue;
        // Pairs compare the damage first and the way second: {300, 80} beats {300, 120}, and both
        // beat {600, 10}. On a tie the earlier angle stays.
        const std::pair rank{getDamageAtPoint(place), distanceTo(place)};
        if (rank >= least) continue;
        least = rank;
        best = place;
    }
    sail(best, planned);
    return 0;
}

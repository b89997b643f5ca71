/*
 * Works out the blows between ships: cannon fire, boarding, burning and ghost fire. For cannons
 * and ghosts the work has two stages: an Update method queues shells in fight once its pause is
 * over, and the matching Array method takes out those that have landed, judges the aim anew and
 * rolls for a hit. Boarding and burning strike at once. Each blow travels as one _AttackEffect,
 * which the target's parry() may lower before AttackDura() takes it from the hull or AttackSails()
 * from the crew. These two announce the blow, add it to the side's damage and may sink the ship.
 */
#include <algorithm>
#include <cmath>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "battle/BuffSkillMgr.h"
#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CAchieve.h"

namespace {

// From 0 to 1.
float roll() { return float(randomIntBetween(0, 100'000)) * 0.00001f; }

// Other players' ships may be of any strength.
int32_t whole(float number) { return heldInt32(int64_t(number)); }

// What armour lets through of an attack.
float damageOf(float attack, float defence) {
    // At a defence of 150 half of the attack gets through: 300 against 150 gives 150, plus 1 to 10
    // by chance. Without defence all of it does.
    constexpr float halving = 150;
    return std::trunc(attack * (1 - defence / (defence + halving)) + float(randomIntBetween(1, 10)));
}

// Takes those that have arrived out of the list; all of them when the turn is over.
std::vector<_AttAimObj> landed(std::vector<_AttAimObj>& shells, bool flush) {
    // A shell covers 1 unit of distance in a thousandth of the clock's unit: at a distance of 500
    // it has landed once more than 0.5 has passed since fireTime.
    const float clock = BattleScene::singleton()->clock;
    const auto flies = [&](const _AttAimObj& shell) {
        return !flush && (clock - shell.fireTime) * 1000 <= float(shell.distance);
    };
    // Those still flying move to the front, and the returned range is the rest. Both keep the
    // order of firing. The landed ones are copied before erase() makes that range invalid.
    const auto arrived = std::ranges::stable_partition(shells, flies);
    std::vector<_AttAimObj> taken(arrived.begin(), arrived.end());
    shells.erase(arrived.begin(), arrived.end());
    return taken;
}

} // namespace

// --- What strengthens a ship ---

float BattleShip::GetAttackData(SkillEffects& effects) const {
    // The treasure works first, and the bought buffs are reckoned from its result. The attack
    // skills then change the attack but not the extra, which is added last. Skills used with
    // &effects are noted for the notice; the treasure isn't.
    float attack = float(attributes.attack), extra = 0;
    if (camp == _CampPlayer) {
        attack = skilled({skills::treasureAttack}, attack);
        extra = BuffSkillMgr::singleton()->getAddtionAttack(attack) + float(CAchieve::singleton()->GetAddPower());
    }
    return skilled({skills::attack, skills::greatAttack}, attack, &effects) + extra;
}

// Built like GetAttackData(), except that militaryInfluence() is already in the result. For the
// attack the caller multiplies by it, so don't apply it to the defence a second time.
float BattleShip::GetDefenceData(SkillEffects& effects) const {
    float defence = float(attributes.defense), extra = 0;
    if (camp == _CampPlayer) {
        defence = skilled({skills::treasureDefence}, defence);
        extra = BuffSkillMgr::singleton()->getAddtionDefense(defence) + float(CAchieve::singleton()->GetAddArmor());
    }
    return (skilled({skills::defence, skills::greatDefence}, defence, &effects) + extra) * militaryInfluence();
}

// --- Cannons ---

void BattleShip::UpdateFarAttack() {
    const float clock = BattleScene::singleton()->clock;
    // The pause restarts when a shell has really been fired. A ship without a target therefore
    // stays ready and fires as soon as a foe passes JudgeFarAttack(). One volley sends a shell to
    // each such foe.
    if (clock - fight.lastFarAttack < secondsPerAttack) return;
    const size_t flying = fight.shells.size();
    for (BattleShip* foe : otherSide().live()) {
        if (!JudgeFarAttack(*foe)) continue;
        fight.shells.push_back({foe, int32_t((foe->position - position).length()), clock});
    }
    if (fight.shells.size() == flying) return;
    fight.lastFarAttack = clock;
    notices().NoticeAttackEffect({camp, slot, 0, 0, _AttackEffect::volley});
}

void BattleShip::UpdateAimArray(bool flush) {
    if (fight.shells.empty()) return;
    BattleScene* battle = BattleScene::singleton();
    constexpr int32_t flint = 1;
    // Asked on each call while enemy shells are under way, not just when one lands.
    if (camp == _CampEnemy && battle->numOfPlayeshipUnderFireCover() > 1) battle->useTreasure(flint);

    for (const _AttAimObj& shell : landed(fight.shells, flush)) {
        // She may have turned away or sailed off meanwhile.
        if (!JudgeFarAttack(*shell.target)) continue;
        FarAttackObjEffect(*shell.target);
        // Each skill is asked by itself from a base of 0, so with both at work one shell strikes
        // three times. Once the foe has sunk, further strikes return at once.
        for (const int32_t again : {skills::doubleShot, skills::greatDoubleShot}) {
            if (skilled({again}, 0) > 0.5f) FarAttackObjEffect(*shell.target);
        }
    }
}

void BattleShip::FarAttackObjEffect(BattleShip& foe) {
    if (!foe.isAlive()) return;
    // The effect starts as a miss, so a failed roll can hand it over as it is: AttackDura()
    // announces it and takes nothing.
    _AttackEffect effect{camp, slot, foe.camp, foe.slot, _AttackEffect::miss};
    const float attack = std::trunc(std::trunc(GetAttackData(effect.skills)) * militaryInfluence());
    const float defence = std::trunc(foe.GetDefenceData(effect.skills));
    const float distance = (foe.position - position).length();

    // With a range of 500, a distance of 400 and an influence of 1 the chance is 500 / 1000 + 0.1
    // = 0.6. It needs no upper bound, since a roll doesn't exceed 1.
    float chance = GetMaxRangeData() / (distance * 2.5f) + militaryInfluence() * 0.1f;
    if (camp == _CampEnemy) chance = foe.skilled({skills::treasureDodge}, chance);
    if (roll() >= foe.skilled({skills::dodge}, chance, &effect.skills)) return foe.AttackDura(effect);

    float damage = damageOf(attack, defence);
    // An attack of 200 against a defence of 50 at a distance of 350 gives 200 / 400 = 0.5 before
    // the skills. A critical hit turns 100 into 130.
    const float luck = skilled({skills::greatAim}, skilled({skills::aim}, attack / (defence + distance)));
    const bool isCritical = roll() < luck;
    if (isCritical) damage = std::trunc(damage * 1.3f);
    if (damage < 1) return;
    effect.kind = isCritical ? _AttackEffect::criticalHit : _AttackEffect::hit;
    effect.value = whole(damage);
    foe.parry(effect, _AttackEffect::miss);
    foe.AttackDura(effect);

    // From a base of -1 the result stays below 0 unless the skill is at work. A blow that parry()
    // brought down to 0 sweeps nobody.
    const float swept = skilled({skills::sweep}, -1);
    if (effect.value == 0 || swept <= 0) return;
    // A share of the crew in attributes, not of the sailors still aboard, rounded and at least 1:
    // 0.02 of 200 is 4. It doesn't pass through parry() again.
    effect.value = whole(std::max(1.f, float(foe.attributes.sailor) * swept + 0.5f));
    effect.skills = {{skills::sweep, effect.value}};
    foe.AttackSails(effect);
}

// --- Boarding ---

void BattleShip::UpdateNearAttack() {
    const float clock = BattleScene::singleton()->clock;
    // Tested once before the loop, so in one round she fights every foe within reach, although the
    // first of them already sets lastNearAttack.
    if (clock - fight.lastNearAttack < secondsPerHand) return;
    for (BattleShip* foe : otherSide().live()) {
        if (!JudgeNearAttack(*foe)) continue;
        NearAttackObjEffect(*foe);
        fight.lastNearAttack = clock;
    }
}

void BattleShip::NearAttackObjEffect(BattleShip& foe) {
    // Also keeps the division by foe.sailors below from meeting 0.
    if (sailors == 0 || foe.sailors == 0) return;
    const float mine = std::trunc(float(sailors) * militaryInfluence());
    // 300 men against 100, with an influence of 1, cost the foe 3 plus 1 to 3, cut to whole men: 4
    // to 6. The attacker loses nobody by her own blow.
    const float losses = std::trunc(mine / float(foe.sailors) + float(randomIntBetween(100, 300)) / 100);
    _AttackEffect effect{camp, slot, foe.camp, foe.slot, _AttackEffect::boarding};
    effect.value = whole(skilled({skills::boarding}, losses));
    if (const float more = float(effect.value) - losses; more != 0) effect.skills[skills::boarding] = more;
    foe.parry(effect, _AttackEffect::miss);
    foe.AttackSails(effect);
}

// --- Fire ---

void BattleShip::UpdateBuffAttack(float dt) {
    // The timer runs whether or not the ship burns; BuffAttackObjEffect() finds that out.
    if (fight.burnTimer > 1) {
        fight.burnTimer = 0;
        BuffAttackObjEffect();
    } else {
        fight.burnTimer += dt;
    }
}

void BattleShip::BuffAttackObjEffect() {
    // Fire has no attacker, so the first camp and slot are 0.
    _AttackEffect effect{0, 0, camp, slot, _AttackEffect::burning};
    for (const int32_t fire : {skills::burn, skills::greatBurn}) {
        const int32_t damage = whole(suffered(fire, 0));
        // The two fires don't add up: the first that does damage shuts out the other. Embers come
        // on top of either.
        if (effect.value > 0 || damage < 1 || !HasBuff(fire)) continue;
        effect.value = damage;
        effect.skills[fire] = damage;
    }
    const float embers = suffered(skills::embers, -1);
    const bool holds = embers > 0 && HasBuff(skills::embers);
    if (holds) {
        constexpr int32_t mostHull = 100'000;
        // The hull counts up to mostHull: with embers of 0.01, a durable of 250'000 costs 1'000,
        // not 2'500.
        const float damage = std::max(1.f, float(std::min(attributes.durable, mostHull)) * embers);
        effect.value = whole(float(effect.value) + damage);
        effect.skills[skills::embers] = damage;
    }
    if (effect.value == 0) return;
    parry(effect, _AttackEffect::miss);
    AttackDura(effect);
    // Embers take men as well, unless escorts turned the blow into a miss. A shield lowers the
    // loss of hull but not this one.
    if (!holds || effect.kind == _AttackEffect::miss) return;
    effect.value = whole(std::max(1.f, float(attributes.sailor) * embers));
    effect.skills = {{skills::embers, effect.value}};
    AttackSails(effect);
}

// --- Ghosts: beside each foe who carries the skill's mark one fires for the flagship ---

void BattleShip::UpdateGhost() {
    BattleScene* battle = BattleScene::singleton();
    const float clock = battle->clock;
    // One pause serves all ghosts: it is tested before the loops, so each marked foe's ghost may
    // fire in the same round.
    if (!isFlagship() || clock - fight.lastGhostAttack < secondsPerAttack || skilled({skills::ghost}, -1) < 0)
        return;
    const auto foes = otherSide().live();
    for (const BattleShip* victim : foes) {
        if (!victim->HasBuff(skills::ghost)) continue;
        const engine::Point ghost = victim->position + battle->ghostOffset;
        const size_t flying = fight.ghostShells.size();
        for (BattleShip* foe : foes) {
            if (!JudgeGhostAttack(ghost, *foe)) continue;
            // The victim's slot goes with the shell, because UpdateGhostArray() must find the
            // ghost's place again on landing. If the victim has sunk by then, the shell is lost.
            fight.ghostShells.push_back({foe, int32_t((foe->position - ghost).length()), clock, victim->slot});
        }
        if (fight.ghostShells.size() == flying) continue;
        fight.lastGhostAttack = clock;
        notices().NoticeAttackEffect({camp, victim->slot, 0, 0, _AttackEffect::ghostVolley});
    }
}

void BattleShip::UpdateGhostArray(bool flush) {
    if (fight.ghostShells.empty()) return;
    for (const _AttAimObj& shell : landed(fight.ghostShells, flush)) {
        const BattleShip& victim = *otherSide().ships[size_t(shell.ghost)];
        if (victim.isAlive()) GhostAttackObjEffect(victim, *shell.target);
    }
}

// It fires as the ship was built: without skills, buffs and treasures, and nobody commands it.
void BattleShip::GhostAttackObjEffect(const BattleShip& victim, BattleShip& foe) {
    // Taken afresh on landing, since the ghost moves along with its victim.
    const engine::Point ghost = victim.position + BattleScene::singleton()->ghostOffset;
    const float share = skilled({skills::ghost}, -1);
    if (share < 0 || !foe.isAlive() || !JudgeGhostAttack(ghost, foe)) return;
    _AttackEffect effect{camp, victim.slot, foe.camp, foe.slot, _AttackEffect::ghostMiss};
    const float chance = GetMaxRangeData() / ((foe.position - ghost).length() * 2.5f) + 0.1f;
    if (roll() >= foe.skilled({skills::dodge}, chance, &effect.skills)) return foe.AttackDura(effect);

    const float damage = damageOf(float(attributes.attack), float(foe.attributes.defense));
    if (damage < 1) return;
    effect.kind = _AttackEffect::ghostHit;
    effect.value = whole(damage);
    foe.parry(effect, _AttackEffect::ghostMiss);
    // The share is taken after the parry: of a blow of 100 a shield may leave 80, and a share of
    // 0.5 makes that 40.
    effect.value = whole(float(effect.value) * share);
    foe.AttackDura(effect);
}

// --- What hits this ship ---

void BattleShip::parry(_AttackEffect& effect, _AttackEffect::Kind parried) const {
    // The first shield that holds anything back is the last one asked. If it lets 80 of 100
    // through, 20 is noted under its id and 80 goes on.
    for (const int32_t shield : {skills::shield, skills::greatShield}) {
        const int32_t through = whole(skilled({shield}, float(effect.value)));
        if (through >= effect.value) continue;
        effect.skills[shield] = effect.value - through;
        effect.value = through;
        break;
    }
    // Escorts guard the flagship alone and void the whole blow. The notice then names them instead
    // of the skills gathered so far, and the caller says which kind of miss it becomes.
    for (const int32_t escorts : {skills::escorts, skills::greatEscorts}) {
        if (!isFlagship() || skilled({escorts}, 0) < 1) continue;
        effect.skills = {{escorts, 1}};
        effect.value = 0;
        effect.kind = parried;
    }
}

// Misses are announced, too, but change nothing. The side's damage grows by the full blow, even if
// less hull was left.
void BattleShip::AttackDura(const _AttackEffect& effect) {
    if (!isAlive()) return;
    notices().NoticeAttackEffect(effect);
    if (effect.kind == _AttackEffect::miss || effect.kind == _AttackEffect::ghostMiss) return;
    ChangeCurDurable(-effect.value);
    mySide().damage += effect.value;
    if (hull == 0) SetDead();
    if (camp == _CampPlayer) ChangePartDurable();
}

// A ship is lost with her last sailor, whatever is left of her hull.
void BattleShip::AttackSails(const _AttackEffect& effect) {
    if (!isAlive()) return;
    notices().NoticeAttackEffect(effect);
    if (effect.kind == _AttackEffect::miss) return;
    ChangeCurSailor(-effect.value);
    mySide().damage += effect.value;
    if (sailors > 0) return;
    // Her hull is lost to them, too.
    if (camp == _CampEnemy) mySide().damage += hull;
    SetDead();
}

// Parts wear, and may break.
void BattleShip::ChangePartDurable() {
    Ship* ship = player().getFleet().getShipAtIndex(slot);
    if (!ship || ship->numOfPartSlots() == 0 || BattleScene::singleton()->kind == _BattleWorldBoss) return;
    Part* part = ship->getPartAtSlot(randomIntBetween(0, ship->numOfPartSlots() - 1));
    // An empty slot spares the parts, and a filled one wears in half of the cases: with one part
    // in four slots, one hit in eight.
    if (!part || randomIntBetween(0, 1) == 0) return;
    part->modifyCurDurable(-1);
    if (!part->isDamaged()) return;
    // The running battle has its own attributes, so the broken part's share must be taken out
    // here. The part is read before removePart() and not touched afterwards.
    attributes -= part->getAppend();
    notices().NoticeAttackInfo({_BattleInfo::partBroken, int32_t(part->getID()), slot});
    player().removePart(part);
}

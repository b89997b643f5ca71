/*
 * Settles a battle by arithmetic instead of playing it. Both sides are summed up to an attack and
 * a hull, outcome compares the two products, and the CaculateAutoAtt methods return that forecast.
 * The AutoAttack methods clear experience, ask for the same forecast and answer 1 for a win and 2
 * for anything else. On a win with an officer in the fleet, learn stores the experience and passes
 * it on to him.
 */
#include <span>

#include "battle/BattleScene.h"
#include "controller/ShopCommands.h"
#include "model/AdjutantMgr.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "model/Skills.h"
#include "online/CAchieve.h"
#include "online/TodayActivity.h"
#include "world/MineRecords.h"
#include "world/Robot.h"

// Battles that nobody watches: whoever could hold out longer against the other's guns wins.

namespace {

// The numbers are not in order of merit: lost is 2 and lies between the two wins, so a win is told
// by isWon and not by comparing sizes.
enum : int32_t { impossible, justWon, lost, clearlyWon };

// Of all ships of a side.
struct Strength {
    int64_t attack = 0, hull = 0;
};

Strength ofFleet() {
    Strength all;
    const Fleet& fleet = player().getFleet();
    for (int32_t i = 0; i < fleet.numOfShips(); ++i) {
        all.attack += fleet.getShipAtIndex(i)->getMaxAttrib().attack;
        all.hull += fleet.getShipAtIndex(i)->getCurDurable();
    }
    return all;
}

// With an officer, and with fame.
Strength ofLedFleet() {
    Strength all = ofFleet();
    const int64_t ships = player().getFleet().numOfShips();
    const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant();
    if (officer) all.attack = int64_t(float(all.attack) * officer->militaryInfluence());
    // Fame is added per ship after the officer's factor, and so is not multiplied: attack 200, a
    // factor of 1.5, two ships and 10 from fame give 320.
    all.attack += ships * CAchieve::singleton()->GetAddPower();
    all.hull += ships * CAchieve::singleton()->GetAddDurability();
    return all;
}

Strength of(std::span<const _aPlayerShip> ships) {
    Strength all;
    for (const _aPlayerShip& ship : ships) {
        if (ship.id == 0) continue;
        all.attack += ship.attributes.attack;
        all.hull += ship.attributes.durable;
    }
    return all;
}

// By how many times the player is the stronger one.
int32_t outcome(const Strength& own, const Strength& enemy, double even, double clear) {
    // Either side lasts its hull divided by the other's attack, so the products tell who lasts
    // longer. 100 attack and 300 hull against 150 and 100 make 30000 to 15000, a ratio of 2.
    const double theirs = double(enemy.attack) * double(enemy.hull);
    if (theirs <= 0) return clearlyWon;
    const double ratio = double(own.attack) * double(own.hull) / theirs;
    if (ratio >= clear) return clearlyWon;
    return ratio >= even ? justWon : lost;
}

int32_t againstPlayer(const Strength& own, std::span<const _aPlayerShip> ships) {
    return player().getFleet().isEmpty() ? impossible : outcome(own, of(ships), 1, 2);
}

bool isWon(int32_t prediction) { return prediction == justWon || prediction == clearlyWon; }

} // namespace

// --- How it would end ---

int32_t BattleScene::CaculateAutoAttNPC(uint32_t templateID, int32_t count) const {
    const ShipBase* type = ShipBase::GetShipBase(templateID);
    if (!type || player().getFleet().isEmpty()) return impossible;
    const _AppendAttrib& each = type->getAttributes();
    return outcome(ofLedFleet(), {int64_t{count} * each.attack, int64_t{count} * each.durable}, 0.95, 1.05);
}

int32_t BattleScene::CaculateAutoAttFriend(const FriendShip* ship) const {
    return ship ? againstPlayer(ofLedFleet(), ship->owner.ships) : impossible;
}

int32_t BattleScene::CaculateAutoAttPatrolPlayer(const _mineOccupyPlayer& occupier) const {
    if (occupier.roleID <= 0) return impossible;
    // Neither officer nor fame counts here. The second skill works on what the first has made.
    Strength own = ofFleet();
    for (const int32_t skill : {skills::attack, skills::greatAttack})
        own.attack = int64_t(SkillTotalMgr::forPlayer(skill, float(own.attack)));
    return againstPlayer(own, occupier.ships);
}

// --- Fighting it ---

// A skilled officer learns at least one point more.
void BattleScene::learn(int64_t points) {
    const float skill = SkillTotalMgr::forPlayer(skills::spoils, 0);
    // The officer must be there, as both callers make sure. With a skill of 0.25, 2 points become
    // 3 and 200 become 250.
    experience = skill > 0 ? int64_t(float(points) + std::max(1.f, float(points) * skill)) : points;
    AdjutantMgr::singleton()->getFleetAdjutant()->addExperience(experience);
}

int32_t BattleScene::AutoAttackNPC(uint32_t templateID, int32_t count) {
    experience = 0;
    if (!isWon(CaculateAutoAttNPC(templateID, count))) return 2;
    if (const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant()) {
        // A win rules out an unknown templateID, so the type needs no second check. Hull 1000 at
        // level 20 gives 75; a boss factor of 2 and a scale of 1 make 150, and three ships 450.
        const _AppendAttrib& each = ShipBase::GetShipBase(templateID)->getAttributes();
        const auto base = std::max<int64_t>(1, int64_t(each.durable * 1.5 / double(officer->getLv())));
        const auto points = int64_t(float(base) * TodayActivity::singleton()->GetKillBoss(templateID));
        learn(count * int64_t(float(points) * shopDesk().getExpSacle()));
    }
    return 1;
}

int32_t BattleScene::AutoAttackFriend(const FriendShip* ship) {
    experience = 0;
    if (!isWon(CaculateAutoAttFriend(ship))) return 2;
    if (const Adjutant* officer = AdjutantMgr::singleton()->getFleetAdjutant()) {
        int64_t points = 0;
        for (const _aPlayerShip& each : ship->owner.ships) {
            if (each.id != 0) points += int64_t(each.attributes.durable * 1.5 / double(officer->getLv()));
        }
        // Fractions are dropped ship by ship, and the least of 1 holds for the sum: two hulls of
        // 10 at level 20 give 0 each, raised to 1 together.
        learn(std::max<int64_t>(1, points));
    }
    return 1;
}

#pragma once

#include <cstdint>
#include <limits>

#include "battle/BattleShip.h"

// What a captain sees from his ship, and his ways to attack. He may lead a ship of either side, and sees where the
// other side's ships are ordered to, not only where they are.
class AIAction {
public:
    explicit AIAction(BattleShip& ship) : me(ship) {}

    // --- Among the foes that are left; none when there is none like that ---
    // The nearest within this distance. One who is hardly farther off, by less than so many units, comes before him
    // when his hull is weaker.
    BattleShip* nearest(float hardly, float within = std::numeric_limits<float>::max()) const;
    BattleShip* FindNearestEnemy() const { return nearest(10); }
    BattleShip* FindLowDefenseEnemy() const;
    // In range of the guns; near enough to board; at whom they can fire now, the weakest.
    BattleShip* FindShipInFarRange() const;
    BattleShip* FindShipInNearRange() const;
    BattleShip* SelectFarAttackShip() const;
    // Somebody could fire at this ship or board it; could board it.
    bool JugeIsInDamage() const;
    bool JugeIsInNearDamage() const;

    // --- Ways to attack: each gives the ship its order, and answers the skills that would help ---
    // Sails alongside, to board.
    SkillWishes TouchAttack(const BattleShip& foe);
    // Fires from near by.
    SkillWishes Bombard(const BattleShip& foe);
    // Fires from as far as the guns reach.
    SkillWishes FarBombard(const BattleShip& foe);

private:
    float distanceTo(engine::Point place) const { return (place - me.position).length(); }
    bool canReach(engine::Point place) const;
    // Goes there, and then turns its guns to this place.
    void sail(engine::Point destination, engine::Point aim);
    // All that an anchored ship can do. False when its guns reach nobody.
    bool turnGuns(engine::Point aim, float distance);
    engine::Point placeBeside(const BattleShip& foe) const;
    // What the foes could do to a ship at that place, once they are where they are ordered to.
    int64_t getDamageAtPoint(engine::Point point) const;

    BattleShip& me;
};

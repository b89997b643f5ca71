#pragma once

#include <cstdint>
#include <map>

#include "platform/engine/Geometry.h"

// What the screens hear of a battle.

// Something has happened. The texts of the notices have the kind's number in their keys.
struct _BattleInfo {
    enum Kind : int32_t {
        none,
        flagshipSunk, // value: the slot of the new flagship
        shipSunk,     // value: its slot
        flagshipLost, // its hull is whole, but it has lost its crew, or has fled; value: the slot of the new one
        crewLost,     // value: the ship's slot
        goodsFound,   // value: the id
        propFound,
        bossPropFound,
        bossPartFound,
        lost,
        won,
        drawn,
        partBroken,      // value: the part's id; count: the ship's slot
        bossSaved,       // the time for the world's boss is over
        honourDrop = 18, // what one of the best players leaves behind; value: the id
    };

    Kind kind = none;
    int32_t value = 0, count = 0;
    // For what was found: the bag can take it.
    bool room = false;
};

// One attack and what it did.
struct _AttackEffect {
    enum Kind : int32_t {
        none,
        volley, // nothing has hit yet
        boarding,
        hit,
        criticalHit,
        miss, // or a shield
        ghostVolley,
        ghostHit,
        ghostMiss,
        burning,
    };

    // Sides and slots. Burning has no attacker; a ghost has the slot of the ship beside which it stands.
    int32_t attackerCamp = 0, attackerSlot = 0;
    int32_t targetCamp = 0, targetSlot = 0;
    Kind kind = none;
    // Points of the hull, or sailors.
    int32_t value = 0;
    // By how much each skill has changed that.
    std::map<int32_t, double> skills;
};

// A mark on the way that a ship will take, one for every 16 map units.
struct _MovePathSign {
    engine::Point point;
    // There is land on the way.
    bool blocked = false;
    // The ship gets there only with the speed that a skill adds.
    bool beyondReach = false;
};

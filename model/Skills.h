#pragma once

#include <cstdint>

// What officers and treasures can do, by what it is good for: tables, records and scripts know the numbers. The great
// and master ones do the same as their namesakes, and do it better.
namespace skills {

enum : int32_t {
    // In battle.
    attack = 1001,
    defence,
    speed,
    range,
    repair,
    enlist,
    aim, // more hits go home
    doubleShot,
    dodge,
    boarding,
    shield, // takes so many points of damage
    burn,
    slow,
    escorts, // nothing reaches the flagship
    embers,  // burn, and hold a ship where it is
    sweep,   // shells take sailors, too
    ghost,   // the flagship's double beside each foe
    greatAttack,
    greatDefence,
    greatSpeed,
    greatRange,
    greatRepair,
    greatAim,
    greatDoubleShot,
    greatShield,
    greatBurn,
    greatEscorts,

    // In trade.
    moreTimber = 2003,
    moreArms,
    moreStones,
    moreWonders,
    investment,
    lashedCargo,
    driftwood,
    insurance,
    masterTimber,
    masterArms,
    masterStones,
    masterWonders,

    // At sea.
    scouting = 3001, // explorers cost less
    rations,         // the crew eats less
    sailing,
    cheapSupplies,
    cheapRepairs,
    cheapSailors,
    storms,
    digging, // traps miss him
    lookout,
    songs, // some of the hungry stay
    spoils,
    masterRations,
    masterSailing,
    masterCheapSupplies,
    masterCheapRepairs,

    // Of treasures.
    treasureAttack = 8001,
    treasureDefence,
    treasureHull,
    treasureSailors,
    treasureDodge,
};

} // namespace skills

// What a ship wants its side's skills for, as bits.
using SkillWishes = int32_t;
enum : SkillWishes {
    _WishSpeed = 0x1,
    _WishAttack = 0x2,
    _WishBoarding = 0x4,
    _WishSailors = 0x8,
    _WishRepair = 0x10,
    _WishDefence = 0x20,
    _WishReach = 0x400,
};

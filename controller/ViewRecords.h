#pragma once

#include <cstdint>
#include <string>

// What the controller shows of the game: screens never hold an object of the model, they get flat records by
// value.

// --- What screens ask for ---

struct _GameAdjutant {
    uint32_t id = 0;
};

struct _GameChallenge {
    uint32_t id = 0;
};

// A captain whom everybody talks about.
struct _AchieveTopPlayer {
    std::string name;
};

// --- Notices of the model ---

// An adjutant's pay day.
struct _GameAdjutantPaySalary {
    enum Outcome : int32_t { paid, unpaid, left };

    Outcome outcome = paid;
    std::string name;
    int32_t salary = 0;
    // After it; 0 for one who left.
    int32_t loyalty = 0;
};

struct _GameAdjutantLevelUp {
    uint32_t adjutantID = 0;
    std::string name;
    int32_t level = 0, levelsGained = 0;
    int32_t militaryGained = 0, tradeGained = 0, exploreGained = 0;
};

struct _GameAdjutantAddExp {
    std::string name;
    int32_t experience = 0;
};

// A side's skill in a battle: 1 the player's, 2 the enemy's.
struct _skillUse {
    int32_t camp = 0;
    uint32_t skillID = 0;
};

struct _updateSkillCountDownInfo {
    float seconds = 0;
    int32_t camp = 0;
};

// A new version of the app: 1 the player may go on without it, 2 he may not.
struct _updataInfo {
    int32_t upgrade = 0;
    std::string address;
};

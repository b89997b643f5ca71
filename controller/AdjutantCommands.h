#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

enum _AdjutantEnlistCostType : int32_t;
enum _AdjutantRefreshType : int32_t;

struct _GameAdjutant {
    uint32_t id = 0;
    std::string name;
    engine::Color color;
    // 1 to 4.
    int32_t quality = 0;
    int64_t level = 0, curExp = 0, maxExp = 0;
    int64_t military = 0, trade = 0, explore = 0;
    int64_t loyal = 0, salary = 0, price = 0;
    int32_t evaluation = 0;
    // 0 is an empty slot.
    std::array<int32_t, 3> skills{};
    // How long a rare guest of the pub stays.
    int64_t retainDays = 0;
};

// A skill, in words.
struct _AdjutantSkill {
    int32_t id = 0;
    // Of an officer's attributes the one that it grows with; 1 is a battle skill.
    int32_t type = 0;
    std::string name, description, attribute, icon;
};

// A book in the bag that teaches a skill.
struct _GameSkillProp {
    uint32_t id = 0;
    std::string name, description;
    int32_t skillID = 0;
    // Of the skill.
    std::string attribute;
};

// An exercise in the bag. It trains one attribute.
struct _GameStudyProp {
    uint32_t id = 0;
    std::string name, description;
    int64_t requiredLevel = 0;
    int64_t military = 0, trade = 0, explore = 0;
};

// A pay day.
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

// When an officer shall learn a skill.
namespace lessonAnswers {
enum : int32_t { learnt = 0, knowsIt = 1, lacksItsBasis = 2, knowsBetter = 3, noSuchThing = -1 };
}

// The player's officers, the guests of the pub, and what officers learn. The player's own are named by their place on
// his screen: who leads the fleet comes first.
class AdjutantCommands {
public:
    int32_t numOfMyAdjutant() const;
    _GameAdjutant gameAdjutantAtIndex(int32_t index) const;
    // The one whom the player appointed.
    _GameAdjutant gameAdjutantInFleet() const;
    bool isFleetAdjutant(int32_t index) const;
    void appointFleetAdjutant(int32_t index);
    void fireAdjutantAtIndex(int32_t index);

    // --- How many he may employ now, and ever; one more costs gold, which the caller has checked ---
    int32_t maxOfAdjutant() const;
    int32_t maxOfAdjutantLast() const;
    int32_t numOfIncreaseAdjusUpperGold() const;
    void addMaxLimitOfAdjutant(int32_t number);

    // --- The pub of this sea ---
    int32_t numOfEnlistAdjutant() const;
    _GameAdjutant gameEnlistAdjutantAtIndex(int32_t index) const;
    // The caller has checked the limit and the price.
    void doEnlistAdjutant(int32_t index, _AdjutantEnlistCostType cost);
    void AdjutantManualRefresh(_AdjutantRefreshType type);

    // --- Skills ---
    _AdjutantSkill gameSkillByID(int32_t id) const;
    // What it would do for him; -1 when there is no such skill or officer. Some effects are numbers, most are shares.
    float getAdjutantSkillInfluence(int32_t index, int32_t skillID) const;
    bool numberSkillEffect(int32_t skillID) const;
    // Moves his skills to the first slots.
    void AdjutantSkillIDOrderly(int32_t index);

    // --- Study: books and exercises are named by their place among those in the bag, and used up ---
    int32_t numOfSkillProp() const;
    _GameSkillProp gameSkillPropAtIndex(int32_t index) const;
    // One of `lessonAnswers`.
    int32_t adjutantStudySkill(int32_t index, int32_t bookIndex, int32_t slot);
    int32_t numOfStudyProp() const;
    _GameStudyProp gameStudyPropAtIndex(int32_t index) const;
    // False when his level is too low.
    bool onAdjutantStudy(int32_t index, int32_t propIndex);
};

AdjutantCommands& adjutantDesk();

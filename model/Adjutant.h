#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "foundation/Held.h"
#include "platform/engine/Geometry.h"

enum _AdjutantType : int32_t {
    _AdjutantMilitary = 1,
    _AdjutantTrade,
    _AdjutantExplore,
};

// An officer whom the player hires in a pub. One of them leads the fleet: his attributes and skills work in
// battle, trade and exploration. He grows with experience, and wants his pay each month.
class Adjutant {
public:
    static constexpr int32_t maxLevel = 20;

    // --- Skills: three slots; 0 is an empty one ---
    int32_t getSkillIDByIndex(int32_t slot) const;
    // False outside the slots.
    bool setSkillIDByIndex(int32_t slot, int32_t skillID);
    int32_t skillNumber() const;
    bool hasSkill(int32_t skillID) const { return getIndexBySkillID(skillID) >= 0; }
    // -1 when he lacks it.
    int32_t getIndexBySkillID(int32_t skillID) const;
    // Moves the skills to the first slots.
    void orderly();

    // Whether his level rose.
    bool addExperience(int32_t number);

    // What the rules of battle, trade and exploration multiply by.
    float militaryInfluence() const;
    float tradeInfluence() const;
    float exploreInfluence() const;
    int64_t totalAttribute() const { return military + trade + explore; }
    // 3 and 4 are rare.
    int32_t getQualityLevel() const { return int32_t(id % 1000 / 100); }
    engine::Color getColor() const;
    // The rating that players compare.
    int32_t evaluate() const;

    // Of his template.
    uint32_t id = 0;
    _AdjutantType type = {};
    // 2 is a man.
    int32_t sex = 0;
    std::string name = "unkonwn";
    // The pubs where he can be met: 0 or 1.
    int32_t liveArea = 0;
    Count price;
    Count military, trade, explore;
    Count lv = 1;
    // Within the level, and what completes it.
    Count curExp, curMaxExp;
    Count salary;
    // 0 to 100.
    Count loyal = 50;
    // How long a rare one stays in the pub.
    Count refreshRetainDays;
    bool isFleetAdjutant = false;

    // What a level adds.
    float upGradeFactor = 0;
    Count salaryIncrement, militaryIncrement, tradeIncrement, exploreIncrement;

    // The game date on which he came to the pub.
    struct Date {
        int32_t days = 0, month = 0, day = 0, season = 0;
    } drawn;

private:
    std::array<int32_t, 3> skills{};
};

#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "foundation/Held.h"
#include "platform/engine/Geometry.h"

namespace engine {
class Value;
}

// What an officer is best at, and the attribute that a skill grows with.
enum _AdjutantType : int32_t {
    _AdjutantMilitary = 1,
    _AdjutantTrade,
    _AdjutantExplore,
};

// An officer whom the player hires in a pub. One of them leads the fleet: his attributes and skills work in
// battle, trade and exploration. He grows with experience, and wants his pay each month.
class Adjutant {
public:
    static constexpr int64_t maxLevel = 20;
    static constexpr int64_t maxLoyal = 100;
    static constexpr int32_t skillSlots = 3;

    // As a record has him: it sets what it knows.
    Adjutant() = default;
    // A new guest of the pub, drawn from his template, without a name. Captains who pay for new faces see better
    // ones.
    Adjutant(const engine::Value& row, bool paid);

    // --- Who he is ---
    uint32_t getID() const { return id; }
    void setID(uint32_t number) { id = number; }
    _AdjutantType getType() const { return type; }
    void setType(_AdjutantType kind) { type = kind; }
    // 2 is a man.
    int32_t getSex() const { return sex; }
    void setSex(int32_t number) { sex = number; }
    const std::string& getName() const { return name; }
    void setName(std::string text) { name = std::move(text); }
    // 1 to 4.
    int32_t getQualityLevel() const { return int32_t(id % 1000 / 100); }
    bool isRare() const { return getQualityLevel() > 2; }
    // Of his name.
    engine::Color getColor() const;
    bool isFleetAdjutant() const { return leadsFleet; }
    void setFleetAdjutant(bool on) { leadsFleet = on; }
    // The rating that players compare.
    int32_t evaluate() const;

    // --- What he can do ---
    int64_t getMilitary() const { return military; }
    void setMilitary(int64_t number) { military = number; }
    int64_t getTrade() const { return trade; }
    void setTrade(int64_t number) { trade = number; }
    int64_t getExplore() const { return explore; }
    void setExplore(int64_t number) { explore = number; }
    int64_t getAttribute(_AdjutantType kind) const;
    int64_t totalAttribute() const { return military + trade + explore; }
    // What the rules of battle, trade and exploration multiply by.
    float militaryInfluence() const { return influence(military); }
    float tradeInfluence() const { return influence(trade); }
    float exploreInfluence() const { return influence(explore); }
    static float influence(int64_t attribute) { return float(1 + 0.02 * double(attribute)); }

    // --- Skills; 0 is an empty slot ---
    int32_t getSkillIDByIndex(int32_t slot) const;
    // False outside the slots.
    bool setSkillIDByIndex(int32_t slot, int32_t skillID);
    bool hasSkill(int32_t skillID) const { return getIndexBySkillID(skillID) >= 0; }
    // -1 when he lacks it.
    int32_t getIndexBySkillID(int32_t skillID) const;
    // Moves the skills to the first slots.
    void orderly();

    // --- Experience ---
    // Whether his level rose.
    bool addExperience(int64_t number);
    int64_t getLv() const { return lv; }
    void setLv(int64_t number) { lv = number; }
    // Within the level, and what completes it.
    int64_t getCurExp() const { return curExp; }
    void setCurExp(int64_t number) { curExp = number; }
    int64_t getCurMaxExp() const { return curMaxExp; }
    void setCurMaxExp(int64_t number) { curMaxExp = number; }
    // What a level adds: this share of what he began with.
    float getUpGradeFactor() const { return upGradeFactor; }
    void setUpGradeFactor(float share) { upGradeFactor = share; }
    int64_t getSalaryIncrement() const { return salaryIncrement; }
    void setSalaryIncrement(int64_t coins) { salaryIncrement = coins; }
    int64_t getMilitaryIncrement() const { return militaryIncrement; }
    void setMilitaryIncrement(int64_t number) { militaryIncrement = number; }
    int64_t getTradeIncrement() const { return tradeIncrement; }
    void setTradeIncrement(int64_t number) { tradeIncrement = number; }
    int64_t getExploreIncrement() const { return exploreIncrement; }
    void setExploreIncrement(int64_t number) { exploreIncrement = number; }

    // --- What he costs ---
    int64_t getPrice() const { return price; }
    void setPrice(int64_t coins) { price = coins; }
    int64_t getSalary() const { return salary; }
    void setSalary(int64_t coins) { salary = coins; }
    int64_t getLoyal() const { return loyal; }
    void setLoyal(int64_t number) { loyal = number; }

    // --- In the pub ---
    // Of the west, 0, or of the far east, 1.
    int32_t getLiveArea() const { return liveArea; }
    void setLiveArea(int32_t area) { liveArea = area; }
    // How long a rare one stays.
    int64_t getRefreshRetainDays() const { return refreshRetainDays; }
    void setRefreshRetainDays(int64_t days) { refreshRetainDays = days; }

private:
    void riseOneLevel();
    void announceRise(int64_t levels) const;

    uint32_t id = 0;
    _AdjutantType type = {};
    int32_t sex = 0;
    std::string name = "unkonwn";
    bool leadsFleet = false;

    Count military, trade, explore;
    std::array<int32_t, skillSlots> skills{};

    Count lv = 1;
    Count curExp, curMaxExp;
    float upGradeFactor = 0;
    Count salaryIncrement, militaryIncrement, tradeIncrement, exploreIncrement;

    Count price, salary;
    Count loyal = 50;

    int32_t liveArea = 0;
    Count refreshRetainDays;
};

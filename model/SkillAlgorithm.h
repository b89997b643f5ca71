#pragma once

#include <cstdint>
#include <memory>

#include "model/Adjutant.h"

class Skill;
class Treasure;
struct SkillRule;

// A side of a battle.
enum _CampType : int32_t { _CampPlayer = 1, _CampEnemy };

// A skill at work: what it does to a value of the game, for an owner with a certain attribute. All formulas stand
// in one table, a row for each skill. Skills of trade and exploration always act.
class SkillAlgorithm {
public:
    // None for a skill without a formula, and for a treasure that does nothing in battle.
    static std::unique_ptr<SkillAlgorithm> create(const Skill& skill);
    static std::unique_ptr<SkillAlgorithm> create(const Treasure& treasure);

    SkillAlgorithm(const SkillRule& rule, _AdjutantType type, float factor, float power)
        : rule(rule), type(type), factor(factor), power(power) {}
    virtual ~SkillAlgorithm() = default;

    // The attribute that it grows with.
    _AdjutantType getType() const { return type; }
    // The value with the skill applied.
    virtual float GetCalculateValue(float value, int64_t attribute) { return calculate(value, attribute); }
    // The bare formula.
    float calculate(float value, int64_t attribute) const;
    // What the screens show for an adjutant; 0 without one.
    float effectByAdj(const Adjutant* adjutant) const;

protected:
    const SkillRule& rule;

private:
    _AdjutantType type;
    float factor, power;
};

// A battle skill: used, it acts for some rounds, and must then cool down.
class MilitaryAlgorithm : public SkillAlgorithm {
public:
    MilitaryAlgorithm(const SkillRule& rule, const Skill& skill);

    bool hasCooled() const { return roundsSinceUse >= coolTimes; }
    // Never for a skill without a cooling time.
    bool canUse() const { return coolTimes > 0 && hasCooled(); }
    // Uses it now.
    void lock(int64_t military);
    float GetCalculateValue(float value, int64_t military) override;

    // Every frame: the seconds that a timed skill has left, -1 for all others.
    float updateSkill(float dt);
    // The screens are told when it ends.
    void usedOneRound(_CampType camp);
    // As before its first use.
    void makeReady();

protected:
    MilitaryAlgorithm(const SkillRule& rule, float factor, int32_t rounds, int32_t coolTimes,
                      int32_t roundsSinceUse)
        : SkillAlgorithm(rule, _AdjutantMilitary, factor, 0), rounds(rounds), coolTimes(coolTimes),
          roundsSinceUse(roundsSinceUse) {}

private:
    bool isActive() const { return activeRounds > 0; }
    float absorb(float damage);

    // How long it acts, and how long it then cools.
    int32_t rounds, coolTimes;
    int32_t roundsSinceUse, activeRounds = 0;
    // The damage that a shield still absorbs, or the seconds that a timed skill still has.
    float rest = 0;
};

// What a treasure does in one battle. Its strength is its own: it grows with nobody's attribute.
class TreasureAlgorithm : public MilitaryAlgorithm {
public:
    TreasureAlgorithm(const SkillRule& rule, const Treasure& treasure);

    // 8001 to 8005.
    static constexpr int32_t skillID(int32_t fightType) { return 8000 + fightType; }
};

#pragma once

#include <cstdint>
#include <memory>

class Adjutant;
struct SkillRule;

// A side of a battle.
enum _CampType : int32_t { _CampPlayer = 1, _CampEnemy };

// What a skill does to a value of the game, for an owner with a certain attribute. All skills stand in one table,
// a row for each with its formula; an algorithm is such a row at work. Skills of trade and exploration always act.
class SkillAlgorithm {
public:
    // None for an id without a skill.
    static std::unique_ptr<SkillAlgorithm> create(int32_t skillID);
    explicit SkillAlgorithm(const SkillRule& rule) : rule(rule) {}
    virtual ~SkillAlgorithm() = default;

    // The value with the skill applied.
    virtual float GetCalculateValue(float value, int32_t attribute);
    // What the screens show for an adjutant; 0 without one.
    float effectByAdj(const Adjutant* adjutant) const;
    // In battle, every frame: the seconds that a timed skill has left, -1 for all others.
    virtual float updateSkill(float) { return -1; }

protected:
    const SkillRule& rule;
};

// A battle skill: used, it acts for some rounds, and must then cool down.
class MilitaryAlgorithm : public SkillAlgorithm {
public:
    explicit MilitaryAlgorithm(const SkillRule& rule);

    bool canUse(int32_t skillID) const;
    // Uses it now.
    virtual void lock(int32_t military);
    bool isActive() const { return activeRounds > 0; }
    // The bare formula.
    virtual float calculate(float value, int32_t military) const;
    float GetCalculateValue(float value, int32_t military) override;
    float updateSkill(float dt) override;
    // The screens are told when it ends.
    void usedOneRound(_CampType camp);
    // As before its first use.
    void makeReady(int32_t coolTimes);

    int32_t roundsSinceUse = 0, activeRounds = 0;

private:
    // What a shield still absorbs, and how long a timed skill still lasts.
    int32_t shield = 0;
    float seconds = 0;
};

// A battle skill that a treasure gives for one battle.
class TreasureAlgorithm : public MilitaryAlgorithm {
public:
    using MilitaryAlgorithm::MilitaryAlgorithm;

    void lock(int32_t military) override;
    float calculate(float value, int32_t military) const override;

    int32_t fightType = 0, grade = 0;
};

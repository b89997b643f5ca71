#pragma once

#include <cstdint>
#include <string>

#include "model/Adjutant.h"

// A skill of adjutants: one row of the game's skill table. SkillAlgorithm is what it does.
class Skill {
public:
    explicit Skill(const engine::Value& row);

    int32_t getID() const { return id; }
    // The attribute that it grows with.
    _AdjutantType getType() const { return type; }
    const std::string& getName() const { return name; }
    const std::string& getDescription() const { return description; }
    // In words: the attribute that it grows with, and what it changes.
    const std::string& getAttribute() const { return attribute; }
    const std::string& getIcon() const { return icon; }
    // Of its formula.
    float getPower() const { return power; }
    float getFactor() const { return factor; }
    // Battle rounds between two uses.
    int32_t getCoolTimes() const { return coolTimes; }
    // Its weight in an adjutant's rating.
    int32_t getScore() const { return score; }

private:
    int32_t id;
    _AdjutantType type;
    std::string name, description, attribute, icon;
    float power, factor;
    int32_t coolTimes, score;
};

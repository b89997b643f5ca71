#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "model/Adjutant.h"
#include "model/SkillAlgorithm.h"

namespace engine {
class Value;
}

// A skill of adjutants, one row of the game's skill table, with the algorithm that it works by. A side that has
// the skill holds a copy, whose algorithm keeps its own rounds.
class Skill {
public:
    // A treasure's skill has no row.
    Skill() = default;
    explicit Skill(const engine::Value& row);
    Skill(const Skill& other);
    Skill& operator=(const Skill&) = delete;

    // None when the skill is no battle skill.
    MilitaryAlgorithm* military() const { return dynamic_cast<MilitaryAlgorithm*>(algorithm.get()); }

    int32_t id = 0;
    _AdjutantType type = {};
    std::string name, description, attribute, icon;
    int32_t useType = 0;
    // Of its formula.
    float power = 0, factor = 0;
    // Battle rounds between two uses.
    int32_t coolTimes = 0;
    // Its weight in an adjutant's rating.
    int32_t score = 0;
    std::unique_ptr<SkillAlgorithm> algorithm;
};

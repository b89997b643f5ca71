#pragma once

#include <cstdint>
#include <map>

#include "model/Skill.h"

// The table of all skills, and the luck of adjutants who come with one.
class SkillBaseMgr {
public:
    static SkillBaseMgr* singleton();

    void initWithData(const engine::Value& data);
    // None when there is no such skill.
    const Skill* getSkillByID(int32_t id) const;

    // The first skill of an adjutant; 0 for none.
    static int32_t initAjutantSkillID(_AdjutantType type);
    static int32_t initHeroAjutantSkillID(int32_t quality, _AdjutantType type);

private:
    std::map<int32_t, Skill> skills;
};

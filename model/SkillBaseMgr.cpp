#include "model/SkillBaseMgr.h"

#include "foundation/Chance.h"
#include "foundation/Lookup.h"
#include "model/Skills.h"
#include "platform/engine/Value.h"

namespace {

// How many of a hundred adjutants of a kind come with a skill.
constexpr struct {
    _AdjutantType type;
    int32_t percent, skillID;
} firstSkills[] = {
    {_AdjutantMilitary, 10, 1001}, {_AdjutantMilitary, 10, 1002}, {_AdjutantMilitary, 4, 1003},
    {_AdjutantMilitary, 3, 1004},  {_AdjutantMilitary, 2, 1005},  {_AdjutantMilitary, 1, 1006},
    {_AdjutantMilitary, 10, 1010}, {_AdjutantTrade, 10, 2003},    {_AdjutantTrade, 10, 2004},
    {_AdjutantTrade, 8, 2005},     {_AdjutantTrade, 6, 2006},     {_AdjutantTrade, 4, 2007},
    {_AdjutantTrade, 2, 2008},     {_AdjutantExplore, 3, 3001},   {_AdjutantExplore, 3, 3002},
    {_AdjutantExplore, 3, 3003},   {_AdjutantExplore, 10, 3004},  {_AdjutantExplore, 10, 3005},
    {_AdjutantExplore, 10, 3006},  {_AdjutantExplore, 2, 3007},   {_AdjutantExplore, 1, 3008},
};

constexpr int32_t heroSkills[][5] = {
    {1018, 1021, 1022, 1023, 1024},
    {1019, 2011, 2012, 2013, 2014},
    {1020, 3012, 3013, 3014, 3015},
};
constexpr int32_t legendSkills[] = {skills::greatShield, skills::greatBurn, skills::greatEscorts};

} // namespace

SkillBaseMgr* SkillBaseMgr::singleton() {
    static SkillBaseMgr manager;
    return &manager;
}

void SkillBaseMgr::initWithData(const engine::Value& data) {
    if (!data.has("AdjutantSkills")) return;
    skills.clear();
    for (const engine::Value& row : data["AdjutantSkills"].list()) skills.try_emplace(row["ID"].toInt(), row);
}

const Skill* SkillBaseMgr::getSkillByID(int32_t id) const { return lookUp(skills, id); }

int32_t SkillBaseMgr::initAjutantSkillID(_AdjutantType type) {
    int32_t draw = randomIntBetween(1, 100);
    for (const auto& first : firstSkills) {
        if (first.type != type) continue;
        draw -= first.percent;
        if (draw <= 0) return first.skillID;
    }
    return 0;
}

int32_t SkillBaseMgr::initHeroAjutantSkillID(int32_t quality, _AdjutantType type) {
    if (quality == 4) return legendSkills[randomIntBetween(0, 2)];
    if (type < _AdjutantMilitary || type > _AdjutantExplore) return 0;
    return heroSkills[type - _AdjutantMilitary][randomIntBetween(0, 4)];
}

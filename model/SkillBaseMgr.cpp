/*
 * Holds the skill table that initWithData loads and draws the skills that new adjutants start
 * with. The two draws answer only an id from the fixed lists below. A caller turns it into a Skill
 * through getSkillByID, which finds nothing until the table is loaded.
 */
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
    {_AdjutantMilitary, 10, skills::attack},       {_AdjutantMilitary, 10, skills::defence},
    {_AdjutantMilitary, 4, skills::speed},         {_AdjutantMilitary, 3, skills::range},
    {_AdjutantMilitary, 2, skills::repair},        {_AdjutantMilitary, 1, skills::enlist},
    {_AdjutantMilitary, 10, skills::boarding},     {_AdjutantTrade, 10, skills::moreTimber},
    {_AdjutantTrade, 10, skills::moreArms},        {_AdjutantTrade, 8, skills::moreStones},
    {_AdjutantTrade, 6, skills::moreWonders},      {_AdjutantTrade, 4, skills::investment},
    {_AdjutantTrade, 2, skills::lashedCargo},      {_AdjutantExplore, 3, skills::scouting},
    {_AdjutantExplore, 3, skills::rations},        {_AdjutantExplore, 3, skills::sailing},
    {_AdjutantExplore, 10, skills::cheapSupplies}, {_AdjutantExplore, 10, skills::cheapRepairs},
    {_AdjutantExplore, 10, skills::cheapSailors},  {_AdjutantExplore, 2, skills::storms},
    {_AdjutantExplore, 1, skills::digging},
};

// One row for each type, in the order of the types' values from _AdjutantMilitary on.
constexpr int32_t heroSkills[][5] = {
    {skills::greatAttack, skills::greatRange, skills::greatRepair, skills::greatAim, skills::greatDoubleShot},
    {skills::greatDefence, skills::masterTimber, skills::masterArms, skills::masterStones, skills::masterWonders},
    {skills::greatSpeed, skills::masterRations, skills::masterSailing, skills::masterCheapSupplies,
     skills::masterCheapRepairs},
};
constexpr int32_t legendSkills[] = {skills::greatShield, skills::greatBurn, skills::greatEscorts};

} // namespace

SkillBaseMgr* SkillBaseMgr::singleton() {
    static SkillBaseMgr manager;
    return &manager;
}

// Without the key the old table stays. With it, pointers from getSkillByID go stale, and of rows
// with the same ID the first counts.
void SkillBaseMgr::initWithData(const engine::Value& data) {
    if (!data.has("AdjutantSkills")) return;
    skills.clear();
    for (const engine::Value& row : data["AdjutantSkills"].list()) skills.try_emplace(row["ID"].toInt(), row);
}

const Skill* SkillBaseMgr::getSkillByID(int32_t id) const { return lookUp(skills, id); }

// Walks down the entries of the type and takes each percent off one draw of 1 to 100 until 0 or
// less is left. For a military adjutant 23 becomes 13, 3 and then -1, which gives speed; his
// entries add up to 40, so 41 to 100 give 0.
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
    // Quality 4 draws from the legends whatever the type. The bounds here and below have to follow
    // the lengths of the lists.
    if (quality == 4) return legendSkills[randomIntBetween(0, 2)];
    if (type < _AdjutantMilitary || type > _AdjutantExplore) return 0;
    return heroSkills[type - _AdjutantMilitary][randomIntBetween(0, 4)];
}

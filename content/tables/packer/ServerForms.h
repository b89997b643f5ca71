#pragma once

#include "content/tables/packer/TableForm.h"

// The game server's tables, which stand in content/tables/server/. Columns that go to the game as they are have the
// names of the wire.
inline constexpr TableForm serverForms[] = {
    {"Setting", "", "ID$ Value$"},

    // --- The house's own captains ---
    {"Captain", "",
     "ID Name$ honor_id vip riches challenge_score treasure_count achievement prestige medal_count "
     "adjutant_id:Adjutant adjutant_name$ adjutant_score Lv Military Trade Explore SkillID0:AdjutantSkills "
     "SkillID1:AdjutantSkills SkillID2:AdjutantSkills"},
    {"CaptainShip", "", "Captain:Captain Ship:Ship IndexInFleet ForgeLevel"},

    // --- Account and friends ---
    {"Present", "", "ID$ Award+"},
    {"Gift", "", "ID Award+"},
    {"CodeAward", "", "ID Award+"},
    {"Acquaintance", "", "ID$ Name$"},
};

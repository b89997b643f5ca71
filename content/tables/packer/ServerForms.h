#pragma once

#include "content/tables/packer/TableForm.h"

// The game server's tables, which stand in content/tables/server/. Columns that go to the game as they are have the
// names of the wire.
inline constexpr TableForm serverForms[] = {
    {"Setting", "", "ID$ Value$"},

    // --- The house's own captains ---
    {"Captain", "",
     "ID Name$ honor_id:Honor vip riches challenge_score treasure_count achievement prestige medal_count "
     "adjutant_id:Adjutant adjutant_name$ adjutant_score Lv Military Trade Explore SkillID0:AdjutantSkills "
     "SkillID1:AdjutantSkills SkillID2:AdjutantSkills"},
    {"CaptainShip", "", "Captain:Captain Ship:Ship IndexInFleet ForgeLevel"},

    // --- Account and friends ---
    {"Present", "", "ID$ Award+"},
    {"Gift", "", "ID Award+"},
    {"CodeAward", "", "ID Award+"},
    {"Acquaintance", "", "ID$ Name$"},

    // --- Shops and boxes ---
    {"Shop", "", "ID shelf Goods+ price Words$"},
    {"Sale", "", "ID name$ hot sale original_gold gold Item+"},
    {"Barter", "", "ID Item+ For+ required_version$"},
    {"Buff", "",
     "ID payment price effect_type effect_val addtion_type attack~ defense~ speed~ range~ title$ desc$"},
    {"TreasureBoxLevel", "", "ID upperlimit"},
    {"TreasureBox", "", "rewardtype Award+ Share1 Share2 Share3 Share4"},
    {"AwardBox", "", "Box:Property/moho Award+ probability"},
    {"ChallengeAward", "", "ID Award+ LevelFrom LevelTo weight"},
    {"Vip", "",
     "ID Store refreshAdjuDiscount tradeSacle makeShipDiscount RemakeAdjutant battleAddExp ShipLock getMoney "
     "vipGoldNeed"},

    // --- What the calendar brings ---
    {"LoginAward", "", "ID Award+"},
    {"Activity", "",
     "ID activity_type Days@ HourFrom HourTo param1 param2 param3 name$ time_desc$ intro$ begin_marquee$ "
     "end_marquee$"},
    {"Recharge", "", "ID type gold Days@ Award+"},
    {"SailFund", "", "ID gold_price gold_return rate days"},
    {"LuckyPrize", "", "ID Award+"},

    // --- Honours ---
    {"Honor", "", "ID Name$"},
    {"Achievement", "",
     "ID name$ category cond_type cond_goal Ship:Ship Goods:Product Material:Property/MaterialProp City:City Event "
     "points honor_id:Honor Award+"},
    {"AchievementPlace", "", "ID Award1+ Award2+ power armor durability sailor"},
    {"AchieverDrop", "", "ID Award+ probability"},

    // --- The defence ---
    {"Defence", "",
     "ID Days@ HourFrom HourTo ship_id:Ship max_durability attack armor most_damage fuzzy_invigorate_limit name$ "
     "time_desc$ intro$ begin_marquee$ success_marquee$ fail_marquee$ float_msg$"},
    {"DefenceAward", "", "PlaceTo least_damage Award+"},
    {"Invigorate", "", "ID gold probability attack armor durability"},

    // --- The mine islands ---
    {"MineIsland", "",
     "ID productcoin productcoincycle productadjutantexp productadjutantexpcycle productmaterialcycle "
     "productmaterialid:Property/MaterialProp pirateid:Ship occupyfailedcoin protecttime ratiocoin ratiomaterial"},
};

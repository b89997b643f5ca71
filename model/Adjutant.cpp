/*
 * Draws new officers from their templates, rates them and lets them grow. The constructor fixes
 * the attributes and, as half of each, what a level will add; addExperience() later turns
 * experience into levels with riseOneLevel() and reports them together through announceRise().
 * Skills sit in a fixed number of slots where 0 means empty.
 */
#include "model/Adjutant.h"

#include <algorithm>

#include "battle/ChallengeController.h"
#include "controller/AdjutantCommands.h"
#include "controller/GameNotices.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "model/SkillBaseMgr.h"
#include "online/AchieveStatistics.h"
#include "platform/engine/Value.h"

// The number comes first, because isRare() and getQualityLevel() are read from it: 13455 % 1000 /
// 100 is 4, which is rare.
Adjutant::Adjutant(const engine::Value& row, bool paid)
    : id(row["ID"].toUnsigned()), type(_AdjutantType(row["Type"].toInt())), sex(row["Sex"].toInt()), curMaxExp(100),
      upGradeFactor(0.5f), liveArea(row["LiveArea"].toInt() - 1) {
    // The columns are named by attribute, end and way of hiring, such as "MilitaryMinManual" for a
    // paid draw and "MilitaryMinAuto" for a free one.
    const auto draw = [&](const std::string& attribute) {
        const std::string range = paid ? "Manual" : "Auto";
        return randomIntBetween(row[attribute + "Min" + range].toInt(), row[attribute + "Max" + range].toInt());
    };
    skills[0] = isRare() ? SkillBaseMgr::initHeroAjutantSkillID(getQualityLevel(), type)
                         : SkillBaseMgr::initAjutantSkillID(type);
    military = draw("Military");
    trade = draw("Trade");
    explore = draw("Explore");
    const int64_t talent = totalAttribute();
    // Price and pay follow from the drawn attributes: a total of 50 costs 13,500 coins, or
    // 1,000,000 for a rare officer, and 500 in pay.
    price = talent * (isRare() ? 20'000 : 270);
    salary = talent * 10;
    // Divided first, so the thirds are whole: 50 gives 16 * 2 = 32 days.
    if (isRare()) refreshRetainDays = talent / 3 * 2;

    // Taken from the first values and not changed by a rise, so each level adds the same.
    militaryIncrement = military / 2;
    tradeIncrement = trade / 2;
    exploreIncrement = explore / 2;
    salaryIncrement = salary / 2;
}

engine::Color Adjutant::getColor() const {
    switch (getQualityLevel()) {
    case 3: return signals::blue;
    case 4: return signals::purple;
    default: return BWForegroundColor(inks::dark);
    }
}

// Only who leads the fleet can show what his skills are worth.
int32_t Adjutant::evaluate() const {
    // Attributes of 60 at level 3 and one skill with a score of 10 make 60 + 15 + 50 = 125 for the
    // leader, and 75 for anybody else.
    int64_t rating = totalAttribute() + 5 * lv;
    for (const int32_t skillID : skills) {
        const Skill* skill = leadsFleet ? SkillBaseMgr::singleton()->getSkillByID(skillID) : nullptr;
        if (skill) rating += 5 * skill->getScore();
    }
    return heldInt32(rating);
}

int64_t Adjutant::getAttribute(_AdjutantType kind) const {
    switch (kind) {
    case _AdjutantMilitary: return military;
    case _AdjutantTrade: return trade;
    case _AdjutantExplore: return explore;
    }
    return 0;
}

// --- Skills ---

int32_t Adjutant::getSkillIDByIndex(int32_t slot) const {
    return slot >= 0 && slot < int32_t(skills.size()) ? skills[size_t(slot)] : 0;
}

bool Adjutant::setSkillIDByIndex(int32_t slot, int32_t skillID) {
    if (slot < 0 || slot >= int32_t(skills.size())) return false;
    skills[size_t(slot)] = skillID;
    return true;
}

// The first slot that holds it. Asked for 0, it finds the first empty slot.
int32_t Adjutant::getIndexBySkillID(int32_t skillID) const {
    const auto slot = std::ranges::find(skills, skillID);
    return slot == skills.end() ? -1 : int32_t(slot - skills.begin());
}

// Stable, so the skills keep their order while the empty slots move behind them.
void Adjutant::orderly() {
    std::ranges::stable_partition(skills, [](int32_t skillID) { return skillID != 0; });
}

// --- Experience ---

bool Adjutant::addExperience(int64_t number) {
    // During a challenge the experience is dropped, not kept for later.
    if (ChallengeController::singleton()->getCurChallenge()) return false;
    curExp += number;
    if (curExp < curMaxExp) {
        notices().addAdjutantExperience({name, heldInt32(number)});
        return false;
    }
    int64_t levels = 0;
    // One gift can fill several levels: 1000 at level 1 pays 100 for level 2 and 800 for level 3,
    // and the 100 left are short of the next 2700.
    for (; curExp >= curMaxExp; ++levels) {
        curExp -= curMaxExp;
        // At the top, what a level would need is spent for nothing.
        if (lv >= maxLevel) return false;
        riseOneLevel();
    }
    announceRise(levels);
    return true;
}

void Adjutant::riseOneLevel() {
    lv += 1;
    // Reckoned with the new level, so the line above has to come first: level 2 needs 8 * 100.
    curMaxExp = lv * lv * lv * 100;
    salary += salaryIncrement;
    military += militaryIncrement;
    trade += tradeIncrement;
    explore += exploreIncrement;
}

void Adjutant::announceRise(int64_t levels) const {
    // The gains are the levels times the increments, which is what riseOneLevel() added in as many
    // calls. The statistics below get the totals after the rise.
    notices().gameAdjutantLevelUp({
        .adjutantID = id,
        .name = name,
        .level = int32_t(lv),
        .levelsGained = int32_t(levels),
        .militaryGained = heldInt32(levels * militaryIncrement),
        .tradeGained = heldInt32(levels * tradeIncrement),
        .exploreGained = heldInt32(levels * exploreIncrement),
    });
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    statistics->AddRecourdAdjutantAdventure(int32_t(explore));
    statistics->AddRecourdAdjutantMinitary(int32_t(military));
    statistics->AddRecourdAdjutantTrade(int32_t(trade));
}

/*
 * Tests a single officer: how he gains experience and levels, keeps skills, is rated, and is made
 * from a template row. The fixture gives him round starting values and records the events he
 * sends, so a test can check both his fields and what listeners were told. Some tests also change
 * singletons, namely the current challenge and the table of skills.
 */
#include <vector>

#include <gtest/gtest.h>

#include "battle/ChallengeController.h"
#include "controller/AdjutantCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/Adjutant.h"
#include "model/SkillBaseMgr.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

struct AdjutantTest : testing::Test, GameListener {
    AdjutantTest() {
        GameController::singleton()->addObserver(ObserverKind::Adjutant, this);
        mate.setMilitary(30);
        mate.setMilitaryIncrement(15);
        mate.setSalary(600);
        mate.setSalaryIncrement(300);
        mate.setCurMaxExp(100);
    }
    void eventAdjutantLevelUp(const _GameAdjutantLevelUp& rise) override { rises.push_back(rise); }
    void eventAdjutantAddExperience(const _GameAdjutantAddExp& gain) override { gains.push_back(gain.experience); }

    Adjutant mate;
    std::vector<_GameAdjutantLevelUp> rises;
    std::vector<int32_t> gains;
};

TEST_F(AdjutantTest, GrowsWithExperience) {
    // One short of the 100 needed, so no level is gained, but listeners still hear of the 99.
    EXPECT_FALSE(mate.addExperience(99));
    EXPECT_EQ(gains, std::vector{99});

    // The levels cost 100 and 800.
    EXPECT_TRUE(mate.addExperience(851));
    EXPECT_EQ(mate.getLv(), 3);
    EXPECT_EQ(mate.getCurExp(), 50);
    EXPECT_EQ(mate.getCurMaxExp(), 2700);
    EXPECT_EQ(mate.getMilitary(), 60);
    EXPECT_EQ(mate.getSalary(), 1200);
    ASSERT_EQ(rises.size(), 1u);
    EXPECT_EQ(rises[0].level, 3);
    EXPECT_EQ(rises[0].levelsGained, 2);
    EXPECT_EQ(rises[0].militaryGained, 30);
}

TEST_F(AdjutantTest, LearnsNothingBeyondTheTopLevel) {
    mate.setLv(19);
    mate.setCurMaxExp(685'900);
    // The first 685,900 lead to level 20, the last one. A further full 800,000 is then dropped
    // without a level, which leaves 7, and military has grown just once, from 30 to 45.
    EXPECT_FALSE(mate.addExperience(685'900 + 800'000 + 7));
    EXPECT_EQ(mate.getLv(), 20);
    EXPECT_EQ(mate.getMilitary(), 45);
    EXPECT_EQ(mate.getCurExp(), 7);
    EXPECT_FALSE(mate.addExperience(800'000));
    EXPECT_EQ(mate.getMilitary(), 45);
}

TEST_F(AdjutantTest, LearnsNothingInAChallenge) {
    Challenge challenge(6);
    ChallengeController::singleton()->setCurChallenge(&challenge);
    EXPECT_FALSE(mate.addExperience(1000));
    // The challenge lives on this function's stack, so the controller must let go of it before the
    // test ends.
    ChallengeController::singleton()->setCurChallenge(nullptr);
    EXPECT_EQ(mate.getCurExp(), 0);
}

TEST_F(AdjutantTest, KeepsThreeSkills) {
    EXPECT_TRUE(mate.setSkillIDByIndex(1, 1005));
    EXPECT_TRUE(mate.setSkillIDByIndex(2, 1006));
    EXPECT_FALSE(mate.setSkillIDByIndex(3, 1007));
    EXPECT_FALSE(mate.setSkillIDByIndex(-1, 1007));
    // Slot 0 was left empty. orderly() closes the gap, so the two skills move from slots 1 and 2
    // to 0 and 1.
    mate.orderly();
    const struct {
        int32_t skillID, slot;
    } cases[] = {{1005, 0}, {1006, 1}, {1007, -1}};
    for (const auto& c : cases) EXPECT_EQ(mate.getIndexBySkillID(c.skillID), c.slot) << c.skillID;
    // Reading past the last slot gives 0, not an error.
    EXPECT_EQ(mate.getSkillIDByIndex(3), 0);
}

TEST_F(AdjutantTest, IsRatedWithHisSkillsOnceHeLeads) {
    SkillBaseMgr::singleton()->initWithData(
        Value::Dict{{"AdjutantSkills", Value::List{Value::Dict{{"ID", "1005"}, {"Score", "12"}}}}});
    mate.setSkillIDByIndex(0, 1005);
    EXPECT_EQ(mate.evaluate(), 35);
    mate.setFleetAdjutant(true);
    // Leading adds 60 to the rating, five times the skill's score of 12. Before that the skill
    // counts for nothing.
    EXPECT_EQ(mate.evaluate(), 95);
}

TEST_F(AdjutantTest, ComesAsHisTemplateSays) {
    // Least and greatest are equal in each pair, so the random choice has one possible result and
    // exact values can be checked.
    const Value::Dict row{
        {"ID", "21313"},           {"LiveArea", "2"},         {"Type", "2"},
        {"MilitaryMinAuto", "30"}, {"MilitaryMaxAuto", "30"}, {"MilitaryMinManual", "40"},
        {"TradeMinAuto", "20"},    {"TradeMaxAuto", "20"},    {"MilitaryMaxManual", "40"},
        {"ExploreMinAuto", "11"},  {"ExploreMaxAuto", "11"},
    };
    const Adjutant rare(row, false);
    // The three abilities add up to 30 + 20 + 11 = 61. The price is 61 * 20,000 and the salary 61
    // * 10; the increments are halves rounded down, as 11 gives 5.
    EXPECT_EQ(rare.getPrice(), 1'220'000);
    EXPECT_EQ(rare.getRefreshRetainDays(), 40);
    EXPECT_EQ(rare.getSalary(), 610);
    EXPECT_EQ(rare.getSalaryIncrement(), 305);
    EXPECT_EQ(rare.getExploreIncrement(), 5);
    EXPECT_EQ(rare.getLiveArea(), 1);
    EXPECT_EQ(rare.getColor(), (engine::Color{0, 0, 255}));
    // With true as the second argument the "Manual" columns are used, so military is 40 instead of
    // 30.
    EXPECT_EQ(Adjutant(row, true).getMilitary(), 40);

    Value::Dict ordinary = row;
    ordinary["ID"] = "21213";
    // One digit of the ID makes him ordinary: the same 61 points now cost 270 each.
    EXPECT_EQ(Adjutant(ordinary, false).getPrice(), 16'470);
}

} // namespace

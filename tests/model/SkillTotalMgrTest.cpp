/*
 * Checks how the skills of both sides come together in one manager: the player's from the fleet's
 * officer and from treasures, the enemy's from a list of IDs or from a boss. The tests lock or
 * fire a skill, ask what it makes of a value of 100, and let rounds pass or the battle end. The
 * fixture listens for skills that run out and keeps them in a list.
 */
#include "model/SkillTotalMgr.h"

#include <vector>

#include "controller/BattleCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/AdjutantMgr.h"
#include "model/Skill.h"
#include "model/SkillBaseMgr.h"
#include "model/TreasureMgr.h"
#include "tests/model/GameTest.h"

namespace {

constexpr int32_t broadside = 1001, escorts = 1014, lumber = 2003, frugal = 3001;

// An officer with skills leads the player's fleet.
struct SkillTotalMgrTest : GameTest, GameListener {
    SkillTotalMgrTest() {
        GameController::singleton()->addObserver(ObserverKind::Adjutant, this);
        auto officer = std::make_unique<Adjutant>();
        officer->setMilitary(50);
        officer->setTrade(100);
        officer->setSkillIDByIndex(0, broadside);
        officer->setSkillIDByIndex(1, escorts);
        officer->setSkillIDByIndex(2, lumber);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
    }
    // Folds camp and skill into one number, so that a test compares both at once: 1001 of camp 1
    // becomes 11001.
    void eventMilitarySkillOver(const _skillUse& use) override {
        over.push_back(use.camp * 10'000 + int32_t(use.skillID));
    }

    // In three rounds, in each of which the treasure may fire again.
    std::vector<float> attacksWithFlint() const {
        std::vector<float> attacks;
        // The value is read before the round passes, so it shows whether the treasure fired in
        // that very round; one that is still cooling leaves 100.
        for (int32_t round = 0; round < 3; ++round) {
            skills->playerUseTreasureSkill(8001);
            attacks.push_back(skills->GetCalculateValueByID(8001, 100, _CampPlayer));
            skills->onOneRoundPassed();
        }
        return attacks;
    }

    SkillTotalMgr* skills = SkillTotalMgr::singleton();
    std::vector<int32_t> over;
};

TEST_F(SkillTotalMgrTest, HelpTheSideThatHasThem) {
    // The battle skill needs this lock to act, while lumber helps without one. The officer has no
    // frugal, and lumber is on his side and not the enemy's, so those two rows stay at 100.
    skills->getPlayerSkillByID(broadside)->lock(50);
    const struct {
        int32_t skillID;
        _CampType camp;
        float value;
    } cases[] = {
        {broadside, _CampPlayer, 110},
        {lumber, _CampPlayer, 125},
        {frugal, _CampPlayer, 100},
        {lumber, _CampEnemy, 100},
    };
    for (const auto& c : cases) {
        EXPECT_FLOAT_EQ(skills->GetCalculateValueByID(c.skillID, 100, c.camp), c.value)
            << c.skillID << " of " << c.camp;
    }
    AdjutantMgr::singleton()->firePlayerAdjutant(0);
    EXPECT_EQ(skills->GetCalculateValueByID(lumber, 100, _CampPlayer), 100);
}

TEST_F(SkillTotalMgrTest, GiveTheEnemyOnlyWhatHelpsInBattle) {
    // The list is filtered: lumber is no battle skill, and 0 names no skill. The skills of a boss
    // replace the former ones, and boss 1 brings none, which leaves the enemy without.
    skills->updateNpcSkills(std::vector{broadside, lumber, 0}, 20);
    EXPECT_TRUE(skills->getNpcSkillByID(broadside));
    EXPECT_FALSE(skills->getNpcSkillByID(lumber));

    skills->initNpcSkillsByBoss(434035, 300);
    EXPECT_TRUE(skills->getNpcSkillByID(1005) && skills->getNpcSkillByID(1007));
    EXPECT_FALSE(skills->getNpcSkillByID(broadside));
    EXPECT_FLOAT_EQ(skills->enemySkillEffectValue(1005), 180);
    EXPECT_EQ(skills->npcMilitaryInfluence(), 7);
    skills->initNpcSkillsByBoss(1, 300);
    EXPECT_FALSE(skills->hasBattleSkills(_CampEnemy));
}

TEST_F(SkillTotalMgrTest, ActForSomeRoundsAndCoolDown) {
    MilitaryAlgorithm* skill = skills->getPlayerSkillByID(broadside);
    skill->lock(50);
    std::vector<bool> ready;
    // Readiness is noted before the round passes, so a skill locked before round 0 is ready again
    // in round 3. Its end is reported once in these four rounds.
    for (int32_t round = 0; round < 4; ++round) {
        ready.push_back(skill->canUse());
        skills->onOneRoundPassed();
    }
    EXPECT_EQ(ready, (std::vector{false, false, false, true}));
    EXPECT_EQ(over, std::vector{10'000 + broadside});

    // The end of the battle cuts short both the effect and the cooling.
    skill->lock(50);
    skills->onBattleFinish();
    EXPECT_TRUE(skill->canUse());
    EXPECT_EQ(skills->GetCalculateValueByID(broadside, 100, _CampPlayer), 100);
}

TEST_F(SkillTotalMgrTest, OfTreasuresLastOneBattle) {
    TreasureMgr* treasures = TreasureMgr::singleton();
    const uint32_t weakFlint = 3, strongTooth = 14, uselessBell = 1;
    // The flint goes in first and keeps its 15 percent, although a tooth follows it.
    for (const uint32_t id : {weakFlint, strongTooth, uselessBell}) {
        skills->addSkillWithTreasure(treasures->getTreasureWithID(id));
    }
    EXPECT_TRUE(skills->playerHaveTreasureSkill(1));
    EXPECT_FALSE(skills->playerHaveTreasureSkill(0));

    // The second round is lost to cooling; with a CoolingRound of 0, further down, none is.
    EXPECT_EQ(attacksWithFlint(), (std::vector{115.f, 100.f, 115.f}));

    skills->onBattleFinish();
    EXPECT_FALSE(skills->playerHaveTreasureSkill(1));
    EXPECT_TRUE(skills->getPlayerSkillByID(broadside));

    const engine::Value::Dict coolsAtOnce{{"type", "1"}, {"small", "15"}, {"CoolingRound", "0"}};
    treasures->initTreasures(engine::Value::Dict{{"TreasureFight", engine::Value::List{coolsAtOnce}}});
    skills->addSkillWithTreasure(treasures->getTreasureWithID(weakFlint));
    EXPECT_EQ(attacksWithFlint(), (std::vector{115.f, 115.f, 115.f}));
}

// The text has a "%" behind a share, and none behind a number.
TEST_F(SkillTotalMgrTest, ShowTheirEffectAsTheirTextReads) {
    for (int32_t id = 1001; id < 4000; ++id) {
        const Skill* skill = SkillBaseMgr::singleton()->getSkillByID(id);
        const std::string text = skill ? skill->getDescription() : "";
        // Skips IDs without a skill and texts without a precision format such as "%.1f". In a
        // format, "%%" is what prints the percent sign.
        if (text.find("%.") == text.npos) continue;
        EXPECT_EQ(SkillTotalMgr::isNumberEffect(id), text.find("%%") == text.npos) << text;
    }
}

TEST_F(SkillTotalMgrTest, CountDownForTheScreens) {
    EXPECT_EQ(skills->updateSkill(0.1f).seconds, -1);
    // An attribute of 64 makes the escorts last 4 seconds, so a step of 1 leaves 3. Until this
    // lock nothing runs, which is reported as -1.
    skills->getPlayerSkillByID(escorts)->lock(64);
    const _updateSkillCountDownInfo info = skills->updateSkill(1);
    EXPECT_FLOAT_EQ(info.seconds, 3);
    EXPECT_EQ(info.camp, _CampPlayer);
}

} // namespace

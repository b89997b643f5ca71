/*
 * Checks the arithmetic of single skills, apart from the managers that hold them. A Practice row
 * becomes a skill through the factory, and an officer where one is needed; the tests compare the
 * changed value with the effect shown for that officer. Battle skills must be locked with an
 * attribute before they act, and the later tests follow what they hold or how long they last.
 */
#include <gtest/gtest.h>

#include "model/Skill.h"
#include "model/SkillAlgorithm.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"

using engine::Value;

namespace {

// A skill as the game's table could have it, and an officer whose three attributes are the same.
struct Practice {
    int32_t skillID;
    float factor = 0.01f, power = 1;
    int64_t attribute = 50;
    int32_t coolTimes = 3;

    std::unique_ptr<SkillAlgorithm> skill() const {
        // The thousands of the ID give the type: 1001 is type 1, 2003 type 2 and 3001 type 3.
        return SkillAlgorithm::create(Skill(Value::Dict{{"ID", Value(skillID)},
                                                        {"Type", Value(skillID / 1000)},
                                                        {"Factor", Value(factor)},
                                                        {"Power", Value(power)},
                                                        {"CoolTimes", Value(coolTimes)}}));
    }
    std::unique_ptr<MilitaryAlgorithm> battleSkill() const {
        // Takes ownership over from skill(). The ID must belong to a MilitaryAlgorithm, as the
        // cast gives null for another kind.
        return std::unique_ptr<MilitaryAlgorithm>(dynamic_cast<MilitaryAlgorithm*>(skill().release()));
    }
    Adjutant officer() const {
        Adjutant officer;
        officer.setMilitary(attribute);
        officer.setTrade(attribute);
        officer.setExplore(attribute);
        return officer;
    }
};

TEST(SkillAlgorithm, ChangesWhatTheRulesAsk) {
    // With the defaults the effect is 0.01 * 50 = 0.5, so 1001 turns 100 into 150. Power is an
    // exponent on the attribute: 1014 shows 0.5 * 49^0.5 = 3.5. Skill 3004 divides, so 25^0.5 = 5
    // turns 100 into 20 and is shown as 1 - 1/5 = 0.8.
    const struct {
        Practice with;
        float value, changed, shown;
    } cases[] = {
        {{1001}, 100, 150, 0.5f},
        {{1002}, 100, 150.5f, 0.5f},
        {{1004}, 100, 150, 0.5f},
        {{1005, 0.6f}, 0, 30, 30},
        {{1007}, 0.2f, 0.7f, 0.5f},
        {{1007, 0.01f, 1, 400}, 0.2f, 1, 1},
        {{1008}, 0, 1, 0},
        {{1009}, 0.8f, 0.4f, 0.5f},
        {{1010}, 20, 30.5f, 0.5f},
        {{1012, 0.13f}, 0, 6, 6},
        {{1013}, 0, 0.5f, 0.5f},
        {{1014, 0.5f, 0.5f, 49}, 0, 1, 3.5f},
        {{1015, 1}, 0, 5, 5},
        {{1017, 1}, 0, 1, 1},
        {{1023}, 0.1f, 1.001f, 0},
        {{2003, 0.25f}, 100, 112.5f, 12},
        {{2007}, 1000, 1500, 0.5f},
        {{2009, 0.01f}, 0, 1.1f, 1.1f},
        {{2009, 0.03f}, 0, 1.6f, 1.6f},
        {{2010, 0.003f}, 1, 0.85f, 0.15f},
        {{3001, 0.002f}, 100, 90, 0.1f},
        {{3001, 0.002f, 1, 800}, 100, 1, 1.6f}, // never for nothing
        {{3002, 0.002f}, 100, 89, 0.1f},
        {{3003, 0.001f, 1, 260}, 100, 126.5f, 0.26f},
        {{3003, 0.001f, 1, 400}, 100, 126.5f, 0.26f}, // 260 is the most that helps
        {{3004, 1, 0.5f, 25}, 100, 20, 0.8f},
        {{3004, 1, 0.5f, 0}, 100, 100, 0},        // knows nothing
        {{3014, 1, 0.5f, 25}, 0.3f, 0.06f, 0.8f}, // a meal costs less than a coin
        {{3009}, 20, 30, 0.5f},
        {{3010}, 0, 0.5f, 0.5f},
    };
    for (const auto& c : cases) {
        const auto skill = c.with.skill();
        if (auto* battle = dynamic_cast<MilitaryAlgorithm*>(skill.get())) battle->lock(c.with.attribute);
        const Adjutant officer = c.with.officer();
        EXPECT_FLOAT_EQ(skill->GetCalculateValue(c.value, c.with.attribute), c.changed) << c.with.skillID;
        EXPECT_FLOAT_EQ(skill->effectByAdj(&officer), c.shown) << c.with.skillID;
        EXPECT_EQ(skill->effectByAdj(nullptr), 0) << c.with.skillID;
    }
}

TEST(SkillAlgorithm, BattleSkillsDoNothingBeforeTheirUse) {
    // Idle is not quite the same as untouched: 1004 still turns 100 into 100.5.
    const struct {
        int32_t skillID;
        float value, unchanged;
    } cases[] = {
        {1001, 100, 100}, {1004, 100, 100.5f}, {1005, 0, 0}, {1008, 0, 0}, {1011, 100, 100}, {1014, 0, 0},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Practice{c.skillID}.skill()->GetCalculateValue(c.value, 50), c.unchanged) << c.skillID;
    }
}

TEST(SkillAlgorithm, LuckStrikesAsOftenAsItSays) {
    // A fixed seed makes the count repeatable. The chance is 0.004 * 50 = 0.2, so 10,000 draws
    // strike about 2000 times, and 150 is almost four standard deviations of 40.
    engine::seedRandom(1);
    for (const int32_t skillID : {2008, 3007}) {
        const auto skill = Practice{skillID, 0.004f}.skill();
        int32_t struck = 0;
        for (int32_t i = 0; i < 10'000; ++i) struck += skill->GetCalculateValue(1, 50) < 0;
        EXPECT_NEAR(struck, 2000, 150) << skillID;
    }
}

TEST(SkillAlgorithm, AShieldTakesTheDamageThatItHolds) {
    // 0.5 * 200 gives a store of 100. The hit of 30 leaves 70, the first hit of 90 uses those up
    // and lets 20 through, and the next one passes whole.
    const auto shield = Practice{1011, 0.5f, 1, 200}.battleSkill();
    shield->lock(200);
    EXPECT_EQ(shield->calculate(0, 200), 100); // what the screens ask changes nothing
    EXPECT_EQ(shield->GetCalculateValue(30, 200), 0);
    EXPECT_EQ(shield->GetCalculateValue(90, 200), 20);
    EXPECT_EQ(shield->GetCalculateValue(90, 200), 90);
}

TEST(SkillAlgorithm, ATimedSkillEndsByItself) {
    // 0.06 * 50 gives 3 seconds, so the first step of 1 leaves 2. Before the lock the answer is
    // -1, as nothing is running.
    const auto escort = Practice{1014, 0.06f}.battleSkill();
    EXPECT_EQ(escort->updateSkill(1), -1);
    escort->lock(50);
    for (const float left : {2.f, 1.f, 0.f, -1.f, 0.f, -1.f}) EXPECT_FLOAT_EQ(escort->updateSkill(1), left);
    EXPECT_EQ(escort->GetCalculateValue(0, 50), 0);
}

} // namespace

/*
 * Tests how a Challenge turns points into stars, and how it draws an award and pays it out, on
 * levels built directly and without the controller.
 */
#include "battle/Challenge.h"

#include "tests/battle/LevelTest.h"

namespace {

using ChallengeTest = LevelTest;
using engine::Value;

TEST_F(ChallengeTest, RatesByThresholdsAndKeepsTheBest) {
    struct Level : Challenge {
        using Challenge::Challenge;
        // Split into parts that add up to points again, for example 30 as 29 + 1 + 0.
        int64_t calculateScore() override { return keepScore({points - 1, 1, 0}); }
        int64_t points = 0;
    } level(99);
    level.initWithData(Value::Dict{{"Score1", "10"}, {"Score2", "20"}, {"Score3", "30"}});
    // The first threshold is met at 10 itself, the others only when passed: 20 still gives one
    // star and 21 gives two. The last round earns none, but the best of three stays.
    const struct {
        int64_t points;
        int32_t stars;
        int64_t best;
    } cases[] = {{9, 0, 0}, {10, 1, 1}, {20, 1, 1}, {21, 2, 2}, {30, 2, 2}, {31, 3, 3}, {9, 0, 3}};
    for (const auto& c : cases) {
        level.init();
        level.setSucceed(true);
        level.points = c.points;
        level.over();
        EXPECT_EQ(level.curLevel, c.stars) << c.points;
        EXPECT_EQ(level.level, c.best) << c.points;
    }
    EXPECT_EQ(level.score, 31);
    // Success was set in each of the seven rounds, so those without a star count too.
    EXPECT_EQ(level.successCount, 7);
}

// The server's list of awards, each with its weight.
Value awards(std::initializer_list<std::tuple<const char*, int32_t, int32_t>> offers) {
    Value::List list;
    for (const auto& [type, number, weight] : offers) {
        // challenge_4 holds the weight for level 9, the id less 5.
        list.push_back(Value::Dict{
            {"type", type}, {"count", Value(number)}, {"award_id", Value(number)}, {"challenge_4", Value(weight)}});
    }
    return Value::Dict{{"awardlist", std::move(list)}};
}

TEST_F(ChallengeTest, DrawsAnAwardByWeightAndGivesIt) {
    Challenge level(9);
    EXPECT_EQ(level.getAward(), -1) << "the server hasn't answered yet";

    level.requestAwardDataCallBack(awards({{"gold", 50, 0}, {"coin", 700, 1}}));
    const int64_t coins = player()->getMoney();
    // With a weight of 0 the gold must not come up. Drawing pays nothing by itself: after 20 draws
    // keepAward() adds 700 once.
    for (int draw = 0; draw < 20; ++draw) EXPECT_EQ(level.getAvailAwardAtIndex(level.getAward()).coin, 700);
    EXPECT_TRUE(level.keepAward());
    EXPECT_EQ(player()->getMoney(), coins + 700);

    level.requestAwardDataCallBack(awards({{"prop", 4002, 1000'000}}));
    while (!player()->isPackageFull()) player()->addProperty(4002, false, 1);
    level.getAward();
    EXPECT_FALSE(level.keepAward()) << "there is no room in the bag";
}

} // namespace

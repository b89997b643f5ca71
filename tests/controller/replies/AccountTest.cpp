/*
 * Feeds server answers to a running game and checks the role id, the gold and the count of login
 * days that result. Each test runs a table through one game, so a row can depend on what the row
 * before it left.
 */
#include "online/AchieveStatistics.h"
#include "tests/model/GameTest.h"

namespace {

using AccountTest = GameTest;

TEST_F(AccountTest, AServerInTroubleDoesNotMakeThePlayerNobody) {
    const struct {
        const char *result, *role;
        int64_t known;
    } answers[] = {
        {"0", "5000000000", 5'000'000'000},
        {"-1", "", 5'000'000'000},
        {"0", "7", 7},
    };
    // The second answer fails with an empty role, and has to leave the id that the first one set.
    for (const auto& c : answers) {
        answer(1, 1, {{"result", c.result}, {"role_id", c.role}});
        EXPECT_EQ(player()->getRoleID(), c.known) << "result " << c.result << ", role " << c.role;
    }
}

// The server pays what it owes, and takes back no more than he has.
TEST_F(AccountTest, GoldIsCorrectedOnce) {
    const struct {
        const char *gold, *state;
        int64_t left;
    } corrections[] = {{"20", "0", 50}, {"20", "1", 30}, {"-10", "0", 20}, {"-50", "0", 0}, {"0", "0", 30}};
    // Each row starts from 30 gold: 20 with state 0 makes 50, with state 1 it stays 30, and -50
    // ends at 0 instead of -20.
    for (const auto& c : corrections) {
        model->setGold(30);
        answer(1, 7, {{"golds", c.gold}, {"state", c.state}});
        EXPECT_EQ(model->getGold(), c.left) << c.gold;
    }
}

TEST_F(AccountTest, EachDayOfTheServerCountsOnce) {
    AchieveStatistics* statistics = AchieveStatistics::singleton();
    statistics->Clear();
    constexpr int64_t noon = 1'700'049'600, day = 86'400;
    // One minute after noon is the same day, and the next day comes twice, so four answers make
    // two days.
    for (const int64_t time : {noon, noon + 60, noon + day, noon + day}) {
        answer(17, 1, {{"result", "0"}, {"systemtime", std::to_string(time)}});
    }
    EXPECT_EQ(statistics->GetStatisticsData(_AchieveLoginDays, 0), 2);
    statistics->Clear();
}

} // namespace

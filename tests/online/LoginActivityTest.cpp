/*
 * Tests the daily login award by playing the server's part through says. Each calendar case puts
 * the activity singleton into a known state, sends a server time, then reads the level and whether
 * today's award is taken. A second test claims awards on two days running and follows the player's
 * money.
 */
#include "online/LoginActivity.h"

#include "controller/GameClock.h"
#include "foundation/Global.h"
#include "tests/model/OnlineTest.h"

namespace {

struct LoginActivityTest : OnlineTest {
    LoginActivityTest() { *activity = {}; }
    ~LoginActivityTest() override { *activity = {}; }

    // At noon.
    static int64_t on(int year, int month, int day) {
        // Year and month go in as written, 2026 and 3 for March, without the offsets std::tm
        // normally holds.
        std::tm time{};
        time.tm_year = year, time.tm_mon = month, time.tm_mday = day, time.tm_hour = 12;
        return BWTimeLocal(time);
    }

    LoginActivity* activity = LoginActivity::singleton();
};

TEST_F(LoginActivityTest, KnowsTheCalendar) {
    const struct {
        const char* situation;
        int64_t last, now;
        int32_t level, becomes;
        bool taken;
    } cases[] = {
        {"the same day", on(2026, 3, 5), on(2026, 3, 5) + 3600, 3, 3, true},
        {"the next day", on(2026, 3, 5), on(2026, 3, 6), 3, 3, false},
        {"a day missed", on(2026, 3, 5), on(2026, 3, 7), 3, 0, false},
        {"over a new year", on(2026, 12, 31), on(2027, 1, 1), 3, 3, false},
        {"over a new year, a day missed", on(2026, 12, 31), on(2027, 1, 2), 3, 0, false},
        {"the last days of a leap year", on(2028, 12, 30), on(2029, 1, 1), 3, 0, false},
        {"the row is full", on(2026, 3, 5), on(2026, 3, 5), 5, 5, true},
        {"and begins anew", on(2026, 3, 5), on(2026, 3, 6), 5, 0, false},
        {"never", 0, on(2026, 3, 5), 0, 0, false},
    };
    // Level and last award are set first, because the server time makes the activity compare the
    // days. Counting every year as 365 days would fail the leap year case: 30 December 2028 is day
    // 365 of 366, so 1 January would pass for the next day.
    for (const auto& c : cases) {
        activity->setLevel(c.level);
        activity->setLastAwardTime(int32_t(c.last));
        says(17, 1, {{"result", 0}, {"systemtime", std::to_string(c.now)}});
        EXPECT_EQ(activity->getLevel(), c.becomes) << c.situation;
        EXPECT_EQ(activity->isTakenToday(), c.taken) << c.situation;
    }
    // An answer without fields must leave the clock at the last case's noon.
    says(17, 1, {});
    EXPECT_EQ(gameClock().getServerTime(), on(2026, 3, 5)) << "a damaged answer";
}

TEST_F(LoginActivityTest, GivesEachDayOnce) {
    EXPECT_FALSE(activity->getDayAward()) << "nobody has said yet what it is";
    const auto coins = [](int32_t number) { return std::vector<JsonText>{{{"type", "coin"}, {"number", number}}}; };
    says(16, 1,
         {
             {"systemtime", std::to_string(on(2026, 3, 5))},
             {"LoginRewardData", {{"1", coins(100)}, {"2", coins(200)}}},
         });
    player()->setMoney(0);
    activity->updateStatus();
    EXPECT_TRUE(activity->getDayAward());
    EXPECT_FALSE(activity->getDayAward());
    EXPECT_EQ(player()->getMoney(), 100);

    setTime(on(2026, 3, 6));
    activity->updateStatus();
    // Result 1 blocks the claim and 0 opens it. The second day's award is 200, so the money
    // becomes 100 + 200 = 300.
    says(16, 9, {{"result", 1}});
    EXPECT_FALSE(activity->getDayAward()) << "the server remembers better";
    says(16, 9, {{"result", 0}});
    EXPECT_TRUE(activity->getDayAward());
    EXPECT_EQ(player()->getMoney(), 300);
    EXPECT_EQ(activity->getLevel(), 2);
}

} // namespace

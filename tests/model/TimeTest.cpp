#include <gtest/gtest.h>

#include "model/Time.h"

TEST(Time, FindsTheDateOfADay) {
    const struct { int32_t number; uint32_t days, day, month, season; } cases[] = {
        {0, 0, 1, 1, 4},       {30, 30, 31, 1, 4}, {31, 31, 1, 2, 1}, {59, 59, 1, 3, 1},
        {364, 364, 31, 12, 4}, {365, 365, 1, 1, 4}, {-7, 0, 1, 1, 4},  {INT32_MAX, INT32_MAX, 4, 11, 4},
    };
    for (const auto& c : cases) {
        Time time;
        time.setDayDirect(c.number);
        EXPECT_EQ(time.getDays(), c.days);
        EXPECT_EQ(time.getDay(), c.day) << "day " << c.number;
        EXPECT_EQ(time.getMonth(), c.month) << "day " << c.number;
        EXPECT_EQ(time.getSeason(), c.season) << "day " << c.number;
    }
}

/*
 * Feeds frame lengths into one 2-second timer and checks which frames ring. The rows share its
 * state, so their order matters: had the 0.5 s surplus been kept, the next 1.5 s would ring.
 */
#include "controller/IntervalTimer.h"

#include <gtest/gtest.h>

TEST(IntervalTimer, RingsWhenItsTimeHasAddedUp) {
    IntervalTimer timer(2);
    const struct {
        float seconds;
        bool rings;
        const char* why;
    } frames[] = {
        {5, false, "the first frame starts it"},
        {1.5f, false, "too early"},
        {1, true, "2.5 s"},
        {1.5f, false, "what went beyond is lost"},
        {0.5f, true, "2 s"},
        {100, true, "a long frame rings once"},
        {0, false, "and is over"},
    };
    for (const auto& frame : frames) EXPECT_EQ(timer.advance(frame.seconds), frame.rings) << frame.why;
}

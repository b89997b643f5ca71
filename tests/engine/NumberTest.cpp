/*
 * Checks how Value turns text into numbers and numbers into text. Each text is read as a whole
 * number, a double and a float, then single checks cover the narrower types and the written form.
 */
#include <gtest/gtest.h>

#include <limits>

#include "platform/engine/Value.h"

using engine::Value;

TEST(Number, ReadsTheNumberAtTheStart) {
    // The whole number stops at the point or the exponent, so "-1.5e2x" gives -1 but -150 as a
    // double. Whole numbers out of range stop at the limit; a double out of range becomes 0.
    const struct {
        const char* text;
        int64_t whole;
        double real;
    } cases[] = {
        {"120", 120, 120},
        {" +7 ships", 7, 7},
        {"-1.5e2x", -1, -150},
        {".5", 0, 0.5},
        {"", 0, 0},
        {"+-3", 0, 0},
        {"nan", 0, 0},
        {"inf", 0, 0},
        {"1e999", 1, 0},
        {"1,5", 1, 1},
        {"99999999999999999999", std::numeric_limits<int64_t>::max(), 1e20},
        {"-99999999999999999999", std::numeric_limits<int64_t>::min(), -1e20},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Value(c.text).toInt64(), c.whole) << c.text;
        EXPECT_EQ(Value(c.text).toDouble(), c.real) << c.text;
        EXPECT_EQ(Value(c.text).toFloat(), float(c.real)) << c.text;
    }
    EXPECT_EQ(Value("-5000000000").toInt(), std::numeric_limits<int32_t>::min());
    EXPECT_EQ(Value("-1").toUnsigned(), 0);
    EXPECT_EQ(Value(2.5f).text(), "2.500000");
    // The largest double has 309 digits before the point; the point and six decimals make 316.
    EXPECT_EQ(Value(std::numeric_limits<double>::max()).text().size(), 316);
}

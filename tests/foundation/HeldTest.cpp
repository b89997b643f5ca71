#include <cstdint>
#include <limits>

#include <gtest/gtest.h>

#include "foundation/Format.h"
#include "foundation/Held.h"

TEST(Held, CountsStayInTheirRange) {
    constexpr int32_t most = std::numeric_limits<int32_t>::max();
    const Count price = 2'000'000'000, quantity = 3;
    Count total = price * quantity;
    EXPECT_EQ(total, most);
    total -= int64_t{most} + 5;
    EXPECT_EQ(total, 0);
    total += 7;
    EXPECT_EQ(StringWithFormat("%d of %qi", total, price), "7 of 2000000000");
}

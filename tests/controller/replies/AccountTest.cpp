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
    for (const auto& c : answers) {
        answer(1, 1, {{"result", c.result}, {"role_id", c.role}});
        EXPECT_EQ(player()->getRoleID(), c.known) << "result " << c.result << ", role " << c.role;
    }
}

} // namespace

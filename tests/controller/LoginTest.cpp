/*
 * Sends login answers in turn and checks the role kept: the failed one must leave the
 * 5,000,000,000 of the row before, a number too large for 32 bits.
 */
#include "tests/model/GameTest.h"

namespace {

using LoginTest = GameTest;

TEST_F(LoginTest, AServerInTroubleDoesNotMakeThePlayerNobody) {
    constexpr uint32_t login = 257;
    const struct {
        const char *result, *role;
        int64_t known;
    } answers[] = {
        {"0", "5000000000", 5'000'000'000},
        {"-1", "", 5'000'000'000},
        {"0", "7", 7},
    };
    for (const auto& c : answers) {
        answer(login, {{"result", c.result}, {"role_id", c.role}});
        EXPECT_EQ(player()->getRoleID(), c.known) << "result " << c.result << ", role " << c.role;
    }
}

} // namespace

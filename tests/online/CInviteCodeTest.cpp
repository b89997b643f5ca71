/*
 * Checks that a random draw of invitation awards holds no award twice, gives no more than there
 * are, and lets any of the three come first.
 */
#include "online/CInviteCode.h"

#include <gtest/gtest.h>

#include <set>

TEST(CInviteCode, DrawsDifferentThings) {
    CInviteCode code;
    for (int32_t id = 1; id <= 3; ++id) code.AddAwardColl({"prop", 1, id});
    EXPECT_EQ(code.GetRandAward(5).size(), 3u) << "there are no more";
    std::set<int32_t> firsts;
    for (int32_t round = 0; round < 100; ++round) {
        const std::vector<INVATEITEMINFO> drawn = code.GetRandAward(2);
        ASSERT_EQ(drawn.size(), 2u);
        EXPECT_NE(drawn[0].itemID, drawn[1].itemID);
        firsts.insert(drawn[0].itemID);
    }
    // With even chances, one of three would be missing after 100 rounds with a probability near 3
    // × (2/3)^100, practically zero.
    EXPECT_EQ(firsts.size(), 3u);
}

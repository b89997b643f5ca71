/*
 * Sends leader boards to CLeaderRank and reads back the player's present and former place, the
 * number of captains and the rows. The first row of a list is the player's own, whatever its rank.
 * A new list replaces the board, but the former place and the challenge score have to survive an
 * empty one.
 */
#include "online/CLeaderRank.h"

#include "controller/ChallengeCommands.h"
#include "controller/GameNotices.h"
#include "tests/model/OnlineTest.h"

namespace {

struct CLeaderRankTest : OnlineTest {
    static void comes(int32_t board, std::vector<JsonText> list) {
        says(12, 1, {{"type", board}, {"count", 40}, {"list", list}});
    }

    CLeaderRank& ranks = *CLeaderRank::singleton();
};

TEST_F(CLeaderRankTest, ShowsHowThePlayerHasMoved) {
    ranks.SetLastRanke(_RankeForce, 3);
    comes(2, {{{"rank", 9}, {"name", ""}, {"role_id", "7"}, {"fleet_power", 80}, {"fleet_ship_count", 2}},
              {{"rank", 1}, {"name", "Bob"}, {"role_id", "8"}, {"fleet_power", 90}}});
    EXPECT_EQ(ranks.GetNowRanke(_RankeForce), 9);
    EXPECT_EQ(ranks.GetLastRanke(_RankeForce), 3) << "there was no board before";
    EXPECT_EQ(ranks.GetPeopleCount(_RankeForce), 40);
    // A captain without a name is shown by his role ID.
    EXPECT_EQ(ranks.GetRanke(_RankeForce, 0).name, "ID:7");
    EXPECT_EQ(ranks.GetRanke(_RankeForce, 0).shipCount, 2);
    EXPECT_EQ(ranks.GetRanke(_RankeForce, 1).value, 90);
    // Only two rows came, so index 5 yields a blank row.
    EXPECT_EQ(ranks.GetRanke(_RankeForce, 5).name, "");

    comes(2, {{{"rank", 4}, {"name", "Me"}}});
    EXPECT_EQ(ranks.GetLastRanke(_RankeForce), 9);
    comes(2, {});
    EXPECT_EQ(ranks.GetLastRanke(_RankeForce), 4);
    // The present place is 0 by now. Carrying that over would wipe out the 4, so an absent place
    // never becomes the former one.
    comes(2, {});
    EXPECT_EQ(ranks.GetLastRanke(_RankeForce), 4);
    EXPECT_EQ(ranks.GetNowRanke(_RankeForce), 0);
}

TEST_F(CLeaderRankTest, KeepsTheChallengersScore) {
    comes(6, {{{"rank", 5}, {"name", "Me"}, {"challenge_score", 300}},
              {{"rank", 1}, {"name", "Bob"}, {"challenge_score", 900}}});
    // The empty list must not wipe the scores noted from the first.
    comes(6, {});
    const _GCChallengeInfo& score = notices().gameGCChallengeInfo();
    EXPECT_EQ(score.bestName + " " + std::to_string(score.bestScore), "Bob 900");
    EXPECT_EQ(score.ownName + " " + std::to_string(score.ownRank), "Me 5");
}

} // namespace

/*
 * Checks the counters behind the achievements: battles, sales, visits, treasures and the login
 * time go into AchieveStatistics, and totals come back by counter type and an optional subject ID.
 * The last case also sends the counters through their JSON record and back. The object is shared
 * by the whole run, so the fixture empties it before and after a test.
 */
#include "online/AchieveStatistics.h"

#include "foundation/JsonText.h"
#include "tests/model/GameTest.h"
#include "world/SceneMap.h"

namespace {

struct AchieveStatisticsTest : GameTest {
    AchieveStatisticsTest() { statistics.Clear(); }
    ~AchieveStatisticsTest() override { statistics.Clear(); }

    int32_t total(_AchieveStatisticsTargetType type, int32_t of = 0) const {
        return statistics.GetStatisticsData(type, of);
    }

    AchieveStatistics& statistics = *AchieveStatistics::singleton();
};

TEST_F(AchieveStatisticsTest, CountVictoriesAndStreaks) {
    for (const bool won : {true, true, false, true}) statistics.AddStatisticsKillPriate(532037, won);
    EXPECT_EQ(total(_AchievePiratesBeaten), 3);
    // A defeat sets the streak back to 0: won, won, lost, won leaves three victories, but a streak
    // of 1.
    EXPECT_EQ(total(_AchievePirateStreak), 1);
    // Famous bosses count apart.
    statistics.AddStatisticsKillPriate(434033, true);
    EXPECT_EQ(total(_AchievePiratesBeaten), 3);
    EXPECT_EQ(total(_AchievePiratesBeaten, 434033), 1);
}

TEST_F(AchieveStatisticsTest, KnowWhichGoodsCameFromFar) {
    constexpr int32_t flax = 7;
    for (const uint32_t here : {1, 2, 3}) {
        model->getSceneMap()->setMapID(here);
        statistics.AddStatisticsTradeProp(flax, 10, 1);
    }
    EXPECT_EQ(total(_AchieveGoodsSold, flax), 30);
    EXPECT_EQ(total(_AchieveSoldInSea1, flax), 0) << "bought there";
    EXPECT_EQ(total(_AchieveSoldInSea2, flax), 10);
}

TEST_F(AchieveStatisticsTest, ComeBackWithTheRecord) {
    for (const char* friendID : {"ann", "bob", "ann"}) statistics.AddStatisticsVisitFriendsPerson(friendID);
    EXPECT_EQ(total(_AchieveFriendsVisited), 2);
    EXPECT_EQ(total(_AchieveVisits), 3);
    statistics.AddStatisticsExchangeTreasure(301, 2);
    statistics.AddStatisticsCollectTreasureCategory(301);
    EXPECT_EQ(total(_AchieveTreasureKinds), 1);
    statistics.setLastLogin(1'700'000'000);

    const std::string saved = statistics.GetStatisticsSaveString().text();
    JsonObject record;
    record.parseJson(saved);
    statistics.Clear();
    for (int i = 0; i < 2; ++i) {
        // Loading the same record a second time must not add its numbers to those already there.
        statistics.SetSattisticsSaveString(record.parsedDict);
        EXPECT_EQ(statistics.GetStatisticsSaveString().text(), saved);
    }
    // He has met her.
    statistics.AddStatisticsVisitFriendsPerson("ann");
    // The record has to hold who was visited, not just how many; otherwise Ann would count as a
    // third friend here.
    EXPECT_EQ(total(_AchieveFriendsVisited), 2);
}

} // namespace

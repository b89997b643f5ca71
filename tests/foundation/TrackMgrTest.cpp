#include <gtest/gtest.h>

#include "foundation/TrackMgr.h"
#include "online/AchieveStatistics.h"
#include "online/TodayActivity.h"
#include "online/TodayActivityStatistic.h"
#include "platform/engine/Files.h"
#include "platform/engine/UserDefaults.h"
#include "tests/TemporaryFolder.h"

using Counts = std::map<std::string, int32_t>;

TEST(TrackMgr, CountsFeaturesOverRestarts) {
    const TemporaryFolder folder;
    engine::Files::setWritablePath(folder.path);
    engine::UserDefaults::reload();

    TrackMgr track;
    for (const int32_t action : {3, 3, 35, 1, 0, 36}) track.addTrackAction(action);
    const Counts expected{{"exhibit", 1}, {"fight_chiece", 1}, {"save", 2}};
    EXPECT_EQ(track.counts(), expected);

    track.save();
    engine::UserDefaults::flush();
    engine::UserDefaults::reload();
    TrackMgr next;
    next.addTrackAction(_TrackStore);
    next.load();
    EXPECT_EQ(next.counts(), expected);
}

TEST(TrackMgr, FeedsTheActivitiesThatAreOpen) {
    auto* activities = TodayActivity::singleton();
    activities->AddActivityData({.kind = _todayActivityGoldSpent, .open = false, .target = 100});
    activities->AddActivityData({.kind = _todayActivityReputationSpent, .open = true, .target = 50});
    const struct {
        int32_t gold, reputation, goldCounted, reputationCounted, goldAchieved;
    } spendings[] = {
        {0, 5, 0, 5, 0},
        {7, 0, 0, 5, 7}, // nobody counts gold today, but the achievements do
        {3, 4, 0, 9, 10},
    };
    for (const auto& spent : spendings) {
        TrackMgr::singleton()->addRawConsumeRecord("prop", 1, spent.gold, spent.reputation, 0, 0);
        const auto* progress = TodayActivityStatistic::singleton();
        EXPECT_EQ(progress->GetMineActivityData(_todayActivityGoldSpent, 0), spent.goldCounted);
        EXPECT_EQ(progress->GetMineActivityData(_todayActivityReputationSpent, 0), spent.reputationCounted);
        EXPECT_EQ(AchieveStatistics::singleton()->GetStatisticsData(_AchieveUsingGold, 0), spent.goldAchieved);
    }
}

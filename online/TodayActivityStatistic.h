#pragma once

#include <cstdint>
#include <string>
#include <vector>

// How far the player has come in today's activities.
class TodayActivityStatistic {
public:
    static TodayActivityStatistic* singleton();

    // Counts only while such an activity is open.
    void AccumulateActivity(int32_t kind, int32_t target, int32_t amount);
    int32_t GetMineActivityData(int32_t kind, int32_t target) const;

private:
    // Keeps what the settlement needs, for the activity may be gone by then.
    struct TodayActivityStatisticData {
        int32_t beginTime = 0, endTime = 0;
        int32_t progress = 0;
        std::string title;
        int32_t kind = 0;
        int32_t target = 0, factor = 0;
    };
    const TodayActivityStatisticData* find(int32_t kind, int32_t target) const;

    std::vector<TodayActivityStatisticData> records;
};

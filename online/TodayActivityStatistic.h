#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "foundation/JsonText.h"

// How far the player has come in today's activities. What he earns by spending comes by mail when they end.
class TodayActivityStatistic {
public:
    static TodayActivityStatistic* singleton();

    // Counts only while such an activity is open.
    void AccumulateActivity(int32_t kind, int32_t target, int32_t amount);
    int32_t GetMineActivityData(int32_t kind, int32_t target) const;

    // An activity of that kind closes.
    void FinishActivity(int32_t kind);
    // Deals with all whose time is over, also while the game was not running.
    void ProcessClosedAcitvity();

    // --- The player's record ---
    JsonText GetStatisticsSaveString() const;
    void SetSattisticsSaveString(const engine::Value& saved);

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
    static bool payFor(const TodayActivityStatisticData& record);

    std::vector<TodayActivityStatisticData> records;
};

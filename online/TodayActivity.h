#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// What an activity is about, as the server numbers it.
enum _todayActivityType : int32_t {
    _todayActivityGoldSpent = 2,
    _todayActivityReputationSpent = 3,
    // Nothing that the player does counts for it.
    _todayActivityAnnouncement = 4,
    _todayActivityBosses = 8,
};

// One activity that the server has announced for a time.
struct _TodayActivityData {
    int32_t kind = 0;
    std::string name;
    int32_t beginTime = 0, endTime = 0;
    bool open = false;
    int32_t target = 0, factor = 0;
};

// Today's activities.
class TodayActivity {
public:
    static TodayActivity* singleton();

    void AddActivityData(_TodayActivityData data) { activities.push_back(std::move(data)); }
    void ResetActivity() { activities.clear(); }
    // None while there is no such activity or it is closed.
    const _TodayActivityData* findOpen(int32_t kind, int32_t target) const;
    // Spending counts whatever the target says.
    static bool hasTarget(int32_t kind);

private:
    std::vector<_TodayActivityData> activities;
};

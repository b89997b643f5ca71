#include "online/TodayActivity.h"

#include <algorithm>
#include <iterator>

TodayActivity* TodayActivity::singleton() {
    static TodayActivity activities;
    return &activities;
}

bool TodayActivity::hasTarget(int32_t kind) {
    constexpr int32_t withoutTarget[] = {_todayActivityGoldSpent, _todayActivityReputationSpent,
                                         _todayActivityAnnouncement, _todayActivityBosses};
    return std::ranges::find(withoutTarget, kind) == std::end(withoutTarget);
}

const _TodayActivityData* TodayActivity::findOpen(int32_t kind, int32_t target) const {
    const auto found = std::ranges::find_if(activities, [&](const _TodayActivityData& activity) {
        return activity.open && activity.kind == kind && (!hasTarget(kind) || activity.target == target);
    });
    return found == activities.end() ? nullptr : &*found;
}

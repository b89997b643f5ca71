#include "online/TodayActivityStatistic.h"

#include <algorithm>

#include "foundation/Held.h"
#include "online/TodayActivity.h"

TodayActivityStatistic* TodayActivityStatistic::singleton() {
    static TodayActivityStatistic statistic;
    return &statistic;
}

const TodayActivityStatistic::TodayActivityStatisticData* TodayActivityStatistic::find(int32_t kind,
                                                                                       int32_t target) const {
    const auto found = std::ranges::find_if(records, [&](const TodayActivityStatisticData& record) {
        return record.kind == kind && (!TodayActivity::hasTarget(kind) || record.target == target);
    });
    return found == records.end() ? nullptr : &*found;
}

void TodayActivityStatistic::AccumulateActivity(int32_t kind, int32_t target, int32_t amount) {
    const _TodayActivityData* activity = TodayActivity::singleton()->findOpen(kind, target);
    if (!activity) return;
    if (const auto* known = find(kind, target)) {
        auto& record = records[known - records.data()];
        record.progress = heldInt32(int64_t{record.progress} + amount);
        return;
    }
    records.push_back(
        {activity->beginTime, activity->endTime, amount, activity->name, kind, activity->target, activity->factor});
}

int32_t TodayActivityStatistic::GetMineActivityData(int32_t kind, int32_t target) const {
    const auto* record = find(kind, target);
    return record ? record->progress : 0;
}

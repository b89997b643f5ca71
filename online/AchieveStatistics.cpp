#include "online/AchieveStatistics.h"

#include "foundation/Held.h"

AchieveStatistics* AchieveStatistics::singleton() {
    static AchieveStatistics statistics;
    return &statistics;
}

void AchieveStatistics::AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount) {
    int32_t& total = statistics[{type, parameter}];
    total = heldInt32(int64_t{total} + amount);
}

int32_t AchieveStatistics::GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const {
    const auto found = statistics.find({type, parameter});
    return found == statistics.end() ? 0 : found->second;
}

#include "online/AchieveStatistics.h"

#include <algorithm>

#include "foundation/Held.h"
#include "foundation/Lookup.h"

AchieveStatistics* AchieveStatistics::singleton() {
    static AchieveStatistics statistics;
    return &statistics;
}

void AchieveStatistics::AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount) {
    int32_t& total = statistics[{type, parameter}];
    total = heldInt32(int64_t{total} + amount);
}

int32_t AchieveStatistics::GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const {
    const int32_t* total = lookUp(statistics, std::pair<int32_t, int32_t>(type, parameter));
    return total ? *total : 0;
}

void AchieveStatistics::AddRecordData(_AchieveStatisticsTargetType type, int32_t parameter, int32_t value) {
    const auto [best, fresh] = statistics.try_emplace({type, parameter}, value);
    best->second = std::max(best->second, value);
}

void AchieveStatistics::countTreasureKind(int32_t treasureID) {
    if (treasureKinds.insert(treasureID).second) AddAccumulate(_AchieveTreasureKinds, 0, 1);
}

void AchieveStatistics::AddStatisticsExchangeTreasure(int32_t treasureID, int32_t number) {
    countTreasureKind(treasureID);
    AddAccumulate(_AchieveTreasuresExchanged, 0, number);
}

void AchieveStatistics::AddStatisticsCollectTreasureCategory(int32_t treasureID) {
    countTreasureKind(treasureID);
    AddAccumulate(_AchieveTreasuresCollected, 0, 1);
}

void AchieveStatistics::Clear() {
    statistics.clear();
    treasureKinds.clear();
}

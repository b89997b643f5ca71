#pragma once

#include <cstdint>
#include <map>
#include <utility>

// What is counted for the achievements.
enum _AchieveStatisticsTargetType : int32_t {
    _AchieveUsingGold = 33,
};

// Counts what the player does; some kinds count apart for each ship, good or city.
class AchieveStatistics {
public:
    static AchieveStatistics* singleton();

    void AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount);
    int32_t GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const;

    void AccumulateUsingGold(int32_t gold) { AddAccumulate(_AchieveUsingGold, 0, gold); }

private:
    std::map<std::pair<int32_t, int32_t>, int32_t> statistics;
};

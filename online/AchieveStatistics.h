#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <utility>

// What is counted for the achievements.
enum _AchieveStatisticsTargetType : int32_t {
    _AchieveMineResources = 5, // grabbed, for each material
    _AchieveShipForge = 8,
    _AchieveAdjutantLevel = 9,
    _AchieveShares = 21,
    _AchieveTreasuresExchanged = 22,
    _AchieveSeaEvents = 23, // for each type of mark
    _AchieveTreasuresCollected = 26,
    _AchieveTreasureKinds = 27,
    _AchieveUsingGold = 33,
    _AchieveUsingBomb = 34,
    _AchieveAdjutantMilitary = 35,
    _AchieveAdjutantTrade = 36,
    _AchieveAdjutantExplore = 37,
    _AchieveAdjutantsEnlisted = 38,
};

// Counts what the player does; some kinds count apart for each ship, good or city.
class AchieveStatistics {
public:
    static AchieveStatistics* singleton();

    void AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount);
    // Keeps the best.
    void AddRecordData(_AchieveStatisticsTargetType type, int32_t parameter, int32_t value);
    int32_t GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const;

    void AccumulateUsingGold(int32_t gold) { AddAccumulate(_AchieveUsingGold, 0, gold); }
    void AddStatisticsShareGame() { AddAccumulate(_AchieveShares, 0, 1); }
    void AccumulateUsingBomb(int32_t number) { AddAccumulate(_AchieveUsingBomb, 0, number); }
    void AccumulateEnlistAdjutant(int32_t number) { AddAccumulate(_AchieveAdjutantsEnlisted, 0, number); }
    void AddStatisticsStrenBoat(int32_t shipID, int32_t level) { AddRecordData(_AchieveShipForge, shipID, level); }
    void AddStatisticsAdjutantLevel(int32_t level) { AddRecordData(_AchieveAdjutantLevel, 0, level); }
    void AddRecourdAdjutantMinitary(int32_t value) { AddRecordData(_AchieveAdjutantMilitary, 0, value); }
    void AddRecourdAdjutantTrade(int32_t value) { AddRecordData(_AchieveAdjutantTrade, 0, value); }
    void AddRecourdAdjutantAdventure(int32_t value) { AddRecordData(_AchieveAdjutantExplore, 0, value); }
    void AddStatisticsEnconterSeavent(int32_t type) { AddAccumulate(_AchieveSeaEvents, type, 1); }
    void AddStatisticsRobMineResource(int32_t materialID, int32_t number) {
        AddAccumulate(_AchieveMineResources, materialID, number);
    }
    void AddStatisticsExchangeTreasure(int32_t treasureID, int32_t number);
    void AddStatisticsCollectTreasureCategory(int32_t treasureID);

    void Clear();

private:
    void countTreasureKind(int32_t treasureID);

    std::map<std::pair<int32_t, int32_t>, int32_t> statistics;
    std::set<int32_t> treasureKinds;
};

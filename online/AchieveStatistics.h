#pragma once

#include <cstdint>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

namespace engine {
class Value;
}

class JsonText;

// What is counted for the achievements. The comment says what is counted apart.
enum _AchieveStatisticsTargetType : int32_t {
    _AchievePiratesBeaten = 1, // each famous boss
    _AchievePirateStreak,      // the same
    _AchieveFriendsBeaten,
    _AchieveFriendStreak,
    _AchieveMineResources,    // grabbed, of each material
    _AchieveMineGuardsBeaten, // each kind
    _AchieveMineGuardStreak,  // the same
    _AchieveShipForge,        // each type of ship
    _AchieveAdjutantLevel,
    _AchieveTradeProfit,
    _AchieveBestTradeProfit,
    _AchieveTrades,
    _AchieveGoodsSold, // each product
    _AchieveFriendsInvited,
    _AchieveFriends,
    _AchieveFriendsVisited,
    _AchieveVisits,
    _AchievePresentsGiven,
    _AchievePresentsAskedFor,
    _AchieveLettersWritten,
    _AchieveShares,
    _AchieveTreasuresExchanged,
    _AchieveSeaEvents, // each type of mark
    _AchieveSeaExplorations,
    _AchieveDigs,
    _AchieveTreasuresCollected,
    _AchieveTreasureKinds,
    _AchieveTreasureSwaps,
    // Goods from other seas that were sold in the seas 1, 2 and 4; each product.
    _AchieveSoldInSea1,
    _AchieveSoldInSea2,
    _AchieveSoldInSea4,
    _AchieveTradeAcrossSeas,
    _AchieveUsingGold,
    _AchieveUsingBomb,
    _AchieveAdjutantMilitary,
    _AchieveAdjutantTrade,
    _AchieveAdjutantExplore,
    _AchieveAdjutantsEnlisted,
    _AchieveLoginDays,
    _AchieveStatisticsEnd,
};

// Counts what the player does; some kinds count apart for each ship, good or city. After each change the achievements
// look whether one is reached.
class AchieveStatistics {
public:
    static AchieveStatistics* singleton();

    // --- Three ways to count: a sum, a winning streak, the best so far ---
    void AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount);
    void AddContinues(_AchieveStatisticsTargetType type, int32_t parameter, bool success);
    void AddRecordData(_AchieveStatisticsTargetType type, int32_t parameter, int32_t value);
    int32_t GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const;

    // --- Battles ---
    void AddStatisticsKillPriate(uint32_t templateID, bool won);
    void AddStatisticsKillFriends(bool won);
    void AddStatisticsKillMineProtectedBoat(int32_t id, bool won);
    void AddStatisticsRobMineResource(int32_t materialID, int32_t number) {
        AddAccumulate(_AchieveMineResources, materialID, number);
    }

    // --- Trade ---
    void AddStatisticsTradeEarnCoin(int32_t profit);
    void AddStatisticsTradeCount() { AddAccumulate(_AchieveTrades, 0, 1); }
    // Sold here, and bought in that sea.
    void AddStatisticsTradeProp(int32_t productID, int32_t number, uint32_t boughtInMap);
    void AddStatisticsEarnCrossMap(int32_t coins) { AddAccumulate(_AchieveTradeAcrossSeas, 0, coins); }
    void AccumulateUsingGold(int32_t gold) { AddAccumulate(_AchieveUsingGold, 0, gold); }

    // --- Friends ---
    void AddStatisticsInviteFriends() { AddAccumulate(_AchieveFriendsInvited, 0, 1); }
    void UpdateStatisticsMakeFriends(int32_t number) { AddRecordData(_AchieveFriends, 0, number); }
    void AddStatisticsVisitFriendsPerson(const std::string& platformID);
    void AddStatisticsGiveFriends() { AddAccumulate(_AchievePresentsGiven, 0, 1); }
    void AddStatisticsRequestFriends() { AddAccumulate(_AchievePresentsAskedFor, 0, 1); }
    void AddStatisticsLeaveMessage() { AddAccumulate(_AchieveLettersWritten, 0, 1); }
    void AddStatisticsShareGame() { AddAccumulate(_AchieveShares, 0, 1); }

    // --- Discoveries ---
    void AddStatisticsEnconterSeavent(int32_t type) { AddAccumulate(_AchieveSeaEvents, type, 1); }
    void AddStatisticsExploreSea() { AddAccumulate(_AchieveSeaExplorations, 0, 1); }
    void AddStatisticsDigTreasure() { AddAccumulate(_AchieveDigs, 0, 1); }
    void AccumulateUsingBomb(int32_t number) { AddAccumulate(_AchieveUsingBomb, 0, number); }
    void AddStatisticsCollectTreasureCategory(int32_t treasureID);
    void AddStatisticsExchangeTreasure(int32_t treasureID, int32_t number);
    void AddStatisTicsSwapTreasure() { AddAccumulate(_AchieveTreasureSwaps, 0, 1); }

    // --- Ships and officers ---
    void AddStatisticsStrenBoat(int32_t shipID, int32_t level) { AddRecordData(_AchieveShipForge, shipID, level); }
    void AddStatisticsAdjutantLevel(int32_t level) { AddRecordData(_AchieveAdjutantLevel, 0, level); }
    void AddRecourdAdjutantMinitary(int32_t value) { AddRecordData(_AchieveAdjutantMilitary, 0, value); }
    void AddRecourdAdjutantTrade(int32_t value) { AddRecordData(_AchieveAdjutantTrade, 0, value); }
    void AddRecourdAdjutantAdventure(int32_t value) { AddRecordData(_AchieveAdjutantExplore, 0, value); }
    void AccumulateEnlistAdjutant(int32_t number) { AddAccumulate(_AchieveAdjutantsEnlisted, 0, number); }

    // --- Days ---
    // Of the server. Each counts once.
    void AccumulateLoginDays(int32_t number) { AddAccumulate(_AchieveLoginDays, 0, number); }
    int32_t getLastLogin() const { return lastLogin; }
    void setLastLogin(int32_t time) { lastLogin = time; }

    // --- The player's record ---
    JsonText GetStatisticsSaveString() const;
    void SetSattisticsSaveString(const engine::Value& saved);
    void Clear();

private:
    void countTreasureKind(int32_t treasureID);

    std::map<std::pair<int32_t, int32_t>, int32_t> statistics;
    // In the order in which he met them.
    std::vector<std::string> visitedFriends;
    std::set<int32_t> treasureKinds;
    int32_t lastLogin = 0;
};

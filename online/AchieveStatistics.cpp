/*
 * Keeps the numbers behind the achievements in one map, keyed by type and by a parameter such as a
 * product or a boss, with 0 where nothing counts apart. What happens in the game ends up in
 * AddAccumulate, AddContinues or AddRecordData, which change one entry and then have CAchieve
 * update. Visited friends and kinds of treasure are also remembered one by one, so that a repeat
 * does not count as new. The player's record carries all of this as JSON.
 */
#include "online/AchieveStatistics.h"

#include <algorithm>
#include <array>

#include "foundation/Held.h"
#include "foundation/JavaCalls.h"
#include "foundation/JsonText.h"
#include "foundation/Lookup.h"
#include "model/GameModel.h"
#include "online/CAchieve.h"
#include "world/SceneMap.h"

using engine::Value;

namespace {

// Of the platform's game centre.
constexpr int32_t piratesBoard = 1;

// Bosses whose defeats count apart.
constexpr std::array<uint32_t, 13> namedBosses{434033, 434034, 434035, 434047, 434051, 434052, 434053,
                                               434054, 434055, 434082, 434083, 434111, 434112};

// Where goods from other seas count when they are sold.
constexpr struct {
    uint32_t map;
    _AchieveStatisticsTargetType type;
} foreignMarkets[] = {{1, _AchieveSoldInSea1}, {2, _AchieveSoldInSea2}, {4, _AchieveSoldInSea4}};

} // namespace

AchieveStatistics* AchieveStatistics::singleton() {
    static AchieveStatistics statistics;
    return &statistics;
}

// --- Three ways to count ---

void AchieveStatistics::AddAccumulate(_AchieveStatisticsTargetType type, int32_t parameter, int32_t amount) {
    int32_t& total = statistics[{type, parameter}];
    // Added in 64 bits, so the sum cannot overflow before heldInt32 brings it back to 32.
    total = heldInt32(int64_t{total} + amount);
    CAchieve::singleton()->Update();
}

void AchieveStatistics::AddContinues(_AchieveStatisticsTargetType type, int32_t parameter, bool success) {
    int32_t& streak = statistics[{type, parameter}];
    // Win, win, defeat, win give 1, 2, 0, 1: this is the current streak and not the longest.
    streak = success ? heldInt32(int64_t{streak} + 1) : 0;
    CAchieve::singleton()->Update();
}

void AchieveStatistics::AddRecordData(_AchieveStatisticsTargetType type, int32_t parameter, int32_t value) {
    // A first value stands as it is, even below 0, because no entry of 0 is made beforehand. After
    // a 5, a 3 changes nothing and an 8 replaces it.
    const auto [best, fresh] = statistics.try_emplace({type, parameter}, value);
    best->second = std::max(best->second, value);
    CAchieve::singleton()->Update();
}

int32_t AchieveStatistics::GetStatisticsData(_AchieveStatisticsTargetType type, int32_t parameter) const {
    // Searches without making an entry, so a question about something never counted adds nothing
    // to the record.
    const int32_t* total = lookUp(statistics, std::pair<int32_t, int32_t>(type, parameter));
    return total ? *total : 0;
}

// --- Battles ---

void AchieveStatistics::AddStatisticsKillPriate(uint32_t templateID, bool won) {
    // Pirates that are not named above are counted together under 0.
    const int32_t boss = std::ranges::count(namedBosses, templateID) ? int32_t(templateID) : 0;
    AddContinues(_AchievePirateStreak, boss, won);
    // A bool adds 1 or 0, so a defeat ends the streak but leaves the sum as it was.
    AddAccumulate(_AchievePiratesBeaten, boss, won);
    updateGoogleGameLoeaderboardScoreJNI(piratesBoard, GetStatisticsData(_AchievePiratesBeaten, boss));
}

void AchieveStatistics::AddStatisticsKillFriends(bool won) {
    AddContinues(_AchieveFriendStreak, 0, won);
    AddAccumulate(_AchieveFriendsBeaten, 0, won);
}

void AchieveStatistics::AddStatisticsKillMineProtectedBoat(int32_t id, bool won) {
    AddContinues(_AchieveMineGuardStreak, id, won);
    AddAccumulate(_AchieveMineGuardsBeaten, id, won);
}

// --- Trade ---

void AchieveStatistics::AddStatisticsTradeEarnCoin(int32_t profit) {
    AddAccumulate(_AchieveTradeProfit, 0, profit);
    AddRecordData(_AchieveBestTradeProfit, 0, profit);
}

void AchieveStatistics::AddStatisticsTradeProp(int32_t productID, int32_t number, uint32_t boughtInMap) {
    AddAccumulate(_AchieveGoodsSold, productID, number);
    const uint32_t here = GameModel::singleton()->getSceneMap()->getMapID();
    for (const auto& market : foreignMarkets) {
        // Goods bought in sea 1 and sold in sea 2 count for sea 2. Sold where they were bought, or
        // in a sea that is not in the table, they count only in the general sum above.
        if (market.map == here && here != boughtInMap) AddAccumulate(market.type, productID, number);
    }
}

// --- Friends ---

void AchieveStatistics::AddStatisticsVisitFriendsPerson(const std::string& platformID) {
    if (!std::ranges::count(visitedFriends, platformID)) {
        visitedFriends.push_back(platformID);
        AddAccumulate(_AchieveFriendsVisited, 0, 1);
    }
    AddAccumulate(_AchieveVisits, 0, 1);
}

// --- Discoveries ---

void AchieveStatistics::countTreasureKind(int32_t treasureID) {
    // The insertion tells whether the id is new. Exchanging and collecting share this set, so a
    // treasure met both ways is one kind.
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

// --- The player's record ---

JsonText AchieveStatistics::GetStatisticsSaveString() const {
    JsonText saved = JsonText::written("{}");
    auto entry = statistics.begin();
    // One pass over the map is enough because it is sorted by type first, just as this loop runs.
    // An entry with a type below the first would hold the iterator in place and keep all others
    // out of the record. The type's number is the key in the record, so a new type placed between
    // the old ones would shift the meaning of records already written.
    for (int32_t type = _AchievePiratesBeaten; type < _AchieveStatisticsEnd; ++type) {
        std::vector<JsonText> list;
        for (; entry != statistics.end() && entry->first.first == type; ++entry) {
            list.push_back({{"sta_type", entry->first.second}, {"sta_value", entry->second}});
        }
        saved.add(std::to_string(type), list);
    }
    saved.add("friends", std::vector<JsonText>(visitedFriends.begin(), visitedFriends.end()));
    saved.add("props", std::vector<JsonText>(treasureKinds.begin(), treasureKinds.end()));
    saved.add("lastlogin", lastLogin);
    return saved;
}

void AchieveStatistics::SetSattisticsSaveString(const Value& saved) {
    // Needed first, because try_emplace below would otherwise keep old numbers in place of the
    // loaded ones.
    Clear();
    for (int32_t type = _AchievePiratesBeaten; type < _AchieveStatisticsEnd; ++type) {
        for (const Value& entry : saved[std::to_string(type)].list()) {
            // Written straight into the map and not through AddAccumulate, so CAchieve is not
            // updated while the record is only half read.
            statistics.try_emplace({type, entry["sta_type"].toInt()}, entry["sta_value"].toInt());
        }
    }
    for (const Value& id : saved["friends"].list()) visitedFriends.push_back(id.text());
    for (const Value& id : saved["props"].list()) treasureKinds.insert(id.toInt());
    lastLogin = saved["lastlogin"].toInt();
}

void AchieveStatistics::Clear() {
    statistics.clear();
    visitedFriends.clear();
    treasureKinds.clear();
    lastLogin = 0;
}

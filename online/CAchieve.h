#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "model/Award.h"
#include "online/AchieveStatistics.h"
#include "world/OtherPlayers.h"

struct _BattleInfo;

// How far the player is with an achievement.
enum _AchieveStatus : int32_t { _AchieveReached, _AchieveOpen, _AchieveTaken };

// One achievement, as the server describes it: a number that the player's statistics have to reach.
struct CAchieveData {
    int32_t id = 0;
    std::string name;
    _AchieveStatisticsTargetType contType{};
    // The ship, product or city that counts; 0 for none.
    int32_t condParam = 0;
    int32_t condGoal = 0;
    // What the player gets for it: points, a title or 0, and an award.
    int32_t point = 0, honorID = 0;
    _GameAward award;

    int32_t getProgress() const { return AchieveStatistics::singleton()->GetStatisticsData(contType, condParam); }
    // What is to be done, and how far he is.
    std::string GetDescription() const;
    // The notice when he takes the award.
    std::string GetShowString() const;
};

struct _AchieveSaveStatus {
    _AchieveStatus status = _AchieveOpen;
    // When he took the award.
    std::string finishTime;
};

// A title that the player holds: for an achievement (0), or for his place among the best (1 to 3).
struct _achieveTitle {
    int32_t type = 0;
    int32_t honorID = 0;
};

// What a place among the best brings: two awards each week, and stronger ships.
struct _AchieveAwards {
    _GameAward award1, award2;
    int32_t power = 0, armor = 0, durability = 0, sailor = 0;
};

// The achievements, which the server describes in five categories, and the captains who have the most of them. The
// first three of those wear titles of their own, and their ships are stronger.
class CAchieve {
public:
    static CAchieve* singleton();

    // --- What the server describes ---
    void ClearConfig();
    void AddAchieveData(int32_t category, CAchieveData achievement);
    void AddHonorFromServer(int32_t id, std::string name) { honorNames.try_emplace(id, std::move(name)); }
    void AddAchieveAwards(_AchieveAwards place) { placeAwards.push_back(place); }
    bool GetHaveDownAchieve() const { return !placeAwards.empty(); }

    // --- The achievements ---
    int32_t GetAchieveAmount() const;
    int32_t GetAchieveFinishAmount() const;
    int32_t numberOfAchieveWithType(int32_t category) const;
    // None outside the list.
    const CAchieveData* GetAchieveData(int32_t category, int32_t index) const;
    _AchieveSaveStatus GetAchieveSaveStatus(int32_t id) const;
    // Whether an award waits for the player.
    bool hasWaitGainAchieve() const;
    bool hasWaitGainAchieveWithType(int32_t category) const;
    int32_t getAchieveAllPoint() const { return points; }
    // Those whose award waits come first, those that are done last.
    void SortAchieve();

    // After each change of the statistics: tells the player what he has reached.
    void Update();
    // 5 taken; 1 there is none, 2 not reached, 3 the bag is full, 4 taken before.
    int32_t GetAchieveAward(int32_t category, int32_t index);

    // --- Titles ---
    const std::vector<_achieveTitle>& getTitles() const { return titles; }
    // 0 also for a title that he doesn't hold.
    int32_t getTitleTypeWithID(int32_t honorID) const;
    // The one that he wears; 0 for none.
    int32_t GetCurrentHonor() const { return currentHonor; }
    void SetCurrentHonor(int32_t honorID) { currentHonor = honorID; }
    // Empty for an unknown one, and -1 for an unknown name.
    std::string GetHonorFromServer(int32_t honorID) const;
    int32_t GetHonorIndex(const std::string& name) const;
    // Of the places 1 to 3; else 0.
    static int32_t GetHonorByLeaderSort(int32_t place) { return place >= 1 && place <= 3 ? 1000 + place : 0; }

    // --- The captains with the most achievements, the first place first ---
    void ClearTopPlayer();
    void AddAchieveTopPlayer(const _AchieveTopPlayer& captain) { topPlayers.push_back(captain); }
    const std::vector<_AchieveTopPlayer>& getTopPlayers() const { return topPlayers; }
    // They may have changed places with the player: his titles follow.
    void UpdateAchieve();
    // Of a place, counted from 0; empty for others.
    _AchieveAwards GetAchieveAwards(int32_t index) const;
    // What a place among the first three adds to each of the player's ships in battle.
    int32_t GetAddPower() const { return ownBonus().power; }
    int32_t GetAddArmor() const { return ownBonus().armor; }
    int32_t GetAddDurability() const { return ownBonus().durability; }
    int32_t GetAddSailor() const { return ownBonus().sailor; }

    // --- What one of them may leave behind when he is beaten ---
    struct Drop {
        _GameAward award;
        // In percent.
        int32_t probability = 0;
    };
    void AddChallengeAwards(_GameAward award, int32_t probability) { drops.push_back({award, probability}); }
    const std::vector<Drop>& getChallengeAwards() const { return drops; }
    // Adds it to what the battle brings.
    _BattleInfo DealAchieveDropThing() const;

    // --- The player's record ---
    JsonText GetAchieveSaveString() const;
    void SetAchieveSaveString(const engine::Value& saved);
    // For a new game; what the server has described stays.
    void Clear();

private:
    // His place among the first three, from 1 on; 0 for none.
    int32_t ownPlace() const;
    _AchieveAwards ownBonus() const { return GetAchieveAwards(ownPlace() - 1); }
    void grantHonor(const CAchieveData& achievement);

    std::map<int32_t, std::vector<CAchieveData>> categories;
    std::map<int32_t, std::string> honorNames;
    std::vector<_AchieveAwards> placeAwards;
    std::vector<_AchieveTopPlayer> topPlayers;
    std::vector<Drop> drops;

    // --- The player's own, by the achievements' ids ---
    std::map<int32_t, _AchieveSaveStatus> statuses;
    std::vector<_achieveTitle> titles;
    int32_t points = 0, currentHonor = 0;
};

#pragma once

#include <array>
#include <cstdint>
#include <ctime>
#include <string>
#include <vector>

#include "model/Award.h"
#include "world/OtherPlayers.h"

enum _AchieveStatus : int32_t;
enum _actType : int32_t;
enum _rechargeType : int32_t;
enum RANKETYPE : int32_t;
struct _AchieveAwards;
struct _achieveTitle;
struct _BattleInfo;
struct _GameHeroContent;
struct _rechCondition;

// An achievement, and how far the player is with it.
struct _AchieveItem {
    // 0 reached, 1 not yet, 2 its award was taken.
    _AchieveStatus status = _AchieveStatus(1);
    std::string name, description;
    int32_t points = 0;
    _GameAward award;
    // The title that comes with it; empty for none.
    std::string honor;
    std::string finishTime;
};

// The defence against the world boss, in words.
struct _GameDefendActivity {
    std::string name;
    // How often the player has been encouraged, what it brings, and what the next time costs.
    int32_t inspireCount = 0;
    std::string inspireEffect;
    int32_t inspireCost = 0;
    std::string time, intro;
    // Of each tier, marked up; the best captain's first.
    std::array<std::string, 6> awards;
    // And there is still somebody to fight.
    bool isOpen = false;
};

// To who wants the award of an achievement.
namespace achieveAnswers {
enum : int32_t { noSuchThing = 1, notReached, bagFull, takenBefore, taken };
}

// What players do beside sailing and trading: achievements, titles, leader boards, the activities of the day.
class ActivityCommands {
public:
    void onShareSuccess();
    // The page about props.
    void showGuide();

    // --- Awards for buying gold, by their place on the list ---
    int32_t GetSizeofRecharge() const;
    _rechargeType GetRechargeType(int32_t index) const;
    _actType getActType(int32_t index) const;
    _rechCondition GetRechCondition(int32_t index) const;
    std::vector<_GameAward> GetRechargeAward(int32_t index) const;
    // Claims it.
    void RechargeGet(int32_t index);
    // Reports each award that his purchases have reached.
    void CheckRechCondition();
    // Of the awards for coming back each day.
    void sendQueryLoginAward();

    // --- Achievements, in five categories from 1 on ---
    // Nothing when the server has described them.
    void sendQueryAchieve();
    bool alreadyDownLoadData() const;
    int32_t numberOfTotalAchieve() const;
    int32_t numberOfFinishAchieve() const;
    int32_t numberOfAchieveWithType(int32_t category) const;
    int32_t scoreOfAchieve() const;
    _AchieveItem achieveDataByIndexWithType(int32_t category, int32_t index) const;
    _GameAward GetAchieveAwards(int32_t category, int32_t index) const;
    bool hasWaitGainAchieve() const;
    bool hasWaitGainAchieveWithType(int32_t category) const;
    // One of `achieveAnswers`.
    int32_t gainAchieveAward(int32_t category, int32_t index);

    // --- Titles ---
    int32_t numberOfHoldTitle() const;
    _achieveTitle titleByIndex(int32_t index) const;
    // The one that the player wears; 0 for none.
    int32_t GetcurrentHonor() const;
    int32_t getCurrentHonorID() const { return GetcurrentHonor(); }
    void SetCurrentHonor(int32_t honorID);
    // Empty for an unknown one, and -1 for an unknown title.
    std::string getHonorTitleByID(int32_t honorID) const;
    int32_t GetHonorIndex(const std::string& title) const;
    // 0 for an achievement, or for a title that he doesn't hold; else his place among the best.
    int32_t getTitleTypeWithID(int32_t honorID) const;

    // --- The captains with the most achievements; the server names them ---
    void sendQueryTopTenPlayer();
    int32_t GetAchieveTopPlayerAmount() const;
    // Places count from 0, and for honours from 1.
    _AchieveTopPlayer GetAchieveTopPlayer(int32_t place) const;
    _AchieveTopPlayer GetAchieveTopPlayer(const std::string& name) const;
    std::string GetHonorByLeaderSort(int32_t place) const;
    // 0 also when he isn't among them.
    int32_t GetAchieveTopPlayerLeaderSort(const std::string& name) const;
    // What a place brings.
    _AchieveAwards GetAchieveAwards(int32_t place) const;
    // What one of them may leave behind when he is beaten, and what he does leave.
    int32_t GetChallengeAwardsAmount() const;
    _GameAward GetChallengeAwards(int32_t index) const;
    _BattleInfo DealAchieveDropThing();

    // --- Leaderboards ---
    // Not while the last answer is fresh.
    void SendRankeRequeset(RANKETYPE board);

    // --- The defence against the world boss ---
    int32_t numOfDefendActivity() const;
    _GameDefendActivity getDefendActivityByIndex(int32_t index) const;
    // Who did most when the boss last fell; empty for nobody.
    std::string getOccupyName() const;
    // It is open, and the player has not looked at it yet.
    bool highlightDefend() const;
    // He has himself encouraged, for gold. False when it has not worked.
    bool defendInspire(int32_t index);
    static constexpr int32_t maxOfInspire(int32_t /*index*/) { return 10; }
    // Sails out against the boss, if he can, and if there still is one.
    void defendBeginFight(int32_t index);

    // --- Its heroes; the player himself comes first ---
    void requestDowanloadHero();
    int32_t numOfHeroOnLeaderboard() const;
    _GameHeroContent getMyInfoOnLeaderboard() const;
    // The others, from 0 on.
    _GameHeroContent getGameHeroContentByIndex(int32_t index) const;
    std::tm getHeroLeaderboardTime() const;
};

ActivityCommands& activityDesk();

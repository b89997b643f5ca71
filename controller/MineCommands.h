#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

enum _islandState : int32_t;
enum _mineIslandGrade : int32_t;
enum _queryPurposeType : int32_t;
struct _mineGradeData;
struct _mineIslandIncome;
struct _mineOccupyPlayer;

// A mine island, as the map shows it.
struct _MineislandData {
    _islandState state{};
    // Its holder: 0 for nobody. His face is named by his platform id.
    int64_t roleID = 0;
    std::string nickname, honor, platformID;
    // Since when he holds it, and how often others have grabbed from him.
    int64_t occupyTime = 0, grabTimes = 0;
};

// To who wants to take an island, or to grab from it.
namespace contestAnswers {
enum : int32_t {
    allowed,
    mustBuyFights,
    noFightsLeft,
    coinsShort, // for a defeat
    timeUsedUp, // of today, on islands
    holdsAnother,
    foughtOver,
    isProtected,
    grabbedBefore, // by somebody else
};
}

// To who wants more battles.
namespace fightAnswers {
enum : int32_t { bought, goldShort, notTodayAgain };
}

// The mine islands, and the contest for them. An island is named by its number in the waters where the player is.
class MineCommands {
public:
    void onResourceFightFM(const std::string& text);
    // Whether the contest is on. If not, the player is told why, and has to leave these waters.
    bool checkResourceFightFun();
    void onCloseResourceFightTip();
    void onResourceFightTipOK();
    // Back to the port through which he came. Nothing elsewhere.
    void deadLeaveResourceFight();

    // --- The waters ---
    _mineIslandGrade getIslandCurrentGrade() const;
    // What the islands of a grade yield, and what they cost.
    const _mineGradeData& mineDataByGrade(_mineIslandGrade grade) const;
    // All empty when there is none.
    _MineislandData getIslandDataByIndexWithGrade(_mineIslandGrade grade, int32_t id) const;
    // What it has yielded for its holder.
    _mineIslandIncome getIncome(_mineIslandGrade grade, int32_t id) const;
    // To the player's ship, on the mine islands' map.
    int32_t getPlayerNearestIslandID() const;
    // Where ships come to an island.
    engine::Point getReachablePointByIslandID(int32_t id) const;
    // His ship is there at once: these waters have no sailing by itself.
    void putShipToIsland(int32_t id);
    // Whose fleet patrols in that slot; nobody's when pirates do.
    _mineOccupyPlayer getOccupuPlayerByIndex(int32_t slot) const;

    // --- The player's own island ---
    // Whether he can see it from here.
    bool getBShowSelfIslandFlag() const;
    // Where he fights for one, or holds one.
    std::string getMyOccupyIslandAreaName() const;
    // He leaves it, if the server still knows it as his.
    void maunalToEvacuate(int32_t id);

    // --- Battles that he may still fight today, and more of them for gold ---
    int64_t getFightTimes() const;
    int64_t getBuyTimes() const;
    int64_t getBuyFightCountLimit() const;
    int64_t getBuyOnceFightTimes() const;
    // 0 when he can buy no more today.
    int64_t getBuyFightTimesGoldCost() const;
    // One of `fightAnswers`.
    int32_t buyFightTimes();

    // --- May he take an island, or grab from it? One of `contestAnswers` ---
    int32_t onOccupyPreDeal(int32_t id) const;
    int32_t onGrabPreDeal(int32_t id) const;

    // --- Letters to the server; the screens wait for its answer ---
    void sendResourceFightQueryMine(_mineIslandGrade grade, int32_t id, _queryPurposeType purpose);
    void sendResourceChallengeFightMine(_mineIslandGrade grade, int32_t id);
    void sendResourceGrabFightMine(_mineIslandGrade grade, int32_t id);
    // The map marks it; -1 for none.
    void OnChooseNewMineIcons(int32_t id);
};

MineCommands& mineDesk();

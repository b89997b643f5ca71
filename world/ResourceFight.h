#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"
#include "world/MineRecords.h"

namespace engine {
class Value;
}

class MineIsland;

enum _playerOccupyState : int32_t {
    _playerOccupyNone,
    _playerOccupyBattle,
    _playerOccupyLost,
    _playerOccupyHolding,
};

// The request for an island whose answer the player awaits.
enum resOpType : int32_t { _resOpNone = -1, _resOpQuery, _resOpOccupy, _resOpGrab };

// The rules of the contest, as the server sends them at the login. Times are in seconds.
struct ResourceFightRules {
    // So long a player may hold islands in a day, and so long a battle for one lasts at the most.
    Count occupyTimeLimit, battleTimeLimit;
    // Free battles in a day, and more of them for gold: so many at once, so often in a day.
    Count fightTimesLimit, fightGoldCost, unitFightTimes, buyFightLimit;
    // The areas into which the server divides the players.
    Count areaCount, playersPerArea;
    // On the experience that its battles bring, and the share of the income that a grab takes.
    float fightExpParam = 1, grabIncomeParam = 0;
    bool isOpen = true;
    std::string closeReason;
};

// The player's side of the contest for the mine islands. He holds one at a time; what it yields arrives as letters
// when he leaves it or loses it. Others may take it, or grab a part of the income; each battle counts against a
// daily number. Battles have a time limit, and time that the app spends in the background counts too.
//
// Times are in seconds, by the server's clock. What islands earn, and who gets it, stands in ResourceFightIncome.cpp.
class ResourceFight {
public:
    static ResourceFight* singleton();
    ResourceFight();

    // Every frame: his time on the island may be up, or its protection.
    void update();

    // --- The server's clock ---
    // Whoever hears a new time tells it. On a new day he may hold islands anew.
    void setServerCurTime(int64_t time);
    // When it was last heard, by the device's clock.
    int64_t getLastSysTimeMoment() const { return heardAt; }
    // The server's time as it must be by now.
    int64_t now() const;

    // --- The rules, and where the player is ---
    const ResourceFightRules& getRules() const { return rules; }
    // Any reply about an island may close or open the contest.
    void setOpen(bool open, const std::string& reason);
    // The area that he is in, or was last.
    _mineIslandGrade getAtGrade() const { return atGrade; }
    void setAtGrade(_mineIslandGrade grade) { atGrade = grade; }
    static std::string getAtGradeName(_mineIslandGrade grade);
    // The city through which one sails there; 0 outside the grades.
    static uint32_t getPortID(_mineIslandGrade grade);
    int32_t getAreaID() const { return areaID; }
    // The mine waters have no merchants, no bosses and no sailing by itself; outside they are back.
    void dealFunctionInResFight();
    void dealFunctionOutResFight();

    // --- Battles that he may still fight today ---
    int64_t getFightTimes() const { return fightTimes; }
    void setFightTimes(int64_t number) { fightTimes = number; }
    int64_t getBuyTimes() const { return buyTimes; }
    void setBuyTimes(int64_t number) { buyTimes = number; }
    // 0 bought; 1 gold short; 2 not so often in a day.
    int32_t buyFightTimes();
    // The day on which they were last counted anew.
    int64_t getResFightTimeStamp() const { return resetTime; }
    void setResFightTimeStamp(int64_t time) { resetTime = time; }
    void checkResetFightTimes(int64_t stamp);
    // Whether they have ever been counted; if not, the record begins with the free ones.
    bool getBInitFTimes() const { return fightTimesKnown; }
    void setBInitFTimes(bool known) { fightTimesKnown = known; }

    // --- The island that he holds ---
    _playerOccupyState getOccupyState() const { return occupyState; }
    const _playerMineIsland& getMyIslandInfo() const { return myIsland; }
    void setMyIslandID(int32_t id) { myIsland.islandID = id; }
    // The same; none before the server has listed it.
    MineIsland* getCurrentIsland() const { return currentIsland; }
    // It is his.
    void hold(MineIsland& island);
    // The time that he has held islands today, without this one.
    int64_t getTotalOccupyTime() const { return totalOccupyTime; }
    // Where he is, this is his island; or none is.
    void onEnterMyResourceArea(MineIsland* island);
    // Today's time is used up.
    bool isOccupyTimeUp() const;

    // --- Leaving it: the server is asked first whether it is still his ---
    void queryMyIslandStateBeforeEvacuate(_mineIslandGrade grade, int32_t id);
    void onMineEvacuateQuaryResult(int32_t id);

    // --- What islands yield ---
    _mineIslandIncome getIncomeByGradeTime(_mineIslandGrade grade, int64_t seconds) const;
    // Until now, for its holder.
    _mineIslandIncome getIncome(const MineIsland& island) const;

    // --- Battles: the controller calls these in this order ---
    resOpType getOpType() const { return pending; }
    void setOpType(resOpType type) { pending = type; }
    const _hitObject& getHitObject() const { return target; }
    void setHitObject(const _hitObject& island) { target = island; }
    // Saves the game as if the battle were lost, so that nobody escapes by closing it.
    void preTakeoffLose();
    void preDealGrabBattle();
    void onEnterOccupyBattle();
    void onEnterGrabBattle();
    // Every frame with the battle's clock: shows the time left. True when it is up.
    bool battleUpdate(float clock) const;
    // How it ended, for the island with this number.
    void onVictoryOccupy(int32_t id);
    void onFailOccpuy(int32_t id);
    void onVictoryGrab(int32_t id);
    void onFailGrab(int32_t id);
    void onGrabEnemyRunaway(int32_t id);
    // A grab battle is on, or was when the game was closed.
    bool getGrabbing() const { return grabbing; }

    // --- The app in the background ---
    void onEnterBackGround();
    void onEnterForeground();

    // --- Login and replies ---
    void onConstInit(const engine::Value& reply);
    void onLoadResFightInfo(const engine::Value& reply);
    // The record is in place: settles what happened while the player was away.
    void onLoginDeal();
    void onPlayerResFightInfoReslut(const engine::Value& reply);
    // A downloaded record takes the place of this one.
    void initResData();

private:
    bool isFighting() const { return occupyState == _playerOccupyBattle || grabbing; }
    bool timeIsToday(int64_t time) const;
    // The local midnight with which that day began, or the one so many days later.
    static int64_t midnight(int64_t time, int32_t daysLater = 0);
    void calAreaID();
    // Today's time on islands, which the server keeps.
    void reportTotalTime(int64_t seconds);
    void clearOccupy();

    // --- Around a battle ---
    void spendFight();
    void onExitOccupyBattle(_playerOccupyState state);
    void onExitGrabBattle();
    void leaveBattle();
    void loseGrab(int32_t id, const char* toHolder, const char* toPlayer);

    // --- Income, and what becomes of it ---
    // Until the server's last word, without what others have grabbed.
    _mineIslandIncome getIncomeBySysTime(const MineIsland& island) const;
    void shareIncome(const MineIsland& island) const;
    void dealEvacuateIncome(const _mineIslandIncome& income, _mineIslandGrade grade) const;
    void payForTime(_mineIslandGrade grade, int64_t seconds);
    void evacuateIsland(MineIsland& island);
    void dealTotalTimeAfterEvacuate();

    // --- What happened while he was away ---
    void dealTodayLoginHaveIsland();
    void dealEarlierDay();
    void dealHitRunAwayState();
    void dealLostIsland(_mineIslandGrade grade);
    void dealFightingState();
    void dealGrabFightingState();

    ResourceFightRules rules;
    int64_t serverTime = 0, heardAt;
    _mineIslandGrade atGrade = _mineIslandNone;
    int32_t areaID = 0;

    Count fightTimes, buyTimes;
    bool fightTimesKnown = false;
    int64_t resetTime = 0;

    _playerOccupyState occupyState = _playerOccupyNone;
    _playerMineIsland myIsland;
    MineIsland* currentIsland = nullptr;
    // Today's time, and what had been used when this occupation began.
    Count totalOccupyTime, oldTotalOccupyTime;
    int64_t beginOccupyTime = 0, conqueredTime = 0;
    // What others have grabbed, in seconds of income.
    Count grabbedSeconds;
    // By the device's clock: the server isn't asked in every frame whether he may leave.
    int64_t evacuateQueriedAt = 0;

    resOpType pending = _resOpNone;
    _hitObject target;
    bool grabbing = false;
    int64_t leftAt = 0, awaySeconds = 0;
};

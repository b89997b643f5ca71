#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"
#include "world/MineRecords.h"

enum _islandState : int32_t {
    _islandFree, // pirates guard it
    _islandMine,
    _islandOthers,
    _islandFighting,
    _islandProtected, // its holder has just taken it
};

// One of the mine islands, and who holds it. Times are the server's, in seconds.
class MineIsland {
public:
    MineIsland(_mineIslandGrade grade, int32_t id);

    // Free again, as at the start.
    void clearOccupyData();
    // Free again as the server reports it: its last holder's ships, officer and title stay known.
    void reset();
    // This captain has just won it.
    void fallTo(int64_t roleID, int64_t time);

    _mineIslandGrade getGrade() const { return grade; }
    // 0 to 99.
    int32_t getMineID() const { return id; }
    _islandState getIslandState() const { return state; }
    void setIslandState(_islandState fresh) { state = fresh; }
    // Ships that guard a free island: two or three.
    int64_t getPirateCount() const { return pirateCount; }
    void setPirateCount(int64_t number) { pirateCount = number; }

    // --- Its holder ---
    _mineOccupyPlayer occupier;
    bool isHeld() const { return occupier.roleID > 0; }
    bool isPlayers() const;
    std::string getHonorTitle() const;
    // Since when he holds it today, and since when at all.
    int64_t getOccupyTimeSys() const { return occupyTime; }
    void setOccupyTimeSys(int64_t time) { occupyTime = time; }
    int64_t getOldOccupyTimeSys() const { return oldOccupyTime; }
    void setOldOccupyTimeSys(int64_t time) { oldOccupyTime = time; }

    // --- What others have grabbed from him: how often, and the income of how many seconds ---
    int64_t getGrabTimes() const { return grabTimes; }
    void setGrabTimes(int64_t number) { grabTimes = number; }
    int64_t getBeGrabTotalTime() const { return grabTimes > 0 ? int64_t{grabbedSeconds} : 0; }
    void setBeGrabTotalTime(int64_t seconds) { grabbedSeconds = seconds; }

private:
    _mineIslandGrade grade;
    int32_t id;
    _islandState state = _islandFree;
    Count pirateCount;
    BigCount occupyTime, oldOccupyTime;
    Count grabTimes;
    BigCount grabbedSeconds;
};

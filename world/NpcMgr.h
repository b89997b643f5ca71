#pragma once

#include <atomic>
#include <cstdint>
#include <string>

class City;
class NpcStrategy;
class Robot;

// Whether friends' fleets may sail, or only merchants of the game's own.
enum _netWorkState : int32_t { _netWorkOnline = 1, _netWorkOffline };

// The other fleets at sea: merchants or friends, and the best players.
class NpcMgr {
public:
    static NpcMgr* singleton();

    // The transport sets it on its own thread.
    void setNetState(_netWorkState state) { netState = state; }
    _netWorkState getNetState() const { return netState; }

    // --- Who sails ---
    // The player sets sail from this city: some set out around it.
    void generateNpc(const City* city);
    // He has come to another sea: some set out around its first port.
    void crossingRefresh(uint32_t mapID);
    void update(float dt);
    void clear();
    // By its name.
    void removeFromSea(const std::string& name);

    // --- Who is to be seen: the best players' fleets count at AchievementStrategy ---
    int32_t numberOfNpcOnSea() const;
    Robot* currentNpcAtIndex(int32_t index) const;
    // With the best players' fleets behind the others, as the screens show them.
    Robot* fleetAtIndex(int32_t index) const;

private:
    // By the network's state at the moment; on the main thread only.
    NpcStrategy* strategy() const;

    std::atomic<_netWorkState> netState = _netWorkOffline;
};

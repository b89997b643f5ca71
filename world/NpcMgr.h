#pragma once

#include <atomic>
#include <cstdint>

class City;

// Whether friends' fleets may sail, or only merchants of the game's own.
enum _netWorkState : int32_t { _netWorkOnline = 1, _netWorkOffline };

// The other fleets at sea: merchants, friends, and the best players.
class NpcMgr {
public:
    static NpcMgr* singleton() {
        static NpcMgr manager;
        return &manager;
    }

    // Sends some out around a city: none have been built yet.
    void generateNpc(const City*) {}
    void update(float) {}

    // The transport sets it on its own thread.
    void setNetState(_netWorkState state) { netState = state; }
    _netWorkState getNetState() const { return netState; }

private:
    std::atomic<_netWorkState> netState = _netWorkOffline;
};

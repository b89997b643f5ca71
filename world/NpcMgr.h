#pragma once

class City;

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
};

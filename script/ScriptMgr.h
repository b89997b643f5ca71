#pragma once

#include <atomic>
#include <cstdint>

// Runs the game's scripts on a thread of its own.
class ScriptMgr {
public:
    static ScriptMgr* singleton() {
        static ScriptMgr manager;
        return &manager;
    }

    // While a script runs nothing may save the record: it would hold half of what the script does.
    std::atomic<bool> scriptRunning = false;

    // --- Moments at which scripts can start ---
    void onForgeSucceed(uint32_t /*shipTypeID*/) {}
    void onObtainTreasure(uint32_t /*treasureID*/) {}
    void onExchangeTreasure(uint32_t /*offerID*/) {}
    void onChangeSkill(int32_t /*skillID*/) {}
    // 1 with the treasure, -1 without.
    void onExcavationEnd(int32_t /*result*/) {}
    void onPurchase(int32_t /*awardType*/, uint32_t /*id*/) {}
    void onRefreshPirate() {}
    void onRefreshSeaEvent() {}
};

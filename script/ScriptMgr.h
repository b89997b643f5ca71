#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "foundation/JsonText.h"
#include "script/ScriptHooks.h"

enum class ShipKind : int32_t;

// Runs the game's scripts on a thread of its own, and counts what their quests ask for. None have been written yet.
class ScriptMgr : public ScriptHooks {
public:
    static ScriptMgr* singleton();

    // While a script runs nothing may save the record: it would hold half of what the script does.
    std::atomic<bool> scriptRunning = false;

    void addMoment(_ScriptMoment /*moment*/, int64_t /*value*/ = 0, const std::string& /*text*/ = "") override {}
    bool takesOver(_ScriptMoment /*moment*/, int64_t /*value*/ = 0) override { return false; }

    // --- Answers to the script that waits for the player, or for the game ---
    void onDialogEnd1() {}
    void onDialogEnd2() {}
    // -1 when there is no room for him.
    void onAddPirateEnd(ShipKind /*kind*/, int32_t /*slot*/) {}

    // One that the server has sent. It may touch neither files nor the system.
    void doScriptString(const std::string& /*script*/) {}

    // --- The scripts, in the order in which they were registered. One that has ended doesn't run again ---
    struct Script {
        std::string name;
        bool ended = false;
    };
    std::vector<Script> scripts;
    // Not when there is no such script.
    bool hasEnded(std::string_view name) const;
    void setEnded(std::string_view name);

    // --- What quests count: monsters by the kind of their first ship, once a script has begun to ---
    void beginKillCount(uint32_t id) { killCounts.try_emplace(id); }
    void addKillCount(uint32_t id);
    // -1 when nobody counts them.
    int32_t getKillCount(uint32_t id) const;
    // Castaways.
    void beginRescueTally() { rescueTally = 0; }
    void addRescueTally();
    void clearRescueTally() { rescueTally = notCounting; }
    int32_t getRescueTally() const { return rescueTally; }

    // For a new game; and before a record says which scripts have ended.
    void reset();
    void resetScriptOnly();
    // The counts, for the player's record.
    JsonText saveScriptDataToObject() const;
    void loadScriptDataFromObject(const engine::Value& saved);

private:
    static constexpr int32_t notCounting = -1;

    std::map<uint32_t, int32_t> killCounts;
    int32_t rescueTally = notCounting;
};

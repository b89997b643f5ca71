#pragma once

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include "foundation/GameMessages.h"
#include "foundation/JsonText.h"
#include "foundation/ModelLock.h"
#include "platform/engine/Object.h"
#include "script/LuaSupport.h"
#include "script/ScriptHooks.h"

class ScriptCall;
enum class ShipKind : int32_t;

// What a script has waited for: the button that the player has pressed, 1 or 2, or the pirate who has come.
struct ScriptAnswer {
    int32_t button = 1;
    // -1 when there was no room for him.
    int32_t slot = -1;
    ShipKind kind{};
};

// Runs the game's scripts on a thread of its own, one after the other, and counts what their quests ask for.
//
// A script is a table: the moment that it waits for, perhaps a condition, and what it does then. It calls the game
// through the functions of ScriptLibrary. Nothing of the record is saved from the first thing that it changes there until
// it has ended; before, the scene can begin anew.
class ScriptMgr : public ScriptHooks {
public:
    static ScriptMgr* singleton();
    ScriptMgr() = default;
    ~ScriptMgr() { release(); }

    // Reads all scripts, and begins to run them. False when there are none: then the moments of the game pass unheard.
    bool initialize();
    // Stops whatever runs, and forgets the scripts. Nobody may hold the model then.
    void release();

    // --- Moments. While a challenge runs there are none ---
    void addMoment(_ScriptMoment moment, int64_t value = 0, const std::string& text = "") override;
    bool takesOver(_ScriptMoment moment, int64_t value = 0) override;
    // One that the server has sent. It waits until the game's own moments are over, and ten of them wait at most.
    void doScriptString(const std::string& script);

    // --- Answers to the script that waits ---
    void onDialogEnd1() { answer({.button = 1}); }
    void onDialogEnd2() { answer({.button = 2}); }
    void onAddPirateEnd(ShipKind kind, int32_t slot) { answer({.slot = slot, .kind = kind}); }
    bool isWaiting() const;

    // --- The scripts, those of a higher priority first. One that has ended doesn't run again ---
    struct Script {
        std::string name;
        _ScriptMoment moment{};
        int32_t priority = 0;
        // It never ends.
        bool loop = false;
        // No other script hears of the moment after it.
        bool exclusive = false;
        bool ended = false;
    };
    std::vector<Script> scripts;
    Script* getScriptWithName(std::string_view name);
    // Not when there is no such script.
    bool hasEnded(std::string_view name);
    void setEnded(std::string_view name) { enable(name, false); }
    void enable(std::string_view name, bool on);
    // Whether the newcomer's tasks are done.
    bool GetFinishNewTask();
    // Nobody has told him anything yet: none of the scripts has ended. False when there are none.
    bool isStoryUntold() const;

    // --- What quests count: monsters by the kind of their first ship, once a script has begun to ---
    void beginKillCount(uint32_t id) { killCounts.try_emplace(id); }
    void addKillCount(uint32_t id);
    void clearKillCount(uint32_t id) { killCounts.erase(id); }
    void clearAllKillCount() { killCounts.clear(); }
    // -1 when nobody counts them.
    int32_t getKillCount(uint32_t id) const;
    // Castaways.
    void beginRescueTally() { rescueTally = 0; }
    void addRescueTally();
    void clearRescueTally() { rescueTally = notCounting; }
    int32_t getRescueTally() const { return rescueTally; }

    // --- Games come and go ---
    // While it is true nothing may save the record: it would hold half of what the script does.
    std::atomic<bool> scriptRunning = false;
    // He leaves the game, or another takes its place: what still runs belongs to the old one, and ends.
    void leaveGame();
    // For a new game; and before a record says which scripts have ended.
    void reset();
    void resetScriptOnly();
    // The counts, for the player's record.
    JsonText saveScriptDataToObject() const;
    void loadScriptDataFromObject(const engine::Value& saved);

    // --- For what scripts have written down: false when Lua is busy. Functions that wait or change something fail ---
    template <class Read>
    bool readLua(Read read) {
        const ModelLock model;
        if (isPlaying || !lua.state) return false;
        const Run outer = std::exchange(run, {.game = game});
        read(lua.state);
        run = outer;
        return true;
    }

    // --- For the library ---
    // A call that reads or changes the game, by whoever holds the model. It throws when that may not be.
    void admit(bool changes);
    // Servers' scripts may not call without end, and least of all what keeps the game busy.
    void countCall(const ScriptCall& call, bool isCostly);
    // She lies still until it lets her go. A server's script has a hold of its own, and leaves none behind: whatever
    // else keeps her there isn't over with its end.
    void holdShip(bool on);
    // Waits until somebody has answered.
    ScriptAnswer ask(GameMessage question, const engine::Ref<engine::Object>& content);
    // A script names what isn't there.
    void complain(const std::string& problem);
    int32_t getComplaints() const { return complaints; }

    // --- For whoever drives the game by hand ---
    // Until all scripts have run, or one waits: true then. Nobody may hold the model.
    bool waitForScripts();

private:
    static constexpr int32_t notCounting = -1;

    struct Moment {
        _ScriptMoment moment{};
        int64_t value = 0;
        std::string text;
        // In which it came.
        uint32_t game = 0;
    };
    // What Lua does now, on the thread that asks.
    struct Run {
        uint32_t game = 0;
        // Conditions only read.
        bool mayAct = false;
        // Its number, once it has changed something.
        int32_t change = 0;
        bool holdsShip = false;
        // A server's script has so many left.
        struct Rest {
            int32_t calls = 1000, costly = 10;
        };
        std::optional<Rest> rest{};
    };

    bool readScripts();
    void addScriptFromTableName(const std::string& name);

    void work();
    std::optional<Moment> nextMoment();
    void callScriptList(const Moment& moment);
    // A function in a script's table, and what the log says of a bad one.
    struct Piece {
        const char* field;
        bool mayBeMissing;
        const char *noFunction, *error;
    };
    // What it has answered; none when it has failed.
    std::optional<bool> excuteScript(const Script& script, const Piece& piece, const Moment& moment);
    bool isHeldTrue(const Script& script, const Moment& moment);
    bool begins(const Script& script, const Moment& moment);
    bool play(const Script& script, const Moment& moment);
    void finish(Script* hasRun);
    bool isGameOver() const;
    void onScriptDone(int32_t change);
    void answer(const ScriptAnswer& given);

    // It belongs to whoever holds the model; but while a script does what it was written for, to the scripts' thread.
    _LuaSupport lua;
    bool isPlaying = false;
    static thread_local Run run;

    // What the threads tell each other.
    mutable std::mutex guard;
    std::condition_variable changed;
    std::deque<Moment> queue, serverTexts;
    bool runs = false, isBusy = false, waits = false;
    ScriptAnswer lastAnswer;
    // Changed by who also holds the model.
    uint32_t game = 1;
    std::thread worker;

    int32_t changes = 0;
    int64_t goldBefore = 0;
    std::atomic<int32_t> complaints = 0;

    std::map<uint32_t, int32_t> killCounts;
    int32_t rescueTally = notCounting;
};

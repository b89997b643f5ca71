#pragma once

#include <atomic>

// Runs the game's scripts on a thread of its own.
class ScriptMgr {
public:
    static ScriptMgr* singleton() {
        static ScriptMgr manager;
        return &manager;
    }

    // While a script runs nothing may save the record: it would hold half of what the script does.
    std::atomic<bool> scriptRunning = false;
};

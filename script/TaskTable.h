#pragma once

#include <map>
#include <string>
#include <string_view>

#include "script/GameTask.h"

struct lua_State;

// All tasks that the scripts have written, copied once, so that no screen waits for a script. Only what has been done of
// one is asked again and again.
class TaskTable {
public:
    // From the global table "task".
    void read(lua_State* lua);
    // None when nobody has written it.
    const _GameTask* find(std::string_view label) const;
    // Asks the script how far the captain is; when it fails the last answer holds.
    void askProgress(lua_State* lua, std::string_view label);

private:
    std::map<std::string, _GameTask, std::less<>> tasks;
};

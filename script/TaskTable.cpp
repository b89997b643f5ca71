/*
 * Copies the scripts' global table "task" into records keyed by label, and later asks one task's
 * script function for its progress. read() empties the map and fills it anew; the helpers expect
 * the table they read on top of the stack and leave it there. askProgress() goes back to the live
 * Lua table, since functions are not copied, and changes nothing but the progress text of a record
 * that read() has made.
 */
#include "script/TaskTable.h"

#include <algorithm>

#include <lua.hpp>

#include "foundation/Held.h"
#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
#include "script/LuaSupport.h"

namespace {

// Leaves the stack as it was.
class Top {
public:
    explicit Top(lua_State* lua) : lua(lua), top(lua_gettop(lua)) {}
    ~Top() { lua_settop(lua, top); }
    Top(const Top&) = delete;
    Top& operator=(const Top&) = delete;

private:
    lua_State* lua;
    int top;
};

// Of the table on top of the stack. Not lua_getfield: what stands behind a metatable could fail.
void getField(lua_State* lua, std::string_view name) {
    lua_pushlstring(lua, name.data(), name.size());
    // The name now lies above the table, hence -2. The value takes the name's place, so the stack
    // has grown by one, which the caller's Top takes back.
    lua_rawget(lua, -2);
}

std::string textField(lua_State* lua, const char* name) {
    const Top top(lua);
    getField(lua, name);
    // The std::string is made before Top pops the value; after that Lua might free the characters.
    // A number is not taken for a text.
    return lua_type(lua, -1) == LUA_TSTRING ? lua_tostring(lua, -1) : "";
}

bool isTrue(lua_State* lua, const char* name) {
    const Top top(lua);
    getField(lua, name);
    return lua_toboolean(lua, -1);
}

// 0 when there is no such number.
double numberField(lua_State* lua, const char* name) {
    const Top top(lua);
    getField(lua, name);
    return lua_type(lua, -1) == LUA_TNUMBER ? lua_tonumber(lua, -1) : 0;
}

// The first that stands there says what it gives.
constexpr struct {
    const char* field;
    _AwardType type;
    bool isAmount;
} awardKinds[] = {
    {"coin", _AwardTypeCoin, true},  {"gold", _AwardTypeGold, true},  {"reputation", _AwardTypeReputation, true},
    {"prop", _AwardTypeProp, false}, {"part", _AwardTypePart, false}, {"goods", _AwardTypeGoods, false}};

_GameAward readAward(lua_State* lua) {
    for (const auto& kind : awardKinds) {
        const double value = numberField(lua, kind.field);
        // An amount of 0 counts as absent: with coin = 0 and prop = 12 the prop is given.
        if (value == 0) continue;
        if (kind.isAmount) return {.type = kind.type, .number = heldInt32(int64_t(value))};
        const double quantity = kind.type == _AwardTypeGoods ? numberField(lua, "quantity") : 0;
        // Only goods are asked for a quantity; the other kinds come here with 0 and are raised to
        // 1. Goods with quantity = 30 give 30, without one 1.
        return {.type = kind.type,
                .subID = uint32_t(heldInt32(int64_t(value))),
                .number = std::max<int32_t>(1, heldInt32(int64_t(quantity)))};
    }
    return {};
}

void readAwards(lua_State* lua, _GameTask& task) {
    const Top top(lua);
    getField(lua, "awards");
    // A task may have no awards, so nil is not worth a complaint; any other thing that is no table
    // is.
    if (lua_isnil(lua, -1)) return;
    const auto complain = [&] { engine::log("Task %s: its awards are no awards", task.id.c_str()); };
    if (!lua_istable(lua, -1)) return complain();
    // Entries beyond the places in task.awards are dropped.
    const size_t number = std::min(task.awards.size(), lua_objlen(lua, -1));
    for (size_t i = 0; i < number; ++i) {
        const Top inner(lua);
        // Lua counts from 1, task.awards from 0.
        lua_rawgeti(lua, -1, int(i) + 1);
        if (lua_istable(lua, -1)) task.awards[i] = readAward(lua);
        else complain();
    }
}

} // namespace

void TaskTable::read(lua_State* lua) {
    tasks.clear();
    const Top top(lua);
    lua_getglobal(lua, "task");
    if (!lua_istable(lua, -1)) return;
    // lua_next needs the last key on top, so each round pops only the value. This holds for
    // continue too, as the pop stands in the loop's head.
    for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1)) {
        // The key's type is checked before lua_tostring, which would turn a number key into a
        // string in place and confuse lua_next.
        if (lua_type(lua, -2) != LUA_TSTRING || !lua_istable(lua, -1)) continue;
        _GameTask task{.id = lua_tostring(lua, -2),
                       .name = textField(lua, "name"),
                       .goal = textField(lua, "goal"),
                       .description = textField(lua, "desc"),
                       .primary = isTrue(lua, "primary")};
        readAwards(lua, task);
        tasks[task.id] = task;
    }
}

const _GameTask* TaskTable::find(std::string_view label) const { return lookUp(tasks, label); }

void TaskTable::askProgress(lua_State* lua, std::string_view label) {
    _GameTask* task = lookUp(tasks, label);
    const Top top(lua);
    lua_getglobal(lua, "task");
    if (!task || !lua_istable(lua, -1)) return;
    getField(lua, label);
    if (!lua_istable(lua, -1)) return;
    getField(lua, "progress");
    if (!lua_isfunction(lua, -1)) return;
    // A result or an error message is left on the stack, and Top drops either. An answer that is
    // no string also leaves the old progress.
    if (lua_pcall(lua, 0, 1, 0) != 0)
        engine::log("Task %s: its progress fails: %s", task->name.c_str(), luaError(lua).c_str());
    else if (lua_type(lua, -1) == LUA_TSTRING) task->progress = lua_tostring(lua, -1);
}

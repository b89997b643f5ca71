#include "script/ServerText.h"

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <lua.hpp>
#include <string_view>

#include "platform/engine/Log.h"
#include "script/LuaSupport.h"
#include "script/ScriptCall.h"
#include "script/ScriptLibrary.h"

namespace {

constexpr size_t longestServerText = 64 * 1024, memory = 16 * 1024 * 1024;
constexpr double seconds = 1;
constexpr char precompiled = '\x1b';

// What isn't here crashes Lua 5.1, or works for minutes within one call, where nobody can stop it.
constexpr std::string_view baseFunctions[] = {"assert", "error",  "getmetatable", "setmetatable", "ipairs",
                                              "next",   "pairs",  "pcall",        "print",        "rawequal",
                                              "rawget", "rawset", "select",       "tonumber",     "tostring",
                                              "type",   "math",   "coroutine",    "string",       "bw"};
constexpr std::string_view textFunctions[] = {"byte", "char", "format", "len", "lower", "reverse", "sub", "upper"};

// Time is that of this thread: whoever waits for the player spends none.
double now() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

struct Limits {
    size_t used = 0, most = SIZE_MAX;
    double end = 0;
};

void* allocate(void* user, void* block, size_t before, size_t size) {
    auto& limits = *static_cast<Limits*>(user);
    if (size == 0) {
        std::free(block);
        limits.used -= before;
        return nullptr;
    }
    // Lua relies on it that a block can always shrink.
    if (size > before && limits.used - before + size > limits.most) return nullptr;
    void* fresh = std::realloc(block, size);
    if (!fresh) return size <= before ? block : nullptr;
    limits.used += size - before;
    return fresh;
}

// Before every instruction: a script that catches the error gets the next one at once.
void checkTime(lua_State* lua, lua_Debug*) {
    void* limits = nullptr;
    lua_getallocf(lua, &limits);
    if (now() > static_cast<Limits*>(limits)->end) luaL_error(lua, "it took too long");
}

void print(ScriptCall& call) {
    std::string line;
    for (int32_t place = 1; place <= call.size(); ++place) line += (place > 1 ? " " : "") + call.shown(place);
    engine::log("A server's script says: %s", line.c_str());
}
constexpr ScriptFunction printing{"print", 0, ScriptFunction::Tells, print};

// Only these entries stay in the table on top of the stack.
void keepOnly(lua_State* lua, std::span<const std::string_view> names) {
    lua_pushnil(lua);
    while (lua_next(lua, -2)) {
        lua_pop(lua, 1);
        const bool stays =
            lua_type(lua, -1) == LUA_TSTRING && std::ranges::find(names, lua_tostring(lua, -1)) != names.end();
        if (stays) continue;
        lua_pushvalue(lua, -1);
        lua_pushnil(lua);
        lua_rawset(lua, -4);
    }
}

void furnish(lua_State* lua) {
    for (const lua_CFunction open : {luaopen_base, luaopen_math, luaopen_string}) {
        lua_pushcfunction(lua, open);
        lua_call(lua, 0, 0);
    }
    registerGameLibs(lua);
    lua_pushvalue(lua, LUA_GLOBALSINDEX);
    keepOnly(lua, baseFunctions);
    lua_getglobal(lua, "string");
    keepOnly(lua, textFunctions);
    pushScriptFunction(lua, printing);
    lua_setglobal(lua, "print");
    lua_settop(lua, 0);
}

} // namespace

bool isServerText(const std::string& text) {
    if (text.size() <= longestServerText && !text.starts_with(precompiled)) return true;
    engine::log("A server's script of %zu bytes is refused", text.size());
    return false;
}

void runServerText(const std::string& text) {
    Limits limits;
    _LuaSupport lua;
    lua.state = lua_newstate(allocate, &limits);
    if (!lua.state) return engine::log("init lua failed!");
    furnish(lua.state);
    limits.most = memory;
    limits.end = now() + seconds;
    lua_sethook(lua.state, checkTime, LUA_MASKCOUNT, 1);
    LSDoString(lua, text, "=server");
}

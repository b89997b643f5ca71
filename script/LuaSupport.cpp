/*
 * Runs Lua for the game: it opens and closes the state, loads scripts from files, folders and
 * texts, and calls global functions whose arguments are described by letters. LSInitLua has to
 * come first; without a state, loading and calling answer `missing`. Files pass through LSLoadFile
 * to LSDoString, which leaves what a script returns on the stack, and LSRunLoadedFiles later calls
 * those values from the top down. Lua's errors go through checked(), which logs and removes them.
 */
#include "script/LuaSupport.h"

#include <algorithm>
#include <filesystem>
#include <lua.hpp>
#include <set>

#include "foundation/Encode.h"
#include "foundation/Global.h"
#include "foundation/ShareMgr.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"
#include "script/ScriptCall.h"

namespace fs = std::filesystem;

namespace {

bool isOpen(const _LuaSupport& lua) {
    if (!lua.state) engine::log("check failed: ls");
    return lua.state;
}

// Logs the error on top of the stack, and takes it off.
int32_t checked(lua_State* state, int32_t result) {
    // On success there is no error on the stack, and the top may be a script's value that has to
    // stay.
    if (result == 0) return 0;
    engine::log("%s", luaError(state).c_str());
    lua_pop(state, 1);
    return result;
}

// --- A call by letters ---

int kindOf(char letter) {
    // Lua has one kind of number for d, i and f; whether a result is cut to a whole one depends on
    // its target in takeResult(). LUA_TNONE marks an unknown letter.
    switch (letter) {
    case 'b': return LUA_TBOOLEAN;
    case 'd':
    case 'i':
    case 'f': return LUA_TNUMBER;
    case 's': return LUA_TSTRING;
    default: return LUA_TNONE;
    }
}

// What was given instead of a number is 0, instead of a text an empty one.
void pushArgument(lua_State* state, int kind, const LuaArgument& argument) {
    const auto* whole = std::get_if<int32_t>(&argument);
    const auto* decimal = std::get_if<double>(&argument);
    const auto* text = std::get_if<std::string_view>(&argument);
    // The letter decides what is pushed, not the type given: 12 for b becomes true, and 2.5 for i
    // stays 2.5.
    const double number = whole ? *whole : decimal ? *decimal : 0;
    if (kind == LUA_TBOOLEAN) lua_pushboolean(state, number != 0);
    else if (kind == LUA_TNUMBER) lua_pushnumber(state, number);
    else lua_pushlstring(state, text ? text->data() : "", text ? text->size() : 0);
}

// A result of another kind becomes what it can, or nothing.
void takeResult(lua_State* state, int place, int kind, const LuaArgument& target) {
    // Built while the results are on the stack, so that their places count as given; beyond those,
    // isTrue() would answer its fallback.
    const ScriptCall results(state);
    // Asked before reading, because real() and number() raise a Lua error on a wrong kind, and the
    // finished lua_pcall no longer catches it. A text that reads as a number passes, so "12" gives
    // 12.
    const bool isNumber = lua_isnumber(state, place);
    if (auto* const* whole = std::get_if<int32_t*>(&target)) {
        if (kind == LUA_TBOOLEAN) **whole = results.isTrue(place);
        else **whole = isNumber ? results.number(place) : 0;
    } else if (auto* const* decimal = std::get_if<double*>(&target)) {
        **decimal = isNumber ? results.real(place) : 0;
    } else if (auto* const* text = std::get_if<std::string*>(&target)) {
        **text = lua_isstring(state, place) ? results.text(place) : "";
    }
}

} // namespace

_LuaSupport::~_LuaSupport() { LSCloseLua(*this); }

int32_t LSInitLua(_LuaSupport& lua) {
    // A second call starts afresh: globals, search paths and values left on the stack go with the
    // old state.
    LSCloseLua(lua);
    lua.state = luaL_newstate();
    if (!lua.state) {
        engine::log("init lua failed!");
        return _LuaSupport::noState;
    }
    luaL_openlibs(lua.state);
    return 0;
}

void LSCloseLua(_LuaSupport& lua) {
    if (lua.state) lua_close(lua.state);
    // Cleared so that closing again, as LSInitLua and the destructor may do, finds nothing to
    // close.
    lua.state = nullptr;
}

int32_t LSAddSearchPath(_LuaSupport& lua, const std::string& folder) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    const bool hasEnd = folder.ends_with('/') || folder.ends_with('\\');
    lua_getglobal(lua.state, "package");
    lua_getfield(lua.state, -1, "path");
    // The stack holds package, its old path and now the new text, which puts package at -3.
    // lua_setfield takes the text off, and the pop below removes the other two. Both "scripts" and
    // "scripts/" add ";scripts/?.lua".
    lua_pushfstring(lua.state, "%s;%s%s?.lua", lua_tostring(lua.state, -1), folder.c_str(), hasEnd ? "" : "/");
    lua_setfield(lua.state, -3, "path");
    lua_pop(lua.state, 2);
    return 0;
}

int32_t LSLoadFile(_LuaSupport& lua, const std::string& path) {
    // "scripts/sea/trade.lua" is passed on under the name "@trade.lua", where the @ tells Lua that
    // it is a file's. A path without a slash stays whole, because npos + 1 is 0.
    const auto text = engine::Files::readPath(path);
    if (!text) {
        engine::log("check failed: path");
        return _LuaSupport::missing;
    }
    // Errors name the file alone.
    return LSDoString(lua, *text, ("@" + path.substr(path.rfind('/') + 1)).c_str());
}

int32_t LSLoadDirectory(_LuaSupport& lua, const std::string& folder) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    std::error_code error;
    std::set<fs::path> entries;
    // The iterator promises no order, so the set sorts the paths before anything runs. A folder
    // that can't be opened gives no entries, and the answer is still 0.
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, error)) entries.insert(entry.path());
    for (const fs::path& path : entries) {
        const std::string name = path.filename();
        // This stands before the test for folders, so a folder with .lang in its name is passed
        // over as well.
        if (name.find(".lang") != std::string::npos) continue;
        if (fs::is_directory(path, error)) {
            LSLoadDirectory(lua, path);
            continue;
        }
        // Comes before LSLoadFile, which runs the script at once. The key goes by the bare name,
        // so sea/a.lua and port/a.lua both ask for encode/a.lua.key.
        if (!Encode::singleton()->checkFileCode(path, BWPathWithBundlePath("encode/" + name + ".key")))
            ExitMsgBox("", "");
        // A script that fails is logged, and the rest of the folder still loads.
        if (const int32_t result = LSLoadFile(lua, path))
            engine::log("load '%s' failed! (%d)", path.c_str(), result);
    }
    return 0;
}

int32_t LSRunLoadedFiles(_LuaSupport& lua) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    // The value loaded last is called first. The loaded functions must return nothing: a result
    // would lie on top and be called in the next round instead of the value below. The first error
    // ends the loop and leaves the rest uncalled.
    for (int32_t rest = lua_gettop(lua.state); rest > 0; --rest) {
        if (const int32_t result = checked(lua.state, lua_pcall(lua.state, 0, LUA_MULTRET, 0))) return result;
    }
    return 0;
}

int32_t LSDoString(_LuaSupport& lua, const std::string& text, const char* name) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    int32_t result = luaL_loadbuffer(lua.state, text.data(), text.size(), name);
    // Runs only what has compiled. Either step leaves one error on the stack when it fails, so a
    // single checked() serves both.
    if (result == 0) result = lua_pcall(lua.state, 0, LUA_MULTRET, 0);
    return checked(lua.state, result);
}

int32_t callLuaFunction(_LuaSupport& lua, const std::string& name, std::string_view format,
                        std::initializer_list<LuaArgument> arguments) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    lua_State* state = lua.state;
    const int top = lua_gettop(state);
    // A letter stands for at most one value, so the length of the format is room enough for
    // arguments or results; the 1 is for the function. The cap keeps the cast to int in range.
    if (!lua_checkstack(state, int(std::min<size_t>(format.size(), INT16_MAX)) + 1)) {
        engine::log("call lua '%s', too many arguments", name.c_str());
        return _LuaSupport::missing;
    }
    // "sd>i" splits into "sd" and "i". Without a ">" all letters are inputs, and the min below
    // keeps substr from starting past the end, where it would throw.
    const std::string_view inputs = format.substr(0, format.find('>'));
    const std::string_view outputs = format.substr(std::min(inputs.size() + 1, format.size()));
    // Runs on from the inputs into the results, so the targets have to follow the inputs in the
    // call. A letter that is passed over uses up no argument.
    auto next = arguments.begin();
    lua_getglobal(state, name.c_str());
    for (const char letter : inputs) {
        if (kindOf(letter) != LUA_TNONE && next != arguments.end()) pushArgument(state, kindOf(letter), *next++);
        else engine::log("call lua '%s', unexpected input %c", name.c_str(), letter);
    }
    // Arguments are counted on the stack, as a skipped letter has pushed none. With top at 3, a
    // function and two arguments reach 6, and 6 - 3 - 1 is 2. Lua fills up or cuts the results to
    // the number asked for.
    const int32_t result = checked(state, lua_pcall(state, lua_gettop(state) - top - 1, int(outputs.size()), 0));
    // The result at top + 1 belongs to outputs[0]. After an error the loop is skipped, and the
    // targets keep what they held.
    for (int place = top + 1; result == 0 && place <= lua_gettop(state); ++place) {
        const char letter = outputs[size_t(place - top) - 1];
        const int kind = kindOf(letter);
        if (kind == LUA_TNONE || next == arguments.end()) {
            engine::log("call lua '%s', unexpected output! (%c)", name.c_str(), letter);
            continue;
        }
        if (kind != lua_type(state, place))
            engine::log("call lua '%s', return value dismatch! (%c)", name.c_str(), letter);
        takeResult(state, place, kind, *next++);
    }
    // Takes off the results but not what lay below, such as values still waiting for
    // LSRunLoadedFiles.
    lua_settop(state, top);
    return result;
}

std::string luaError(lua_State* state) {
    // Turning anything else into a text could fail in its turn.
    const int kind = lua_type(state, -1);
    return kind == LUA_TSTRING ? lua_tostring(state, -1)
                               : std::string("an error without a text: ") + lua_typename(state, kind);
}

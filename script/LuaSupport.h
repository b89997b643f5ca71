#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <variant>

struct lua_State;

// Holds one Lua, or none. The functions below answer with 0, or with what went wrong, which they have logged: `noState`,
// `missing`, or Lua's own number.
struct _LuaSupport {
    _LuaSupport() = default;
    ~_LuaSupport();
    _LuaSupport(const _LuaSupport&) = delete;
    _LuaSupport& operator=(const _LuaSupport&) = delete;

    static constexpr int32_t noState = 4, missing = 5;
    lua_State* state = nullptr;
};

// With all of its libraries.
int32_t LSInitLua(_LuaSupport& lua);
void LSCloseLua(_LuaSupport& lua);
// Where `require` looks, too.
int32_t LSAddSearchPath(_LuaSupport& lua, const std::string& folder);
// Runs it. What it returns stays on the stack.
int32_t LSLoadFile(_LuaSupport& lua, const std::string& path);
// All files in it and in its folders, in the order of their names. Texts of a language (.lang) are left to the caller.
int32_t LSLoadDirectory(_LuaSupport& lua, const std::string& folder);
// Calls what the files have returned.
int32_t LSRunLoadedFiles(_LuaSupport& lua);
int32_t LSDoString(_LuaSupport& lua, const std::string& text, const char* name = "text");

// What Lua's function gets, or where one of its results is put.
using LuaArgument = std::variant<int32_t, double, std::string_view, int32_t*, double*, std::string*>;
int32_t callLuaFunction(_LuaSupport& lua, const std::string& name, std::string_view format,
                        std::initializer_list<LuaArgument> arguments);
// Calls a global function. The format has a letter for each argument, and behind ">" one for each result: b a truth
// value, d or i a whole number, f a decimal one, s a text.
//
//     LSExecuteLuaFunction(lua, "priceOf", "sd>i", "rum", 12, &price);
template <class... Arguments>
int32_t LSExecuteLuaFunction(_LuaSupport& lua, const std::string& name, std::string_view format,
                             const Arguments&... arguments) {
    return callLuaFunction(lua, name, format, {LuaArgument(arguments)...});
}

// What the error on top of the stack says. Scripts may raise anything.
std::string luaError(lua_State* state);

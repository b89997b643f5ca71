/*
 * Reads the arguments of one call from the Lua stack and pushes the answers above them. The
 * constructor notes how many arguments there are, so it has to run before anything is pushed;
 * fallbacks and the count of answers rest on that number.
 */
#include "script/ScriptCall.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <lua.hpp>

namespace {

template <class Number>
Number held(double number) {
    using Limits = std::numeric_limits<Number>;
    // Casting a double that doesn't fit is undefined, hence the clamp: as uint32_t, -3 becomes 0
    // and 5e9 becomes 4294967295. NaN would slip through it, so real() removes that first.
    return Number(std::clamp(number, double(Limits::min()), double(Limits::max())));
}

} // namespace

ScriptCall::ScriptCall(lua_State* lua) : lua(lua), given(lua_gettop(lua)) {}

bool ScriptCall::isNil(int32_t place) const { return lua_isnoneornil(lua, place); }

std::string ScriptCall::text(int32_t place) const {
    size_t length = 0;
    const char* text = luaL_checklstring(lua, place, &length);
    return {text, length};
}

std::string ScriptCall::shown(int32_t place) const {
    // Holds for numbers as well, so 12 shows as "12". A table or nil shows the name of its kind.
    if (lua_isstring(lua, place)) return text(place);
    return lua_isboolean(lua, place) ? (isTrue(place) ? "true" : "false") : luaL_typename(lua, place);
}

size_t ScriptCall::longestText() const {
    size_t longest = 0;
    for (int32_t place = 1; place <= given; ++place) {
        if (lua_type(lua, place) == LUA_TSTRING) longest = std::max(longest, lua_objlen(lua, place));
    }
    return longest;
}

double ScriptCall::real(int32_t place) const {
    const double number = luaL_checknumber(lua, place);
    return std::isnan(number) ? 0 : number;
}

int32_t ScriptCall::number(int32_t place) const { return held<int32_t>(real(place)); }
uint32_t ScriptCall::id(int32_t place) const { return held<uint32_t>(real(place)); }
bool ScriptCall::isTrue(int32_t place, bool fallback) const {
    // A nil that was handed over counts as given, and so is false even if the fallback is true.
    return place > given ? fallback : lua_toboolean(lua, place);
}

void ScriptCall::answer(bool yes) { lua_pushboolean(lua, yes); }
void ScriptCall::answer(double number) { lua_pushnumber(lua, number); }
void ScriptCall::answer(std::string_view text) { lua_pushlstring(lua, text.data(), text.size()); }
void ScriptCall::answerNil() { lua_pushnil(lua); }

void ScriptCall::answer(std::initializer_list<Field> fields) {
    lua_newtable(lua);
    for (const Field& field : fields) {
        const auto* text = std::get_if<std::string_view>(&field.value);
        // A script reads the field left out as nil.
        if (text && text->empty()) continue;
        if (text) answer(*text);
        else answer(std::get<double>(field.value));
        lua_setfield(lua, -2, field.name);
    }
}

void ScriptCall::beginList() {
    lua_newtable(lua);
    listLength = 0;
}
// The list must lie right below the answer, which is taken off here. Keys start at 1.
void ScriptCall::add() { lua_rawseti(lua, -2, ++listLength); }
int32_t ScriptCall::answers() const { return lua_gettop(lua) - given; }

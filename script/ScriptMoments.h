#pragma once

#include <string_view>

#include "script/ScriptHooks.h"

// What scripts call the moments of the game.

// None for a name that is no moment's.
constexpr _ScriptMoment unknownMoment = _ScriptMoment::count;
_ScriptMoment momentNamed(std::string_view name);

// A hook has asked whether a script takes the moment over, and Lua is busy with another: whether the player has to wait
// for that one.
bool waitsForBusyScript(_ScriptMoment moment);

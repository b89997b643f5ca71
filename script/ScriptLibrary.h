#pragma once

#include <cstdint>
#include <span>

struct lua_State;
class ScriptCall;

// A function of the game that scripts call, as `bw.AddCoin(100)`.
struct ScriptFunction {
    enum Kind {
        Tells,   // leaves what the player's record holds as it is
        Travels, // so does this, but it saves the record, and another screen comes
        Changes, // something in it
        Waits    // for the player, or for the sea
    };

    const char* name;
    // With fewer arguments it does nothing.
    int32_t leastArguments;
    Kind kind;
    void (*run)(ScriptCall& call);
};

std::span<const ScriptFunction> scriptFunctions();
// Makes the global table "bw" of them.
void registerGameLibs(lua_State* lua);
// The closure of one function, on the stack. Whoever calls it holds the model for that one call.
void pushScriptFunction(lua_State* lua, const ScriptFunction& function);

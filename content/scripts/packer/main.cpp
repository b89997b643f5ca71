// Tries the game's scripts out and packs them for the game:
//
//     pack_scripts SOURCES DATA
//
// They are read as the game reads them, but without the game: whatever is not inside a scene runs now.

#include <algorithm>
#include <filesystem>
#include <set>
#include <string>
#include <vector>

#include <lua.hpp>

#include "content/tables/packer/DataFile.h"
#include "content/tables/packer/Faults.h"
#include "platform/engine/Files.h"
#include "script/ScriptMoments.h"

namespace fs = std::filesystem;

namespace {

struct Script {
    std::string path, name, text;
};

// The texts of the language come first.
std::vector<Script> readScripts(const fs::path& folder) {
    std::vector<Script> scripts;
    for (const auto& entry : fs::directory_iterator(folder)) {
        const fs::path& path = entry.path();
        if (path.extension() != ".lua" && path.extension() != ".lang") continue;
        scripts.push_back(
            {path.string(), path.filename().string(), engine::Files::readPath(path.string()).value_or("")});
    }
    std::ranges::sort(scripts, {},
                      [](const Script& script) { return std::pair(!script.name.ends_with(".lang"), script.name); });
    return scripts;
}

// The last line that has these words.
int lineOf(const Script& script, const std::string& words) {
    const size_t place = script.text.rfind(words);
    return place == std::string::npos
               ? 0
               : 1 + int(std::count(script.text.begin(), script.text.begin() + ptrdiff_t(place), '\n'));
}

// Lua's errors begin with their place: "file:line: what".
void reportError(const Script& script, const std::string& error) {
    const size_t file = error.find(':'), line = error.find(':', file + 1);
    if (line == std::string::npos) Faults::report({script.path, 0}, error);
    else Faults::report({error.substr(0, file), std::atoi(error.c_str() + file + 1)}, error.substr(line + 2));
}

void run(lua_State* lua, const Script& script) {
    const int before = lua_gettop(lua);
    const std::string chunk = "@" + script.path;
    if (luaL_loadbuffer(lua, script.text.data(), script.text.size(), chunk.c_str()) != 0 ||
        lua_pcall(lua, 0, LUA_MULTRET, 0) != 0) {
        const char* what = lua_tostring(lua, -1);
        reportError(script, what ? what : "an error without words");
    } else if (lua_gettop(lua) > before) {
        Faults::report({script.path, lineOf(script, "return")}, "a chapter returns nothing, or no script starts");
    }
    lua_settop(lua, before);
}

// What has come to "reg_script" with this file waits for moments that exist.
void checkMoments(lua_State* lua, const Script& script, std::set<std::string>& known) {
    lua_getglobal(lua, "reg_script");
    if (lua_istable(lua, -1)) {
        for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1)) {
            const char* name = lua_tostring(lua, -1);
            if (!name || !known.insert(name).second) continue;
            lua_getglobal(lua, name);
            lua_getfield(lua, -1, "moment");
            const char* moment = lua_tostring(lua, -1);
            if (!moment || momentNamed(moment) == unknownMoment) {
                const std::string wanted = moment ? moment : "";
                Faults::report({script.path, lineOf(script, '"' + wanted + '"')},
                               std::string(name) + " waits for \"" + wanted + "\", which is no moment of the game");
            }
            lua_pop(lua, 2);
        }
    }
    lua_pop(lua, 1);
}

} // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::fputs("usage: pack_scripts SOURCES DATA\n", stderr);
        return 2;
    }
    const std::vector<Script> scripts = readScripts(arguments[1]);
    lua_State* lua = luaL_newstate();
    luaL_openlibs(lua);
    std::set<std::string> known;
    for (const Script& script : scripts) {
        run(lua, script);
        checkMoments(lua, script, known);
        // The next ones build on it.
        if (Faults::count() > 0) break;
    }
    lua_close(lua);
    if (Faults::count() > 0) return 1;

    const fs::path data = arguments[2];
    // One that is no more would still be read.
    fs::remove_all(data / "scripts");
    for (const Script& script : scripts) writeChecked(data, "scripts/" + script.name, script.text);
    return Faults::count() > 0;
}

#include "script/LuaSupport.h"

#include <filesystem>
#include <lua.hpp>
#include <set>

#include "foundation/Encode.h"
#include "foundation/Global.h"
#include "foundation/ShareMgr.h"
#include "platform/engine/Files.h"
#include "platform/engine/Log.h"

namespace fs = std::filesystem;

namespace {

bool isOpen(const _LuaSupport& lua) {
    if (!lua.state) engine::log("check failed: ls");
    return lua.state;
}

// Logs the error on top of the stack, and takes it off.
int32_t checked(lua_State* state, int32_t result) {
    if (result == 0) return 0;
    engine::log("%s", luaError(state).c_str());
    lua_pop(state, 1);
    return result;
}

} // namespace

_LuaSupport::~_LuaSupport() { LSCloseLua(*this); }

int32_t LSInitLua(_LuaSupport& lua) {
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
    lua.state = nullptr;
}

int32_t LSAddSearchPath(_LuaSupport& lua, const std::string& folder) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    const bool hasEnd = folder.ends_with('/') || folder.ends_with('\\');
    lua_getglobal(lua.state, "package");
    lua_getfield(lua.state, -1, "path");
    lua_pushfstring(lua.state, "%s;%s%s?.lua", lua_tostring(lua.state, -1), folder.c_str(), hasEnd ? "" : "/");
    lua_setfield(lua.state, -3, "path");
    lua_pop(lua.state, 2);
    return 0;
}

int32_t LSLoadFile(_LuaSupport& lua, const std::string& path) {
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
    for (const fs::directory_entry& entry : fs::directory_iterator(folder, error)) entries.insert(entry.path());
    for (const fs::path& path : entries) {
        const std::string name = path.filename();
        if (name.find(".lang") != std::string::npos) continue;
        if (fs::is_directory(path, error)) {
            LSLoadDirectory(lua, path);
            continue;
        }
        if (!Encode::singleton()->checkFileCode(path, BWPathWithBundlePath("encode/" + name + ".key")))
            ExitMsgBox("", "");
        if (const int32_t result = LSLoadFile(lua, path))
            engine::log("load '%s' failed! (%d)", path.c_str(), result);
    }
    return 0;
}

int32_t LSRunLoadedFiles(_LuaSupport& lua) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    for (int32_t rest = lua_gettop(lua.state); rest > 0; --rest) {
        if (const int32_t result = checked(lua.state, lua_pcall(lua.state, 0, LUA_MULTRET, 0))) return result;
    }
    return 0;
}

int32_t LSDoString(_LuaSupport& lua, const std::string& text, const char* name) {
    if (!isOpen(lua)) return _LuaSupport::missing;
    int32_t result = luaL_loadbuffer(lua.state, text.data(), text.size(), name);
    if (result == 0) result = lua_pcall(lua.state, 0, LUA_MULTRET, 0);
    return checked(lua.state, result);
}

std::string luaError(lua_State* state) {
    // Turning anything else into a text could fail in its turn.
    const int kind = lua_type(state, -1);
    return kind == LUA_TSTRING ? lua_tostring(state, -1)
                               : std::string("an error without a text: ") + lua_typename(state, kind);
}

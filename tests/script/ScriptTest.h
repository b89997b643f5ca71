#pragma once

#include <lua.hpp>

#include "controller/PlayerCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/ModelLock.h"
#include "platform/engine/MainThread.h"
#include "script/ScriptMgr.h"
#include "tests/model/GameTest.h"

// A game whose scripts the test writes. What a script leaves in the global `result` can be read.
struct ScriptTest : GameTest {
    ScriptTest() {
        playerDesk().setGameState(1);
        std::filesystem::remove_all(folder.path + "scripts");
    }
    ~ScriptTest() override { scripts->release(); }

    void begin(const std::string& text) {
        folder.write("scripts/test.lua", text);
        ASSERT_TRUE(scripts->initialize());
    }
    // One script that waits for "enter game", and comes again each time.
    void beginScene(const std::string& body) {
        begin("reg_script = {'scene'}\n"
              "scene = {moment = 'enter game', loop = true, script = function()\n" +
              body + "\nend}");
    }
    // Until it has ended, or asks something.
    bool enterGame() {
        scripts->onEnterGame();
        return scripts->waitForScripts();
    }
    std::string play(const std::string& body) {
        beginScene("result = nil\n" + body);
        enterGame();
        return result();
    }
    std::string result() const {
        std::string text;
        EXPECT_TRUE(scripts->readLua([&](lua_State* lua) {
            lua_getglobal(lua, "tostring");
            lua_getglobal(lua, "result");
            lua_call(lua, 1, 1);
            text = lua_tostring(lua, -1);
            lua_pop(lua, 1);
        }));
        return text;
    }
    static void frame() {
        engine::MainThread::runPosted();
        const ModelLock lock;
        EngineExtension::singleton()->handleMsg();
    }

    ScriptMgr* scripts = ScriptMgr::singleton();
};

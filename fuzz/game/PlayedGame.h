/*
 * Sets up the game in a temporary copy of its data and brings it back to the same start for each
 * input. The constructor runs once; beginAnew() then comes before each input, and frame() does the
 * work of one turn of the main loop.
 */
#pragma once

#include <unistd.h>

#include <cstdio>

#include "controller/GameController.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/Global.h"
#include "foundation/ModelLock.h"
#include "fuzz/Input.h"
#include "model/GameModel.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"
#include "platform/engine/MainThread.h"
#include "platform/engine/Random.h"
#include "tests/TemporaryFolder.h"

// The real game, without a window: a captain's first day, with the same luck for every input.
struct PlayedGame {
    PlayedGame() {
        namespace fs = std::filesystem;
        fs::copy(PACK "data", folder.path, fs::copy_options::recursive);
        // The story would talk into it.
        fs::remove_all(folder.path + "scripts");
        engine::Files::setWritablePath(folder.path);
        engine::Files::setPackagePath(PACK "package/");
        BWGlobalInitialize();
        GameController::singleton()->init();
    }
    void beginAnew() {
        // Luck and clock are set before the reset, so that whatever it draws or dates is the same
        // each time.
        engine::seedRandom(1);
        engine::Clock::set(1'700'000'000'000'000);
        const ModelLock lock;
        recordDesk().resetGameProgress();
        playerDesk().setGameState(1);
    }
    static void frame() {
        // Posted work runs before the lock is taken, so it can take the lock itself.
        engine::MainThread::runPosted();
        const ModelLock lock;
        EngineExtension::singleton()->handleMsg();
    }

    const TemporaryFolder folder;
};

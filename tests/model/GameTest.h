#pragma once

#include <gtest/gtest.h>

#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/JsonObject.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/NewManagers.h"

// The first day of a new game, with the same draws and at the same hour each time.
struct GameTest : testing::Test {
    GameTest() {
        engine::seedRandom(1);
        engine::Clock::set(1'700'000'000'000'000);
        renewManagers();
        model = GameModel::singleton();
        model->loadBasicGameData();
        FunctionMgr::singleton()->initState();
        model->resetGameData();
        model->initNewGameInfo();
    }
    ~GameTest() override { engine::Clock::release(); }

    Player* player() const { return model->getPlayer(); }

    // The server's answer to a message arrives.
    static void answer(int32_t messageClass, int32_t command, engine::Value::Dict reply) {
        const auto json = engine::make<JsonObject>();
        json->parsedDict = std::move(reply);
        BWPostMessage(replyMessage(messageClass, command), json);
        EngineExtension::singleton()->handleMsg();
    }

    GameFolder folder;
    GameModel* model = nullptr;
};

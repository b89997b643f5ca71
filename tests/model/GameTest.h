#pragma once

#include <filesystem>

#include <gtest/gtest.h>

#include "foundation/Global.h"
#include "model/CCityManager.h"
#include "model/Product.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Files.h"
#include "platform/engine/PropertyList.h"
#include "platform/engine/Random.h"
#include "tests/TemporaryFolder.h"

// The game's own world: the shipped tables and texts, in a writable folder of this test, with the same draws and
// the same hour each time.
struct GameTest : testing::Test {
    GameTest() {
        std::filesystem::copy(PACK_FOLDER "/data", folder.path, std::filesystem::copy_options::recursive);
        engine::Files::setWritablePath(folder.path);
        engine::seedRandom(1);
        engine::Clock::set(1'700'000'000'000'000);
        BWGlobalInitialize();
        tables = engine::PropertyList::read("gamedata/GameData.plist").value();
        Product::initWithDictionary(tables);
        CCityManager::singleton()->initWithDictionary(tables);
    }
    ~GameTest() override { engine::Clock::release(); }

    TemporaryFolder folder;
    engine::Value tables;
};

#pragma once

#include <filesystem>

#include "foundation/Global.h"
#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

// The package, and the player's writable folder as the shipped game fills it, with the texts read.
struct GameFolder : TemporaryFolder {
    GameFolder() {
        std::filesystem::copy(PACK_FOLDER "/data", path, std::filesystem::copy_options::recursive);
        engine::Files::setWritablePath(path);
        engine::Files::setPackagePath(PACK_FOLDER "/package/");
        BWGlobalInitialize();
    }
};

#pragma once

#include <filesystem>

#include "foundation/Global.h"
#include "platform/engine/Files.h"
#include "tests/Built.h"
#include "tests/TemporaryFolder.h"

// The package, and the player's writable folder as the shipped game fills it, with the texts read.
struct GameFolder : TemporaryFolder {
    GameFolder() {
        std::filesystem::copy(built("pack/data"), path, std::filesystem::copy_options::recursive);
        engine::Files::setWritablePath(path);
        engine::Files::setPackagePath(built("pack/package/"));
        BWGlobalInitialize();
    }
};

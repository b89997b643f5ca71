#pragma once

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

// A test's own app package, gone with the test.
struct Package : TemporaryFolder {
    Package() { engine::Files::setPackagePath(path); }
    ~Package() { engine::Files::setPackagePath(""); }
};

#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <string>

#include "platform/engine/Files.h"

// A test's own app package, gone with the test.
class Package {
public:
    Package() {
        std::filesystem::create_directories(folder);
        engine::Files::setPackagePath(folder);
    }
    ~Package() {
        std::filesystem::remove_all(folder);
        engine::Files::setPackagePath("");
    }
    std::string path(const std::string& name) const { return folder + name; }
    void write(const std::string& name, const std::string& text) const { std::ofstream(path(name)) << text; }

private:
    // Tests run side by side.
    const std::string folder =
        testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name() + std::string("/");
};

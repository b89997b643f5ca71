#include "controller/SaveProgress.h"

#include <gtest/gtest.h>

#include "controller/LoadProgress.h"
#include "platform/engine/Files.h"
#include "platform/engine/UserDefaults.h"
#include "tests/TemporaryFolder.h"
#include "ui/toolkit/SysSetting.h"

TEST(SaveProgress, KnowsWhatThePlayerHasRead) {
    const TemporaryFolder folder;
    engine::Files::setWritablePath(folder.path);
    engine::UserDefaults::reload();
    std::vector<int32_t>& read = SysSetting::vecSysMsgKey;
    read = {9};
    LoadProgress::singleton()->LoadSysMsgKey();
    EXPECT_EQ(read, std::vector{9}) << "nothing was stored yet";

    read = {31, 7, 12};
    SaveProgress::singleton()->saveSysMsgKey();
    read = {9};
    LoadProgress::singleton()->LoadSysMsgKey();
    EXPECT_EQ(read, (std::vector{31, 7, 12}));
    read.clear();
}

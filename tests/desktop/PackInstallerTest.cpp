#include "platform/desktop/PackInstaller.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

namespace {

std::string read(const std::string& path) { return engine::Files::readPath(path).value_or("(none)"); }

} // namespace

TEST(PackInstaller, FollowsThePackAndKeepsWhatThePlayerHas) {
    const TemporaryFolder pack, data;
    pack.write("slk/Goods.slk", "rum");
    pack.write("other/Old words.txt", "ahoy");
    data.write("gamesave.sav", "record");
    data.write("slk/My notes.txt", "buy rum");
    ASSERT_TRUE(installPack(pack.path, data.path));
    EXPECT_EQ(read(data.path + "slk/Goods.slk"), "rum");

    data.write("slk/Goods.slk", "edited");
    ASSERT_TRUE(installPack(pack.path, data.path));
    EXPECT_EQ(read(data.path + "slk/Goods.slk"), "edited") << "the same pack is not copied again";

    pack.write("slk/Goods.slk", "rum and tea");
    std::filesystem::remove(pack.path + "other/Old words.txt");
    ASSERT_TRUE(installPack(pack.path, data.path));
    EXPECT_EQ(read(data.path + "slk/Goods.slk"), "rum and tea");
    EXPECT_EQ(read(data.path + "other/Old words.txt"), "(none)");
    EXPECT_EQ(read(data.path + "gamesave.sav"), "record");
    EXPECT_EQ(read(data.path + "slk/My notes.txt"), "buy rum");
}

TEST(PackInstaller, SaysWhenItCannot) {
    const TemporaryFolder pack, data;
    pack.write("slk/Goods.slk", "rum");
    data.write("slk", "a file where a folder should be");
    EXPECT_FALSE(installPack(pack.path, data.path));
    EXPECT_FALSE(installPack(pack.path + "nowhere", data.path));
}

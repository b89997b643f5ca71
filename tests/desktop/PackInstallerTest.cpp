/*
 * Runs installPack from one temporary folder into another, changes something on either side, runs
 * it again and compares the files that the data folder then holds.
 */
#include "platform/desktop/PackInstaller.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "platform/engine/Files.h"
#include "tests/TemporaryFolder.h"

namespace {

// A file that can't be read gives "(none)", so one comparison tells a missing file from an empty
// or a wrong one.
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

    pack.write("slk/Goods.slk", "rum and tea");
    // Gone from the pack only: the second install must delete the copy that the first one made,
    // yet spare My notes.txt, which was never in the pack.
    std::filesystem::remove(pack.path + "other/Old words.txt");
    ASSERT_TRUE(installPack(pack.path, data.path));
    EXPECT_EQ(read(data.path + "slk/Goods.slk"), "rum and tea");
    EXPECT_EQ(read(data.path + "other/Old words.txt"), "(none)");
    EXPECT_EQ(read(data.path + "gamesave.sav"), "record");
    EXPECT_EQ(read(data.path + "slk/My notes.txt"), "buy rum");
}

TEST(PackInstaller, MendsWhatIsMissingOrDamagedAndNothingElse) {
    const TemporaryFolder pack, data;
    for (const char* name : {"Goods.slk", "Ships.slk", "Whole.slk"}) pack.write(name, "from the pack");
    ASSERT_TRUE(installPack(pack.path, data.path));
    // A second name for the installed file. If the next install put a new file in its place, the
    // two names would no longer lead to the same one.
    std::filesystem::create_hard_link(data.path + "Whole.slk", data.path + "the same file");
    std::filesystem::remove(data.path + "Goods.slk");
    data.write("Ships.slk", "from");
    ASSERT_TRUE(installPack(pack.path, data.path));
    EXPECT_EQ(read(data.path + "Goods.slk"), "from the pack");
    EXPECT_EQ(read(data.path + "Ships.slk"), "from the pack");
    EXPECT_TRUE(std::filesystem::equivalent(data.path + "Whole.slk", data.path + "the same file"));
}

TEST(PackInstaller, SaysWhenItCannot) {
    const TemporaryFolder pack, data;
    pack.write("slk/Goods.slk", "rum");
    // The name slk is taken by a file, so no folder can be made there for Goods.slk.
    data.write("slk", "a file where a folder should be");
    EXPECT_FALSE(installPack(pack.path, data.path));
    EXPECT_FALSE(installPack(pack.path + "nowhere", data.path));
}

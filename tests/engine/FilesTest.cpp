#include "platform/engine/Files.h"

#include <gmock/gmock.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <filesystem>

#include "tests/TemporaryFolder.h"

namespace {

// What was brought to the disk, and what the letter said at that moment.
std::vector<std::string> brought;
std::string letter;

} // namespace

extern "C" int fsync(int descriptor) {
    const auto file = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(descriptor));
    brought.push_back(file.filename().string() + ": " + engine::Files::readPath(letter).value_or("nothing"));
    return int(::syscall(SYS_fsync, descriptor));
}

// Else a power cut could leave the new name with no bytes behind it.
TEST(Files, ReachTheDiskBeforeTheyReplaceAnother) {
    const TemporaryFolder folder;
    letter = folder.write("desk/letter", "old");
    brought.clear();
    EXPECT_TRUE(engine::Files::replacePath(letter, "new"));
    EXPECT_THAT(brought, testing::ElementsAre("letter.new: old", "desk: new"));
}

TEST(Files, NamesStayInTheirFolder) {
    const struct {
        std::string_view name;
        bool stays;
    } cases[] = {
        {"ship.png", true},
        {"a/b..c/..d.png", true},
        {"", false},
        {"/etc/passwd", false},
        {"..", false},
        {"a/../../b", false},
        {"../ship.png", false},
        {std::string_view("a\0b", 3), false},
    };
    for (const auto& c : cases) EXPECT_EQ(engine::Files::staysInFolder(c.name), c.stays) << c.name;
}

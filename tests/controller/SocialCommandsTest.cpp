/*
 * Checks the lists of friends and the unbinding from the platform, both of which work on the
 * SocialInfo singleton. Friends who play and friends who can be invited are kept in separate
 * lists, chosen by a flag.
 */
#include "controller/SocialCommands.h"
#include "foundation/Settings.h"
#include "online/SocialInfo.h"
#include "tests/model/OnlineTest.h"

namespace {

struct SocialCommandsTest : OnlineTest {
    // Removes the singleton, so that no friend or platform user reaches the next test.
    ~SocialCommandsTest() override { SocialInfo::cleanupSingleton(); }
};

TEST_F(SocialCommandsTest, ListsWhoPlaysAndWhoCanBeInvited) {
    SocialInfo::singleton()->AddUserInfoObj({.platformID = "fb-2", .name = "Ann", .roleID = 2, .messageCount = 3});
    SocialInfo::singleton()->AddNoDataUserObj({.platformID = "fb-3", .name = "Bob"});
    // Both lists count from 0. An index past the end or below zero gives a blank card.
    const struct {
        bool plays;
        int32_t index;
        const char* name;
        int32_t letters;
    } cases[] = {{true, 0, "Ann", 3}, {false, 0, "Bob", 0}, {true, 1, "", 0}, {false, -1, "", 0}};
    for (const auto& c : cases) {
        const _friendInfo card = socialDesk().getUserInfoAtIndex(c.plays, c.index);
        EXPECT_EQ(card.name, c.name);
        EXPECT_EQ(card.messageCount, c.letters);
    }
}

TEST_F(SocialCommandsTest, ForgetsWhoThePlayerIsThere) {
    Settings::facebookNickName = "Me";
    SocialInfo::singleton()->setPlatformUser("fb-1", "Me");
    // Drops earlier letters, so that the single one counted below comes from the unbinding.
    letters();
    socialDesk().clearPlatBindInfo();
    EXPECT_EQ(Settings::facebookNickName, "");
    EXPECT_EQ(SocialInfo::singleton()->getPlatformID(), "");
    EXPECT_EQ(letters().size(), 1u);
}

} // namespace

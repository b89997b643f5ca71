/*
 * Checks that saved values come back after the copy in memory is gone. The tests that need the
 * disk point the writable path at a temporary folder and reload the user defaults, so they begin
 * with nothing stored. Then they save, spoil or clear the copy in memory, load, and compare.
 */
#include "controller/SaveProgress.h"

#include <gtest/gtest.h>

#include "controller/LoadProgress.h"
#include "foundation/JsonText.h"
#include "online/CChatsManager.h"
#include "platform/engine/Files.h"
#include "platform/engine/UserDefaults.h"
#include "tests/TemporaryFolder.h"
#include "tests/model/OnlineTest.h"
#include "foundation/Settings.h"

TEST(SaveProgress, KnowsWhatThePlayerHasRead) {
    const TemporaryFolder folder;
    engine::Files::setWritablePath(folder.path);
    engine::UserDefaults::reload();
    std::vector<int32_t>& read = Settings::vecSysMsgKey;
    // The 9 is a marker: loading when nothing is stored has to leave the list as it was.
    read = {9};
    LoadProgress::singleton()->LoadSysMsgKey();
    EXPECT_EQ(read, std::vector{9}) << "nothing was stored yet";

    read = {31, 7, 12};
    SaveProgress::singleton()->saveSysMsgKey();
    // Spoiled again, so the three keys can only come from storage. They are unsorted, which shows
    // that their order is kept too.
    read = {9};
    LoadProgress::singleton()->LoadSysMsgKey();
    EXPECT_EQ(read, (std::vector{31, 7, 12}));
    read.clear();
}

TEST(SaveProgress, KeepsHisNickname) {
    const TemporaryFolder folder;
    engine::Files::setWritablePath(folder.path);
    engine::UserDefaults::reload();
    EXPECT_EQ(LoadProgress::singleton()->LoadRoleNicknameFromPilst(), "");
    SaveProgress::singleton()->saveRoleNicknametoPilst("Ann \"Hook\" O'Hara");
    // The flush writes the name out before the reload reads the store again. The quotes and the
    // apostrophe in it have to survive both.
    engine::UserDefaults::flush();
    engine::UserDefaults::reload();
    EXPECT_EQ(LoadProgress::singleton()->LoadRoleNicknameFromPilst(), "Ann \"Hook\" O'Hara");
}

using PrivateChatsTest = OnlineTest;

TEST_F(PrivateChatsTest, AreThereAgainForTheirCaptainAlone) {
    // Too large for 32 bits, so an ID cut short on its way to the file would be noticed.
    constexpr int64_t me = 5'000'000'000;
    CChatsManager* chats = CChatsManager::singleton();
    chats->Clear();
    player()->setRoleID(me);
    LoadProgress::singleton()->loadPrivateChats();
    EXPECT_TRUE(chats->getPrivateChats().empty()) << "there is no file yet";

    const JsonText line{{"id", 3},        {"role_id1", 7},         {"name1", "Bob"},
                        {"role_id2", me}, {"name2", "Ann"},        {"adj", 2101},
                        {"status", 2},    {"content", "\"Ahoy\""}, {"timestamp", 900}};
    // Receiving the line is what stores it: no save is called here, and the list in memory is
    // cleared right after.
    says(40, 4, {{"result", 0}, {"msg", std::vector{line}}});
    chats->Clear();
    // Role 7 wrote the line but gets nothing, because the file belongs to the captain who was
    // playing when it arrived. His own role loads twice and must still end with one line, not two.
    for (const int64_t role : {int64_t{7}, me, me}) {
        player()->setRoleID(role);
        LoadProgress::singleton()->loadPrivateChats();
        EXPECT_EQ(chats->getPrivateChats().size(), role == me ? 1u : 0u) << "as " << role;
    }
    const CChatData kept = chats->getChatData(_ChatPrivate, 0);
    EXPECT_EQ(kept.id, 3);
    EXPECT_EQ(kept.name + kept.content + kept.receiverName, "Bob\"Ahoy\"Ann");
    EXPECT_EQ(kept.roleID, 7);
    EXPECT_EQ(kept.receiverID, me);
    EXPECT_EQ(kept.adjutantID, 2101);
    EXPECT_EQ(kept.status, 2);
    EXPECT_EQ(kept.timestamp, 900);
    chats->Clear();
}

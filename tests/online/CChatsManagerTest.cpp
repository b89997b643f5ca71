/*
 * Checks when an open chat asks the server for lines, which private lines are kept and in what
 * order, and how written lines are addressed and cleaned of bad words. Cases about asking and
 * writing use a CChatsManager of their own, while server replies reach the shared one, which the
 * fixture clears afterwards. letters() hands over the messages sent since its last call, so each
 * count starts from zero.
 */
#include "online/CChatsManager.h"

#include "controller/LoadProgress.h"
#include "tests/model/OnlineTest.h"

namespace {

constexpr int64_t me = 5'000'000'000;

struct CChatsManagerTest : OnlineTest {
    CChatsManagerTest() { player()->setRoleID(me); }
    ~CChatsManagerTest() override { CChatsManager::singleton()->Clear(); }

    static JsonText line(int32_t id, int64_t from, int64_t to, int64_t time) {
        return {
            {"id", id},
            {"role_id1", std::to_string(from)},
            {"role_id2", std::to_string(to)},
            {"name1", from == me ? "ID:0" : "Bob"},
            {"name2", "You"},
            {"content", "line " + std::to_string(id)},
            {"status", 1},
            {"timestamp", std::to_string(time)},
        };
    }
    static std::string privateLines() {
        std::string ids;
        for (const CChatData& each : CChatsManager::singleton()->getPrivateChats())
            ids += std::to_string(each.id) + " ";
        return ids;
    }
};

TEST_F(CChatsManagerTest, AsksForNewLinesWhileAChatIsOpen) {
    CChatsManager chats;
    const auto questions = [&](float seconds) {
        // A quarter is exact in binary, so the steps add up to whole seconds without drift.
        for (float passed = 0; passed < seconds; passed += 0.25f) chats.update(0.25f);
        return letters().size();
    };
    EXPECT_EQ(questions(60), 0u);
    chats.setCanRequest(true, _ChatWorld);
    EXPECT_EQ(questions(0.25f), 1u) << "at once";
    EXPECT_EQ(questions(14.75f), 0u);
    EXPECT_EQ(questions(0.25f), 1u);
    chats.setCanRequest(true, _ChatPrivate);
    // Within these 15 seconds the private chat asks at once and the world chat when its own 15
    // seconds are over, which makes two.
    EXPECT_EQ(questions(15), 2u);
    chats.setCanRequest(false, _ChatWorld);
    chats.setCanRequest(false, _ChatPrivate);
    EXPECT_EQ(questions(60), 0u);
}

TEST_F(CChatsManagerTest, KeepsHisPrivateLinesOnce) {
    says(40, 4,
         {{"result", 0}, {"msg", std::vector{line(1, 7, me, 100), line(2, me, 7, 300), line(3, 7, 8, 200)}}});
    EXPECT_EQ(privateLines(), "2 1 ") << "the newest first, and no letters of others";
    says(40, 4, {{"result", 0}, {"msg", std::vector{line(1, 7, me, 100), line(4, 7, me, 200)}}});
    EXPECT_EQ(privateLines(), "2 4 1 ");
    const CChatData newest = CChatsManager::singleton()->getChatData(_ChatPrivate, 0);
    // The server sent "ID:0" for his own line; the 0 gives way to his real role ID.
    EXPECT_EQ(newest.name, "ID:5000000000");
    EXPECT_EQ(newest.receiverID, 7);
    // There are three lines, so index 3 is past the end and yields an empty one.
    EXPECT_EQ(CChatsManager::singleton()->getChatData(_ChatPrivate, 3).id, 0);
}

TEST_F(CChatsManagerTest, AnotherCaptainOnTheSameDeviceReadsNoneOfThem) {
    says(40, 4, {{"result", 0}, {"msg", std::vector{line(1, 7, me, 100), line(2, 8, me, 200)}}});
    CChatsManager::singleton()->setPrivateChatUser(7, "Bob");
    player()->setRoleID(8);
    LoadProgress::singleton()->loadPrivateChats();
    EXPECT_EQ(privateLines(), "2 ") << "the one that he has written himself";
    EXPECT_EQ(CChatsManager::singleton()->getPrivateChatUserID(), 0)
        << "nor does he write to the last one's partner";
}

// He wants to see his line on the board.
TEST_F(CChatsManagerTest, AsksAgainWhenHeHasWritten) {
    CChatsManager chats;
    chats.setPrivateChatUser(7, "Bob");
    for (const _ChatType type : {_ChatWorld, _ChatPrivate}) {
        chats.setCanRequest(true, type);
        chats.update(0);
        // Drops the first question. No time passes after it, so the two messages below are the
        // written line and a question that did not wait for its 15 seconds.
        letters();
        if (type == _ChatWorld) chats.sendWorldChatData("Ahoy");
        else chats.sendPrivateChatData("Ahoy", 0);
        chats.update(0);
        EXPECT_EQ(letters().size(), 2u) << type;
    }
}

TEST_F(CChatsManagerTest, WritesToHisPartnerWithoutBadWords) {
    CChatsManager chats;
    chats.addSensitiveWord("ab");
    // The line break is dropped before the search, so a word cannot hide behind it. A whole word
    // becomes a single star.
    EXPECT_EQ(chats.checkSensitive("xa\nbyab"), "x*y*");
    // No partner is chosen yet, so nothing may be sent; the count of 1 below relies on it.
    chats.sendPrivateChatData("to nobody", 0);
    chats.setPrivateChatUser(7, "Bob");
    chats.sendPrivateChatData("cab", 0);
    const std::vector<Wire::Message> sent = letters();
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].body()["content"].text(), "c*");
    EXPECT_EQ(sent[0].body()["role_id2"].text(), "7");
}

} // namespace

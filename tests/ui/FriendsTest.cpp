/*
 * Plays the chat, the letters, the presents and the visits against a server whose answers the
 * tests write themselves. A test opens a screen, presses points on it, hands in an answer by its
 * class and command, and then reads the texts or the model. LettersTest also stands at the
 * server's end and sees what the game sends. The managers and settings are shared by all tests, so
 * the fixture sets them up before each one and clears them afterwards.
 */
#include <gmock/gmock.h>

#include "foundation/Device.h"
#include "foundation/Settings.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "online/CChatsManager.h"
#include "online/SocialInfo.h"
#include "tests/ServerEnd.h"
#include "tests/ServerSays.h"
#include "tests/ui/GameStage.h"
#include "ui/social/ChatSystemLayer.h"
#include "ui/social/LetterLayer.h"
#include "ui/social/MailPile.h"
#include "ui/social/MessagaDataLayer.h"
#include "ui/social/PlatformFriends.h"
#include "ui/social/PresentView.h"
#include "ui/social/VisitFriendView.h"

using engine::Point;
using engine::Value;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

constexpr int64_t me = 1000;

// The captain has joined the friends' platform as "me", and stands in the chat.
class FriendsTest : public GameStage {
protected:
    FriendsTest() {
        g_NetworkState = true;
        beginGame();
        player().setRoleID(me);
        SocialInfo::singleton()->setPlatformUser("me", "Ann");
        chats->Clear();
        chats->setPrivateChatUser(0, "");
        // Whoever has written must wait before he writes again; this ends any wait left by an
        // earlier test.
        breathe();
    }
    ~FriendsTest() override {
        chats->Clear();
        SocialInfo::cleanupSingleton();
        Settings::vecSysMsgKey.clear();
        g_NetworkState = false;
    }

    engine::Ref<ChatSystemLayer> openChat() {
        const auto chat = show(engine::make<ChatSystemLayer>(nullptr));
        chat->show();
        play(20);
        return chat;
    }
    void breathe() const { chats->update(10); }
    void write(Point field, const std::string& text) {
        press(field);
        // A field may still hold the last text. Deleting more often than it has letters does no
        // harm, and 80 is more than any text written here.
        for (int i = 0; i < 80; ++i) director.deleteBackward();
        director.insertText(text);
    }
    // The newest line has the highest number.
    static void sayToAll(int32_t newest, int32_t lines) {
        std::vector<JsonText> said;
        for (int32_t id = newest; id > newest - lines; --id) {
            said.push_back({{"id", id},
                            {"role_id", std::to_string(2000 + id)},
                            {"name", "Captain " + std::to_string(id)},
                            {"content", "line " + std::to_string(id)},
                            {"timestamp", std::to_string(id)}});
        }
        serverSays(40, 3, {{"result", 0}, {"msg", said}});
    }
    // With what floats above the screens.
    std::string allTexts() {
        // Floating messages come up only with the root view's update, and they lie on the layer
        // beside the screen, so the texts of the screen alone would miss them.
        GameView::singleton()->update(frame);
        play(1);
        return textsOf(*layer);
    }

    static constexpr Point send{835, 480}, firstFace{113, 380}, talkAlone{350, 220};
    CChatsManager* const chats = CChatsManager::singleton();
};

// A page of letters, the newest first.
JsonText pageOf(int32_t newest, int32_t number) {
    std::vector<JsonText> list;
    for (int32_t record = newest; record > newest - number; --record)
        list.push_back({{"record", record}, {"ts", record}, {"role_id", "7"}});
    return {{"platform_id", "me"}, {"list", list}};
}
Value letters(int32_t newest, int32_t number) {
    JsonObject page;
    page.parseJson(pageOf(newest, number).text());
    return page.parsedDict;
}

// The harbour, which hands the letters over by pages.
class LettersTest : public FriendsTest, protected ServerEnd {
protected:
    ~LettersTest() override { engine::Clock::release(); }

    // How many such letters the game has written since the last time.
    int64_t numberOf(int32_t messageClass, int32_t command) {
        // Reading takes away all letters written so far, not only those that are counted. Two
        // questions about the same moment would therefore need one reading.
        return std::ranges::count_if(ServerEnd::letters(), [&](const Wire::Message& letter) {
            return letter.messageClass == messageClass && letter.command == command;
        });
    }
    // Where the pages begin that the game has asked for since the last time.
    std::vector<std::string> pagesAsked() {
        std::vector<std::string> pages;
        for (const Wire::Message& letter : ServerEnd::letters())
            if (letter.messageClass == 2 && letter.command == 7) pages.push_back(letter.body()["timestamp"].text());
        return pages;
    }
    static void remove(int32_t newest, int32_t number) {
        std::vector<JsonText> records;
        for (int32_t record = newest; record > newest - number; --record) records.push_back(record);
        serverSays(2, 13, {{"records", records}});
    }
};

} // namespace

// --- The chat ---

TEST_F(FriendsTest, OlderLinesStayInSightWhileNewOnesArrive) {
    sayToAll(100, 30);
    const auto chat = openChat();
    sayToAll(102, 30);
    EXPECT_THAT(textsOf(*chat), HasSubstr("line 102")) << "who stands at the top sees the new ones";

    director.touchDown(0, {240, 40});
    for (float y = 40; y <= 190; y += 5) director.touchMove(0, {240, y});
    play(5);
    director.touchUp(0, {240, 190});
    play(60);
    const std::string before = textsOf(*chat);
    EXPECT_THAT(before, Not(HasSubstr("line 102")));
    sayToAll(105, 30);
    EXPECT_EQ(textsOf(*chat), before);
}

TEST_F(FriendsTest, SendsALineOnlyWhenThereIsOneAndSomebodyToHearIt) {
    constexpr Point partner{440, 447}, line{300, 380}, sendAlone{835, 375}, alone{288, 558};
    openChat();
    press(alone);
    play(15);
    const struct {
        const char *partner, *line, *answer;
    } cases[] = {
        {"", "Ahoy", "STRING_CHAT_0015"},   {"7a", "Ahoy", "STRING_CHAT_0025"},
        {"  ", "Ahoy", "STRING_CHAT_0025"}, {"1000", "Ahoy", "STRING_CHAT_0027"},
        {"007", " ", "STRING_CHAT_0013"},
    };
    // Each refusal has its own answer: nobody named, no number, himself, and nothing to say. A
    // refused line must not cost him his breath, so he can still write after each.
    for (const auto& c : cases) {
        FloatMessage::clearAllMessageBox();
        write(partner, c.partner);
        write(line, c.line);
        press(sendAlone);
        EXPECT_THAT(allTexts(), HasSubstr(BWLocalizedString(c.answer))) << c.partner;
        EXPECT_TRUE(chats->canWrite(_ChatPrivate)) << c.partner;
    }
    write(line, "Ahoy");
    press(sendAlone);
    EXPECT_FALSE(chats->canWrite(_ChatPrivate));
    // The partner's field still holds "007" from the last case, and it is read as the number 7.
    EXPECT_EQ(chats->getPrivateChatUserID(), 7);
    EXPECT_THAT(allTexts(), Not(HasSubstr("Ahoy"))) << "there is room for the next line";
}

TEST_F(FriendsTest, HeDrawsBreathAlsoWhileAnotherTabIsOpen) {
    constexpr Point everybody{130, 558}, help{446, 558}, line{300, 485};
    openChat();
    write(line, "Ahoy");
    press(send);
    press(help);
    play(15);
    press(everybody);
    play(15);
    write(line, "Ahoy again");
    // The first line has used up his breath, so this one is refused and stays in the field.
    press(send);
    EXPECT_THAT(allTexts(), HasSubstr("Ahoy again")) << "it is still in the line";
    // Only the chat's manager is given time here, not the screen, so the wait must not depend on
    // which tab is open.
    breathe();
    play(1);
    press(send);
    EXPECT_THAT(allTexts(), Not(HasSubstr("Ahoy again")));
}

TEST_F(FriendsTest, WithoutANetworkHeKeepsHisLine) {
    constexpr Point line{300, 485};
    openChat();
    write(line, "Ahoy");
    g_NetworkState = false;
    press(send);
    play(20);
    // The field keeps the text because nothing was sent, and he is told about the network, not
    // that he must wait.
    EXPECT_THAT(allTexts(), AllOf(HasSubstr("Ahoy"), HasSubstr(BWLocalizedString("STRING_2096")),
                                  Not(HasSubstr(BWLocalizedString("STRING_CHAT_0012")))));
}

TEST_F(FriendsTest, ACardKeepsWhomItShows) {
    sayToAll(10, 5);
    openChat();
    press(firstFace);
    play(20);
    sayToAll(12, 5);
    play(1);
    press(talkAlone);
    EXPECT_EQ(chats->getPrivateChatUserID(), 2010);
}

// --- Letters ---

TEST(MailPile, LosesNoLetterBetweenThePages) {
    MailPile pile;
    pile.add(letters(30, 20));
    EXPECT_EQ(pile.nextPage(), 11) << "the next page is older than the last letter";
    // The page begins with letter 11 again, so none is lost at the border: 20 held and 3 more make
    // 22, not 23. As the page is short, no other follows, and the next page is 0.
    pile.add(letters(11, 3));
    EXPECT_EQ(pile.all().size(), 22u) << "one of them was held already";
    EXPECT_EQ(pile.nextPage(), 0);
    pile.add(letters(31, 20));
    EXPECT_EQ(pile.all().size(), 23u);
    EXPECT_EQ(pile.all().front().record, 31);
    // Letter 5 was never in the pile and is passed over.
    pile.remove(Value::List{Value(31), Value(5)});
    EXPECT_EQ(pile.all().size(), 22u);
}

TEST_F(LettersTest, TheNextPageComesWhenTheLastRowIsInSight) {
    const auto mailbox = show(engine::make<MessagaDataLayer>(false));
    mailbox->showWithFriend("");
    EXPECT_THAT(pagesAsked(), ElementsAre("")) << "the newest";
    serverSays(2, 7, pageOf(60, 20));
    play(5);
    EXPECT_THAT(pagesAsked(), IsEmpty()) << "he is still at the top";
    // The page held 60 to 41. These two removals leave only 41, and the next page is asked for
    // once, from there, though the answer is still to come.
    remove(60, 18);
    remove(42, 1);
    EXPECT_THAT(pagesAsked(), ElementsAre("41")) << "one at a time";

    // An emptied page is no empty mailbox.
    const std::string nothing = BWLocalizedString("STRING_8071");
    remove(41, 1);
    EXPECT_THAT(textsOf(*mailbox), Not(HasSubstr(nothing)));
    serverSays(2, 7, pageOf(40, 20));
    remove(40, 20);
    EXPECT_THAT(pagesAsked(), ElementsAre("21"));
    // An empty page means that there are no older letters. Only now may the mailbox say that it is
    // empty, and it must not ask again.
    serverSays(2, 7, pageOf(20, 0));
    EXPECT_THAT(pagesAsked(), IsEmpty());
    EXPECT_THAT(textsOf(*mailbox), HasSubstr(nothing));
}

// The first answer has taken it away.
TEST_F(FriendsTest, ASecondTouchOnAMailSaysNothing) {
    const std::string thrown = BWLocalizedString("STRING_8073");
    const auto mailbox = show(engine::make<MessagaDataLayer>(true));
    mailbox->showWithFriend("");
    const JsonText coins{{"type", "coin"}, {"number", 30}};
    const struct {
        std::vector<JsonText> records, awards;
        // True only when the answer names a mail but brings nothing for it. An answer without
        // records comes from a second touch and must stay silent.
        bool isThrown;
    } answers[] = {{{3}, {coins}, false}, {{}, {}, false}, {{4}, {}, true}};
    for (const auto& answer : answers) {
        FloatMessage::clearAllMessageBox();
        serverSays(2, 14, {{"records", answer.records}, {"list", answer.awards}});
        EXPECT_EQ(allTexts().find(thrown) != std::string::npos, answer.isThrown) << answer.records.size();
    }
}

TEST_F(LettersTest, WhatHeHasReadNoLongerWaitsForHim) {
    const auto mailbox = show(engine::make<MessagaDataLayer>(false));
    mailbox->showWithFriend("");
    EXPECT_EQ(numberOf(2, 3), 0);
    serverSays(2, 7, pageOf(60, 20));
    // A page that was read changes the number waiting, so the game asks for it anew once the page
    // has come.
    EXPECT_EQ(numberOf(2, 3), 1) << "how many wait now?";
}

TEST_F(LettersTest, TwoQuickTouchesSendOneLetter) {
    constexpr Point line{400, 530}, sendLetter{653, 532};
    const auto board = show(engine::make<LetterLayer>());
    board->showWithFriend("bob");
    play(20);
    for (int letter = 1; letter <= 2; ++letter) {
        write(line, "Ahoy");
        press(sendLetter);
        // The second touch comes before the server has answered, and the letter is still on its
        // way. After the answer the board must take the next one, which the second round proves.
        press(sendLetter);
        EXPECT_EQ(numberOf(2, 8), 1) << letter;
        serverSays(2, 8, {{"result", 0}});
    }
}

TEST_F(LettersTest, EachVisitShowsWhatAFriendHasNow) {
    constexpr Point visit{220, 358}, leave{908, 586};
    SocialInfo::singleton()->AddUserInfoObj({.platformID = "bob", .name = "Bob", .roleID = 7});
    const auto page = show(engine::make<PlatformFriends>());
    page->dealwithLoginFacebook();
    page->dealwithFriensInfo();
    for (int day = 1; day <= 2; ++day) {
        play(20);
        press(visit);
        // The second visit must ask the server again and not show what the first one brought.
        EXPECT_EQ(numberOf(2, 1), 1) << day;
        serverSays(2, 1, {{"result", 0}, {"friend_id", "bob"}});
        play(20);
        press(leave);
    }
}

TEST_F(FriendsTest, WhatAnotherCaptainWritesIsNoKeyAndNoFormat) {
    const auto mailbox = show(engine::make<MessagaDataLayer>(true));
    mailbox->showWithFriend("");
    const auto mail = [](int32_t record, const char* content) {
        return JsonText{{"record", record}, {"ts", "5"}, {"content", content}};
    };
    // A mail without a writer's role is the game's own, and its content is looked up as a key.
    // With a role it is a captain's words, shown as written, even where they look like a key or
    // hold a "%s".
    JsonText strangers = mail(2, "STRING_0003 %s");
    strangers.add("role_id", "7");
    serverSays(2, 12, {{"list", std::vector{mail(1, "STRING_4081"), strangers}}});
    EXPECT_THAT(textsOf(*mailbox), HasSubstr(BWLocalizedString("STRING_4081")));
    EXPECT_THAT(textsOf(*mailbox), HasSubstr("STRING_0003 %s"));
}

TEST_F(FriendsTest, AClosedBoardStaysClosed) {
    constexpr Point line{400, 530}, sendLetter{653, 532}, close{746, 596}, understood{480, 214};
    const auto board = show(engine::make<LetterLayer>());
    board->showWithFriend("bob");
    play(20);
    // The line is still empty, so this only brings up a notice, which has to be closed before the
    // board can be used.
    press(sendLetter);
    play(20);
    EXPECT_THAT(allTexts(), HasSubstr(BWLocalizedString("STRING_8067")));
    press(understood);
    play(20);
    write(line, "Ahoy");
    press(sendLetter);
    press(close);
    play(20);
    // Both answers arrive after the board was closed: the one to the letter, and the page of
    // letters that would fill the board. Neither may open it again.
    serverSays(2, 8, {{"result", 0}});
    serverSays(2, 7, {{"result", 0}, {"platform_id", "bob"}, {"list", std::vector<JsonText>{}}});
    play(20);
    EXPECT_FALSE(board->isVisible());
}

// --- Presents ---

TEST_F(FriendsTest, OnlyAPresentThatArrivesBringsReputation) {
    constexpr Point give{140, 145}, ok{480, 190}, understood{480, 214};
    const auto visit = show(engine::make<VisitFriendView>(_visitFriend{.platformID = "bob"}, nullptr));
    visit->show();
    play(20);
    const JsonText goods{
        {"result", 0},
        {"presents", std::vector<JsonText>{{{"record", 3}, {"type", "prop"}, {"id", 1001}}}},
    };
    const struct {
        JsonText reply;
        const char* text;
        int32_t reputation;
    } cases[] = {
        {JsonText::written("{}"), "STRING_8056", 0},
        {{{"result", 1}}, "STRING_8055", 0},
        {{{"result", 2}}, "STRING_8056", 0},
        {{{"result", 0}}, "STRING_8054", 1},
    };
    for (const auto& c : cases) {
        const int64_t before = player().getPrestige();
        press(give);
        play(20);
        // This early touch must neither close the view nor send anything, since the same touch has
        // to work once the goods are there.
        press(ok); // there is nothing to choose from yet
        serverSays(2, 4, goods);
        press(ok);
        serverSays(2, 5, c.reply);
        // Only a result of 0 counts as arrived. An answer without a result is treated like a
        // failure, not like a zero.
        EXPECT_EQ(player().getPrestige() - before, c.reputation);
        const std::string text = BWLocalizedString(c.text);
        // The shown text has a name in place of "%s", so only the part before it is compared.
        // Without a "%s", find gives npos and the whole text is taken.
        EXPECT_THAT(allTexts(), HasSubstr(text.substr(0, text.find("%s"))));
        play(20);
        press(understood);
        play(20);
    }
}

// --- Whatever the server says ---

TEST_F(FriendsTest, BrokenAnswersHarmNothing) {
    constexpr Point mailTabs[] = {{320, 72}, {550, 72}, {780, 72}};
    // Each answer to a visit opens a new one there.
    show(engine::make<PlatformFriends>());
    const auto news = show(engine::make<MessagaDataLayer>(true));
    const auto board = show(engine::make<LetterLayer>());
    const auto give = show(engine::make<PresentView>("bob", false)),
               askFor = show(engine::make<PresentView>("bob", true));
    news->showWithFriend("");
    board->showWithFriend("me");
    give->show();
    askFor->show();
    std::vector<engine::Ref<MessagaDataLayer>> mailboxes;
    for (const Point tab : mailTabs) {
        // One mailbox is left open on each tab, pressed while it is the topmost, so that every
        // answer below meets all the kinds of list at once.
        mailboxes.push_back(show(engine::make<MessagaDataLayer>(false)));
        mailboxes.back()->showWithFriend("");
        play(20);
        press(tab);
    }

    std::string many = R"({"result":0,"platform_id":"me","friend_id":"bob","list":[)";
    for (int i = 1; i <= 10'000; ++i)
        many += R"({"record":)" + std::to_string(i) + R"(,"ts":"5","content":"Ahoy","type":"coin","number":1},)";
    // Turns the last comma into the end of the list. The object stays open, so that the same
    // 10,000 entries can be added below as presents before the brace closes it.
    many.back() = ']';
    // Among them are missing fields, wrong types, negative numbers, a time too large for 64 bits
    // and an ID too large for a signed 32-bit number.
    const std::string answers[] = {
        "{}",
        R"({"result":"0"})",
        R"({"result":0,"platform_id":"me","list":"text","presents":7,"records":{"a":1}})",
        R"({"result":0,"platform_id":"me","list":{"record":1},"presents":[[],{}],"records":[[],{},"x",-1]})",
        R"({"result":[],"platform_id":"me","list":[1,"a",[],{},{"record":-5},{"record":"x","ts":[],"name":{}}]})",
        R"({"platform_id":"me","list":[{"record":9,"ts":"99999999999999999999","present":"coin","present_id":[]}]})",
        R"({"result":0,"friend_id":"bob","visit_friend":"nobody","presents":[{"record":1},{"type":"prop","id":-1}]})",
        R"({"result":0,"friend_id":"bob","visit_friend":{"ships":[{"ID":4000000000,"IndexInFleet":0},7],"adjutant":[]}})",
        many + ",\"presents\":" + many.substr(many.find('[')) + "}",
    };
    for (const std::string& answer : answers) {
        // Every answer is given to every command, also where it makes no sense, and a step is
        // played after each so that the screens also lay out what they took from it.
        for (const int32_t command : {1, 3, 4, 5, 6, 7, 8, 9, 10, 12, 13, 14, 15, 16, 17}) {
            serverSays(2, command, JsonText::written(answer));
            play(1);
        }
    }
    // After all that, a proper mail must still come through. Its record is higher than the 10,000
    // before it, so it can't be taken for one already held.
    serverSays(2, 12,
               {{"list", std::vector<JsonText>{{{"record", 20'000}, {"ts", "9"}, {"content", "All is well."}}}}});
    play(1);
    EXPECT_THAT(textsOf(*news), HasSubstr("All is well."));
}

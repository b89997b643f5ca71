/*
 * Checks public lines, private lines and news among three captains. A captain sends with one
 * command and the others fetch with another, so each test writes as one captain and reads as the
 * next. The server sets a pause between a writer's lines, which the tests step over with pass() or
 * run into on purpose.
 */
#include "tests/server/Harbour.h"

using engine::Value;
using testing::ElementsAre;

namespace {

class Chat : public Harbour {
protected:
    // The name is deliberately wrong: the server has to put the account's own name in its place.
    // The role comes from the writer, so another captain can send this body to pose as him.
    static JsonText line(const Captain& writer, const std::string& content) {
        return {{"role_id", writer.role}, {"name", "The Admiral"}, {"adj", 12315},
                {"adj_level", 7},         {"fleet_power", 300},    {"content", content}};
    }
    // The recipient may be given as text or as a number, and both forms are used below. The name
    // "?" must be replaced by the writer's real one.
    int32_t whisper(Captain& writer, const JsonText& to, const std::string& content) {
        return writer.result(40, 2,
                             {{"role_id1", writer.role}, {"role_id2", to}, {"name1", "?"}, {"content", content}});
    }
    static Value heard(Captain& captain, int32_t command) {
        return captain.ask(40, command, {{"role_id", captain.role}})["msg"];
    }
    static Value news(Captain& captain) { return captain.ask(11, 2, {{"role_id", captain.role}})["list"]; }
    static void spread(Captain& captain, const std::string& format, const std::string& thing) {
        captain.ask(11, 1, {{"role_id", captain.role}, {"format_key", format}, {"things_key", thing}});
    }

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(Chat, CarriesLinesToAllUnderTheRightName) {
    ann.ask(40, 1, line(ann, "Ahoy\n" + std::string(200, 'o')));
    ann.ask(40, 1, line(ann, "too soon"));
    bob.ask(40, 1, line(ann, "in another's name"));
    // One line of three arrives: the second came without a pause, and the third named Ann over
    // Bob's connection.
    const Value lines = heard(bob, 3);
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0]["name"].text(), "ann");
    EXPECT_EQ(lines[0]["role_id"].text(), ann.role);
    // The line break becomes a space and the text is cut to 80 characters: 5 of "Ahoy " and 75 of
    // the 200 letters.
    EXPECT_EQ(lines[0]["content"].text(), "Ahoy " + std::string(75, 'o'));
    EXPECT_EQ(lines[0]["adj_lev"].text() + "/" + lines[0]["fire"].text(), "7/300");

    for (int32_t i = 0; i < 60; ++i) {
        pass(5);
        bob.ask(40, 1, line(bob, std::to_string(i)));
    }
    // Of 61 lines the latest 50 are kept, so Ann's first line and Bob's earliest ones are gone.
    EXPECT_EQ(heard(cat, 3).size(), 50u);
    EXPECT_EQ(heard(cat, 3)[0]["content"].text(), "59") << "the newest first";
}

TEST_F(Chat, KeepsPrivateLinesBetweenTwo) {
    EXPECT_EQ(whisper(ann, bob.role, "Psst."), 0);
    EXPECT_EQ(whisper(ann, bob.role, "too soon"), -1);
    pass(2);
    EXPECT_EQ(whisper(bob, ann.number(), "Yes?"), 0);
    // These three follow Bob's last line at once, yet they answer 1 and not -1: the recipient is
    // judged before the pause.
    EXPECT_EQ(whisper(bob, bob.role, "to himself"), 1);
    EXPECT_EQ(whisper(bob, "9001", "to the house"), 1);
    EXPECT_EQ(whisper(bob, "99999", "to nobody"), 1);
    EXPECT_EQ(cat.result(40, 2, {{"role_id1", ann.role}, {"role_id2", bob.role}, {"content", "as another"}}), -1);
    // Pointers, since a braced list of captains would copy them.
    for (Captain* captain : {&ann, &bob}) {
        const Value lines = heard(*captain, 4);
        ASSERT_EQ(lines.size(), 2u);
        EXPECT_EQ(lines[0]["content"].text(), "Yes?");
        EXPECT_EQ(lines[1]["name1"].text() + " to " + lines[1]["name2"].text(), "ann to bob");
    }
    EXPECT_EQ(heard(cat, 4).size(), 0u);
    EXPECT_EQ(cat.ask(40, 4, {{"role_id", ann.role}})["result"].text(), "-1") << "another's";
}

TEST_F(Chat, SpreadsNewsOnceToEachCaptain) {
    const struct {
        const char *format, *thing;
        // The type expected in the list, or 0 where the news must be dropped. A key that needs a
        // thing fails without one, and a bare pattern of placeholders isn't accepted as a text.
        int32_t type;
    } cases[] = {
        {"STRING_0033", "SHIP_NAME_334024", 2},
        {"Ann has reached VIP level 2.", "", 1},
        {"STRING_0033", "", 0},
        {"%s%s%s", "SHIP_NAME_334024", 0},
        {"", "", 0},
    };
    for (const auto& c : cases) {
        spread(ann, c.format, c.thing);
        // Fetching marks news as heard, so each turn finds at most the news just spread.
        const Value list = news(bob);
        ASSERT_EQ(list.size(), c.type ? 1u : 0u) << c.format;
        if (!c.type) continue;
        EXPECT_EQ(list[0]["type"].toInt(), c.type);
        EXPECT_EQ(list[0]["content"].text(), c.format);
        EXPECT_EQ(list[0]["param1"].text(), c.thing);
    }
    EXPECT_EQ(news(bob).size(), 0u) << "heard already";
    EXPECT_EQ(news(ann).size(), 0u) << "her own";

    for (int32_t i = 0; i < 30; ++i) spread(ann, std::to_string(i), "");
    const Value last = news(bob);
    ASSERT_EQ(last.size(), 10u);
    // Two items of news were accepted above, so 18 more fit into the day's 20: those numbered 0 to
    // 17. A fetch brings at most ten, the latest, which are 8 to 17.
    EXPECT_EQ(last[0]["content"].text() + " to " + last[9]["content"].text(), "8 to 17") << "no more than 20 a day";
}

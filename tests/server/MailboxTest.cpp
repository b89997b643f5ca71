/*
 * Tests the two kinds of post: letters on a captain's board, which anybody may read, and mails,
 * which can carry a present. The captains write and read by messages, while presents from the
 * server and leave to give one are put straight into the database. Limits and deadlines hang on
 * the clock, which moves only when a test says so.
 */
#include "platform/server/Mail.h"
#include "tests/server/Harbour.h"

using engine::Clock;
using engine::Value;

namespace {

// Ann and bob have a platform id by which letters find them. Cat has none, and plays the one who
// tries what isn't hers to do.
class Mailbox : public Harbour {
protected:
    Mailbox() {
        ann.bind("id-a", "Ann");
        bob.bind("id-b", "Bob");
    }

    // Writes on bob's board. The id is given apart from the writer, so that one can sign with
    // another's.
    int32_t write(Captain& writer, const char* own, const std::string& text) {
        return writer.result(
            2, 8, {{"platform_id", own}, {"friend_id", "id-b"}, {"content", text}, {"platform_type", 1}});
    }
    // Reads bob's board. A friend's id leaves only that friend's letters, and a time continues
    // after the letter that bears it.
    static Value letters(Captain& reader, const JsonText& friendID = {}, const JsonText& time = {}) {
        return reader.ask(2, 7,
                          {{"platform_type", 1},
                           {"platform_id", "id-b"},
                           {"friend_id", friendID},
                           {"read", true},
                           {"timestamp", time}})["list"];
    }
    static Value mails(Captain& captain) {
        return captain.ask(2, 12, {{"platform_type", 1}, {"role_id", captain.role}, {"read", true}})["list"];
    }
    // Asks for the present of a single mail. The list that returns holds what was granted, and is
    // empty if nothing was.
    static Value take(Captain& captain, const Value& record) {
        return captain.ask(2, 14,
                           {{"role_id", captain.role}, {"records", std::vector<JsonText>{record.toInt()}}})["list"];
    }
    static Value counts(Captain& captain) { return captain.ask(2, 3, {{"role_id", captain.role}}); }

    // A mail that a captain's game writes.
    static JsonText mail(const JsonText& from, const std::string& to, int32_t coins) {
        // With 0 coins the present stays empty. The sender can be empty too, or somebody else than
        // the captain who sends it.
        return {{"platform_type", 0},
                {"role_id1", from},
                {"role_id2", to},
                {"content", "mine"},
                {"present", coins ? JsonText{{"type", "coin"}, {"id", 0}, {"number", coins}} : JsonText()}};
    }

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(Mailbox, KeepsLettersByPages) {
    for (int32_t i = 0; i < 45; ++i) EXPECT_EQ(write(ann, "id-a", std::to_string(i)), 0);
    EXPECT_EQ(write(cat, "id-a", "in another's name"), -1);
    EXPECT_EQ(counts(bob)["num_leave_msg"].text(), "45");
    EXPECT_EQ(letters(cat).size(), 20u) << "anybody may read a board";
    EXPECT_EQ(counts(bob)["num_leave_msg"].text(), "45") << "but only its owner has read it then";

    std::vector<std::string> read;
    JsonText last;
    // 45 letters make two full pages of 20, one of 5 and an empty one.
    for (const size_t length : {20, 20, 5, 0}) {
        const Value page = letters(bob, {}, last);
        EXPECT_EQ(page.size(), length);
        for (const Value& letter : page.list()) read.push_back(letter["content"].text());
        // The time of the last letter on the page leads to the next page. The clock stood still
        // while all 45 were written, so these times must tell apart even letters of the same
        // moment.
        last = page[page.size() - 1]["ts"].text();
    }
    // The newest comes first: the first one read is "44" and the last "0".
    for (int32_t i = 0; i < 45; ++i) EXPECT_EQ(read[size_t(i)], std::to_string(44 - i));
    EXPECT_EQ(counts(bob)["num_leave_msg"].text(), "0");
    EXPECT_EQ(letters(bob, "id-a").size(), 20u);
    EXPECT_EQ(letters(bob, "id-b").size(), 0u) << "he wrote none";

    // These 15 and the 45 from before make 60, the most that one may write in a day.
    for (int32_t i = 45; i < 60; ++i) EXPECT_EQ(write(ann, "id-a", "more"), 0);
    EXPECT_EQ(write(ann, "id-a", "too much for a day"), -1);
    EXPECT_EQ(write(ann, "id-a", ""), -1);

    // Two letters that exist and one that doesn't. Ann may not delete from bob's board, though she
    // wrote them; bob gets back the two that were really there.
    const JsonText deletes{{"platform_id", "id-b"}, {"records", std::vector<JsonText>{1, 2, 999}}};
    EXPECT_EQ(ann.ask(2, 13, deletes)["result"].text(), "-1");
    EXPECT_EQ(bob.ask(2, 13, deletes)["records"].size(), 2u);
}

TEST_F(Mailbox, PaysAPresentToWhoeverOwnsItOnce) {
    mailTo(room.database, bob.number(), "A prize.", Value::Dict{{"type", "gold"}, {"id", "0"}, {"number", "50"}});
    EXPECT_EQ(counts(bob)["num_sys_msg"].text(), "1");
    const Value mail = mails(bob)[0];
    EXPECT_FALSE(mail.has("name")) << "the game has none";
    EXPECT_EQ(mail["present"]["number"].text(), "50");
    // Reading the mail was enough to take it off the count, though its present still waits.
    EXPECT_EQ(counts(bob)["total"].text(), "0");

    // Ann knows the number of the mail, but it isn't hers. Bob gets the present the first time
    // only.
    EXPECT_EQ(take(ann, mail["record"]).size(), 0u);
    EXPECT_EQ(take(bob, mail["record"]).size(), 1u);
    EXPECT_EQ(take(bob, mail["record"]).size(), 0u);
}

TEST_F(Mailbox, TakesPresentsFromOthersOnlyWhereTheyAreDue) {
    // Looks at the newest mail, which stands first. Without a present the number reads as 0.
    const auto present = [&] { return mails(bob)[0]["present"]["number"].toInt(); };
    const int32_t giver = ann.number(), taker = bob.number();
    const Value most = Value::Dict{{"type", "coin"}, {"id", "0"}, {"number", "100"}};

    // Nothing allows ann a present yet, so her mail arrives without the 500 coins.
    ann.ask(2, 18, mail({}, bob.role, 500));
    EXPECT_EQ(mails(bob)[0]["name"].text(), "Ann") << "no sender named, no mail of the game";
    EXPECT_EQ(present(), 0);
    cat.ask(2, 18, mail(ann.role, bob.role, 0));
    EXPECT_EQ(mails(bob).size(), 1u) << "neither sender nor receiver";

    // Leave for one present of at most 100 within a minute. The 500 asked for shrink to 100, and
    // the leave is then used up.
    allowPresent(room.database, giver, taker, most, Clock::seconds() + 60);
    ann.ask(2, 18, mail(ann.role, bob.role, 500));
    EXPECT_EQ(present(), 100);
    ann.ask(2, 18, mail(ann.role, bob.role, 500));
    EXPECT_EQ(present(), 0) << "a second time";

    allowPresent(room.database, giver, taker, most, Clock::seconds() + 6000);
    // Brings the deadline forward from 6000 seconds to 60, so a present after 61 comes too late.
    endAllowedPresents(room.database, giver, taker, Clock::seconds() + 60);
    pass(61);
    ann.ask(2, 18, mail(ann.role, bob.role, 50));
    EXPECT_EQ(present(), 0) << "too late";

    // His own game rules over what is his.
    bob.ask(2, 18, mail(ann.role, bob.role, 7));
    EXPECT_EQ(present(), 7);
}

TEST_F(Mailbox, IsNeverTooFullForAPresent) {
    const Value biscuit = Value::Dict{{"type", "goods"}, {"id", "1001"}, {"number", "1"}};
    // The oldest mail, but one with a present that hasn't been taken.
    mailTo(room.database, bob.number(), "first", Value::Dict{{"type", "gold"}, {"number", "1"}});
    for (int32_t i = 0; i < 510; ++i) mailTo(room.database, bob.number(), std::to_string(i));
    // Of the 511 mails, 500 are kept. The oldest without a present make room, and so the first one
    // stays.
    EXPECT_EQ(room.database.value("SELECT count(*) FROM mail").toInt(), 500);
    EXPECT_EQ(room.database.value("SELECT count(*) FROM mail WHERE content = 'first'").toInt(), 1);
    EXPECT_EQ(mails(bob)[0]["content"].text(), "509");
    // Presents from captains have a limit of their own. If they shared one with the rest, these
    // 510 would push out the first mail.
    for (int32_t i = 0; i < 510; ++i)
        post(room.database, bob.number(), {.kind = MailKind::Present, .sender = cat.number(), .award = biscuit});
    EXPECT_EQ(room.database.value("SELECT count(*) FROM mail WHERE kind = 2").toInt(), 500);
    EXPECT_EQ(room.database.value("SELECT count(*) FROM mail WHERE content = 'first'").toInt(), 1)
        << "others' presents don't push it out";

    // The 61st mail to the same captain is not kept.
    for (int32_t i = 0; i < 61; ++i) ann.ask(2, 18, mail(ann.role, cat.role, 0));
    EXPECT_EQ(room.database.value("SELECT count(*) FROM mail WHERE role = ?", {cat.number()}).toInt(), 60);
}

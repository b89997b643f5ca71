/*
 * Checks what the server's other parts stand on: who may speak for whom, the size of records,
 * transactions, tables that change, counts, periods and the texts of players. Messages go straight
 * to the server's code through a Captain, and helpers are called on the room's database. The clock
 * stands still until a test moves it, so limits can be tried to the second.
 */
#include <filesystem>

#include "platform/server/Calendar.h"
#include "platform/server/Mail.h"
#include "platform/server/PlayerTexts.h"
#include "tests/server/Harbour.h"

using engine::Clock;
using engine::Value;

namespace {

// The role is given apart from the captain, so that one can send a record in another's name.
JsonText upload(const Captain& captain, const JsonText& role) {
    return {{"SaveCount", 3}, {"Gold", 7}, {"RoleID", role}, {"udid", captain.role}};
}

} // namespace

TEST_F(Harbour, HearsEachCaptainOnlyForHimself) {
    Captain ann = captain("ann"), bob = captain("bob");
    EXPECT_EQ(ann.result(10, 6, upload(ann, ann.role)), 0);
    // The role counts as his whether it comes as a text or as a number.
    EXPECT_EQ(ann.result(10, 6, upload(ann, ann.number())), 0);
    for (const JsonText& another : {JsonText(ann.role), JsonText(ann.number()), JsonText(0), JsonText("")})
        EXPECT_EQ(bob.result(10, 6, upload(bob, another)), -1) << another.text();
    EXPECT_EQ(bob.ask(10, 7, {{"udid", "bob"}})["Reset"].toInt(), 1) << "nothing of his was stored";

    // A visitor who has never logged in. Captain can't play him, since it logs in when it is
    // built, so the message is put together by hand.
    Visitor stranger(room);
    const std::string body = upload(ann, ann.role).text();
    const std::string frame = MessageFrame::pack(10, 6, body);
    // The view points into frame, which has to live until the call is over.
    EXPECT_EQ(answerMessage(stranger, {10, 6, std::string_view(frame).substr(MessageFrame::headerLength)}),
              MessageFrame::pack(10, 6, refused().text()));
}

TEST_F(Harbour, TakesNoMoreThanItCanSendBack) {
    Captain ann = captain("ann");
    // Fills up with x so that the whole text has exactly this length; the 2 are the closing quote
    // and brace.
    const auto record = [&](size_t length) {
        const std::string start = R"({"RoleID":")" + ann.role + R"(","City":")";
        return JsonText::written(start + std::string(length - start.size() - 2, 'x') + R"("})");
    };
    // This would fit into a message on its way in, but the answer that brings it back holds more
    // than the record. With 32 bytes less there is room enough.
    EXPECT_EQ(ann.result(10, 6, record(MessageFrame::longestText)), -1);
    EXPECT_EQ(ann.result(10, 6, record(MessageFrame::longestText - 32)), 0);
    // Gives the stored record the longest positive number for its gold, and it must still go out
    // whole.
    ann.ask(10, 8, {{"role_id", ann.number()}, {"gold", INT32_MAX}});
    EXPECT_GT(ann.ask(10, 7, {{"udid", "ann"}})["City"].text().size(), 500'000u);
    // Everything but a record is short.
    EXPECT_EQ(ann.result(1, 4, record(5000)), -1);
}

TEST_F(Harbour, KeepsAllOrNothing) {
    {
        // Never committed, so the end of the block takes back both the mail and the account.
        Database::Transaction unfinished(room.database);
        mailTo(room.database, 1, "lost");
        room.database.run("INSERT INTO account (role) VALUES (5)");
    }
    // Nobody logs in during this test, so a role found here could only come from the transaction.
    EXPECT_TRUE(room.database.value("SELECT role FROM account").isNone());
}

TEST_F(Harbour, ReadsItsTablesAgainWhenSomebodyHasEditedThem) {
    const std::string path = folder.path + "tables.plist";
    const auto write = [&](const std::string& text) {
        folder.write("tables.plist", "<plist version=\"1.0\">" + text + "</plist>");
        // Each writing gets a file time one second after the last. Writings in quick succession
        // could otherwise bear the same time, and the change would go unseen.
        static auto time = std::filesystem::file_time_type::clock::now();
        std::filesystem::last_write_time(path, time += std::chrono::seconds(1));
    };
    const std::string start = "<dict><key>Setting</key><array><dict><key>ID</key><string>share_content</string>"
                              "<key>Value</key><string>",
                      end = "</string></dict></array></dict>";
    write(start + "Ahoy" + end);
    // A room of its own, as the fixture's reads the built tables, which a test may not edit.
    Backroom edited{Database(folder.path + "other.sqlite"), ServerTables(path)};
    Captain ann(edited, "ann");
    EXPECT_EQ(ann.ask(1, 4)["share_content"].text(), "Ahoy");
    write(start + "Belay" + end);
    pass(1);
    EXPECT_EQ(ann.ask(1, 4)["share_content"].text(), "Belay");
    write("<dict>half");
    pass(1);
    EXPECT_EQ(ann.ask(1, 4)["share_content"].text(), "Belay") << "what can't be read changes nothing";
}

TEST_F(Harbour, CountsByTheDayAndByTheSecond) {
    Database& database = room.database;
    // The last number is the limit for a day: two calls are granted and the third is not.
    EXPECT_TRUE(countOnce(database, 1, "letter", 2));
    EXPECT_TRUE(countOnce(database, 1, "letter", 2));
    EXPECT_FALSE(countOnce(database, 1, "letter", 2));
    EXPECT_TRUE(countOnce(database, 2, "letter", 2)) << "another captain";
    EXPECT_EQ(countedToday(database, 1, "letter"), 2);
    pass(day);
    EXPECT_EQ(countedToday(database, 1, "letter"), 0);
    EXPECT_TRUE(countOnce(database, 1, "letter", 2));

    // The first call has nothing to wait for. The refused one after 4 seconds doesn't start the
    // wait again, or the call a second later would be refused too.
    EXPECT_TRUE(hasWaited(database, 1, "line", 5));
    pass(4);
    EXPECT_FALSE(hasWaited(database, 1, "line", 5));
    pass(1);
    EXPECT_TRUE(hasWaited(database, 1, "line", 5));
}

TEST_F(Harbour, FindsThePeriodThatRunsOrComesNext) {
    constexpr int64_t hour = 3600;
    const int64_t noon = Clock::seconds(); // of a Wednesday, the 15th of November
    // Begin and end are counted from noon. A period that ends at noon is already over, so 10 to 12
    // gives tomorrow's, 22 to 24 hours ahead. Days are digits with 3 for Wednesday, so 5 is two
    // days off. The month runs from midnight of the 1st, 14 days and 12 hours back, to midnight of
    // the next 1st.
    const struct {
        const char *days, *from, *to;
        int64_t begin, end;
    } cases[] = {
        {"0123456", "10", "13", -2 * hour, hour},
        {"0123456", "10", "12", 22 * hour, day}, // just over
        {"0123456", "0", "24", -12 * hour, 12 * hour},
        {"5", "18", "22", 2 * day + 6 * hour, 2 * day + 10 * hour},
        {"3", "8", "9", 7 * day - 4 * hour, 7 * day - 3 * hour}, // today's is over
        {"month", "", "", -14 * day - 12 * hour, 15 * day + 12 * hour},
    };
    for (const auto& c : cases) {
        const Value row = Value::Dict{{"Days", c.days}, {"HourFrom", c.from}, {"HourTo", c.to}};
        const Period period = periodOf(row, noon);
        EXPECT_EQ(period.begin - noon, c.begin) << c.days << " from " << c.from << " to " << c.to;
        EXPECT_EQ(period.end - noon, c.end) << c.days << " from " << c.from << " to " << c.to;
    }
}

TEST(PlayerTexts, AreCutAndCantBreakWhatShowsThem) {
    // The line break becomes a space, and the opening bracket a lookalike, so that the game sees
    // no markup. The closing one does no harm alone.
    EXPECT_EQ(playerName("Ann\n<sprite=gold>"), "Ann ‹sprite=gold>");
    EXPECT_EQ(playerName(std::string(30, 'x')), std::string(24, 'x'));
    // The limit counts characters and not bytes: five letters, two spaces for the control
    // characters and the sign for a broken byte make eight, and the exclamation mark falls off.
    EXPECT_EQ(oneLine("höher\t\x7F\xFF!", 8), "höher  \uFFFD");
    // A mail may have several lines, so it keeps its line feeds.
    EXPECT_EQ(mailText("a\nb\rc"), "a\nb c");
}

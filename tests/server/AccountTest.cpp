/*
 * Plays captains against the server and checks their numbers, platform ids, saved records and
 * purchases. A request is a message class, a command and a JSON body: ask() gives the answer's
 * body, result() its result code and hear() the frames that came back. Calling captain() twice
 * with one name reaches the same account, which the tests use to come back later. Several of them
 * send one captain's data over another's connection and expect a refusal or no effect.
 */
#include "tests/server/Harbour.h"

using engine::Value;

namespace {

// The body of an upload (10, 6). Reset and udid are in it to show that a download leaves them out,
// and Fleet is JSON held in a string, which must come back as the same string.
JsonText record(const Captain& captain) {
    return {{"Reset", true},          {"SaveCount", 3},   {"Gold", 7},
            {"RoleID", captain.role}, {"udid", "secret"}, {"Fleet", R"({"Sailor":3})"}};
}

// The one udid serves as device id too. Without a platformID the request rests on the device
// alone.
Value download(Captain& captain, const std::string& udid, const JsonText& platformID = {}) {
    return captain.ask(10, 7, {{"udid", udid}, {"deviceid", udid}, {"platform_id", platformID}});
}

} // namespace

TEST_F(Harbour, WelcomesANewCaptainOnce) {
    // Takes the captain by value so that a temporary can be passed; each call below thus logs in
    // afresh, and the second finds no welcome gold left.
    const auto gold = [](Captain captain) { return captain.ask(1, 7, {{"role_id", captain.role}}); };
    const Value welcome = gold(captain("ann"));
    EXPECT_GT(welcome["golds"].toInt(), 0);
    EXPECT_FALSE(welcome["context"].text().empty());
    EXPECT_EQ(gold(captain("ann"))["golds"].text(), "0");
}

// His game lies on his device under that number.
TEST_F(Harbour, KnowsHisNumberWhenItHasForgottenAll) {
    const int32_t ann = captain("ann").number(), bob = captain("bob").number();
    const auto emptyRoom = [&](const char* file) {
        return Backroom{Database(folder.path + file), ServerTables(built("server-tables.plist"))};
    };
    Backroom fresh = emptyRoom("fresh.sqlite");
    // Bob comes first here, though Ann came first above. Equal numbers therefore show that a
    // number follows from the captain and not from the order of arrival.
    EXPECT_EQ(Captain(fresh, "bob").number(), bob);
    EXPECT_EQ(Captain(fresh, "ann").number(), ann);
    Backroom crowded = emptyRoom("crowded.sqlite");
    // Occupies Ann's number before she arrives, so she has to get the next one.
    crowded.database.run("INSERT INTO account (role) VALUES (?)", {ann});
    EXPECT_EQ(Captain(crowded, "ann").number(), ann + 1) << "another has it";
}

TEST_F(Harbour, GivesEachPlatformIDToOneCaptain) {
    Captain ann = captain("ann"), bob = captain("bob");
    // A binding that is accepted brings one frame, and a refused one is met with silence, so the
    // count of frames tells them apart.
    const auto bind = [](Captain& captain, const char* id) {
        return captain.hear(1, 6, {{"platform_type", 1}, {"platform_id", id}}).size();
    };
    const auto name = [](Captain& captain, const char* id) {
        return captain.ask(1, 2, {{"role_id", captain.role}, {"platform_id", id}, {"platform_name", "Ann <b>"}});
    };
    EXPECT_EQ(bind(ann, "id-a"), 1u);
    EXPECT_EQ(bind(ann, "id-a"), 1u) << "again";
    EXPECT_EQ(bind(bob, "id-a"), 0u) << "hers";
    EXPECT_EQ(bind(bob, ""), 0u);
    EXPECT_EQ(bind(bob, "acquaintance-1"), 0u) << "another's";
    EXPECT_EQ(name(bob, "id-a")["result"].text(), "-1");
    EXPECT_EQ(name(ann, "id-a")["award_type"].text(), "gold");
    EXPECT_FALSE(name(ann, "id-a").has("award_type")) << "the second time";

    // Logging out brings no answer. It ends Ann's own use of the id, yet the id stays reserved for
    // her, so Bob still can't bind it.
    EXPECT_TRUE(ann.hear(1, 8, {{"platform_type", 1}, {"role_id", ann.role}}).empty());
    EXPECT_EQ(bind(bob, "id-a"), 0u) << "her friends still know it";
    EXPECT_EQ(name(ann, "id-a")["result"].text(), "-1") << "she has logged out";
    // Friends see the name with its "<" replaced by a similar character, so it can't open a tag
    // where the name is shown.
    EXPECT_EQ(bob.ask(2, 22)["list"][0]["name"].text(), "Ann ‹b>");
    EXPECT_FALSE(captain("ann").ask(1, 1, {{"deviceid", "ann"}, {"UDID", "ann"}}).has("platform_id"));
}

TEST_F(Harbour, GivesTheRecordBackAsItWas) {
    Captain ann = captain("ann"), bob = captain("bob");
    ann.bind("id-a");
    const JsonText asked{{"role_id", ann.role}};
    // Before the first upload a lookup answers 1 and a download tells the game to reset, but a
    // download that names a platform id is refused with -3.
    EXPECT_EQ(ann.result(10, 3, asked), 1) << "nothing is there yet";
    EXPECT_EQ(download(ann, "ann")["Reset"].toInt(), 1);
    EXPECT_EQ(download(ann, "ann", "id-a")["result"].text(), "-3") << "nothing can take his game's place";
    EXPECT_EQ(ann.result(10, 6, record(ann)), 0);
    EXPECT_EQ(ann.ask(10, 4, asked)["timestamp"].toInt64(), engine::Clock::seconds());

    // Gold alone, while the ships of that moment are not here yet.
    ann.ask(10, 8, {{"role_id", ann.number()}, {"gold", 40}, {"PlayerInfo", "{}"}});
    // Bob reports zero gold under Ann's number. Had it counted, Gold below would be 0 and not 40.
    bob.ask(10, 8, {{"role_id", ann.number()}, {"gold", 0}, {"PlayerInfo", "{}"}});
    // Numbers come back as text. Gold is the 40 reported alone, not the 7 uploaded with the
    // record, while SaveCount and Fleet stay as uploaded.
    const Value expected = Value::Dict{
        {"SaveCount", "3"}, {"Gold", "40"}, {"RoleID", ann.role}, {"result", "0"}, {"Fleet", R"({"Sailor":3})"}};
    EXPECT_EQ(download(ann, "ann"), expected) << "without the secret and the upload's own marks";
    EXPECT_EQ(download(ann, "ann", "id-a"), expected);
    EXPECT_EQ(download(bob, "bob", "id-a")["result"].text(), "-1") << "an id proves nothing";
}

// He plays on another device, and has left this one open.
TEST_F(Harbour, KeepsTheNewerRecord) {
    Captain ann = captain("ann");
    const auto upload = [&](int32_t count, int32_t gold) {
        return ann.result(10, 6, {{"RoleID", ann.role}, {"SaveCount", count}, {"Gold", gold}});
    };
    // SaveCount decides which record is newer: after 30, a 29 is refused with -2 and the gold
    // stays 900, but another 30 is accepted, since only a lower count is older.
    EXPECT_EQ(upload(30, 900), 0);
    EXPECT_EQ(upload(29, 1), -2);
    EXPECT_EQ(download(ann, "ann")["Gold"].toInt(), 900);
    EXPECT_EQ(upload(30, 901), 0) << "the same game goes on";
    EXPECT_EQ(ann.ask(1, 1, {{"deviceid", "ann"}, {"UDID", "ann"}})["save_count"].toInt(), 30);
}

TEST_F(Harbour, RefusesWhatWouldKeepOthersWaiting) {
    Captain ann = captain("ann");
    const auto upload = [&](size_t things) {
        std::string fleet = "[";
        // Each turn adds an empty object and a comma, and the last object closes the list without
        // one: two things give [{},{},{}]. So 170,000 things make a text of about 510,000
        // characters, against 27,000 for the upload that is accepted.
        for (size_t i = 0; i < things; ++i) fleet += "{},";
        return ann.result(10, 6, {{"RoleID", ann.role}, {"Fleet", JsonText::written(fleet + "{}]")}});
    };
    EXPECT_EQ(upload(9'000), 0);
    EXPECT_EQ(upload(170'000), -1);
}

TEST_F(Harbour, TellsWhatTheGameDoesNotAskFor) {
    Captain ann = captain("ann");
    const JsonText enters{{"roleid", ann.number()}};
    // Entering brings more than the answer: the first frame is message 17, 1, which the game
    // hasn't asked for.
    const auto frames = ann.hear(17, 4, enters);
    ASSERT_GE(frames.size(), 2u);
    EXPECT_EQ(frames[0].messageClass * 100 + frames[0].command, 1701);

    // Enters again to read the count of the day. Only gettype 1 raises it, and the next day starts
    // from 0.
    const auto coinsTaken = [&] { return ann.ask(17, 4, enters)["vip_coin"].toInt(); };
    EXPECT_EQ(coinsTaken(), 0);
    ann.ask(17, 5, {{"roleid", ann.number()}, {"gettype", 2}});
    EXPECT_EQ(coinsTaken(), 0) << "a free box is no coin";
    ann.ask(17, 5, {{"roleid", ann.number()}, {"gettype", 1}});
    EXPECT_EQ(coinsTaken(), 1);
    pass(day);
    EXPECT_EQ(coinsTaken(), 0);
}

TEST_F(Harbour, CountsEachPurchaseOnce) {
    Captain ann = captain("ann");
    // Order 1 counts once although it comes twice, and a purchase without an order id isn't
    // counted, so the sum is 50 + 50.
    for (const char* order : {"1", "1", "2", ""})
        ann.ask(9, 2, {{"role_id", ann.role}, {"money", 4.99}, {"gold", 50}, {"transaction_id", order}});
    EXPECT_EQ(room.database.value("SELECT sum(gold) FROM purchase").toInt(), 100);
}

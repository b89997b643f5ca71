/*
 * Checks what captains can do for each other as friends: visits, presents, requests and
 * invitations. Friends are addressed by platform id, so the fixture binds one to each captain
 * before a test begins. Presents and requests follow one path: one captain sends, the other
 * fetches a list, and he answers with the record numbers from that list. A record serves once, so
 * the tests send the same numbers again, or from the wrong captain, and expect nothing.
 */
#include "foundation/TextTools.h"
#include "tests/server/Harbour.h"

using engine::Value;
using testing::ElementsAre;

namespace {

// Collects one member of each entry, in the order of the list, so that a whole column can be
// compared at once.
std::vector<std::string> all(const Value& list, std::string_view member) {
    std::vector<std::string> texts;
    for (const Value& entry : list.list()) texts.push_back(entry[member].text());
    return texts;
}

class Friends : public Harbour {
protected:
    Friends() {
        // The names given here are the ones that friends see, which is why the tests expect "Bob"
        // and not "bob".
        ann.bind("id-a", "Ann");
        bob.bind("id-b", "Bob");
        cat.bind("id-c", "Cat");
    }

    // A message about one thing of the counter.
    static JsonText gift(const char* own, const char* to, int32_t thing = 1) {
        // The same body gives a present (2, 5) or asks for one (2, 6). The friend goes into a list
        // although there is only one.
        return {{"platform_type", 1},
                {"platform_id", own},
                {"present_record", thing},
                {"friends_id", std::vector<JsonText>{to}}};
    }
    // Answers a fetched list by its record numbers. The sender's id is passed separately, so a
    // test can pair one captain's list with another's id.
    static JsonText records(const char* own, const Value& list) {
        JsonText ids = std::vector<JsonText>();
        for (const Value& entry : list.list()) ids.add(entry["record"].toInt());
        return {{"platform_type", 1}, {"platform_id", own}, {"records", ids}, {"accept", true}};
    }

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(Friends, KnowWhoPlaysAndWhoCouldBeAsked) {
    const Value known = ann.ask(2, 22)["list"];
    ASSERT_EQ(known.size(), 7u);
    EXPECT_EQ(known[0]["name"].text(), "Bob");

    // Hands the whole list back to the server, which has to pick out those who play: only Bob and
    // Cat of the seven.
    std::vector<JsonText> listed;
    for (const Value& one : known.list())
        listed.push_back({{"id", one["id"].text()}, {"name", one["name"].text()}});
    const JsonText asks{
        {"platform_type", 1}, {"platform_id", "id-a"}, {"role_id", ann.role}, {"friends_id", listed}};
    EXPECT_THAT(all(ann.ask(2, 11, asks)["friends_list"], "role_id"), ElementsAre(bob.role, cat.role));

    // The last of the list doesn't play yet, so he can be invited.
    const std::string acquaintance = known[6]["id"].text();
    const auto invite = [&](const std::string& id) {
        return ann.result(2, 19, {{"role_id", ann.role}, {"platform_id", id}});
    };
    // The results tell the cases apart: -2 for a friend who already plays, 0 for one who may be
    // invited and -3 for one already invited.
    EXPECT_EQ(invite("id-b"), -2);
    EXPECT_EQ(invite(acquaintance), 0);
    // Reports the invitation as sent. Only after this does the same id answer -3 and appear among
    // the invited.
    ann.ask(2, 20, {{"role_id", ann.role}, {"platform_id", acquaintance}});
    EXPECT_EQ(invite(acquaintance), -3);
    EXPECT_THAT(all(ann.ask(2, 11, asks)["invitee_id_list"], "id"), ElementsAre(acquaintance));
}

TEST_F(Friends, ShowTheirFleets) {
    // The place says where the ship stands in the fleet; -1 is a ship outside it.
    const auto ship = [](int32_t id, int32_t place) {
        return JsonText{{"ID", id}, {"IndexInFleet", place}, {"ForgeLevel", 2}, {"AppendAttrib", {{"Attack", 30}}}};
    };
    const JsonText officers = std::vector<JsonText>{{{"ID", 5}, {"IsFleetAdjutant", 0}},
                                                    {{"ID", 6}, {"IsFleetAdjutant", 1}, {"SkillID1", 1002}}};
    // Of these four only the second and third are shown to a visitor. The first has no place in
    // the fleet, and ship 9 is left out although it has one.
    const JsonText ships = std::vector<JsonText>{ship(111001, -1), ship(121002, 0), ship(131003, 2), ship(9, 3)};
    bob.ask(10, 6,
            {{"RoleID", bob.role},
             {"honor_id", 1002},
             {"PlayerInfo", R"({"vip":3})"},
             {"PlayerShip", ships.text()},
             {"Adjutant", officers.text()},
             {"Treasure", R"([{"ID":4,"Count":2}])"}});

    const JsonText asks{{"platform_type", 1}, {"role_id", ann.role}, {"friend_id", "id-b"}};
    const Value visit = ann.ask(2, 1, asks);
    const Value& shown = visit["visit_friend"];
    EXPECT_EQ(shown["honor_id"].text(), "1002");
    EXPECT_THAT(all(shown["ships"], "ID"), ElementsAre("121002", "131003"));
    EXPECT_EQ(shown["ships"][0]["AppendAttrib"]["Attack"].text(), "30");
    // Of the two officers, 6 is the one marked as adjutant, so he is shown and 5 isn't.
    EXPECT_EQ(shown["adjutant"]["ID"].text(), "6");
    EXPECT_EQ(shown["treasures"][0]["ID"].text(), "4");
    EXPECT_TRUE(visit.has("visit_award"));
    // The visit itself still succeeds; only the award is missing the second time.
    EXPECT_FALSE(ann.ask(2, 1, asks).has("visit_award")) << "once a day";
    EXPECT_EQ(ann.result(2, 1, {{"role_id", ann.role}, {"friend_id", "nobody"}}), 1);

    // Asks for several friends at once. Cat has uploaded nothing and "nobody" is unknown, so both
    // are passed over without spoiling the answer for Bob.
    const Value sea = ann.ask(2, 2, {{"friends_id", std::vector<JsonText>{"id-c", "id-b", "nobody"}}})["friends"];
    EXPECT_THAT(all(sea, "friend_id"), ElementsAre("id-b")) << "the others have no ships";
    EXPECT_EQ(sea[0]["vip"].text(), "3");
    EXPECT_EQ(sea[0]["adjutant"]["SKillID1"].text(), "1002");
}

TEST_F(Friends, GiveAndTakePresentsOnce) {
    EXPECT_EQ(ann.ask(2, 4)["presents"].size(), 3u);
    const struct {
        const char* name;
        // A reference, so that each case speaks over the fixture's own connection.
        Captain& giver;
        JsonText body;
        int32_t result;
    } cases[] = {
        {"a present", ann, gift("id-a", "id-b"), 0},
        {"a second one today", ann, gift("id-a", "id-b", 2), 1},
        {"to another friend", ann, gift("id-a", "id-c"), 0},
        {"to herself", ann, gift("id-a", "id-a"), 2},
        {"to nobody", ann, gift("id-a", "id-x"), 2},
        {"what is not on the counter", cat, gift("id-c", "id-b", 99), 2},
        {"in another's name", cat, gift("id-a", "id-b"), -1},
    };
    for (const auto& c : cases) {
        const Value answer = c.giver.ask(2, 5, c.body);
        EXPECT_EQ(answer["result"].toInt(), c.result) << c.name;
        // The answer holds the result and nothing else, whether the present is accepted or
        // refused.
        EXPECT_EQ(answer.size(), 1u) << c.name;
    }
    // The flag tells Ann's game that she has given Bob his present for today.
    EXPECT_EQ(ann.ask(2, 1, {{"role_id", ann.role}, {"friend_id", "id-b"}})["present_flag"].text(), "1");

    const Value page = bob.ask(2, 9, {{"platform_type", 1}, {"platform_id", "id-b"}});
    // Only the first case reached Bob, so one present is waiting.
    ASSERT_EQ(page["list"].size(), 1u);
    EXPECT_EQ(page["list"][0]["name"].text(), "Ann");
    // The entry names its present by id, and the table sent on the same page says what that is.
    EXPECT_EQ(page["presents"][page["list"][0]["present_id"].text()]["type"].text(), "prop");

    // Built once and sent several times below, so that each refusal is due to the sender or to an
    // earlier taking, not to other numbers.
    const JsonText takes = records("id-b", page["list"]);
    EXPECT_EQ(cat.ask(2, 15, takes)["list"].size(), 0u) << "in another's name";
    EXPECT_EQ(cat.ask(2, 15, records("id-c", page["list"]))["list"].size(), 0u) << "another's present";
    // From a second connection too.
    Captain again = captain("bob");
    EXPECT_EQ(again.ask(2, 15, takes)["list"].size(), 1u);
    EXPECT_EQ(bob.ask(2, 15, takes)["list"].size(), 0u) << "taken already";
}

TEST_F(Friends, GrantWhatTheyAreAskedFor) {
    const JsonText ofBob{{"platform_type", 1}, {"platform_id", "id-b"}},
        ofAnn{{"platform_type", 1}, {"platform_id", "id-a"}};
    EXPECT_EQ(ann.result(2, 6, gift("id-a", "id-b", 3)), 0);
    // A friend can be asked for a present once a day, as with giving.
    EXPECT_EQ(ann.result(2, 6, gift("id-a", "id-b", 3)), 1);
    const Value request = bob.ask(2, 10, ofBob)["list"];
    ASSERT_EQ(request.size(), 1u);
    // Without "back" an entry is a request still to be granted. With it, the entry is a granted
    // one on its way back to the captain who asked.
    EXPECT_FALSE(request[0].has("back"));

    // Granting sends the record back to Ann, so Bob's second try with the same number grants
    // nothing.
    EXPECT_EQ(bob.ask(2, 16, records("id-b", request))["records"].size(), 1u);
    EXPECT_EQ(bob.ask(2, 16, records("id-b", request))["records"].size(), 0u) << "granted already";
    const Value granted = ann.ask(2, 10, ofAnn)["list"];
    ASSERT_EQ(granted.size(), 1u);
    EXPECT_EQ(granted[0]["back"].text(), "1");
    // Ann can't grant her own returned record. She has to collect it with 2, 17, which pays the
    // 30.
    EXPECT_EQ(ann.ask(2, 16, records("id-a", granted))["records"].size(), 0u) << "that is no request any more";
    const Value paid = ann.ask(2, 17, records("id-a", granted))["list"];
    ASSERT_EQ(paid.size(), 1u);
    EXPECT_EQ(paid[0]["number"].text(), "30");

    // Who throws a request away gets nothing for it.
    ann.ask(2, 6, gift("id-a", "id-c"));
    const Value unwanted = cat.ask(2, 10, {{"platform_id", "id-c"}})["list"];
    // For a request that was never granted the same command only discards it, and Cat gets no
    // award.
    EXPECT_EQ(cat.ask(2, 17, records("id-c", unwanted))["list"].size(), 0u);
}

TEST_F(Friends, UseOneInvitationCode) {
    const auto login = [](const char* name) { return JsonText{{"deviceid", name}, {"UDID", name}}; };
    // Ann's login tells both her invitation code and the awards that can be drawn, which the next
    // step sends back.
    const Value told = ann.ask(1, 1, login("ann"));
    const std::string code = told["invitationcode"].text();
    EXPECT_EQ(code.size(), 5u);
    EXPECT_EQ(bob.ask(1, 1, login("bob"))["usedinvitationcode"].text(), "0");

    const auto use = [&](Captain& captain, const std::string& code) {
        // Puts a forged award of a million gold in front of those the server offered. It must not
        // be paid, so each award below has to stay under a million.
        JsonText drawn = std::vector<JsonText>{{{"type", "gold"}, {"num", 1'000'000}, {"itemid", 0}}};
        for (const Value& one : told["list"].list()) drawn.add(JsonText::picked(one, "type$ num itemid"));
        return captain.ask(2, 21, {{"RoleID", captain.role}, {"invitationcode", code}, {"list", drawn}});
    };
    // The refusals are tried first, because the first success uses up Bob's only invitation.
    EXPECT_EQ(use(bob, "?????")["result"].text(), "-1");
    EXPECT_EQ(use(ann, code)["result"].text(), "-3") << "her own";
    // A code typed in small letters is accepted as well.
    const Value awards = use(bob, StringLower(code))["list"];
    EXPECT_EQ(awards.size(), 3u);
    for (const Value& award : awards.list()) EXPECT_LT(award["num"].toInt(), 1'000'000);
    // The code itself is right, but Bob has used one already, which gives -2 and not the -1 of an
    // unknown code.
    EXPECT_EQ(use(bob, code)["result"].text(), "-2");
    EXPECT_EQ(bob.ask(1, 1, login("bob"))["usedinvitationcode"].text(), "1");
}

/*
 * Plays three captains against the server's mine islands by sending messages of class 15 and
 * reading what comes back. A visit or a raid is opened by a question (goes, robs), its outcome
 * follows in a report that gets no answer, and seenBy and state then show what the island and the
 * captain's own record have become. A report counts only after the matching question, so the tests
 * also send reports out of turn and expect nothing to change. pass() shifts the clock between the
 * steps, since protection, unfinished fights and gifts all run out with time.
 */
#include "tests/server/Harbour.h"

using engine::Clock;
using engine::Value;

namespace {

constexpr int32_t island = 42;

class MineIslands : public Harbour {
protected:
    // Compared with the number under "status": free is 0, foughtOver 3, so isProtected becomes 4
    // and held 5. foughtOver is also the plain refusal, given to a captain who holds an island
    // already or comes too often in a day.
    enum Status { free, foughtOver = 3, isProtected, held };

    // A message about the island, in the name of its sender under each of the names that they use.
    static JsonText about(const JsonText& sender, int32_t number = island) {
        // The "junk" in the adjutant is there to be dropped: a test below looks for it in what
        // another captain is shown.
        return {{"minetype", 1},
                {"mineid", number},
                {"platformtype", 1},
                {"challengeroleid", sender},
                {"grabberroleid", sender},
                {"roleid", sender},
                {"begrabbedtotaltime", 600},
                {"honor_id", 1002},
                {"adjutant", R"({"id":12315,"lv":9,"junk":"x"})"},
                {"playership", R"([{"id":121002,"forgeLevel":2,"appendattrib":{"attack":30}}])"}};
    }
    // Asking is an act in itself: on a free island it starts the captain's fight, and others then
    // see foughtOver. To look without touching anything, use seenBy.
    static Value goes(Captain& captain, int32_t number = island) {
        return captain.ask(15, 3, about(captain.role, number))["mine"];
    }
    static Value robs(Captain& captain) { return captain.ask(15, 13, about(captain.role))["mine"]; }
    static void reports(Captain& captain, int32_t command, int32_t number = island) {
        EXPECT_TRUE(captain.hear(15, command, about(captain.role, number)).empty());
    }
    // Without the visit the victory wouldn't count, and without the 600 at the end the island
    // would still be protected, so that nobody could fight for it or rob it.
    void takes(Captain& captain) {
        goes(captain);
        reports(captain, won);
        pass(600);
    }
    static Value seenBy(Captain& captain) { return captain.ask(15, 7, about(captain.role))["mine"]; }
    static Value state(Captain& captain) {
        return captain.ask(15, 9, {{"roleid", captain.role}, {"fightInfoQueryType", 1}});
    }
    // In the order the tests meet them: 0 is nothing, 1 a fight that is still open, 3 an island
    // held, 2 one that was lost to another and not yet settled.
    static int32_t status(Captain& captain) { return state(captain)["rfstatus"].toInt(); }

    static constexpr int32_t won = 4, lost = 5, left = 6, settled = 8, notRobbed = 14, robbed = 15;

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(MineIslands, OpenAgainWhenTheClockIsSetRight) {
    pass(365 * day);
    takes(ann);
    goes(bob, island);
    goes(cat, island + 1);
    // Ann's conquest and the visits of bob and cat now lie a year in the future. Her island stays
    // held, but the visits must not bar anyone until that year has come round again.
    pass(-365 * day);
    EXPECT_EQ(seenBy(cat)["status"].toInt(), held);
    EXPECT_EQ(goes(bob, island + 1)["status"].toInt(), free);
}

TEST_F(MineIslands, FallToWhomeverWinsAFightThere) {
    reports(ann, won);
    EXPECT_EQ(seenBy(ann)["status"].toInt(), free) << "without a fight";
    EXPECT_EQ(goes(ann)["status"].toInt(), free);
    EXPECT_EQ(status(ann), 1);
    EXPECT_EQ(seenBy(ann)["status"].toInt(), free) << "her own fight keeps nobody away from it but others";
    EXPECT_EQ(seenBy(bob)["status"].toInt(), foughtOver);
    // Three reports that must not end ann's fight: one in her name from bob, one from bob who has
    // no fight of his own, and one from her about the wrong island.
    bob.ask(15, won, about(ann.role));
    reports(bob, won);
    reports(ann, won, island + 1);
    EXPECT_EQ(goes(bob)["status"].toInt(), foughtOver) << "she is there";
    EXPECT_FALSE(goes(bob).has("roleid"));

    reports(ann, won);
    EXPECT_EQ(status(ann), 3);
    const Value shown = seenBy(bob);
    EXPECT_EQ(shown["nickname"].text(), "ann");
    EXPECT_EQ(shown["status"].toInt(), isProtected);
    EXPECT_EQ(shown["adjutant"].text().find("junk"), std::string::npos);
    EXPECT_EQ(goes(bob)["status"].toInt(), isProtected);
    EXPECT_EQ(goes(ann, island + 1)["status"].toInt(), foughtOver) << "she holds one";

    // Now the protection is over, and the same question that was refused above starts bob's fight
    // and names the holder.
    pass(600);
    EXPECT_EQ(goes(bob)["roleid"].text(), ann.role);
    reports(bob, won);
    EXPECT_EQ(seenBy(ann)["nickname"].text(), "bob");
    EXPECT_EQ(status(ann), 2);
    EXPECT_EQ(state(ann)["rfbeconqueredtime"].toInt64(), Clock::seconds());
    reports(ann, settled);
    EXPECT_EQ(status(ann), 0);
    reports(ann, left);
    EXPECT_EQ(status(bob), 3) << "only he can leave it";
    // The holder is found by the sender, so a number that fits no island still frees the one he
    // has.
    constexpr int32_t unknown = -1;
    reports(bob, left, unknown);
    EXPECT_EQ(seenBy(ann)["status"].toInt(), free) << "an older record doesn't know which he has won";
}

TEST_F(MineIslands, WaitForNobodyWhoHasVanished) {
    goes(ann);
    // Her fight has no outcome yet, but by now it keeps nobody away. Bob's victory then stands,
    // and hers comes too late.
    pass(360);
    EXPECT_EQ(goes(bob)["status"].toInt(), free);
    reports(bob, won);
    reports(ann, won);
    EXPECT_EQ(seenBy(ann)["nickname"].text(), "bob") << "he was faster";

    goes(ann, 1);
    const Value told = captain("ann").ask(1, 1, {{"deviceid", "ann"}, {"UDID", "ann"}});
    EXPECT_EQ(told["RFStatus"].toInt(), 1) << "her game settles it at the next login";
    EXPECT_EQ(told["RFConst"]["occupyTimeLimit"].text(), "3600");
    EXPECT_EQ(told["commonres"].size(), 3u);
    reports(ann, lost, 1);
    EXPECT_EQ(status(ann), 0);
}

TEST_F(MineIslands, AreRobbedOnce) {
    EXPECT_EQ(robs(bob)["status"].toInt(), free) << "nobody to rob";
    takes(ann);
    EXPECT_EQ(robs(ann)["status"].toInt(), foughtOver) << "her own";
    reports(bob, robbed);
    EXPECT_EQ(seenBy(bob)["begrabbedcount"].toInt(), 0) << "without a fight";

    EXPECT_EQ(robs(bob)["roleid"].text(), ann.role);
    // Both flags in one string: "11" while the raid is on, for robber and robbed, and "00" when it
    // is over.
    EXPECT_EQ(state(bob)["rfgrabstatus"].text() + state(ann)["rfbegrabbedstatus"].text(), "11");
    EXPECT_EQ(goes(cat)["status"].toInt(), foughtOver);
    reports(bob, won);
    EXPECT_EQ(status(ann), 3) << "he came to rob, not to stay";
    pass(60);
    reports(bob, robbed);
    // The 600 is the begrabbedtotaltime that about() sends, not the 60 that have passed.
    EXPECT_EQ(state(ann)["rfbeGrabbedTotalTime"].toInt(), 600);
    EXPECT_EQ(state(bob)["rfgrabstatus"].text() + state(ann)["rfbegrabbedstatus"].text(), "00");
    EXPECT_EQ(robs(cat)["begrabbedcount"].toInt(), 1) << "her game sees why not";
    reports(cat, robbed);
    EXPECT_EQ(seenBy(cat)["begrabbedcount"].toInt(), 1);

    // A beginning that lies in the future is cut to the present, and it also clears the robbed
    // time.
    ann.ask(15, 12, {{"roleid", ann.role}, {"RFBeginOccupyTime", Clock::seconds() + 9999}});
    EXPECT_EQ(state(ann)["rfoccupytime"].toInt64(), Clock::seconds()) << "no time to come";
    EXPECT_EQ(state(ann)["rfbeGrabbedTotalTime"].toInt(), 0);
}

TEST_F(MineIslands, ShareTheirIncomeWithinLimits) {
    // Bob shares a present with ann, and the number is read from the first mail in her list. That
    // must be the newest, or the later calls would read an older present. 0 means that nothing was
    // granted.
    const auto present = [&](const char* type, int32_t id, int32_t number) {
        bob.ask(2, 18,
                {{"role_id1", bob.role},
                 {"role_id2", ann.role},
                 {"content", "shared"},
                 {"present", {{"type", type}, {"id", id}, {"number", number}}}});
        const Value mails = ann.ask(2, 12, {{"role_id", ann.role}});
        return mails["list"][0]["present"]["number"].toInt();
    };
    takes(ann);
    EXPECT_EQ(present("coin", -1, 9), 0) << "he has not fought";
    goes(bob);
    // The million is cut to 500 * 120 = 60,000.
    EXPECT_EQ(present("coin", -1, 1'000'000), 500 * 120);
    EXPECT_EQ(present("coin", -1, 9), 0) << "once";
    EXPECT_EQ(present("prop", 5004, 1), 0) << "that is not found there";
    reports(bob, lost);
    // At 60 after the lost fight a present still arrives, at 61 it doesn't. The coins given before
    // don't stand in the way of the props.
    pass(60);
    EXPECT_EQ(present("prop", 5002, 3), 3);
    pass(1);
    EXPECT_EQ(present("exp", -1, 3), 0) << "too late";

    for (int32_t i = 0; i < 70; ++i) goes(bob);
    EXPECT_EQ(goes(bob)["status"].toInt(), foughtOver) << "too often for a day";
}

TEST_F(MineIslands, CountTheDaysHours) {
    const auto total = [&] { return ann.ask(1, 1, {{"UDID", "ann"}})["RFOccupyTotalTime"].toInt(); };
    ann.ask(15, 11, {{"roleid", ann.role}, {"RFOccupyTotalTime", 1200}});
    // Bob's message about ann's total must leave it at 1200.
    bob.ask(15, 11, {{"roleid", ann.role}, {"RFOccupyTotalTime", 0}});
    EXPECT_EQ(total(), 1200);
    takes(ann);
    EXPECT_EQ(ann.ask(1, 1, {{"UDID", "ann"}})["RFOldOccupyTotalTime"].toInt(), 1200);
    pass(day);
    EXPECT_EQ(total(), 0);

    const Value all = bob.ask(15, 2, {{"minetype", 1}, {"platformtype", 1}})["minelist"];
    ASSERT_EQ(all.size(), 100u);
    // The list is indexed by the island's number, so entry 42 is the one that ann has taken. She
    // still holds it on the next day, though her total begins again at 0.
    EXPECT_EQ(all[island]["status"].toInt(), held);
    EXPECT_EQ(all[island + 1]["status"].toInt(), free);
    EXPECT_EQ(bob.ask(15, 2, {{"minetype", 3}})["result"].text(), "-1");
}

/*
 * Checks the rounds in which all captains wear down one boss: whose damage counts, how a round
 * ends by victory or by time, and how it is paid by mail. The fixture logs in three captains and
 * sets the clock inside a round. Payment waits a while after the end, because a fight already
 * begun may still be reported, so the tests first strike, then pass the end, and only then count
 * mails.
 */
#include "tests/server/Harbour.h"

using engine::Clock;
using engine::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Defence : public Harbour {
protected:
    // An hour into a round.
    Defence() {
        // The captains are declared below but already exist when this body runs, so Ann can ask
        // for the round. Its times are in seconds, and the clock is set in microseconds.
        const int64_t begin = activity()["begin_time"].toInt64();
        Clock::set((begin + 3600) * 1'000'000);
    }

    Value activity() { return ann.ask(21, 1)["list"][0]; }
    static void strikes(Captain& captain, int32_t damage) {
        // A captain's blows count only if some time lies between them. Without these ten seconds a
        // second blow would be ignored.
        pass(10);
        captain.ask(21, 2, {{"role_id", captain.number()}, {"damage", damage}, {"activity_id", 1}});
    }
    // Cat asks here, so the answer doesn't depend on who has struck.
    Value state() { return cat.ask(21, 3, {{"activity_id", 1}}); }
    Value boss() { return cat.ask(21, 6, {{"activity_id", 1}})["boss"]; }
    // Gives each entry as "rank name damage". The asker's own entry comes first and the ranking
    // follows, so a captain who has fought appears twice, and one who hasn't is shown with rank 0.
    static std::vector<std::string> heroes(Captain& captain) {
        const Value answer = captain.ask(21, 5, {{"activity_id", 1}, {"role_id", captain.number()}});
        std::vector<std::string> list;
        for (const Value& hero : answer["list"].list())
            list.push_back(hero["rank"].text() + " " + hero["name"].text() + " " + hero["damage"].text());
        return list;
    }
    static size_t mails(Captain& captain) { return captain.ask(2, 12, {{"role_id", captain.role}})["list"].size(); }
    static JsonText cheers(const Captain& captain) { return {{"activity_id", 1}, {"role_id", captain.number()}}; }

    Captain ann = captain("ann"), bob = captain("bob"), cat = captain("cat");
};

} // namespace

TEST_F(Defence, FellsTheBossTogether) {
    EXPECT_EQ(state()["opening"].text(), "1");
    EXPECT_THAT(heroes(cat), IsEmpty());
    strikes(ann, 5000);
    strikes(bob, 1'000'000);
    // Ten seconds have passed since Ann's first blow, so this one counts and the next, sent at
    // once, doesn't: 5000 + 5000 = 10000. Bob's million is cut to 6000. Cat's blow under Bob's
    // number and the negative one change nothing.
    ann.ask(21, 2, {{"role_id", ann.number()}, {"damage", 5000}});
    ann.ask(21, 2, {{"role_id", ann.number()}, {"damage", 5000}});
    cat.ask(21, 2, {{"role_id", bob.number()}, {"damage", 5000}});
    strikes(bob, -100);
    // Nobody does more than a fight's damage, and only one fight at a time.
    EXPECT_THAT(heroes(ann), ElementsAre("1 ann 10000", "1 ann 10000", "2 bob 6000"));
    EXPECT_THAT(heroes(cat), ElementsAre("0 cat 0", "1 ann 10000", "2 bob 6000"));

    const Value over = state();
    EXPECT_EQ(over["opening"].text(), "0");
    // Ann leads the ranking and also landed the last blow that counted.
    EXPECT_EQ(over["hero_nickname"].text() + over["hero_role_id"].text(), "ann" + ann.role);
    EXPECT_EQ(boss()["durability"].text(), "0");
    EXPECT_EQ(mails(ann), 0u) << "others may still be fighting";
    // Reported ten seconds after the boss fell, this blow still counts and earns Cat the third
    // place. Bob's later one, after the mails have gone out, is lost.
    strikes(cat, 200);
    pass(120);
    EXPECT_EQ(mails(ann), 3u);
    EXPECT_EQ(mails(cat), 3u);
    strikes(bob, 6000);
    EXPECT_THAT(heroes(bob), ElementsAre("2 bob 6000", "1 ann 10000", "2 bob 6000", "3 cat 200")) << "too late";

    // The next day opens a new round with a fresh boss and an empty ranking.
    pass(day);
    EXPECT_EQ(state()["opening"].text(), "1");
    EXPECT_EQ(state()["hero_nickname"].text(), "");
    EXPECT_EQ(boss()["durability"].text(), boss()["max_durability"].text());
    EXPECT_THAT(heroes(ann), IsEmpty());
    EXPECT_EQ(mails(ann), 3u) << "paid once";
}

// Nobody else came, but 48 of 12,000 damage make no hero.
TEST_F(Defence, PaysTheFirstPlaceForWork) {
    // Adds up only the gold among the presents, since mails can bring other things.
    const auto gold = [](Captain& captain) {
        int32_t sum = 0;
        const Value found = captain.ask(2, 12, {{"role_id", captain.role}})["list"];
        for (const Value& mail : found.list())
            if (mail["present"]["type"].text() == "gold") sum += mail["present"]["number"].toInt();
        return sum;
    };
    strikes(ann, 2999);
    strikes(bob, 48);
    // Lies 200 seconds past the end, so the wait before payment is over.
    Clock::set((activity()["end_time"].toInt64() + 200) * 1'000'000);
    state();
    EXPECT_EQ(gold(ann), 40);
    EXPECT_EQ(gold(bob), 0);
    // Bob's damage is too small for a prize in gold, yet two mails reach him.
    EXPECT_EQ(mails(bob), 2u);
}

TEST_F(Defence, EndsWithItsTime) {
    strikes(ann, 100);
    const Value period = activity();
    EXPECT_EQ(period["awards"].size(), 6u);
    EXPECT_EQ(period["invigorate"].size(), 10u);
    Clock::set((period["end_time"].toInt64() + 1) * 1'000'000);
    // The first 0 says the round is closed, the second that nobody is its hero.
    EXPECT_EQ(state()["opening"].text() + state()["hero_role_id"].text(), "00");
    // The server has been away for a week.
    pass(7 * day);
    // The round is paid once, though a week went by before anyone asked.
    EXPECT_EQ(mails(ann), 3u);
}

TEST_F(Defence, BeginsAgainWhenTheClockIsSetRight) {
    pass(365 * day);
    strikes(ann, 5000);
    // Now the round lies a year in the future. It must be closed and paid after the usual wait,
    // and then a round opens that fits the clock; otherwise there would be none for a year.
    pass(-365 * day);
    EXPECT_EQ(state()["opening"].text(), "0");
    pass(130);
    EXPECT_EQ(mails(ann), 3u) << "she has fought";
    EXPECT_EQ(state()["opening"].text(), "1");
}

TEST_F(Defence, CheersUntilTheRoundEnds) {
    for (int32_t level = 1; level <= 10; ++level)
        EXPECT_EQ(ann.ask(21, 4, cheers(ann))["invigorate"].toInt(), level);
    // Ten is the highest level, so the eleventh cheer is refused. Bob can't cheer in Ann's name
    // either.
    EXPECT_EQ(ann.result(21, 4, cheers(ann)), -1);
    EXPECT_EQ(bob.result(21, 4, cheers(ann)), -1);
    EXPECT_EQ(boss()["total_invigorate"].text(), "10");

    // Her game asks anew at midnight, or enters the game, and hears her level once.
    for (const auto& frames : {ann.hear(21, 1), ann.hear(17, 4, {{"roleid", ann.number()}})}) {
        ASSERT_GE(frames.size(), 2u);
        // Looking at the last two frames shows that the level comes once and at the end: if it
        // were sent twice, command 7 would stand here too.
        EXPECT_EQ(frames[frames.size() - 2].command, 1);
        EXPECT_EQ(frames.back().command, 7);
        EXPECT_EQ(frames.back().body["invigorate"].text(), "10");
    }
    pass(day);
    EXPECT_EQ(boss()["total_invigorate"].text(), "0");
}

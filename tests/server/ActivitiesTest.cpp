/*
 * Checks the server's timed activities: the daily award, awards for bought gold, the fund, the
 * lucky number and the weekly ranking. The tests move the clock with pass() and then ask again,
 * since what is due depends on the server's day, week or month. Fund payments, lucky numbers and
 * weekly prizes arrive as mails, so mails() is how a test sees that something was paid, and how
 * often.
 */
#include "tests/server/Harbour.h"

using engine::Value;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Activities : public Harbour {
protected:
    static std::vector<std::string> ids(const Value& list) {
        std::vector<std::string> texts;
        for (const Value& entry : list.list()) texts.push_back(entry["id"].text());
        return texts;
    }
    static Value mails(Captain& captain) { return captain.ask(2, 12, {{"role_id", captain.role}})["list"]; }

    // Members are initialised after the base class, so Harbour is ready when captain() logs these
    // two in.
    Captain ann = captain("ann"), bob = captain("bob");
};

} // namespace

TEST_F(Activities, KnowWhoHasTakenTodaysAward) {
    const auto taken = [&] { return ann.result(16, 9, {{"role_id", ann.number()}}); };
    const Value days = ann.ask(16, 1)["LoginRewardData"];
    EXPECT_EQ(days.size(), 5u);
    EXPECT_EQ(taken(), 0);
    // Bob claims under Ann's number. That must not use up her award, so she still reads as not
    // having taken it.
    bob.ask(16, 6, {{"role_id", ann.number()}, {"level", 1}});
    EXPECT_EQ(taken(), 0);
    ann.ask(16, 6, {{"role_id", ann.number()}, {"level", 1}});
    EXPECT_EQ(taken(), 1);
    pass(day);
    EXPECT_EQ(taken(), 0);
}

TEST_F(Activities, PayForBoughtGoldOnce) {
    // Activity 1 can be earned once a month and activity 5 once a day.
    constexpr int32_t first = 1, each = 5;
    const auto asks = [](Captain& captain, int32_t command, int32_t id) {
        return captain.result(16, command, {{"roleid", captain.role}, {"activityid", std::to_string(id)}});
    };
    // An award has two steps: "due" records that it was earned, and "take" pays it out. Taking
    // fails with 0 until the first step is done, and again once it is paid.
    constexpr int32_t due = 3, take = 4;
    const auto state = [&](const char* list) { return ids(ann.ask(16, 2, {{"roleid", ann.role}})[list]); };
    EXPECT_EQ(asks(ann, take, first), 0) << "not due";
    EXPECT_EQ(asks(ann, due, first), 1);
    EXPECT_EQ(asks(ann, due, first), 0);
    EXPECT_EQ(asks(ann, due, each), 1);
    EXPECT_THAT(state("rewardslist"), ElementsAre("1", "5"));
    // Activity 1 leaves the open list as soon as it is earned, while the daily activity 5 stays in
    // it.
    EXPECT_THAT(state("activitieslist"), ElementsAre("2", "3", "4", "5"));
    EXPECT_EQ(asks(bob, take, first), 0) << "another's award";
    // A second login of Ann takes the award, and her first connection then finds it gone: the
    // state belongs to the account, not to the connection.
    Captain again = captain("ann");
    EXPECT_EQ(asks(again, take, first), 1);
    EXPECT_EQ(asks(ann, take, first), 0) << "taken already";
    EXPECT_EQ(asks(ann, take, each), 1);
    EXPECT_EQ(asks(ann, due, each), 0) << "once a day";
    EXPECT_EQ(asks(ann, due, 99), -1);
    EXPECT_THAT(state("completedlist"), ElementsAre("1", "5"));
    // One day on, activity 5 can be earned again but activity 1 can't, so this day has to lie in
    // the same month.
    pass(day);
    EXPECT_EQ(asks(ann, due, each), 1);
    EXPECT_EQ(asks(ann, due, first), 0);
    // 31 days lead into another month from any date. The award of activity 5 earned before was
    // never taken and has lapsed, so only 1 is listed.
    pass(31 * day);
    EXPECT_EQ(asks(ann, due, first), 1) << "a new month";
    EXPECT_THAT(state("rewardslist"), ElementsAre("1"));

    // Both purchases fall into the same second and are told as one entry: 50 + 50 = 100.
    for (const char* order : {"1", "2"})
        ann.ask(9, 2, {{"role_id", ann.role}, {"gold", 50}, {"transaction_id", order}});
    const Value bought =
        ann.ask(16, 5, {{"role_id", ann.role}, {"begin_time", "0"}, {"end_time", "2000000000"}})["rech_list"];
    ASSERT_EQ(bought.size(), 1u) << "the game keeps one sum for a second";
    EXPECT_EQ(bought[0]["gold"].text(), "100");
}

TEST_F(Activities, ReturnTheFundOnEachLaterDay) {
    // The terms sent along, 9999 gold for 99 days, must be ignored. Of the three purchases below
    // only one leads to payments.
    const auto buy = [&](int32_t type) {
        ann.ask(30, 2,
                {{"role_id", ann.number()}, {"fund_type", type}, {"gold_return", 9999}, {"return_days", 99}});
    };
    buy(9);
    buy(2);
    buy(3);
    EXPECT_EQ(mails(ann).size(), 0u) << "the game has paid the first day";
    pass(day);
    EXPECT_EQ(mails(ann).size(), 1u);
    EXPECT_EQ(mails(ann)[0]["present"]["number"].text(), "30") << "by the server's own terms";
    // Three days pass without a request, and all three payments are made up at once: 1 + 3 = 4.
    pass(3 * day);
    EXPECT_EQ(mails(ann).size(), 4u) << "the server has been away";
    // The fund ends after five payments, however much time goes by.
    pass(10 * day);
    EXPECT_EQ(mails(ann).size(), 5u);
}

TEST_F(Activities, GoOnWhenTheClockIsSetRight) {
    const auto lastDrawn = [&] { return ann.ask(31, 2, {{"role_id", ann.number()}})["last_num"].toInt(); };
    const int32_t drawn = lastDrawn();
    for (int32_t ahead = 0; ahead < 9; ++ahead) pass(day);
    ann.ask(30, 2, {{"role_id", ann.number()}, {"fund_type", 2}});
    // The fund was bought while the clock was nine days ahead. If that date were kept, the first
    // payment would be ten days off, but it must come one day after the clock is set back.
    pass(-9 * day);
    EXPECT_EQ(lastDrawn(), drawn);
    EXPECT_EQ(mails(ann).size(), 0u);
    pass(day);
    EXPECT_EQ(mails(ann).size(), 1u);
}

TEST_F(Activities, DrawALuckyNumberAtMidnight) {
    const auto buy = [](Captain& captain, int32_t number, int32_t type) {
        return captain.result(31, 1, {{"buy_type", type}, {"buy_num", number}, {"role_id", captain.number()}});
    };
    const auto numbers = [](Captain& captain) { return captain.ask(31, 2, {{"role_id", captain.number()}}); };
    // Numbers run from 1 to 32, so 0 and 33 lie just outside, and 3 is no valid type.
    EXPECT_EQ(buy(ann, 0, 1), -1);
    EXPECT_EQ(buy(ann, 33, 1), -1);
    EXPECT_EQ(buy(ann, 7, 3), -1);
    EXPECT_EQ(buy(ann, 7, 1), 0);
    EXPECT_EQ(buy(ann, 8, 1), -1) << "one for each draw";
    EXPECT_EQ(numbers(ann)["buy_num"].text(), "7");

    // Somebody has each number, so one of them wins.
    std::vector<Captain> others;
    for (int32_t number = 1; number <= 32; ++number) {
        others.push_back(captain(std::to_string(number)));
        EXPECT_EQ(buy(others.back(), number, 2), 0);
    }
    pass(day);
    // The drawn number can't be foreseen, so the checks below compare against it and hold for any
    // outcome. Ann shares number 7 with another captain, and both win if it is drawn.
    const int32_t drawn = numbers(ann)["last_num"].toInt();
    EXPECT_EQ(numbers(ann)["buy_num"].text(), "0");
    for (int32_t number = 1; number <= 32; ++number)
        EXPECT_EQ(mails(others[size_t(number - 1)]).size(), number == drawn ? 1u : 0u);
    EXPECT_EQ(mails(ann).size(), drawn == 7 ? 1u : 0u);
}

TEST_F(Activities, PayTheFirstAchieversEachWeek) {
    const Value told = ann.ask(19, 1);
    EXPECT_EQ(told["achievement"].size(), 25u);
    EXPECT_EQ(told["achievement"][2]["cond_param"].text(), "434033");
    EXPECT_EQ(told["awards"].size(), 10u);

    // Both captains reach the same achievement, so only their fleets can make the difference in
    // the list.
    const auto upload = [](Captain& captain, const char* ships) {
        captain.ask(10, 6, {{"RoleID", captain.role}, {"achievement", 5000}, {"PlayerShip", ships}});
    };
    upload(ann, R"([{"ID":111001,"IndexInFleet":0}])");
    upload(bob, "[]");
    const Value top = ann.ask(19, 2);
    ASSERT_EQ(top["players"].size(), 10u);
    EXPECT_EQ(top["players"][0]["name"].text(), "ann");
    EXPECT_EQ(top["players"][1]["name"].text(), "Aunt Periwinkle") << "Bob has no fleet to meet";
    int32_t drops = 0;
    for (const Value& item : top["items"].list()) drops += item["probability"].toInt();
    EXPECT_EQ(drops, 60);

    EXPECT_EQ(mails(ann).size(), 0u);
    pass(7 * day);
    EXPECT_EQ(mails(ann).size(), 2u);
    // Bob is missing from the list for want of a fleet, but he is paid like Ann. The day after
    // brings nothing more, as the week is settled once.
    EXPECT_EQ(mails(bob).size(), 2u);
    pass(day);
    EXPECT_EQ(mails(ann).size(), 2u);
}

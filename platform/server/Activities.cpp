/*
 * Answers games about login awards, activities, sail funds and lucky numbers, and pays the last
 * two by mail. Login awards and activities are told from the tables, with a daily tally for awards
 * taken. Funds and tickets are rows that a request writes and settle later works off: keepFund
 * leaves the days still owed and payFunds takes them off one by one, while buyNumber leaves a
 * ticket that drawNumber pays or discards. Both payouts record the day in the database, so running
 * settle again on the same day pays nothing twice.
 */
#include "foundation/Format.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "platform/server/Calendar.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// What the calendar brings: awards for coming back, activities, the sail funds' returns and the lucky number.

using engine::Clock;
using engine::Value;

namespace {

// --- Awards for coming back ---

JsonText tellLoginAwards(Visitor& visitor, const Message&) {
    JsonText days = JsonText::written("{}");
    for (const Value& day : visitor.tables["LoginAward"].list())
        days.add(day["ID"].text(), JsonText::pickedFromAll(day["Award"], awardMembers));
    return {{"systemtime", std::to_string(Clock::seconds())}, {"LoginRewardData", days}};
}

// Only notes that the award was taken. A second message on the same day changes nothing, so the
// result of countOnce can be ignored.
void keepLoginAward(Visitor& visitor, const Message&) {
    countOnce(visitor.database, visitor.role, "login award", 1);
}

JsonText tellLoginAwardTaken(Visitor& visitor, const Message&) {
    // 1 when taken today, otherwise 0. The tally is found by its name, which must stay the same as
    // in keepLoginAward.
    return {{"result", countedToday(visitor.database, visitor.role, "login award")}};
}

// --- Activities: the game counts and pays by itself ---

JsonText listActivities(Visitor& visitor, const Message&) {
    // Each activity lands in one of the two by whether its period holds the present moment; within
    // each, the order of the table remains.
    std::vector<JsonText> openNow, later;
    for (const Value& activity : visitor.tables["Activity"].list()) {
        const Period period = periodOf(activity, Clock::seconds());
        JsonText text =
            rowText(activity, "activity_type loop_type name$ time_desc$ intro$ begin_marquee$ end_marquee$"
                              " param1 param2 param3");
        text.add("begin_time", std::to_string(period.begin));
        text.add("end_time", std::to_string(period.end));
        (period.holds(Clock::seconds()) ? openNow : later).push_back(text);
    }
    // In this order the player reads them.
    openNow.insert(openNow.end(), later.begin(), later.end());
    return {{"list", openNow}};
}

// --- The sail funds ---

JsonText tellFunds(Visitor& visitor, const Message&) {
    JsonText funds{{"isOpen", 1}};
    for (const Value& fund : visitor.tables["SailFund"].list())
        funds.add(fund["ID"].text(), JsonText::picked(fund, "gold_price gold_return rate days"));
    return {{"list", funds}};
}

// The game has paid the first day; the others follow by mail, on the terms of that day.
void keepFund(Visitor& visitor, const Message& message) {
    const Value& fund = visitor.tables.row("SailFund", message["fund_type"].toInt64());
    // The fund is checked first, so that an unknown type does not use up the day's one purchase.
    // The tally's name is the same for every type, so it is one fund a day, whichever it is.
    if (fund.isNone() || !countOnce(visitor.database, visitor.role, "sail fund", 1)) return;
    // Multiplied before dividing, since these are whole numbers: a return of 250 at rate 30 gives
    // 75 a day, while dividing first would give 60. A fund of 7 days is stored with 6 left, the
    // first of them due tomorrow.
    visitor.database.run("INSERT INTO sail_fund (role, gold, days_left, next_day) VALUES (?, ?, ?, ?)",
                         {visitor.role, fund["gold_return"].toInt() * fund["rate"].toInt() / 100,
                          fund["days"].toInt() - 1, today() + 1});
}

void payFunds(Backroom& room) {
    // Some were bought while the clock ran ahead.
    room.database.run("UPDATE sail_fund SET next_day = ?1 WHERE next_day > ?1", {today() + 1});
    // Takes off a day and moves the date in the same statement that returns the fund, so a day is
    // handed out once. With 5 days left, next_day 100 and today 102, three passes pay for days
    // 100, 101 and 102, leaving 2 days and next_day 103; the fourth pass finds nothing and ends
    // the loop.
    const auto due = [&] {
        return room.database.run("UPDATE sail_fund SET days_left = days_left - 1, next_day = next_day + 1"
                                 " WHERE days_left > 0 AND next_day <= ? RETURNING role, gold",
                                 {today()});
    };
    // A row for each day that was missed.
    for (Value funds = due(); funds.size() > 0; funds = due()) {
        for (const Value& fund : funds.list())
            mailTo(room.database, fund["role"].toInt64(), room.tables.setting("fund_mail").text(),
                   Value::Dict{{"type", "gold"}, {"number", fund["gold"]}});
    }
    // This also clears funds of a single day, which are stored with 0 days left and get no letter.
    room.database.run("DELETE FROM sail_fund WHERE days_left <= 0");
}

// --- The lucky number ---

constexpr int32_t luckyNumbers = 32;

JsonText buyNumber(Visitor& visitor, const Message& message) {
    const int32_t number = message["buy_num"].toInt();
    const Value& prize = visitor.tables.row("LuckyPrize", message["buy_type"].toInt64());
    // Numbers run from 1 to 32, which leaves 0 free to mean no number in tellNumbers.
    if (number < 1 || number > luckyNumbers || prize.isNone()) return refused();
    // One for each draw.
    const Value bought = visitor.database.run("INSERT OR IGNORE INTO lucky_ticket (role, number, type)"
                                              " VALUES (?, ?, ?) RETURNING number AS buy_num, type AS buy_type",
                                              {visitor.role, number, prize["ID"].toInt()});
    // An ignored insert returns no row. The earlier ticket then stands with its number and type,
    // and the new one is refused.
    if (bought.size() == 0) return refused();
    JsonText answer = JsonText::picked(bought[0], "buy_num buy_type");
    answer.add("result", 0);
    return answer;
}

JsonText tellNumbers(Visitor& visitor, const Message&) {
    const Value number = visitor.database.value("SELECT number FROM lucky_ticket WHERE role = ?", {visitor.role});
    // Draws dated after today, left from a clock that ran ahead, are passed over.
    const Value last =
        visitor.database.value("SELECT number FROM lucky_draw WHERE day <= ? ORDER BY day DESC", {today()});
    return {{"buy_num", number.toInt()}, {"last_num", last.toInt()}};
}

void drawNumber(Backroom& room) {
    // The remainder is 0 to 31, so one is added: a random 70 leaves 6 and draws 7.
    const int32_t drawn = 1 + int32_t(engine::random32() % luckyNumbers);
    // The day's first call settles its number. Later calls find the day taken, drop the number
    // they rolled and leave the tickets bought since then for the next day's draw.
    if (room.database
            .run("INSERT OR IGNORE INTO lucky_draw (day, number) VALUES (?, ?) RETURNING day", {today(), drawn})
            .size() == 0)
        return;
    const Value winners = room.database.run("SELECT role, type FROM lucky_ticket WHERE number = ?", {drawn});
    for (const Value& winner : winners.list())
        mailTo(room.database, winner["role"].toInt64(),
               StringWithFormat(room.tables.setting("lucky_mail").text(), drawn),
               room.tables.row("LuckyPrize", winner["type"].text())["Award"]);
    // Losing tickets go too, so that everybody can buy again. This must follow the search for
    // winners, which reads the same table.
    room.database.run("DELETE FROM lucky_ticket");
}

void settle(Backroom& room) {
    payFunds(room);
    drawNumber(room);
}

constexpr MessageRow messages[] = {
    {16, 1, tellLoginAwards},
    {16, 6, keepLoginAward, "role_id"},
    {16, 8, listActivities},
    {16, 9, tellLoginAwardTaken, "role_id"},
    {30, 1, tellFunds},
    {30, 2, keepFund, "role_id"},
    {31, 1, buyNumber, "role_id"},
    {31, 2, tellNumbers, "role_id"},
};

} // namespace

constinit const Subject activitySubject{messages, settle};

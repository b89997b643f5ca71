/*
 * Turns clock seconds into local days, weeks and the periods of table rows, and keeps tallies of
 * what each role has done. A tally is one row for a role and a name, whose period column says
 * which day or week its count belongs to. hasWaited puts a time in seconds into that same column,
 * so a name used there must not be used with countOnce or countedToday.
 */
#include "platform/server/Calendar.h"

#include <ctime>

#include "foundation/CalendarDay.h"
#include "platform/engine/Clock.h"
#include "platform/server/Database.h"

using engine::Clock;
using engine::Value;

namespace {

std::tm localTime(int64_t time) {
    const std::time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    return local;
}

// Days and months past the end of theirs belong to the next.
int64_t moment(int year, int month, int day, int hour) {
    // The year counts from 1900 and the month from 0, as in std::tm. Month 12 therefore becomes
    // January of the next year, which periodOf relies on in December.
    std::tm local{};
    local.tm_year = year;
    local.tm_mon = month;
    local.tm_mday = day;
    local.tm_hour = hour;
    // Summer time or not, as it is then.
    local.tm_isdst = -1;
    return std::mktime(&local);
}

} // namespace

int32_t dayOf(int64_t time) { return calendarDay(time); }
int32_t today() { return dayOf(Clock::seconds()); }

// The first day of all was a Thursday.
int32_t thisWeek() { return (today() + 3) / 7; }

Period periodOf(const Value& row, int64_t now) {
    const std::tm local = localTime(now);
    const std::string& days = row["Days"].text();
    if (days == "month")
        return {moment(local.tm_year, local.tm_mon, 1, 0), moment(local.tm_year, local.tm_mon + 1, 1, 0)};
    Period period;
    // Day 7 is tried too, because it is today's weekday again. For Days "1" and hours 10 to 12,
    // asked on a Monday at 13, today's period is over and the next Monday's is found.
    for (int ahead = 0; ahead <= 7; ++ahead) {
        const int day = local.tm_mday + ahead;
        period = {moment(local.tm_year, local.tm_mon, day, row["HourFrom"].toInt()),
                  moment(local.tm_year, local.tm_mon, day, row["HourTo"].toInt())};
        // Sunday is 0, so Days holds digits from 0 to 6. From Saturday, 6, two days ahead gives 8
        // % 7 = 1, Monday.
        const int weekday = (local.tm_wday + ahead) % 7;
        if (days.find(char('0' + weekday)) != std::string::npos && now < period.end) break;
    }
    return period;
}

// A new period starts the count again at 1; within the same one it rises while below most.
// Otherwise the WHERE stops the update, no row is returned and the answer is false. With most 2,
// three calls in a day give true, true, false.
bool countOnce(Database& database, int64_t role, std::string_view what, int32_t most, int32_t period) {
    return database
               .run("INSERT INTO tally (role, what, period, count) VALUES (?1, ?2, ?3, 1)"
                    " ON CONFLICT DO UPDATE SET count = iif(period = ?3, count, 0) + 1, period = ?3"
                    " WHERE period <> ?3 OR count < ?4 RETURNING count",
                    {role, what, period, most})
               .size() > 0;
}

// A count left from another day does not match the period and reads as 0.
int32_t countedToday(Database& database, int64_t role, std::string_view what) {
    return database
        .value("SELECT count FROM tally WHERE role = ? AND what = ? AND period = ?", {role, what, today()})
        .toInt();
}

// The first call succeeds, and a refused one leaves the old time, so asking too early does not
// lengthen the wait. The distance is absolute, so a clock set far back does not block a captain
// until it catches up.
bool hasWaited(Database& database, int64_t role, std::string_view what, int32_t seconds) {
    return database
               .run("INSERT INTO tally (role, what, period, count) VALUES (?1, ?2, ?3, 1)"
                    " ON CONFLICT DO UPDATE SET period = ?3 WHERE abs(?3 - period) >= ?4 RETURNING count",
                    {role, what, Clock::seconds(), seconds})
               .size() > 0;
}

/*
 * Delivers things to captains' mailboxes and decides which presents one captain's game may give
 * another. mailTo builds on post, which makes room in the mailbox before it adds a row. A present
 * between captains needs a permission from allowPresent; takeAllowedPresent spends it, and
 * endAllowedPresents can shorten the time it has left.
 */
#include "platform/server/Mail.h"

#include <algorithm>

#include "platform/engine/Clock.h"
#include "platform/server/Database.h"

using engine::Value;

namespace {

// So that nobody's presents push out what the game has sent.
constexpr int32_t mostOfEachKind = 500;

} // namespace

// With 500 things of a kind there, the deletion leaves 499, so the new one makes 500 again. The
// max over the mailbox gives one row even when it is empty, and ifnull keeps NULL out of the outer
// max. Two things posted in second 1000 get the times 1000 and 1001.
void post(Database& database, int64_t role, const Mail& mail) {
    if (database.value("SELECT 1 FROM account WHERE role = ?", {role}).isNone()) return;
    // Those without a present go first.
    database.run("DELETE FROM mail WHERE record IN (SELECT record FROM mail WHERE role = ? AND kind = ?"
                 " ORDER BY pays DESC, record DESC LIMIT -1 OFFSET ?)",
                 {role, int64_t(mail.kind), mostOfEachKind - 1});
    // Games ask for the next page by the last one's time, so each thing has a time of its own.
    database.run("INSERT INTO mail (role, kind, ts, sender, content, type, id, number, pays) SELECT ?1, ?2,"
                 " max(?3, ifnull(max(ts) + 1, 0)), ?4, ?5, ?6, ?7, ?8, ?9 FROM mail WHERE role = ?1 AND kind = ?2",
                 {role, int64_t(mail.kind), engine::Clock::seconds(), mail.sender, mail.content,
                  mail.award["type"].text(), mail.award["id"].toInt(), mail.award["number"].toInt(),
                  mail.pays && mail.award.size() > 0});
}

void mailTo(Database& database, int64_t role, std::string_view content, const Value& awards) {
    if (awards.list().empty()) post(database, role, {.content = content, .award = awards});
    for (const Value& award : awards.list()) post(database, role, {.content = content, .award = award});
}

void allowPresent(Database& database, int64_t giver, int64_t taker, const Value& award, int64_t until) {
    database.run("INSERT OR REPLACE INTO present_allowed (giver, taker, type, id, most, until)"
                 " VALUES (?, ?, ?, ?, ?, ?)",
                 {giver, taker, award["type"].text(), award["id"].toInt(), award["number"].toInt(), until});
}

// min can only bring the end nearer, so a permission that ends earlier stays as it is.
void endAllowedPresents(Database& database, int64_t giver, int64_t taker, int64_t time) {
    database.run("UPDATE present_allowed SET until = min(until, ?) WHERE giver = ? AND taker = ?",
                 {time, giver, taker});
}

// The deletion spends the permission even when the number turns out to be zero or less. Asking for
// 50 where 30 are allowed gives 30.
Value takeAllowedPresent(Database& database, int64_t giver, int64_t taker, Value award) {
    // What is only counted may come with any id.
    const Value most =
        database.value("DELETE FROM present_allowed WHERE giver = ? AND taker = ? AND type = ?"
                       " AND id IN (0, ?) AND until >= ? RETURNING most",
                       {giver, taker, award["type"].text(), award["id"].toInt(), engine::Clock::seconds()});
    if (most.isNone() || award["number"].toInt() <= 0) return {};
    award.set("number", Value(std::min(award["number"].toInt(), most.toInt())));
    return award;
}

/*
 * Keeps a single round in defence_round, and in defender a row of damage and cheers for each
 * captain who took part. settle moves the round along: it ends it, pays it once and replaces it
 * when a new period holds. strike and cheer write to these tables, and the other handlers tell the
 * game what stands there. The old rows stay until the next round is inserted, so the last ranking
 * can still be read between rounds.
 */
#include <algorithm>

#include "platform/engine/Clock.h"
#include "platform/server/Calendar.h"
#include "platform/server/Captains.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// The defence against the uninvited: all captains fight one boss, who comes anew with each period of the table. A round
// ends with his time or when he falls. Fights that still run then are reported late, so the awards wait a little.

using engine::Clock;
using engine::Value;

namespace {

constexpr int32_t secondsForLateReports = 120, secondsPerFight = 10, mostCheers = 10, heroesShown = 50;

const Value& defence(const ServerTables& tables) { return tables["Defence"][0]; }

// The latest; none before the first.
Value latestRound(Database& database) { return database.run("SELECT * FROM defence_round")[0]; }
// over_time is 0 during a round and afterwards the second at which it ended.
bool isRunning(const Value& round) { return !round.isNone() && !round["over_time"].toBool(); }

// --- Rounds ---

// The best comes first.
Value heroes(Database& database) {
    // row_number gives equals different places, the lower role first: damages of 500, 300 and 300
    // are ranked 1, 2 and 3. Captains who only cheered are left out.
    return database.run("SELECT row_number() OVER (ORDER BY damage DESC, role) AS rank, role, name, damage"
                        " FROM defender JOIN known USING (role) WHERE damage > 0 ORDER BY rank");
}

void payHeroes(Backroom& room) {
    const Value& tiers = room.tables["DefenceAward"];
    for (const Value& hero : heroes(room.database).list()) {
        // The first tier that fits wins, so their order in the table matters. With one tier to
        // place 3, one to place 10 from 100 damage and one without PlaceTo from 1 damage, the
        // fourth captain with 50 damage gets the last.
        const auto tier = std::ranges::find_if(tiers.list(), [&](const Value& one) {
            const bool isHisPlace = !one.has("PlaceTo") || hero["rank"].toInt() <= one["PlaceTo"].toInt();
            return isHisPlace && hero["damage"].toInt() >= one["least_damage"].toInt();
        });
        if (tier != tiers.list().end())
            mailTo(room.database, hero["role"].toInt64(), room.tables.setting("defence_mail").text(),
                   (*tier)["Award"]);
    }
}

// The order of the steps matters. A round that begins at 5000 while the clock says 1000 first gets
// end_time 1000, the next statement then ends it, and only a paid round makes room for a new one.
void settle(Backroom& room) {
    Database& database = room.database;
    const int64_t now = Clock::seconds();
    // The clock may have run ahead.
    database.run("UPDATE defence_round SET end_time = ?1, over_time = min(over_time, ?1)"
                 " WHERE max(begin_time, over_time) > ?1",
                 {now});
    // Takes end_time and not now, so the wait for late reports counts from the planned end even
    // when settle comes later.
    database.run("UPDATE defence_round SET over_time = end_time WHERE over_time = 0 AND end_time <= ?", {now});
    // The lower bound of 1 leaves out a running round. RETURNING gives a row only to the call that
    // sets paid, so the awards go out once. A round that was over at 1000 is paid from 1120 on.
    if (database
            .run("UPDATE defence_round SET paid = 1 WHERE NOT paid AND over_time BETWEEN 1 AND ? RETURNING paid",
                 {now - secondsForLateReports})
            .size() > 0)
        payHeroes(room);

    const Value& table = defence(room.tables);
    const Period period = periodOf(table, now);
    // The same begin_time means that this period has had its boss, even if he fell early. An
    // unpaid round blocks too, as payHeroes still needs the defenders that are deleted below.
    const Value isBusy =
        database.value("SELECT 1 FROM defence_round WHERE begin_time = ? OR NOT paid", {period.begin});
    if (!period.holds(now) || !isBusy.isNone()) return;
    // At most one round ever remains, which lets the updates and joins here do without naming it.
    database.run("DELETE FROM defence_round");
    database.run("DELETE FROM defender");
    database.run("INSERT INTO defence_round (begin_time, end_time, durability) VALUES (?, ?, ?)",
                 {period.begin, period.end, table["max_durability"].toInt()});
}

// --- What captains do ---

void strike(Visitor& visitor, const Message& message) {
    Database& database = visitor.database;
    const Value round = latestRound(database);
    const int32_t damage = std::min(message["damage"].toInt(), defence(visitor.tables)["most_damage"].toInt());
    // Asks whether the round is paid, not whether it is over, so a late report still counts for
    // the ranking.
    if (round.isNone() || round["paid"].toBool() || damage < 1) return;
    if (!hasWaited(database, visitor.role, "fight with the boss", secondsPerFight)) return;
    // The captain may already have a row, from an earlier strike or from cheering.
    database.run(
        "INSERT INTO defender (role, damage) VALUES (?1, ?2) ON CONFLICT DO UPDATE SET damage = damage + ?2",
        {visitor.role, damage});

    // A late strike ends here: it no longer wears down the boss.
    if (!isRunning(round)) return;
    const int32_t left = std::max(0, round["durability"].toInt() - damage);
    database.run("UPDATE defence_round SET durability = ?", {left});
    // The hero is the captain with the most damage in all, this strike included, and not the one
    // who struck last.
    if (left == 0)
        database.run("UPDATE defence_round SET over_time = ?, hero = ?",
                     {Clock::seconds(), heroes(database)[0]["role"].toInt64()});
}

// 0 when the round is over.
JsonText levelText(Visitor& visitor) {
    const Value cheers = visitor.database.value(
        "SELECT cheers FROM defender JOIN defence_round WHERE role = ? AND over_time = 0", {visitor.role});
    return {{"result", 0}, {"activity_id", defence(visitor.tables)["ID"].toInt()}, {"invigorate", cheers.toInt()}};
}

// His crew cheers, and his ships are stronger until the round ends.
JsonText cheer(Visitor& visitor, const Message&) {
    if (!isRunning(latestRound(visitor.database))) return refused();
    // An insert or an update returns a row. The tenth cheer raises 9 to 10; the eleventh fails the
    // WHERE, returns nothing and is refused.
    const Value cheered = visitor.database.run("INSERT INTO defender (role, cheers) VALUES (?, 1) ON CONFLICT DO"
                                               " UPDATE SET cheers = cheers + 1 WHERE cheers < ? RETURNING role",
                                               {visitor.role, mostCheers});
    return cheered.size() ? levelText(visitor) : refused();
}

// --- What they are told ---

// His level follows, since the game begins anew with 0.
void tellDefence(Visitor& visitor, const Message&) {
    const Value& table = defence(visitor.tables);
    // Reckoned from the table and not read from the stored round, so the times can be told before
    // a round exists.
    const Period period = periodOf(table, Clock::seconds());
    JsonText text =
        rowText(table, "name$ time_desc$ intro$ begin_marquee$ success_marquee$ fail_marquee$ float_msg$");
    std::vector<JsonText> tiers;
    for (const Value& tier : visitor.tables["DefenceAward"].list())
        tiers.push_back(JsonText::pickedFromAll(tier["Award"], awardMembers));
    text.add("begin_time", period.begin);
    text.add("end_time", period.end);
    text.add("awards", tiers);
    text.add("invigorate",
             JsonText::pickedFromAll(visitor.tables["Invigorate"], "gold probability attack armor durability"));
    visitor.send(21, 1, {{"list", std::vector<JsonText>{text}}});
    visitor.send(21, 7, levelText(visitor));
}

JsonText tellState(Visitor& visitor, const Message&) {
    const Value round = latestRound(visitor.database);
    const int64_t hero = round["hero"].toInt64();
    return {{"result", 0},
            {"activity_id", defence(visitor.tables)["ID"].toInt()},
            {"opening", int(isRunning(round))},
            {"hero_nickname", nameOf(visitor.database, hero)},
            {"hero_role_id", std::to_string(hero)}};
}

JsonText listHeroes(Visitor& visitor, const Message&) {
    const Value all = heroes(visitor.database);
    JsonText own{{"rank", 0}, {"name", nameOf(visitor.database, visitor.role)}, {"damage", 0}};
    std::vector<JsonText> list;
    // Goes on past the fiftieth, since his own entry may stand further down. The captain at place
    // 70 gets his own entry first and then places 1 to 50; one among the best appears twice.
    for (const Value& hero : all.list()) {
        const JsonText text = JsonText::picked(hero, "rank name$ damage");
        if (hero["role"].toInt64() == visitor.role) own = text;
        if (list.size() < heroesShown) list.push_back(text);
    }
    if (!list.empty()) list.insert(list.begin(), own);
    return {{"result", 0}, {"last_time", Clock::seconds()}, {"list", list}};
}

JsonText tellBoss(Visitor& visitor, const Message&) {
    const Value& table = defence(visitor.tables);
    const Value round = latestRound(visitor.database);
    JsonText boss = JsonText::picked(table, "ship_id max_durability attack armor fuzzy_invigorate_limit");
    // The game sends nobody against a boss without durability.
    boss.add("durability", isRunning(round) ? round["durability"].toInt() : 0);
    // The cheers of all captains together. They are not reset when the round ends, only when the
    // next one begins.
    boss.add("total_invigorate", visitor.database.value("SELECT sum(cheers) FROM defender").toInt());
    return {{"result", 0}, {"boss", boss}};
}

constexpr MessageRow messages[] = {
    {21, 1, tellDefence},      {21, 2, strike, "role_id"},     {21, 3, tellState},
    {21, 4, cheer, "role_id"}, {21, 5, listHeroes, "role_id"}, {21, 6, tellBoss},
};

} // namespace

// The handlers don't call settle themselves. They go by over_time, so a round past its end_time
// counts as running until settle has run.
constinit const Subject defenceSubject{messages, settle};

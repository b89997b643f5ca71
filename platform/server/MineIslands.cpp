/*
 * Runs the contest on tables of who holds an island, who is fighting, who has lost one, and how
 * long a captain has held islands in a day. goToFight checks the island and records the fight;
 * takeIsland, grab and lose report its end and count only when fightThere finds that fight. An
 * attempt to occupy a held island also permits presents to its holder, which endFight soon closes.
 * A fight that nobody reports stops keeping others away by its age alone, as the queries look at a
 * limited span of time.
 */
#include <algorithm>
#include <cstdint>
#include <optional>

#include "foundation/JsonObject.h"
#include "platform/engine/Clock.h"
#include "platform/server/Calendar.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// The contest for the mine islands. Captains go to fight for one with the server's leave, and their games report how
// it ended. What an island has earned is shared out by the games, in mails.

using engine::Clock;
using engine::Value;

namespace {

constexpr int32_t grades = 3, islandsPerGrade = 100;

// How the game calls an island's state.
enum Status : int32_t { isFree, isFoughtOver = 3, isProtected, isHeld };

// What somebody wants there, as messages call it in "queryType".
enum class Fight : int32_t { Occupy = 2, Grab };

// All that a game can carry over from yesterday, and all that it can buy.
constexpr int32_t fightsADay = 60;
// After a battle's longest time, for a late report; and for the mails that come with it.
constexpr int32_t patience = 60;

int32_t rule(Visitor& visitor, std::string_view name) { return visitor.tables.setting(name).toInt(); }

// Fights that began between then and now keep others away. One that began later than now is from a day on which the
// clock was wrong.
int64_t firstOpenFight(Visitor& visitor) {
    // The + 1 makes the span exact, as both its ends count. With a battleTimeUplimit of 300 at
    // second 10000 this gives 9641, and 9641 to 10000 are 360 seconds: 300 for the battle and 60
    // for patience.
    return Clock::seconds() - rule(visitor, "battleTimeUplimit") - patience + 1;
}

// --- The islands ---

struct Place {
    int32_t grade, island;
};

std::optional<Place> placeOf(const Message& message) {
    const Place place{message["minetype"].toInt(), message["mineid"].toInt()};
    // Both numbers count from 0, so grades 0 to 2 and islands 0 to 99 exist. Callers can use the
    // place for table rows and queries without looking again.
    const bool exists =
        place.grade >= 0 && place.grade < grades && place.island >= 0 && place.island < islandsPerGrade;
    return exists ? std::optional(place) : std::nullopt;
}

// From the first to the last of a grade, under the names of the wire. Free ones have no role.
Value islandsFrom(Visitor& visitor, Place first, int32_t last) {
    const int32_t protection = visitor.tables.row("MineIsland", first.grade)["protecttime"].toInt();
    // The recursive part counts the island numbers, so a free island gets its row although
    // mine_island has none for it. The order of the cases matters: somebody else's open fight
    // gives 3 even on a free or protected island. The visitor's own fight is left out, or it would
    // keep him away himself. With a protection of 0 the span begins after it ends, and nothing is
    // protected.
    return visitor.database.run(
        "WITH RECURSIVE number (mineid) AS (SELECT ?2 UNION ALL SELECT mineid + 1 FROM number WHERE mineid < ?3)"
        " SELECT number.mineid, island.role AS roleid, honor_id, occupytime, oldoccupytime, begrabbedcount,"
        " begrabbedtotaltime, name AS nickname, platform_id AS platformid, adjutant, playership,"
        " CASE WHEN EXISTS (SELECT 1 FROM mine_fight WHERE grade = ?1 AND mineid = number.mineid"
        " AND since BETWEEN ?4 AND ?6 AND role <> ?7)"
        " THEN 3 WHEN island.role IS NULL THEN 0 WHEN taken BETWEEN ?5 AND ?6 THEN 4 ELSE 5 END AS status"
        " FROM number LEFT JOIN mine_island AS island ON grade = ?1 AND island.mineid = number.mineid"
        " LEFT JOIN known USING (role)",
        {first.grade, first.island, last, firstOpenFight(visitor), Clock::seconds() - protection + 1,
         Clock::seconds(), visitor.role});
}

// A free island has no holder to tell about, so only its number and status go out.
JsonText islandText(const Value& island) {
    return JsonText::picked(island, island["roleid"].isNone()
                                        ? "mineid status"
                                        : "mineid roleid$ honor_id status occupytime oldoccupytime begrabbedcount"
                                          " begrabbedtotaltime nickname$ platformid$ adjutant$ playership$");
}

JsonText listIslands(Visitor& visitor, const Message& message) {
    const int32_t grade = message["minetype"].toInt();
    if (grade < 0 || grade >= grades) return refused();
    std::vector<JsonText> list;
    for (const Value& island : islandsFrom(visitor, {grade, 0}, islandsPerGrade - 1).list())
        list.push_back(islandText(island));
    return {{"minetype", grade}, {"systime", Clock::seconds()}, {"minelist", list}};
}

// The game gets its own minetype, mineid and queryType back with the answer, also when island
// holds no more than a status.
JsonText answerAbout(Visitor& visitor, const Message& message, const JsonText& island) {
    return {{"mineislandactivity", rule(visitor, "mineislandactivity")},
            {"systime", Clock::seconds()},
            {"minetype", message["minetype"].toInt()},
            {"mineid", message["mineid"].toInt()},
            {"queryType", message["queryType"].toInt()},
            {"mine", island}};
}

JsonText tellIsland(Visitor& visitor, const Message& message) {
    const auto place = placeOf(message);
    if (!place) return refused();
    // First and last are the same, so the query gives exactly one row and [0] is there.
    return answerAbout(visitor, message, islandText(islandsFrom(visitor, *place, place->island)[0]));
}

// --- Who fights where ---

// The games share an island's income, or pay its holder for a lost battle.
void allowShares(Visitor& visitor, int64_t holder, int32_t grade) {
    const Value& yield = visitor.tables.row("MineIsland", grade);
    const int32_t longest = 2 * rule(visitor, "occupyTimeLimit");
    // The permissions have no end of their own yet, because nobody knows when the fight will be
    // over. endFight brings it down from INT64_MAX.
    const auto allow = [&](const char* type, const Value& id, int32_t number) {
        allowPresent(visitor.database, visitor.role, holder,
                     Value::Dict{{"type", type}, {"id", id}, {"number", Value(number)}}, INT64_MAX);
    };
    // A cycle of 0 in the table counts as 1, which avoids a division by zero. With an
    // occupyTimeLimit of 3600 and a cycle of 600, 7200 / 600 gives 12 cycles.
    const auto cycles = [&](const char* line) { return longest / std::max(1, yield[line].toInt()); };
    // Only one permission for coins can stand between two captains, so it must cover the larger of
    // both uses. 12 cycles of 5 coins make 60; if occupyfailedcoin is 100, then 100 are allowed.
    allow("coin", {},
          std::max(yield["productcoin"].toInt() * cycles("productcoincycle"), yield["occupyfailedcoin"].toInt()));
    allow("exp", {}, yield["productadjutantexp"].toInt() * cycles("productadjutantexpcycle"));
    // The number is one piece for each cycle, and at least one even when the cycle is longer than
    // the whole time.
    allow("prop", yield["productmaterialid"], std::max(1, cycles("productmaterialcycle")));
}

// A captain has one fight at a time, and only there can he win. None when he has none there.
Value fightThere(Visitor& visitor, const Message& message) {
    return visitor.database.run("SELECT * FROM mine_fight WHERE role = ? AND grade = ? AND mineid = ?",
                                {visitor.role, message["minetype"].toInt(), message["mineid"].toInt()})[0];
}

void endFight(Visitor& visitor) {
    const Value fight =
        visitor.database.run("DELETE FROM mine_fight WHERE role = ? RETURNING holder", {visitor.role});
    // The holder comes from the deleted row, as the island may have changed hands since. Presents
    // stay allowed for 60 more seconds, because the mails may arrive after the report.
    if (fight.size())
        endAllowedPresents(visitor.database, visitor.role, fight[0]["holder"].toInt64(),
                           Clock::seconds() + patience);
}

bool holdsIsland(Visitor& visitor) {
    return !visitor.database.value("SELECT 1 FROM mine_island WHERE role = ?", {visitor.role}).isNone();
}

// May he? The game reads the answer off the island's state.
template <Fight fight>
JsonText goToFight(Visitor& visitor, const Message& message) {
    const auto place = placeOf(message);
    if (!place) return refused();
    // Any earlier fight ends here, even if the new one is then turned down. This keeps a captain
    // to one row in mine_fight, which fightThere and endFight count on.
    endFight(visitor);
    const Value island = islandsFrom(visitor, *place, place->island)[0];
    const int32_t status = island["status"].toInt();
    const int64_t holder = island["roleid"].toInt64();
    const auto answer = [&](const JsonText& told) { return answerAbout(visitor, message, told); };

    // Only the status is told here, not who holds the island.
    if (status == isFoughtOver || status == isProtected) return answer({{"status", status}});
    constexpr bool grabs = fight == Fight::Grab;
    // A free island has nobody to grab from, and one that was grabbed already can't be grabbed
    // again under the same holder. The island goes out as it is, and no fight is recorded.
    if (grabs && (holder == 0 || island["begrabbedcount"].toInt() > 0)) return answer(islandText(island));
    // Whoever wants to occupy must not hold any island yet. Whoever grabs may hold one, but not
    // this one.
    const bool isBusy = grabs ? holder == visitor.role : holdsIsland(visitor);
    // The count comes last, so attempts turned down before it don't use up the day's fights. The
    // answer says that the island is fought over, though it isn't, because the game understands a
    // refusal only as a state.
    if (isBusy || !countOnce(visitor.database, visitor.role, "island fight", fightsADay))
        return answer({{"status", isFoughtOver}});

    // The holder of this moment is kept with the fight, 0 for a free island. takeIsland and grab
    // compare it with the holder at the time of the report.
    visitor.database.run(
        "INSERT INTO mine_fight (role, kind, grade, mineid, holder, since) VALUES (?, ?, ?, ?, ?, ?)",
        {visitor.role, int64_t(fight), place->grade, place->island, holder, Clock::seconds()});
    // An attempt to occupy closes the matter of an island lost before, so stateOf no longer tells
    // of it. Grabbing leaves that row alone and permits no presents.
    if (!grabs) {
        visitor.database.run("DELETE FROM mine_lost WHERE role = ?", {visitor.role});
        if (holder) allowShares(visitor, holder, place->grade);
    }
    return answer(islandText(island));
}

void lose(Visitor& visitor, const Message& message) {
    // A late report about another island must not end the fight that is going on now.
    if (!fightThere(visitor, message).isNone()) endFight(visitor);
}

// --- The winner ---

// Other games read them, so nothing but what they know goes there.
std::string officerText(const Value& told) {
    JsonObject json;
    json.parseJson(told.text());
    // Only the listed members are copied, whatever else was sent. Text without an id gives an
    // empty string instead of a half-filled officer.
    return json.parsedDict.has("id")
               ? JsonText::picked(json.parsedDict, "id lv explore trade military skillid0 skillid1 skillid2").text()
               : "";
}

std::vector<JsonText> shipTexts(const Value& told) {
    JsonObject json;
    json.parseJson(told.text());
    std::vector<JsonText> ships;
    for (const Value& ship : json.parsedArray.list()) {
        // What comes after the third ship is dropped, so the stored text stays short.
        if (ships.size() == 3) break;
        ships.push_back(JsonText::picked(ship, "id forgeLevel"));
        ships.back().add(
            "appendattrib",
            JsonText::picked(ship["appendattrib"], "attack burden defense durable range sailor speed supply"));
    }
    return ships;
}

void takeIsland(Visitor& visitor, const Message& message) {
    const Value fight = fightThere(visitor, message);
    const std::vector<JsonText> ships = shipTexts(message["playership"]);
    // A grab can't win the island, and neither can a report without ships. The return comes before
    // endFight, so the fight stays open and a proper report can still follow.
    if (fight["kind"].toInt() != int32_t(Fight::Occupy) || ships.empty()) return;
    endFight(visitor);

    Database& database = visitor.database;
    const int64_t grade = fight["grade"].toInt(), island = fight["mineid"].toInt(), now = Clock::seconds();
    // An island without a holder can be taken even if it had one when the fight began. If the
    // fight began against captain 7 and captain 9 holds it now, the report changes nothing, though
    // the fight has ended.
    const Value holder =
        database.value("SELECT role FROM mine_island WHERE grade = ? AND mineid = ?", {grade, island});
    // His report may come late, and somebody else have been faster.
    if (!holder.isNone() && holder != fight["holder"]) return;
    // This must come before the next statement, which overwrites the old holder's row. It keeps
    // his occupytime for stateOf; from a free island it copies nothing.
    database.run("INSERT OR REPLACE INTO mine_lost (role, grade, occupytime, time)"
                 " SELECT role, grade, occupytime, ? FROM mine_island WHERE grade = ? AND mineid = ?",
                 {now, grade, island});
    // All three times start now. total_before takes the seconds that the winner has already held
    // islands today, or 0 when none are known for this day. Columns not named here, such as
    // begrabbedcount, begin again at their defaults.
    database.run("INSERT OR REPLACE INTO mine_island (grade, mineid, role, taken, occupytime, oldoccupytime,"
                 " total_before, honor_id, adjutant, playership)"
                 " SELECT ?1, ?2, ?3, ?4, ?4, ?4,"
                 " ifnull((SELECT seconds FROM mine_total WHERE role = ?3 AND day = ?5), 0), ?6, ?7, ?8",
                 {grade, island, visitor.role, now, today(), message["honor_id"].toInt(),
                  officerText(message["adjutant"]), JsonText(ships).text()});
}

void grab(Visitor& visitor, const Message& message) {
    const Value fight = fightThere(visitor, message);
    if (fight["kind"].toInt() != int32_t(Fight::Grab)) return;
    endFight(visitor);
    // The role in the condition makes the report void when the island has a new holder. The time
    // can't be negative or longer than what has passed since oldoccupytime: if that was 600
    // seconds ago, a reported 900 becomes 600.
    visitor.database.run("UPDATE mine_island SET begrabbedcount = begrabbedcount + 1,"
                         " begrabbedtotaltime = max(0, min(?, ? - oldoccupytime))"
                         " WHERE grade = ? AND mineid = ? AND role = ?",
                         {message["begrabbedtotaltime"].toInt(), Clock::seconds(), fight["grade"].toInt(),
                          fight["mineid"].toInt(), fight["holder"].toInt64()});
}

// --- The holder ---

// The one that he holds: a game whose record is older than his victory doesn't know which.
void leave(Visitor& visitor, const Message&) {
    visitor.database.run("DELETE FROM mine_island WHERE role = ?", {visitor.role});
}

// All that he had is paid.
void settleOwn(Visitor& visitor, const Message& message) {
    leave(visitor, message);
    visitor.database.run("DELETE FROM mine_lost WHERE role = ?", {visitor.role});
}

// How long he has held islands today.
void keepTotal(Visitor& visitor, const Message& message) {
    constexpr int32_t wholeDay = 86400;
    // The game's number replaces the earlier one of the day rather than adding to it, and is held
    // between 0 and 86400.
    visitor.database.run("INSERT OR REPLACE INTO mine_total (role, day, seconds) VALUES (?, ?, ?)",
                         {visitor.role, today(), std::clamp(message["RFOccupyTotalTime"].toInt(), 0, wholeDay)});
}

// What came before that time is paid.
void beginAgain(Visitor& visitor, const Message& message) {
    // An UPDATE reads the old row throughout, so both columns get the same new time. It moves
    // neither backwards nor past now: with an occupytime of 1000 at second 2000, a reported 1500
    // stays, 500 becomes 1000 and 3000 becomes 2000.
    visitor.database.run("UPDATE mine_island SET occupytime = max(occupytime, min(?1, ?2)),"
                         " oldoccupytime = max(occupytime, min(?1, ?2)), total_before = 0, begrabbedtotaltime = 0"
                         " WHERE role = ?3",
                         {message["RFBeginOccupyTime"].toInt(), Clock::seconds(), visitor.role});
}

// --- A captain's own state ---

// Under the names of the login.
Value stateOf(Visitor& visitor) {
    // The query starts from a row made of the role alone, so there is one row even for a captain
    // whom no table knows; what is missing is NULL. The first case that fits wins: an attempt to
    // occupy comes before holding, and holding before having lost. A grab doesn't change RFStatus
    // but shows in RFGrabStatus. RFBeGrabbedStatus looks at other captains' grabs, and only at
    // those still open.
    return visitor.database.run(
        // He fights, holds one, has lost his, or none of it.
        "SELECT CASE WHEN fight.kind = 2 THEN 1 WHEN island.role THEN 3 WHEN lost.role THEN 2 ELSE 0 END AS "
        "RFStatus,"
        " ifnull(island.occupytime, lost.occupytime) AS RFOccupyTime,"
        " seconds AS RFOccupyTotalTime, total_before AS RFOldOccupyTotalTime,"
        " ifnull(island.grade, lost.grade) AS RFOccypyMineType, lost.time AS RFBeConqueredTime,"
        " fight.kind = 3 AS RFGrabStatus, begrabbedtotaltime AS RFBeGrabbedTotalTime,"
        " EXISTS (SELECT 1 FROM mine_fight WHERE kind = 3 AND holder = me.role AND since BETWEEN ?3 AND ?4)"
        " AS RFBeGrabbedStatus"
        " FROM (SELECT ?1 AS role) AS me LEFT JOIN mine_fight AS fight USING (role)"
        " LEFT JOIN mine_island AS island USING (role) LEFT JOIN mine_lost AS lost USING (role)"
        " LEFT JOIN mine_total AS total ON total.role = me.role AND day = ?2",
        {visitor.role, today(), firstOpenFight(visitor), Clock::seconds()})[0];
}

JsonText tellState(Visitor& visitor, const Message& message) {
    const Value state = stateOf(visitor);
    const auto number = [&](const char* name) { return state[name].toInt(); };
    // These are the values that tellRules gives at login, but this answer spells its members
    // differently, so each is named by hand.
    return {{"rfstatus", number("RFStatus")},
            {"rfoccupytime", number("RFOccupyTime")},
            {"rfoccypyminetype", number("RFOccypyMineType")},
            {"rfbeconqueredtime", number("RFBeConqueredTime")},
            {"rfgrabstatus", number("RFGrabStatus")},
            {"rfbegrabbedstatus", number("RFBeGrabbedStatus")},
            {"rfbeGrabbedTotalTime", number("RFBeGrabbedTotalTime")},
            {"systime", Clock::seconds()},
            {"fightInfoQueryType", message["fightInfoQueryType"].toInt()}};
}

void tellRules(Visitor& visitor, JsonText& answer) {
    JsonText rules = JsonText::written("{}");
    for (const char* name : {"occupyTimeLimit", "buyFightGoldCost", "buyFightCount", "unitFightTimes",
                             "battleTimeUplimit", "fightTimesLimit", "areaCount", "playerCountEveryArea",
                             "mineFightExpParam", "mineFightGrabParam", "mineislandactivity"})
        rules.add(name, rule(visitor, name));
    rules.add("mineisland_close_reason", visitor.tables.setting("mineisland_close_reason").text());
    answer.add("RFConst", rules);
    answer.add("commonres", JsonText::pickedFromAll(
                                visitor.tables["MineIsland"],
                                "productcoincycle productcoin productadjutantexpcycle productadjutantexp"
                                " productmaterialcycle productmaterialid pirateid occupyfailedcoin protecttime"
                                " ratiocoin ratiomaterial"));
    // The column names of the query become members of the login's answer as they stand, so
    // renaming one in stateOf changes what the game receives.
    const Value state = stateOf(visitor);
    for (const auto& [name, number] : state.dict()) answer.add(name, number.toInt());
}

// lose stands here twice, because the two kinds of fight name the speaker by different members; it
// ends either kind. The two rows that only look at islands name no speaker.
constexpr MessageRow messages[] = {
    {15, 2, listIslands},
    {15, 3, goToFight<Fight::Occupy>, "challengeroleid"},
    {15, 4, takeIsland, "challengeroleid"},
    {15, 5, lose, "challengeroleid"},
    {15, 6, leave, "roleid"},
    {15, 7, tellIsland},
    {15, 8, settleOwn, "roleid"},
    {15, 9, tellState, "roleid"},
    {15, 11, keepTotal, "roleid"},
    {15, 12, beginAgain, "roleid"},
    {15, 13, goToFight<Fight::Grab>, "grabberroleid"},
    {15, 14, lose, "grabberroleid"},
    {15, 15, grab, "grabberroleid"},
};

} // namespace

// There is no settle here: old fights and past protection lapse through the times in the queries,
// with no work for the calendar.
constinit const Subject mineIslandSubject{.messages = messages, .tellAtLogin = tellRules};

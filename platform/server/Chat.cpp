/*
 * Stores what captains say and what their games report, and hands it out when asked. World and
 * private lines share one table, split by owner: 0 owns the world's list, and a private line is
 * stored once for each of the two captains. News lie in one list for everybody, and notice_heard
 * remembers how far each role has read. Tallies limit how often a captain may write, and both
 * tables are trimmed whenever something is added.
 */
#include <algorithm>

#include "platform/engine/Clock.h"
#include "platform/server/Calendar.h"
#include "platform/server/PlayerTexts.h"
#include "platform/server/Subjects.h"

// What captains say to everybody or to one, and the news that their games spread.

using engine::Value;

namespace {

// Lines are counted for each owner, notices for the whole house, and the daily limit for each
// captain.
constexpr int32_t linesKept = 50, noticesKept = 200, noticesADay = 20;
constexpr int32_t secondsPerWorldLine = 5, secondsPerPrivateLine = 2;

// --- Lines ---

constexpr int64_t everybody = 0;

void keepLine(Visitor& visitor, int64_t owner, int64_t reader, const Message& message, std::string_view line) {
    visitor.database.run("INSERT INTO chat (owner, timestamp, role_id1, role_id2, adj, adj_lev, fire, content)"
                         " VALUES (?, ?, ?, ?, ?, ?, ?, ?)",
                         {owner, engine::Clock::seconds(), visitor.role, reader, message["adj"].toInt(),
                          message["adj_level"].toInt(), message["fleet_power"].toInt(), line});
    // The inner query finds the 51st newest line of this owner, which goes with everything older.
    // With 50 or fewer it finds none, the comparison is with null and nothing is deleted.
    visitor.database.run("DELETE FROM chat WHERE owner = ?1 AND id <="
                         " (SELECT id FROM chat WHERE owner = ?1 ORDER BY id DESC LIMIT 1 OFFSET ?2)",
                         {owner, linesKept});
}

// The newest first.
Value linesOf(Visitor& visitor, int64_t owner) {
    // The writer stands under two sets of names because the world and private answers ask for
    // different ones. A line whose writer is not in known is left out, but the LEFT JOIN keeps one
    // whose reader is not; world lines have reader 0.
    return visitor.database.run("SELECT id, timestamp, role_id1, role_id1 AS role_id, role_id2,"
                                " writer.name AS name, writer.name AS name1, reader.name AS name2,"
                                " adj, adj_lev, fire, content, 1 AS status"
                                " FROM chat JOIN known AS writer ON writer.role = role_id1"
                                " LEFT JOIN known AS reader ON reader.role = role_id2"
                                " WHERE owner = ? ORDER BY id DESC",
                                {owner});
}

void sayToAll(Visitor& visitor, const Message& message) {
    const std::string line = oneLine(message["content"].text(), longestChat);
    // The empty line is ruled out first, so that it does not start the wait. A line that comes too
    // soon is dropped without an answer.
    if (!line.empty() && hasWaited(visitor.database, visitor.role, "world line", secondsPerWorldLine))
        keepLine(visitor, everybody, everybody, message, line);
}

JsonText tellWorldLines(Visitor& visitor, const Message&) {
    return {{"result", 0},
            {"msg", JsonText::pickedFromAll(linesOf(visitor, everybody),
                                            "id role_id$ adj name$ content$ status timestamp$ adj_lev fire")}};
}

JsonText sayToOne(Visitor& visitor, const Message& message) {
    constexpr int32_t nobodyThere = 1;
    const std::string line = oneLine(message["content"].text(), longestChat);
    const int64_t reader = message["role_id2"].toInt64();
    // Writing to oneself is turned away as well, since both copies would land in the same list.
    // This comes before the wait is counted, so a wrong reader does not delay the next line.
    if (reader == visitor.role || visitor.database.value("SELECT 1 FROM account WHERE role = ?", {reader}).isNone())
        return {{"result", nobodyThere}};
    if (line.empty() || !hasWaited(visitor.database, visitor.role, "private line", secondsPerPrivateLine))
        return refused();
    // Each copy is trimmed with its owner's list, so a line may be gone for one captain and still
    // be there for the other.
    for (const int64_t owner : {visitor.role, reader}) keepLine(visitor, owner, reader, message, line);
    return {{"result", 0}};
}

JsonText tellPrivateLines(Visitor& visitor, const Message&) {
    return {
        {"result", 0},
        {"msg", JsonText::pickedFromAll(linesOf(visitor, visitor.role),
                                        "id timestamp$ role_id1$ role_id2$ name1$ name2$ adj content$ status")}};
}

// --- News ---

// The texts of the game that take a captain's name and a thing. Games read them in their own language.
constexpr std::string_view newsAboutThings[] = {
    "STRING_0032",
    "STRING_0033",
    "STRING_0034",
    "STRING_6026",
    "STRING_02004-5",
    "STRING_SAILFUND_BUY_MSG_1",
    "STRING_SAILFUND_BUY_MSG_2",
    "STRING_SAILFUND_BUY_MSG_3",
};

void spreadNews(Visitor& visitor, const Message& message) {
    const std::string content = oneLine(message["format_key"].text(), longestLetter),
                      thing = oneLine(message["things_key"].text(), longestLetter);
    // All other news are finished texts, which need no thing.
    const bool takesThing = std::ranges::find(newsAboutThings, content) != std::end(newsAboutThings);
    // True on both sides means a text that lacks its thing, false on both a finished text that
    // brings one; either is dropped. "STRING_0032" with an empty thing is such a case.
    if (content.empty() || takesThing == thing.empty()) return;
    // Counted after the checks, so that a dropped report does not cost one of the day's twenty.
    if (!countOnce(visitor.database, visitor.role, "notice", noticesADay)) return;
    visitor.database.run("INSERT INTO notice (role, content, thing) VALUES (?, ?, ?)",
                         {visitor.role, content, thing});
    // With 1000 as the newest id, everything up to 800 goes and 801 to 1000 stay.
    visitor.database.run("DELETE FROM notice WHERE id <= (SELECT max(id) FROM notice) - ?", {noticesKept});
}

// What the others have done since he last asked.
JsonText tellNews(Visitor& visitor, const Message&) {
    constexpr int32_t mostAtOnce = 10, finished = 1, aboutThing = 2;
    // The inner query picks the ten newest, the outer one puts them back in the order they
    // happened. If he has heard up to 40 and others have added 41 to 60, he gets 51 to 60.
    const Value news = visitor.database.run("SELECT * FROM (SELECT id, content, thing AS param1, name FROM notice"
                                            " JOIN known USING (role) WHERE role <> ?1"
                                            " AND id > ifnull((SELECT id FROM notice_heard WHERE role = ?1), 0)"
                                            " ORDER BY id DESC LIMIT ?2) ORDER BY id",
                                            {visitor.role, mostAtOnce});
    // Moves the mark to the newest notice of all, so older ones beyond the ten are not told later.
    // It must follow the query above, which would otherwise find nothing new. The ifnull covers an
    // empty table.
    visitor.database.run("INSERT OR REPLACE INTO notice_heard (role, id) SELECT ?, ifnull(max(id), 0) FROM notice",
                         {visitor.role});
    std::vector<JsonText> list;
    for (const Value& one : news.list()) {
        // An empty thing is enough to tell the two kinds apart, because spreadNews lets one be
        // empty only for finished texts.
        const bool isFinished = one["param1"].text().empty();
        list.push_back(JsonText::picked(one, isFinished ? "content$" : "name$ content$ param1$"));
        list.back().add("type", isFinished ? finished : aboutThing);
    }
    return {{"result", 0}, {"list", list}};
}

constexpr MessageRow messages[] = {
    {11, 1, spreadNews, "role_id"}, {11, 2, tellNews, "role_id"},       {40, 1, sayToAll, "role_id"},
    {40, 2, sayToOne, "role_id1"},  {40, 3, tellWorldLines, "role_id"}, {40, 4, tellPrivateLines, "role_id"},
};

} // namespace

// Has no background work: old lines and notices are removed as new ones are written.
constinit const Subject chatSubject{messages};

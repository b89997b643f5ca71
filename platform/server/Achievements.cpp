/*
 * Tells games about achievements and the leading captains, and pays those captains once a week.
 * The first answer comes wholly from the tables; the second joins board 8 in the database with
 * showcases and names. payPlaces reads the same board and sends the awards by mail, with a tally
 * in the database that keeps a second call in the same week from paying again.
 */
#include "foundation/Format.h"
#include "platform/server/Calendar.h"
#include "platform/server/Mail.h"
#include "platform/server/Subjects.h"

// Achievements, honours, and the captains who have the most of them: what they carry, how their fleets look, and what
// their places earn each week.

using engine::Value;

namespace {

// Shared by the list and the weekly pay, so that the captains shown and the captains paid come
// from one board.
constexpr int32_t achievementBoard = 8;

// What an achievement counts: one of many things, most of which have a name.
int32_t conditionOf(const Value& achievement) {
    // The first column present decides: a row with both Ship and City counts by its Ship.
    for (const char* thing : {"Ship", "Goods", "Material", "City", "Event"})
        if (achievement.has(thing)) return achievement[thing].toInt();
    return 0;
}

JsonText tellAchievements(Visitor& visitor, const Message&) {
    std::vector<JsonText> achievements;
    for (const Value& row : visitor.tables["Achievement"].list()) {
        achievements.push_back(rowText(row, "name$ category cond_type cond_goal points honor_id"));
        achievements.back().add("cond_param", conditionOf(row));
        achievements.back().add("award", JsonText::picked(row["Award"][0], awardMembers));
    }
    std::vector<JsonText> honors;
    for (const Value& row : visitor.tables["Honor"].list())
        honors.push_back({{"id", row["ID"].toInt()}, {"name", row["Name"].text()}});
    JsonText places = JsonText::written("{}");
    for (const Value& row : visitor.tables["AchievementPlace"].list()) {
        JsonText place = JsonText::picked(row, "power armor durability sailor");
        place.add("award1", JsonText::picked(row["Award1"][0], awardMembers));
        place.add("award2", JsonText::picked(row["Award2"][0], awardMembers));
        places.add(row["ID"].text(), place);
    }
    return {{"achievement", achievements}, {"honor", honors}, {"awards", places}};
}

// Their fleets sail the seas, so only those who have one are told.
JsonText tellTopPlayers(Visitor& visitor, const Message&) {
    // The limit applies after the joins and the filter on ships. If rank 3 has no ships, ranks 4
    // to 11 move up and the answer still holds ten.
    const Value players = visitor.database.run(
        "SELECT role AS role_id, name, honor_id, vip, ships, adjutant FROM place JOIN showcase USING (role)"
        " JOIN known USING (role) WHERE board = ? AND ships <> '[]' ORDER BY rank LIMIT 10",
        {achievementBoard});
    std::vector<JsonText> drops;
    for (const Value& row : visitor.tables["AchieverDrop"].list()) {
        drops.push_back(JsonText::picked(row["Award"][0], awardMembers));
        drops.back().add("probability", row["probability"].toInt());
    }
    return {{"result", 0},
            {"players", JsonText::pickedFromAll(players, "role_id name$ honor_id vip ships{} adjutant{}")},
            {"items", drops}};
}

// Each Monday.
void payPlaces(Backroom& room) {
    constexpr int64_t house = 0;
    // The week replaces the default period, today, which would pay daily. It is counted before the
    // first letter goes out, so later calls in the same week stop here.
    if (!countOnce(room.database, house, "achievement places", 1, thisWeek())) return;
    for (const Value& row : room.tables["AchievementPlace"].list()) {
        const int64_t place = row["ID"].toInt();
        const Value role =
            room.database.value("SELECT role FROM place WHERE board = ? AND rank = ?", {achievementBoard, place});
        const std::string text = StringWithFormat(room.tables.setting("place_mail").text(), place);
        // A place may lack either award; with both, the captain gets two letters with the same
        // text.
        for (const char* award : {"Award1", "Award2"})
            if (row.has(award)) mailTo(room.database, role.toInt64(), text, row[award]);
    }
}

constexpr MessageRow messages[] = {
    {19, 1, tellAchievements},
    {19, 2, tellTopPlayers},
};

} // namespace

constinit const Subject achievementSubject{messages, payPlaces};

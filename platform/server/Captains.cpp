/*
 * Boils captains down to one showcase row each, and looks up their names and platform ids. Uploads
 * come in through keepShowcase and the tables' own captains through seatHouseCaptains; both build
 * their texts with the same helpers and end in keep, so readers find both kinds in one form. The
 * two kinds are told apart by role alone: seatHouseCaptains clears everything below firstPlayer
 * before it writes its captains anew.
 */
#include "platform/server/Captains.h"

#include <algorithm>

#include "foundation/JsonObject.h"
#include "platform/engine/Clock.h"
#include "platform/server/Messages.h"
#include "platform/server/PlayerTexts.h"

using engine::Value;

namespace {

// The sections of a record are texts of their own.
Value section(const Value& upload, std::string_view name) {
    // A section may be a list or an object. An empty list falls through to the object, which is
    // then empty as well, so callers that loop over it find nothing.
    JsonObject json;
    json.parseJson(upload[name].text());
    return json.parsedArray.size() ? json.parsedArray : json.parsedDict;
}

// Attributes that a ship has beyond those of its kind.
JsonText shipText(const Value& ship, const Value& attributes) {
    // The attributes come separately because an upload nests them under AppendAttrib, while a row
    // of CaptainShip has them among its own columns.
    return {
        {"ID", ship["ID"].toInt()},
        {"IndexInFleet", ship["IndexInFleet"].toInt()},
        {"ForgeLevel", ship["ForgeLevel"].toInt()},
        {"AppendAttrib", JsonText::picked(attributes, "Attack Defense Speed Range Durable Burden Sailor Supply")}};
}

JsonText officerText(Value officer) {
    // Without an officer the answer is an empty object. Going on would write out an officer with
    // empty fields.
    if (officer.size() == 0) return JsonText::written("{}");
    // One of the game's readers spells them differently.
    for (const char* place : {"0", "1", "2"})
        officer.set(std::string("SKillID") + place, officer[std::string("SkillID") + place]);
    officer.set("Name", playerName(officer["Name"].text()));
    return JsonText::picked(officer, "ID Lv CurExp CurMaxExp Military Trade Explore Loyal Salary Price Name$ "
                                     "SkillID0 SkillID1 SkillID2 SKillID0 SKillID1 SKillID2");
}

JsonText fleetText(const Value& ships) {
    std::vector<JsonText> fleet;
    for (const Value& ship : ships.list()) {
        const int32_t place = ship["IndexInFleet"].toInt();
        // A missing place would read as 0 and put the ship in the fleet, hence the test with has.
        // Ships with places 0, 2, 5 and none give a fleet of two. Order is that of the upload, and
        // two ships with the same place both count towards the three.
        if (ship.has("IndexInFleet") && place >= 0 && place < 3 && fleet.size() < 3)
            fleet.push_back(shipText(ship, ship["AppendAttrib"]));
    }
    return fleet;
}

// Shows the first ten by ID alone. The full number is kept apart, as treasure_count from the
// summary.
JsonText treasuresText(const Value& treasures) {
    std::vector<JsonText> shown;
    for (const Value& treasure : treasures.list())
        if (shown.size() < 10) shown.push_back(JsonText::picked(treasure, "ID"));
    return shown;
}

// The summary has the names of the wire.
void keep(Database& database, int64_t role, const Value& summary, int32_t vip, const JsonText& ships,
          const JsonText& officer, const JsonText& treasures) {
    // Replaces the whole row, so whatever a summary lacks is overwritten too and nothing of the
    // earlier showcase remains. Values are bound by position: a new column needs its place in both
    // lists.
    database.run("INSERT OR REPLACE INTO showcase (role, time, riches, fleet_power, fleet_ship_count,"
                 " challenge_score, adjutant_id, adjutant_score, adjutant_name, treasure_count, prestige,"
                 " achievement, honor_id, medal_count, vip, ships, adjutant, treasures)"
                 " VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
                 {role, engine::Clock::seconds(), summary["riches"].toInt(), summary["fleet_power"].toInt(),
                  summary["fleet_ship_count"].toInt(), summary["challenge_score"].toInt(),
                  summary["adjutant_id"].toInt(), summary["adjutant_score"].toInt(),
                  playerName(summary["adjutant_name"].text()), summary["treasure_count"].toInt(),
                  summary["prestige"].toInt(), summary["achievement"].toInt(), summary["honor_id"].toInt(),
                  summary["medal_count"].toInt(), vip, ships.text(), officer.text(), treasures.text()});
}

} // namespace

std::string nameOf(Database& database, int64_t role) {
    return database.value("SELECT name FROM known WHERE role = ?", {role}).text();
}

int64_t roleOfPlatformID(Database& database, std::string_view id) {
    return database.value("SELECT role FROM platform WHERE id = ?", {id}).toInt64();
}

bool ownsPlatformID(Visitor& visitor, std::string_view id) {
    // An id that is another captain's, or his own but not bound, finds no row and gives false.
    return !visitor.database.value("SELECT 1 FROM platform WHERE id = ? AND role = ? AND bound", {id, visitor.role})
                .isNone();
}

void keepShowcase(Database& database, int64_t role, const Value& upload) {
    // Kept in a variable because the iterator below points into it, and it is read until
    // officerText has its copy.
    const Value officers = section(upload, "Adjutant");
    // The first officer marked for the fleet is taken; further ones are ignored.
    const auto officer =
        std::ranges::find_if(officers.list(), [](const Value& one) { return one["IsFleetAdjutant"].toBool(); });
    keep(database, role, upload, section(upload, "PlayerInfo")["vip"].toInt(),
         fleetText(section(upload, "PlayerShip")),
         officerText(officer == officers.list().end() ? Value() : *officer),
         treasuresText(section(upload, "Treasure")));
}

void seatHouseCaptains(Backroom& room) {
    // Clearing and filling belong together: without the transaction, others could find the boards
    // without house captains in between.
    Database::Transaction transaction(room.database);
    // Clearing first also removes captains that the tables no longer have. IDs in the Captain
    // table must stay below firstPlayer, or the next run would not clear them before inserting
    // them again.
    room.database.run("DELETE FROM captain WHERE role < ?", {firstPlayer});
    room.database.run("DELETE FROM showcase WHERE role < ?", {firstPlayer});
    // A copy, since the loop adds the two fleet columns that keep expects in a summary.
    for (Value captain : room.tables["Captain"].list()) {
        std::vector<JsonText> ships;
        int32_t power = 0;
        for (const Value& ship : room.tables["CaptainShip"].list()) {
            if (ship["Captain"] != captain["ID"]) continue;
            ships.push_back(shipText(ship, ship));
            // Power is the sum of Attack over the captain's ships: 120, 80 and 50 make 250.
            power += ship["Attack"].toInt();
        }
        captain.set("fleet_power", Value(power));
        captain.set("fleet_ship_count", Value(ships.size()));
        // The officer's level, skills and the rest stand in the captain's own row. ID and Name
        // mean the captain there, so they are replaced in a second copy, and the role below is
        // still read from the first.
        Value officer = captain;
        officer.set("ID", captain["adjutant_id"]);
        officer.set("Name", captain["adjutant_name"]);
        const int64_t role = captain["ID"].toInt64();
        room.database.run("INSERT INTO captain (role, login_name) VALUES (?, ?)", {role, captain["Name"].text()});
        keep(room.database, role, captain, captain["vip"].toInt(), ships, officerText(std::move(officer)),
             std::vector<JsonText>());
    }
    transaction.keep();
}

#include <sha2.h>

#include "platform/engine/Clock.h"
#include "platform/server/Captains.h"
#include "platform/server/PlayerTexts.h"
#include "platform/server/Subjects.h"

// Who the captain is, what time it is, and his record.

using engine::Clock;
using engine::Value;

namespace {

// What the game's screens know as "you are not who you say".
constexpr int32_t notYours = -5;

// --- Who is it ---

std::string digest(const Value& credential) {
    const std::string& text = credential.text();
    if (text.empty()) return {};
    char digits[SHA256_DIGEST_STRING_LENGTH];
    return SHA256Data(reinterpret_cast<const uint8_t*>(text.data()), text.size(), digits);
}

// The role of an account; 0 when nobody has played on it.
int64_t roleOf(Database& database, const std::string& udid, const std::string& device) {
    if (udid.empty()) return database.value("SELECT role FROM device WHERE id = ?", {device}).toInt64();
    const Value known = database.value("SELECT role FROM account WHERE udid = ?", {udid});
    if (!known.isNone()) return known.toInt64();
    // The player started before the account platform knew him; what he has is still his.
    return database
        .value("SELECT role FROM device JOIN account USING (role) WHERE id = ? AND udid IS NULL", {device})
        .toInt64();
}

JsonText logIn(Visitor& visitor, const Message& message) {
    Database& database = visitor.database;
    const std::string udid = digest(message["UDID"]), device = digest(message["deviceid"]);
    if (udid.empty() && device.empty()) return {{"result", notYours}};

    int64_t role = roleOf(database, udid, device);
    if (role == 0) {
        role = database
                   .value("INSERT INTO account (role) SELECT ifnull(max(role) + 1, ?) FROM account RETURNING role",
                          {firstPlayer})
                   .toInt64();
    }
    if (!udid.empty()) database.run("UPDATE account SET udid = ? WHERE role = ?", {udid, role});
    if (!device.empty()) database.run("INSERT OR REPLACE INTO device (id, role) VALUES (?, ?)", {device, role});
    database.run("INSERT INTO captain (role, login_name) VALUES (?, ?)"
                 " ON CONFLICT DO UPDATE SET login_name = excluded.login_name",
                 {role, playerName(message["playdeckUserID"].text())});
    visitor.role = role;

    const Value saved =
        database.value("SELECT json_extract(content, '$.SaveCount') FROM record WHERE role = ?", {role});
    return {{"result", 0}, {"role_id", std::to_string(role)}, {"save_count", saved.toInt()}};
}

// --- Version and time ---

JsonText tellVersion(Visitor& visitor, const Message&) {
    return {{"upgrade", 0},
            {"systime", Clock::seconds()},
            {"share_content", visitor.tables.setting("share_content").text()}};
}

// The game does not log in again on a new connection: this is how it shows whose it is.
JsonText tellTime(Visitor& visitor, const Message& message) {
    const Value shown =
        visitor.database.value("SELECT role FROM device WHERE id = ?", {digest(message["deviceid"])});
    if (!shown.isNone() && shown == message["roleid"]) visitor.role = shown.toInt64();
    return {{"result", 0},
            {"systemtime", std::to_string(Clock::seconds())},
            // Tells the game which of its questions this answers.
            {"client_time", std::to_string(message["client_time"].toInt64())}};
}

// --- The record ---

// A download adds its result.
constexpr size_t longestRecord = MessageFrame::longestText - std::string_view(R"(,"result":0)").size();

JsonText storeRecord(Visitor& visitor, const Message& message) {
    if (message.text.size() > longestRecord) return refused();
    visitor.database.run(
        "INSERT OR REPLACE INTO record (role, content) VALUES (?, json_remove(?, '$.udid', '$.Reset'))",
        {visitor.role, message.text});
    keepShowcase(visitor.database, visitor.role, message.body);
    return {{"result", 0}, {"interval", 0}, {"backgraound_upload", 1}};
}

JsonText giveRecord(Visitor& visitor, const Message& message) {
    const int64_t role = roleOf(visitor.database, digest(message["udid"]), digest(message["deviceid"]));
    if (role == 0) return {{"result", notYours}};
    visitor.role = role;

    const Value stored = visitor.database.value(
        "SELECT json_set(json_remove(content, '$.Reset'), '$.result', 0) FROM record WHERE role = ?", {role});
    if (!stored.isNone()) return JsonText::written(stored.text());
    // Nothing saved yet: a new game begins.
    return {{"result", 0}, {"RoleID", std::to_string(role)}, {"Reset", 1}};
}

constexpr MessageRow messages[] = {
    {1, 1, logIn},       {1, 4, tellVersion}, {10, 6, storeRecord, "RoleID", MessageFrame::longestText},
    {10, 7, giveRecord}, {17, 1, tellTime},
};

} // namespace

constinit const Subject accountSubject{messages};

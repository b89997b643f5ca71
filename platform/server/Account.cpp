#include <sha2.h>

#include <algorithm>

#include "foundation/Held.h"
#include "platform/engine/Clock.h"
#include "platform/server/Calendar.h"
#include "platform/server/Captains.h"
#include "platform/server/Mail.h"
#include "platform/server/PlayerTexts.h"
#include "platform/server/Subjects.h"

// Who the captain is, what time it is, and his record.

using engine::Clock;
using engine::Value;

namespace {

// What the game's screens know as "you are not who you say".
constexpr int32_t notYours = -5;
// And as "here is a newer record than that".
constexpr int32_t olderThanKept = -2;
// "There is no record of yours."
constexpr int32_t noneThere = -3;

constexpr size_t longestPlatformID = 64, longestTransactionID = 200;
constexpr int32_t newIDsADay = 5, purchasesADay = 100;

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

int32_t savesOf(Database& database, int64_t role) {
    return database.value("SELECT json_extract(content, '$.SaveCount') FROM record WHERE role = ?", {role}).toInt();
}

// A new captain's number. It comes from what he logs in with, so that a server that has lost its memory gives him the
// same again, and his game on his device is found.
int64_t newRole(Database& database, const std::string& digest) {
    // Captains write to each other by it: the line for it in the chat holds eight digits.
    constexpr int64_t numbers = 100'000'000 - firstPlayer;
    int64_t number = std::stoll(digest.substr(0, 15), nullptr, 16) % numbers;
    const auto isTaken = [&] {
        return !database.value("SELECT 1 FROM account WHERE role = ?", {firstPlayer + number}).isNone();
    };
    while (isTaken()) number = (number + 1) % numbers;
    return firstPlayer + number;
}

JsonText logIn(Visitor& visitor, const Message& message) {
    Database& database = visitor.database;
    const std::string udid = digest(message["UDID"]), device = digest(message["deviceid"]);
    if (udid.empty() && device.empty()) return {{"result", notYours}};

    int64_t role = roleOf(database, udid, device);
    if (role == 0) {
        role = newRole(database, udid.empty() ? device : udid);
        database.run("INSERT INTO account (role) VALUES (?)", {role});
        database.run("INSERT INTO gold_due (role, gold, context) VALUES (?, ?, ?)",
                     {role, visitor.tables.row("Present", "welcome")["Award"][0]["number"].toInt(),
                      visitor.tables.setting("welcome").text()});
    }
    if (!udid.empty()) database.run("UPDATE account SET udid = ? WHERE role = ?", {udid, role});
    if (!device.empty()) database.run("INSERT OR REPLACE INTO device (id, role) VALUES (?, ?)", {device, role});
    database.run("INSERT INTO captain (role, login_name) VALUES (?, ?)"
                 " ON CONFLICT DO UPDATE SET login_name = excluded.login_name WHERE excluded.login_name <> ''",
                 {role, playerName(message["playdeckUserID"].text())});
    visitor.role = role;

    const std::string platformID =
        database.value("SELECT id FROM platform WHERE role = ? AND bound", {role}).text();
    JsonText answer{{"result", 0},
                    {"role_id", std::to_string(role)},
                    {"platform_id", platformID.empty() ? JsonText() : platformID},
                    {"sys_timestamp", Clock::seconds()},
                    {"heartbeat_interval", 60},
                    {"update_goods_interval", 600},
                    {"download_save", 0},
                    {"save_count", savesOf(database, role)}};
    for (const char* setting :
         {"bossExpParam", "gold_generate_quotation", "max_generate_quotation", "interval_generate_quotation"})
        answer.add(setting, visitor.tables.setting(setting).toInt());
    tellAllAtLogin(visitor, answer);
    return answer;
}

// --- Among friends ---

// The platform's id and name for him. He has an id for good, since his friends know it.
void bindPlatformID(Visitor& visitor, const Message& message) {
    const std::string& id = message["platform_id"].text();
    const int64_t owner = roleOfPlatformID(visitor.database, id);
    const bool isNew = owner == 0;
    if (id.empty() || id.size() > longestPlatformID || (owner != visitor.role && !isNew)) return;
    if (!visitor.tables.row("Acquaintance", id).isNone()) return;
    if (isNew && !countOnce(visitor.database, visitor.role, "platform id", newIDsADay)) return;

    visitor.database.run("UPDATE platform SET bound = 0 WHERE role = ?", {visitor.role});
    visitor.database.run("INSERT OR REPLACE INTO platform (id, role, since, bound) VALUES (?, ?, ?, 1)",
                         {id, visitor.role, Clock::seconds()});
    // The game takes every answer for a yes.
    visitor.send(1, 6, JsonText::written("{}"));
}

void unbindPlatformID(Visitor& visitor, const Message&) {
    visitor.database.run("UPDATE platform SET bound = 0 WHERE role = ?", {visitor.role});
}

JsonText keepPlatformName(Visitor& visitor, const Message& message) {
    if (!ownsPlatformID(visitor, message["platform_id"].text())) return refused();
    visitor.database.run("UPDATE captain SET platform_name = ? WHERE role = ?",
                         {playerName(message["platform_name"].text()), visitor.role});
    JsonText answer{{"result", 0}};
    if (countOnce(visitor.database, visitor.role, "platform name", 1, forEver)) {
        const Value& award = visitor.tables.row("Present", "platform")["Award"][0];
        answer.add("award_type", award["type"].text());
        answer.add("award_id", award["id"].toInt());
        answer.add("award_number", award["number"].toInt());
    }
    return answer;
}

// --- Gold ---

// What waits for the captain is paid out once.
JsonText correctGold(Visitor& visitor, const Message&) {
    const Value due =
        visitor.database.run("DELETE FROM gold_due WHERE role = ? RETURNING gold, context", {visitor.role});
    int64_t gold = 0;
    for (const Value& one : due.list()) gold += one["gold"].toInt();
    return {{"golds", heldInt32(gold)},
            {"state", 0},
            {"context", due.size() ? JsonText(due[due.size() - 1]["context"].text()) : JsonText()}};
}

// The game reports a purchase until it has been heard.
void keepPurchase(Visitor& visitor, const Message& message) {
    const std::string& transaction = message["transaction_id"].text();
    const int32_t gold = message["gold"].toInt();
    if (gold <= 0 || transaction.empty() || transaction.size() > longestTransactionID) return;
    if (!countOnce(visitor.database, visitor.role, "purchase", purchasesADay)) return;
    visitor.database.run("INSERT OR IGNORE INTO purchase (role, transaction_id, time, gold) VALUES (?, ?, ?, ?)",
                         {visitor.role, transaction, Clock::seconds(), gold});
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

// What the game would never ask for, or only on a second day, when the captain has entered the game.
void enterGame(Visitor& visitor, const Message&) {
    visitor.tell(17, 1);
    visitor.tell(25, 1);
    visitor.send(17, 4, {{"result", 0}, {"vip_coin", countedToday(visitor.database, visitor.role, "vip coins")}});
    for (const auto& [messageClass, command] : {std::pair(16, 8), {30, 1}, {21, 1}})
        visitor.tell(messageClass, command);
}

void keepAwardTaken(Visitor& visitor, const Message& message) {
    constexpr int32_t vipCoins = 1;
    if (message["gettype"].toInt() == vipCoins) countOnce(visitor.database, visitor.role, "vip coins", 1);
}

// --- The record ---

// A download adds its result, and the gold may have grown since.
constexpr size_t longestRecord = MessageFrame::longestText - 32;

JsonText storeRecord(Visitor& visitor, const Message& message) {
    if (message.text.size() > longestRecord) return refused();
    // He has played on another device since, and this one was left open.
    if (message["SaveCount"].toInt() < savesOf(visitor.database, visitor.role)) return {{"result", olderThanKept}};
    visitor.database.run(
        "INSERT OR REPLACE INTO record (role, content) VALUES (?, json_remove(?, '$.udid', '$.Reset'))",
        {visitor.role, message.text});
    keepShowcase(visitor.database, visitor.role, message.body);
    return {{"result", 0}, {"interval", 0}, {"backgraound_upload", 1}};
}

JsonText giveRecord(Visitor& visitor, const Message& message) {
    const int64_t role = roleOf(visitor.database, digest(message["udid"]), digest(message["deviceid"]));
    if (role == 0) return {{"result", notYours}};
    // It names a captain, but proves nothing.
    const int64_t named = roleOfPlatformID(visitor.database, message["platform_id"].text());
    if (named != 0 && named != role) return refused();
    visitor.role = role;

    const Value stored = visitor.database.value(
        "SELECT json_set(json_remove(content, '$.Reset'), '$.result', 0) FROM record WHERE role = ?", {role});
    if (!stored.isNone()) return JsonText::written(stored.text());
    // Nothing saved yet: a new game begins, unless he has one and has only asked for the log of his account.
    if (!message["platform_id"].text().empty()) return {{"result", noneThere}};
    return {{"result", 0}, {"RoleID", std::to_string(role)}, {"Reset", 1}};
}

JsonText hasRecord(Visitor& visitor, const Message&) {
    const Value stored = visitor.database.run(
        "SELECT ifnull(time, 0) AS time FROM record LEFT JOIN showcase USING (role) WHERE role = ?",
        {visitor.role});
    return {{"result", stored.size() ? 0 : 1}, {"timestamp", std::to_string(stored[0]["time"].toInt64())}};
}

// Between two uploads. The rest of the message belongs to ships that are not here yet.
void keepGold(Visitor& visitor, const Message& message) {
    visitor.database.run("UPDATE record SET content = json_set(content, '$.Gold', ?) WHERE role = ?",
                         {std::max(0, message["gold"].toInt()), visitor.role});
}

constexpr MessageRow messages[] = {
    {1, 1, logIn},
    {1, 2, keepPlatformName, "role_id"},
    {1, 4, tellVersion},
    {1, 6, bindPlatformID},
    {1, 7, correctGold, "role_id"},
    {1, 8, unbindPlatformID, "role_id"},
    {9, 2, keepPurchase, "role_id"},
    {10, 3, hasRecord, "role_id"},
    {10, 4, hasRecord, "role_id"},
    {10, 6, storeRecord, "RoleID", MessageFrame::longestText},
    {10, 7, giveRecord},
    {10, 8, keepGold, "role_id", MessageFrame::longestText / 4},
    {17, 1, tellTime},
    {17, 4, enterGame, "roleid"},
    {17, 5, keepAwardTaken, "roleid"},
};

} // namespace

constinit const Subject accountSubject{messages};

#include "platform/server/Messages.h"

#include <sha2.h>

#include <algorithm>
#include <iterator>

#include "foundation/Held.h"
#include "foundation/JsonObject.h"
#include "foundation/MessageFrame.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Log.h"
#include "platform/server/Database.h"

namespace {

using engine::Value;

// What the game's screens know as "you are not who you say".
constexpr int32_t notYours = -5;
constexpr int32_t failed = -1;

struct Message {
    Value body;
    // The same as it came.
    std::string text;
};

std::string resultOnly(int32_t result) {
    JsonObject answer;
    answer.addDictInterger("result", result);
    return answer.generateJsonString();
}

// --- Who is it ---

std::string digest(const Value& credential) {
    const std::string& text = credential.text();
    if (text.empty()) return {};
    char digits[SHA256_DIGEST_STRING_LENGTH];
    return SHA256Data(reinterpret_cast<const uint8_t*>(text.data()), text.size(), digits);
}

// The role of an account; 0 when nobody has played on it.
int64_t roleOf(Database& database, const std::string& udid, const std::string& device) {
    if (udid.empty()) return database.run("SELECT role FROM device WHERE id = ?", {device})[0][0].toInt64();
    const Value known = database.run("SELECT role FROM account WHERE udid = ?", {udid});
    if (known.size()) return known[0][0].toInt64();
    // The player started before the account platform knew him; what he has is still his.
    return database
        .run("SELECT role FROM device JOIN account USING (role) WHERE id = ? AND udid IS NULL", {device})[0][0]
        .toInt64();
}

// The game does not log in again on a new connection: its next message shows whose it is.
bool isRole(Visitor& visitor, int64_t role, int64_t shown) {
    if (role == 0) return false;
    if (role == shown) visitor.role = role;
    return role == visitor.role;
}

// --- The messages ---

std::string tellVersion(Visitor&, const Message&) {
    JsonObject answer;
    answer.addDictInterger("upgrade", 0);
    answer.addDictInterger("systime", heldInt32(engine::Clock::seconds()));
    return answer.generateJsonString();
}

std::string logIn(Visitor& visitor, const Message& message) {
    Database& database = visitor.database;
    const std::string udid = digest(message.body["UDID"]);
    const std::string device = digest(message.body["deviceid"]);
    if (udid.empty() && device.empty()) return resultOnly(notYours);

    int64_t role = roleOf(database, udid, device);
    if (role == 0) {
        role =
            database
                .run(
                    "INSERT INTO account (role) SELECT ifnull(max(role), 10000) + 1 FROM account RETURNING role")[0]
                                                                                                                 [0]
                .toInt64();
    }
    if (!udid.empty()) database.run("UPDATE account SET udid = ? WHERE role = ?", {udid, role});
    if (!device.empty()) database.run("INSERT OR REPLACE INTO device (id, role) VALUES (?, ?)", {device, role});
    visitor.role = role;

    JsonObject answer;
    answer.addDictInterger("result", 0);
    answer.addDictString("role_id", std::to_string(role));
    const Value saved =
        database.run("SELECT json_extract(content, '$.SaveCount') FROM record WHERE role = ?", {role});
    answer.addDictInterger("save_count", saved[0][0].toInt());
    return answer.generateJsonString();
}

std::string tellTime(Visitor& visitor, const Message& message) {
    const std::string device = digest(message.body["deviceid"]);
    const Value shown = visitor.database.run("SELECT role FROM device WHERE id = ?", {device});
    isRole(visitor, message.body["roleid"].toInt64(), shown[0][0].toInt64());

    JsonObject answer;
    answer.addDictInterger("result", 0);
    answer.addDictString("systemtime", std::to_string(engine::Clock::seconds()));
    // Tells the game which of its questions this answers.
    answer.addDictString("client_time", std::to_string(message.body["client_time"].toInt64()));
    return answer.generateJsonString();
}

std::string storeRecord(Visitor& visitor, const Message& message) {
    const int64_t role = message.body["RoleID"].toInt64();
    const std::string udid = digest(message.body["udid"]);
    const Value shown = visitor.database.run("SELECT role FROM account WHERE udid = ?", {udid});
    if (!isRole(visitor, role, shown[0][0].toInt64())) return resultOnly(notYours);

    visitor.database.run("INSERT OR REPLACE INTO record (role, content) VALUES (?, json_remove(?, '$.udid'))",
                         {role, message.text});
    return resultOnly(0);
}

std::string giveRecord(Visitor& visitor, const Message& message) {
    const int64_t role = roleOf(visitor.database, digest(message.body["udid"]), digest(message.body["deviceid"]));
    if (role == 0) return resultOnly(notYours);
    visitor.role = role;

    const Value stored =
        visitor.database.run("SELECT json_set(content, '$.result', 0) FROM record WHERE role = ?", {role});
    if (stored.size()) return stored[0][0].text();
    // Nothing saved yet: a new game begins.
    JsonObject answer;
    answer.addDictInterger("result", 0);
    answer.addDictString("RoleID", std::to_string(role));
    answer.addDictInterger("Reset", 1);
    return answer.generateJsonString();
}

// Every message that gets an answer. It goes back under the same class and command.
constexpr struct {
    int32_t messageClass, command;
    std::string (*answer)(Visitor&, const Message&);
} messages[] = {
    {1, 1, logIn}, {1, 4, tellVersion}, {10, 6, storeRecord}, {10, 7, giveRecord}, {17, 1, tellTime},
};

} // namespace

std::string answerMessage(Visitor& visitor, const MessageFrame& frame) {
    const auto row = std::ranges::find_if(messages, [&](const auto& message) {
        return message.messageClass == frame.messageClass && message.command == frame.command;
    });
    if (row == std::end(messages)) return {};

    const auto pack = [&](std::string_view text) {
        return MessageFrame::pack(frame.messageClass, frame.command, text);
    };
    try {
        JsonObject json;
        Message message{{}, frame.text().value_or("")};
        json.parseJson(message.text);
        message.body = std::move(json.parsedDict);
        return pack(row->answer(visitor, message));
    } catch (const std::exception& error) {
        engine::log("message [%d, %d] failed: %s", frame.messageClass, frame.command, error.what());
        return pack(resultOnly(failed));
    }
}

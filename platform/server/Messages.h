#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <variant>

#include "foundation/JsonText.h"
#include "foundation/MessageFrame.h"
#include "platform/server/Database.h"
#include "platform/server/ServerTables.h"

// What stands behind all visitors.
struct Backroom {
    Database database;
    ServerTables tables;
    // When somebody last looked at the calendar.
    int64_t lookedAt = 0;
};

// The player at the other end of a connection. Handlers remember nothing else: the server comes and goes.
struct Visitor {
    explicit Visitor(Backroom& room) : room(room), database(room.database), tables(room.tables) {}

    // A message that nobody asked for. It goes out before the answer.
    void send(int32_t messageClass, int32_t command, const JsonText& body);
    // What he would hear if he asked this with an empty body.
    void tell(int32_t messageClass, int32_t command);

    Backroom& room;
    Database& database;
    const ServerTables& tables;
    // 0 until he has shown that it is his.
    int64_t role = 0;
    std::string frames;
};

struct Message {
    const engine::Value& operator[](std::string_view key) const { return body[key]; }

    engine::Value body;
    // The same as it came.
    std::string text;
};

// What a message does, with all or nothing of it kept. The first kind answers under the same class and command, or
// not at all when it returns nothing; the second never answers.
using Handler = std::variant<JsonText (*)(Visitor&, const Message&), void (*)(Visitor&, const Message&)>;

struct MessageRow {
    int32_t messageClass, command;
    Handler handler;
    // The member that names the speaker, where there is one: his role, or in "platform_id" the friends' platform id
    // that he has bound. Whoever names another is refused.
    std::string_view speaker;
    size_t longest = 4096;
};

// The messages about one subject, and what the calendar asks for there: `settle` comes before the first message and
// then at most once a second, finds out what is due, and keeps all of it or nothing.
struct Subject {
    std::span<const MessageRow> messages;
    void (*settle)(Backroom&) = nullptr;
    // Members of the login's answer.
    void (*tellAtLogin)(Visitor&, JsonText& answer) = nullptr;
};

void tellAllAtLogin(Visitor& visitor, JsonText& answer);

// Who is refused gets this, where an answer is waited for.
JsonText refused();

// The frames to send back; empty for a message that gets no answer.
std::string answerMessage(Visitor& visitor, const MessageFrame& message);

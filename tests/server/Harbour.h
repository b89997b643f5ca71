#pragma once

#include <gmock/gmock.h>

#include <cstdlib>
#include <ctime>
#include <string>
#include <vector>

#include "foundation/FrameCutter.h"
#include "foundation/JsonObject.h"
#include "platform/engine/Clock.h"
#include "platform/server/Messages.h"
#include "tests/Built.h"
#include "tests/TemporaryFolder.h"

// A captain whose messages reach the server at once.
class Captain {
public:
    struct Frame {
        int32_t messageClass, command;
        engine::Value body;
    };

    // Whoever has logged in by this name before is the same captain.
    Captain(Backroom& room, const std::string& name) : visitor(room) {
        role = ask(1, 1, {{"deviceid", name}, {"UDID", name}, {"playdeckUserID", name}})["role_id"].text();
    }

    // Everything that comes back, in its order.
    std::vector<Frame> hear(int32_t messageClass, int32_t command, const JsonText& body = {}) {
        FrameCutter sent, received;
        sent.append(MessageFrame::pack(messageClass, command, body.text()));
        received.append(answerMessage(visitor, *sent.next()));
        std::vector<Frame> frames;
        while (const auto frame = received.next()) {
            JsonObject json;
            json.parseJson(frame->text().value_or("damaged"));
            frames.push_back({frame->messageClass, frame->command, json.parsedDict});
        }
        return frames;
    }
    // The answer; none when there is none.
    engine::Value ask(int32_t messageClass, int32_t command, const JsonText& body = {}) {
        for (const Frame& frame : hear(messageClass, command, body))
            if (frame.messageClass == messageClass && frame.command == command) return frame.body;
        return {};
    }
    int32_t result(int32_t messageClass, int32_t command, const JsonText& body = {}) {
        const engine::Value answer = ask(messageClass, command, body);
        return answer.has("result") ? answer["result"].toInt() : notAnswered;
    }
    static constexpr int32_t notAnswered = -99;

    // Friends know him by this from now on.
    void bind(const std::string& id, const std::string& name = "") {
        ask(1, 6, {{"platform_type", 1}, {"platform_id", id}});
        if (!name.empty())
            ask(1, 2, {{"platform_type", 1}, {"role_id", role}, {"platform_id", id}, {"platform_name", name}});
    }

    // As messages write him: a text, or its low half as a number.
    int32_t number() const { return std::atoi(role.c_str()); }

    std::string role;
    Visitor visitor;
};

// The game server without its doors, and the clock in hand: a Wednesday at noon.
class Harbour : public testing::Test {
protected:
    Harbour() {
        setenv("TZ", "UTC0", 1);
        tzset();
        engine::Clock::set(1'700'049'600'000'000);
    }
    ~Harbour() override {
        engine::Clock::release();
        unsetenv("TZ");
        tzset();
    }

    Captain captain(const std::string& name) { return {room, name}; }
    static void pass(int64_t seconds) { engine::Clock::advance(seconds * 1'000'000); }
    static constexpr int64_t day = 86400;

    const TemporaryFolder folder;
    Backroom room{Database(folder.path + "server.sqlite"), ServerTables(built("server-tables.plist"))};
};

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "controller/GameClock.h"
#include "foundation/BSDAsyncSocket.h"
#include "online/Send.h"
#include "tests/ServerSays.h"
#include "tests/Wire.h"
#include "tests/model/GameTest.h"

// A new game whose server stands at the other end of the wire.
struct OnlineTest : GameTest {
    OnlineTest() {
        BSDAsyncSocket* socket = BSDAsyncSocket::singleton();
        useServerAt(harbour.port);
        socket->onDisconnect();
        socket->clearSendBuffer();
        socket->setGreeting({});
        socket->startSendRecvThread();
        // It pauses for some seconds when another test has hung up.
        const int64_t now = engine::Clock::seconds();
        for (int64_t second = now; !socket->connect(); ++second) engine::Clock::set(second * 1'000'000);
        setTime(now);
        server.emplace(harbour.accept());
    }

    // In seconds, on the clock here and on the server's.
    static void setTime(int64_t time) {
        engine::Clock::set(time * 1'000'000);
        gameClock().setServerTime(int32_t(time));
    }

    // --- What the server says ---
    static engine::Value::Dict parse(const std::string& text) {
        JsonObject json;
        json.parseJson(text);
        return json.parsedDict.dict();
    }
    static void says(int32_t messageClass, int32_t command, const JsonText& reply) {
        serverSays(messageClass, command, reply);
    }

    // --- What it has heard since the last time ---
    std::vector<Wire::Message> letters() {
        constexpr int32_t end = 99;
        send(end, end, {{"end", true}});
        std::vector<Wire::Message> all;
        for (;;) {
            const auto letter = server->hear();
            if (!letter || letter->messageClass == end) return all;
            all.push_back(*letter);
        }
    }
    // Each as "class/command text".
    std::vector<std::string> letterTexts() {
        std::vector<std::string> texts;
        for (const Wire::Message& letter : letters()) {
            texts.push_back(std::to_string(letter.messageClass) + "/" + std::to_string(letter.command) + " " +
                            letter.text);
        }
        return texts;
    }

    const Listener harbour;
    std::optional<Wire> server;
};

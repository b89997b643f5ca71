#pragma once

#include <optional>
#include <vector>

#include "controller/GameClock.h"
#include "foundation/BSDAsyncSocket.h"
#include "online/Send.h"
#include "platform/engine/Clock.h"
#include "tests/Wire.h"

// The game is connected to a server, which is the test itself.
struct ServerEnd {
    ServerEnd() {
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

    // What it has heard since the last time.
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

    const Listener harbour;
    std::optional<Wire> server;
};

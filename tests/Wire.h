/*
 * Plays the far end of the game's TCP connections on the loopback address. A Listener takes a port
 * that the system picks, useServerAt points the game there, and accept hands over the caller as a
 * Wire. Wire::to goes the other way and calls a port. Outgoing messages are packed by
 * MessageFrame; incoming bytes collect in the Wire's own FrameCutter until a whole frame can be
 * cut.
 */
#pragma once

#include <arpa/inet.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

#include "foundation/Device.h"
#include "foundation/Format.h"
#include "foundation/FrameCutter.h"
#include "foundation/JsonObject.h"
#include "foundation/ServerConfig.h"

// The game is online, and knows one server, on this machine.
inline void useServerAt(int port) {
    g_NetworkState = true;
    ServerConfig::singleton()->clearHostInfo();
    // Login and game get the same port, so a single Listener hears both kinds of connection.
    ServerConfig::singleton()->loadFromConfig(
        StringWithFormat("IPLogin1=127.0.0.1\nPortLogin1=%d\nIPGame1=127.0.0.1\nPortGame1=%d", port, port));
}

// The other end of the wire, for tests: one connection that speaks in messages, or in any bytes at all. What does
// not happen within ten seconds does not happen.
class Wire {
public:
    struct Message {
        int32_t messageClass = 0, command = 0;
        std::string text;

        engine::Value body() const {
            JsonObject json;
            json.parseJson(text);
            return json.parsedDict;
        }
    };

    explicit Wire(int descriptor) : descriptor(descriptor) {}
    // The source is left with -1, so its destructor closes nothing and the connection has one
    // owner.
    Wire(Wire&& other) noexcept
        : descriptor(std::exchange(other.descriptor, -1)), cutter(std::move(other.cutter)) {}
    ~Wire() { hangUp(); }

    static Wire to(uint16_t port) {
        const int descriptor = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        const sockaddr_in address = onThisMachine(port);
        if (::connect(descriptor, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0)
            throw std::runtime_error("nobody listens on port " + std::to_string(port));
        return Wire(descriptor);
    }

    static sockaddr_in onThisMachine(uint16_t port) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(port);
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        return address;
    }

    void say(int32_t messageClass, int32_t command, std::string_view text) {
        sayBytes(MessageFrame::pack(messageClass, command, text));
    }
    // False when the other end has gone.
    bool sayBytes(std::string_view bytes) {
        while (!bytes.empty()) {
            // The system may take only part of the bytes; the loop sends the rest. MSG_NOSIGNAL
            // turns a vanished peer into an error result instead of a SIGPIPE that would end the
            // process.
            const ssize_t sent = ::send(descriptor, bytes.data(), bytes.size(), MSG_NOSIGNAL);
            if (sent <= 0) return false;
            bytes.remove_prefix(size_t(sent));
        }
        return true;
    }

    // None when the other end has hung up, or stays silent.
    std::optional<Message> hear() {
        for (;;) {
            // One chunk can bring several messages, so frames already received come first, before
            // waiting for more.
            if (const auto frame = cutter.next())
                return Message{frame->messageClass, frame->command, frame->text().value_or("damaged")};
            char chunk[8192];
            pollfd something{descriptor, POLLIN, 0};
            // The ten seconds start again with each chunk, so a message that trickles in may take
            // longer altogether.
            if (::poll(&something, 1, 10'000) <= 0) return {};
            const ssize_t received = ::recv(descriptor, chunk, sizeof chunk, 0);
            if (received <= 0) return {};
            cutter.append({chunk, size_t(received)});
        }
    }
    Message ask(int32_t messageClass, int32_t command, std::string_view text) {
        say(messageClass, command, text);
        // Silence and a hang-up both become class 0, command 0, so a comparison fails with a
        // readable text.
        return hear().value_or(Message{0, 0, "no answer"});
    }

    void hangUp() {
        // The -1 makes a second hangUp harmless; otherwise it could close a number the system has
        // since given to something else.
        if (descriptor >= 0) ::close(std::exchange(descriptor, -1));
    }

private:
    int descriptor;
    FrameCutter cutter;
};

// A free port of this machine that answers whoever calls.
class Listener {
public:
    explicit Listener(int backlog = 16) : descriptor(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
        sockaddr_in address = Wire::onThisMachine(0);
        socklen_t length = sizeof address;
        if (::bind(descriptor, reinterpret_cast<sockaddr*>(&address), length) != 0 ||
            ::listen(descriptor, backlog) != 0)
            throw std::runtime_error("no port to listen on");
        ::getsockname(descriptor, reinterpret_cast<sockaddr*>(&address), &length);
        // Port 0 was bound, so only getsockname can tell which port the system chose.
        port = ntohs(address.sin_port);
    }
    ~Listener() { ::close(descriptor); }
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;

    bool isCalled(int milliseconds = 10'000) const {
        pollfd caller{descriptor, POLLIN, 0};
        // Polling leaves the caller in the queue, so accept still gets him afterwards.
        return ::poll(&caller, 1, milliseconds) > 0;
    }
    Wire accept() const {
        if (!isCalled()) throw std::runtime_error("nobody called");
        return Wire(::accept4(descriptor, nullptr, nullptr, SOCK_CLOEXEC));
    }

    uint16_t port = 0;

private:
    const int descriptor;
};

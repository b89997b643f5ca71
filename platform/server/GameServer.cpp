/*
 * Listens at two loopback ports and answers framed messages, with every conversation a coroutine
 * on one context. welcome accepts at a door and starts serve, which cuts the received bytes into
 * messages and writes each answer before it takes the next message. The list of visitors and
 * lastLeft are shared without locks, since one thread runs the context and coroutines change over
 * only where they wait.
 */
#include "platform/server/GameServer.h"

#include <asio/co_spawn.hpp>
#include <asio/detached.hpp>
#include <asio/redirect_error.hpp>
#include <asio/signal_set.hpp>
#include <asio/steady_timer.hpp>
#include <asio/use_awaitable.hpp>
#include <asio/write.hpp>

#include <array>
#include <csignal>
#include <stdexcept>

#include "foundation/CompressionManager.h"
#include "foundation/FrameCutter.h"

using asio::ip::tcp;

namespace {

// More than a household plays with, and fewer than the descriptors that a process gets.
constexpr size_t mostVisitors = 500;
constexpr size_t longestFrame = 0xFF + CompressionManager::GetCompressOutLen(MessageFrame::longestText);

// Open to this machine only.
tcp::acceptor doorAt(asio::io_context& context, uint16_t port) {
    try {
        return {context, {asio::ip::address_v4::loopback(), port}};
    } catch (const std::system_error& error) {
        // Names the port, which the system's own message does not.
        throw std::runtime_error("port " + std::to_string(port) + ": " + error.code().message());
    }
}

} // namespace

// Both ports are bound here, so loginPort and gamePort can be asked before run.
GameServer::GameServer(Backroom room, uint16_t loginPort, uint16_t gamePort)
    : room(std::move(room)), login(doorAt(context, loginPort)), game(doorAt(context, gamePort)) {}

void GameServer::run(std::chrono::seconds patience) {
    asio::signal_set ending(context, SIGTERM, SIGINT);
    ending.async_wait([this](const auto&, int) { context.stop(); });
    asio::co_spawn(context, welcome(login), asio::detached);
    asio::co_spawn(context, welcome(game), asio::detached);
    // The longest duration stands for no limit; added to a point in time, it would overflow.
    if (patience != std::chrono::seconds::max()) asio::co_spawn(context, leaveWhenAlone(patience), asio::detached);
    context.run();
}

asio::awaitable<void> GameServer::leaveWhenAlone(std::chrono::seconds patience) {
    using std::chrono::steady_clock;
    lastLeft = steady_clock::now();
    asio::steady_timer pause(context);
    while (!visitors.empty() || steady_clock::now() - lastLeft < patience) {
        // With a patience of 60 seconds and the last visitor gone at 100, a timer that wakes at
        // 130 sleeps again until 160.
        pause.expires_at((visitors.empty() ? lastLeft : steady_clock::now()) + patience);
        co_await pause.async_wait(asio::use_awaitable);
    }
    context.stop();
}

asio::awaitable<void> GameServer::welcome(tcp::acceptor& door) {
    for (;;) {
        asio::error_code error;
        // The error is redirected into a variable, as an exception would end this door's loop.
        Socket socket = co_await door.async_accept(asio::redirect_error(asio::use_awaitable, error));
        if (error) {
            // Out of descriptors or memory: others may leave meanwhile.
            asio::steady_timer pause(context, std::chrono::milliseconds(100));
            co_await pause.async_wait(asio::use_awaitable);
            continue;
        }
        // The game comes back by itself when it has something to say.
        if (visitors.size() >= mostVisitors) visitors.front()->close(error);
        asio::co_spawn(context, serve(std::move(socket)), asio::detached);
    }
}

asio::awaitable<void> GameServer::serve(Socket socket) {
    // The list holds the address of this coroutine's own socket, which is gone once the coroutine
    // ends; hence the erase below.
    const auto seat = visitors.insert(visitors.end(), &socket);
    Visitor visitor(room);
    FrameCutter cutter(longestFrame);
    std::array<char, 8192> chunk;
    asio::error_code error;
    socket.set_option(tcp::no_delay(true), error);
    while (!error && !cutter.isBroken()) {
        const size_t received =
            co_await socket.async_read_some(asio::buffer(chunk), asio::redirect_error(asio::use_awaitable, error));
        // Moves him to the end, which keeps the longest silent in front for welcome to close. The
        // seat stays valid.
        visitors.splice(visitors.end(), visitors, seat);
        cutter.append({chunk.data(), received});
        // One chunk may bring several messages or only a part of one; a part waits in the cutter
        // for the next chunk.
        while (!error) {
            const auto message = cutter.next();
            if (!message) break;
            // Who does not read his answers is not heard any more.
            const std::string answer = answerMessage(visitor, *message);
            co_await asio::async_write(socket, asio::buffer(answer),
                                       asio::redirect_error(asio::use_awaitable, error));
        }
    }
    visitors.erase(seat);
    lastLeft = std::chrono::steady_clock::now();
}

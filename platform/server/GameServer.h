#pragma once

#include <asio/awaitable.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

#include <chrono>
#include <cstdint>
#include <list>

#include "platform/server/Messages.h"

// The game's server on the player's own machine: two doors, one for the login and one for the game, and one memory
// behind both. A single thread serves everybody, one message at a time.
class GameServer {
public:
    // Port 0 takes a free one.
    GameServer(Backroom room, uint16_t loginPort, uint16_t gamePort);

    uint16_t loginPort() const { return login.local_endpoint().port(); }
    uint16_t gamePort() const { return game.local_endpoint().port(); }

    // Until the process is asked to end, or has had no visitor for so long.
    void run(std::chrono::seconds patience = std::chrono::seconds::max());

private:
    using Socket = asio::ip::tcp::socket;

    asio::awaitable<void> welcome(asio::ip::tcp::acceptor& door);
    asio::awaitable<void> serve(Socket socket);
    asio::awaitable<void> leaveWhenAlone(std::chrono::seconds patience);

    Backroom room;
    // The longest silent first.
    std::list<Socket*> visitors;
    std::chrono::steady_clock::time_point lastLeft;
    // Ends before the visitors and the backroom, which its unfinished conversations still use.
    asio::io_context context{1};
    asio::ip::tcp::acceptor login, game;
};

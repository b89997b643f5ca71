#include <getopt.h>

#include <charconv>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <filesystem>
#include <string>

#include "platform/engine/Log.h"
#include "platform/server/GameServer.h"

namespace {

constexpr const char* usage =
    "usage: brinewake-server [--data FOLDER] [--login-port PORT] [--game-port PORT]\n"
    "Serves the game on this machine until it is asked to end. Port 0 takes a free one.\n";

// Beside the game's own data.
std::string usualFolder() {
    if (const char* home = std::getenv("XDG_DATA_HOME"); home && *home)
        return std::string(home) + "/brinewake-server";
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/brinewake-server";
}

// False for what is no port.
bool readPort(const char* text, uint16_t& port) {
    const char* end = text + std::strlen(text);
    const auto read = std::from_chars(text, end, port);
    return read.ec == std::errc() && read.ptr == end;
}

} // namespace

int main(int count, char** arguments) {
    std::string folder = usualFolder();
    uint16_t loginPort = 10704, gamePort = 10703;
    const option options[] = {{"data", required_argument, nullptr, 'd'},
                              {"login-port", required_argument, nullptr, 'l'},
                              {"game-port", required_argument, nullptr, 'g'},
                              {}};
    for (int chosen; (chosen = getopt_long(count, arguments, "", options, nullptr)) != -1;) {
        if (chosen == 'd') folder = optarg;
        else if (chosen == '?' || !readPort(optarg, chosen == 'l' ? loginPort : gamePort))
            return std::fputs(usage, stderr), 2;
    }

    // Whoever read the log may have gone.
    std::signal(SIGPIPE, SIG_IGN);
    try {
        std::filesystem::create_directories(folder);
        GameServer server(folder + "/server.sqlite", loginPort, gamePort);
        std::printf("ready: login on port %d, game on port %d\n", server.loginPort(), server.gamePort());
        std::fflush(stdout);
        server.run();
    } catch (const std::exception& error) {
        engine::log("%s", error.what());
        return 1;
    }
}

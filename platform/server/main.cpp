/*
 * Starts the game server from the command line: it reads the options, makes the data folder, and
 * hands database, tables and ports to a GameServer, whose run() holds the program until it
 * returns. The exit code is 2 for bad options, 1 when an exception ends the set-up or the run, and
 * 0 otherwise.
 */
#include <getopt.h>

#include <charconv>
#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>
#include <filesystem>
#include <string>

#include "platform/engine/Log.h"
#include "platform/engine/Memory.h"
#include "platform/server/GameServer.h"

namespace {

constexpr const char* usage =
    "usage: brinewake-server [--data FOLDER] [--login-port PORT] [--game-port PORT] [--leave-when-alone]\n"
    "Serves the game on this machine until it is asked to end, or has been alone for a minute. Port 0 takes a free "
    "one.\n";

// Beside the game's own data. By the desktop's conventions a relative path is no path.
std::string usualFolder() {
    if (const char* home = std::getenv("XDG_DATA_HOME"); home && *home == '/')
        return std::string(home) + "/brinewake-server";
    // Without HOME the folder hangs below the working directory.
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/brinewake-server";
}

// They stand beside the program.
std::string tables() {
    // Linux keeps this link to the running program, so the working directory doesn't matter.
    // read_symlink throws when it fails; main calls this inside its try block, which turns that
    // into exit code 1.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "server-tables.plist";
}

// False for what is no such number.
bool readNumber(const char* text, uint16_t& number) {
    const char* end = text + std::strlen(text);
    // Reading stops at the first character that doesn't fit, so the end is compared too: "80x"
    // stops early, "70000" is out of range for 16 bits, and an empty text is an error.
    const auto read = std::from_chars(text, end, number);
    return read.ec == std::errc() && read.ptr == end;
}

} // namespace

int main(int count, char** arguments) {
    engine::keepLargeBlocks();
    std::string folder = usualFolder();
    uint16_t loginPort = 10704, gamePort = 10703;
    const option options[] = {{"data", required_argument, nullptr, 'd'},
                              {"login-port", required_argument, nullptr, 'l'},
                              {"game-port", required_argument, nullptr, 'g'},
                              // Tests have less patience.
                              {"leave-when-alone", optional_argument, nullptr, 'a'},
                              {}};
    // Stays at the maximum unless --leave-when-alone is given. Alone, that option means 60
    // seconds; a value has to be attached, as in --leave-when-alone=5, for getopt_long takes
    // optional values only that way.
    auto patience = std::chrono::seconds::max();
    for (int chosen; (chosen = getopt_long(count, arguments, "", options, nullptr)) != -1;) {
        uint16_t seconds = 60;
        // An unknown option arrives as '?' and ends in the last branch, as does a bad number. The
        // letter is tested before readNumber, since optarg may be null there.
        if (chosen == 'd') folder = optarg;
        else if (chosen == 'a' && (!optarg || readNumber(optarg, seconds)))
            patience = std::chrono::seconds(seconds);
        else if ((chosen != 'l' && chosen != 'g') || !readNumber(optarg, chosen == 'l' ? loginPort : gamePort))
            return std::fputs(usage, stderr), 2;
    }

    // Whoever read the log may have gone.
    std::signal(SIGPIPE, SIG_IGN);
    try {
        std::filesystem::create_directories(folder);
        GameServer server({Database(folder + "/server.sqlite"), ServerTables(tables())}, loginPort, gamePort);
        // Port 0 leaves the choice open, so the line shows the ports the server reports, not those
        // asked for.
        std::printf("ready: login on port %d, game on port %d\n", server.loginPort(), server.gamePort());
        // Output into a pipe is held back in a buffer, and a program waiting for this line
        // wouldn't see it while run() is busy.
        std::fflush(stdout);
        server.run(patience);
    } catch (const std::exception& error) {
        engine::log("%s", error.what());
        return 1;
    }
}

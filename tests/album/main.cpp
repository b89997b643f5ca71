// Shows the game's screens in all their states, and saves a picture of each:
//
//     build/tests/album FOLDER [NAME...]
//
// With names, only the rooms whose names begin with one of them.

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <exception>
#include <filesystem>
#include <string>
#include <vector>

#include "foundation/GameApplication.h"
#include "foundation/ServerConfig.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Director.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/album/Album.h"

namespace {

constexpr size_t atOnce = 4;
// A Tuesday morning.
constexpr int64_t firstDay = 1'700'000'000'000'000;

bool show(const Room& room, const std::string& folder) try {
    // The same luck and the same hour each time, so that two runs can be compared.
    engine::seedRandom(1);
    engine::Clock::set(firstDay);
    const GameFolder data;
    GameApplication game;
    if (!engine::Director::singleton().start(game, {.headless = true, .drawsOnDemand = true})) return false;
    ServerConfig::singleton()->clearHostInfo();
    Album album(folder);
    album.room = room.name;
    room.show(album);
    return true;
} catch (const std::exception& error) {
    std::printf("%s: %s\n", room.name, error.what());
    return false;
}

// Each in a process of its own, so that none finds what another has left.
pid_t open(const Room& room, const std::string& folder) {
    const pid_t process = ::fork();
    if (process != 0) return process;
    const bool fine = show(room, folder);
    std::fflush(stdout);
    ::_exit(fine ? 0 : 1);
}

bool isWanted(const Room* room, const std::vector<std::string>& wanted) {
    return wanted.empty() || std::ranges::any_of(wanted, [room](const std::string& begin) {
               return std::string(room->name).starts_with(begin);
           });
}

} // namespace

int main(int count, char** arguments) {
    if (count < 2) {
        std::puts("album FOLDER [NAME...]");
        return 1;
    }
    const std::string folder = arguments[1];
    const std::vector<std::string> wanted(arguments + 2, arguments + count);
    std::filesystem::create_directories(folder);
    size_t running = 0;
    int failed = 0;
    const auto close = [&] {
        int outcome = 0;
        ::wait(&outcome);
        failed += outcome != 0;
        --running;
    };
    for (const Room* room : Room::all()) {
        if (!isWanted(room, wanted)) continue;
        if (running == atOnce) close();
        open(*room, folder);
        ++running;
    }
    while (running > 0) close();
    std::printf("%d rooms failed\n", failed);
    return failed > 0;
}

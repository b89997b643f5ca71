#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <exception>
#include <optional>

#include "tests/evening/GameProgram.h"

// Two captains spend an evening together: two games and their server, as players run them. Prints who did what and what
// the other saw of it, and ends with 1 when something of it failed.

namespace {

constexpr const char* names[] = {"Ann Keel", "Bob Reef", "The server"};

// Some things are open in the evening only, and it shall not become midnight meanwhile: wherever this runs, it is eight.
void makeItEvening() {
    constexpr int evening = 20;
    const std::time_t now = std::time(nullptr);
    const int west = (std::gmtime(&now)->tm_hour - evening + 36) % 24 - 12;
    ::setenv("TZ", ("EVE" + std::to_string(west)).c_str(), 1);
}

class Evening {
public:
    void spend(std::span<const Deed> chapter) {
        for (const Deed& deed : chapter) happen(deed);
        std::puts("");
    }
    int failures = 0;

private:
    void happen(const Deed& deed) {
        std::string outcome;
        const GameProgram* game = deed.who == Server ? nullptr : &games[deed.who];
        try {
            if (game) outcome = game->let(deed);
            else restart();
        } catch (const std::exception& error) {
            ++failures;
            outcome = "FAILED, " + std::string(error.what());
        }
        std::printf("%-10s  %s%s%s\n", names[deed.who], deed.what, outcome.empty() ? "" : ": ", outcome.c_str());
        if (outcome.starts_with("FAILED") && game)
            std::printf("--- its log ends so:\n%s---\n", game->lastWords().c_str());
        std::fflush(stdout);
    }

    // Killed in the middle of it all, and back where the games know it.
    void restart() {
        server->end(SIGKILL);
        const int login = server->loginPort, game = server->gamePort;
        server.emplace(memory.path, login, game, "--leave-when-alone");
    }

    const TemporaryFolder memory;
    std::optional<ServerProgram> server{std::in_place, memory.path, 0, 0, "--leave-when-alone"};
    const GameProgram games[2] = {{names[Ann], *server}, {names[Bob], *server}};
};

} // namespace

int main() {
    makeItEvening();
    Evening evening;
    for (const auto& chapter : {arriving, chatting}) evening.spend(chapter);
    return evening.failures > 0;
}

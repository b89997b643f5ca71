#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <exception>
#include <filesystem>
#include <optional>
#include <utility>

#include "foundation/BSDAsyncSocket.h"
#include "platform/engine/Director.h"
#include "platform/server/Database.h"
#include "tests/evening/Finger.h"
#include "tests/evening/GameProgram.h"

// Two captains spend an evening together: two games and their server, as players run them. Prints who did what and what
// the other saw of it, and ends with 1 when something of it failed. With a folder, it saves pictures of both games there.

namespace {

constexpr const char* names[] = {"Ann Keel", "Bob Reef"};

// Some things are open in the evening only, and it shall not become midnight meanwhile: wherever this runs, it is eight.
void makeItEvening() {
    constexpr int evening = 20;
    const std::time_t now = std::time(nullptr);
    const int west = (std::gmtime(&now)->tm_hour - evening + 36) % 24 - 12;
    ::setenv("TZ", ("EVE" + std::to_string(west)).c_str(), 1);
}

// The other one finds all that a captain has written.
constexpr Deed posting{Ann, "", [] {
                           waitUntilRead();
                           return std::string();
                       }};

// Whoever calls in vain is thrown out of his game: it stands still while there is no server, and then calls the new one.
constexpr Deed pausing{Ann, "", [] {
                           engine::Director::singleton().pause();
                           return std::string();
                       }};
constexpr Deed resuming{Ann, "", [] {
                            BSDAsyncSocket::singleton()->onDisconnect();
                            engine::Director::singleton().resume();
                            return std::string();
                        }};

class Evening {
public:
    void spend(std::span<const Deed> chapter) {
        for (const Deed& deed : chapter) happen(deed);
        std::puts("");
    }
    // In the middle of it all. It comes back where the games know it.
    void killServer() {
        for (const GameProgram& one : games) one.let(pausing);
        server->end(SIGKILL);
        const int login = server->loginPort, game = server->gamePort;
        wait(15);
        server.emplace(memory.path, login, game, "--leave-when-alone");
        for (const GameProgram& one : games) one.let(resuming);
        std::puts("The server is killed, and comes back a quarter of an hour later.\n");
    }
    void loseGame(Who who) {
        games[who].beginAnew(*server);
        std::printf("%s loses everything but the account, and begins on a new device.\n\n", names[who]);
    }
    int failures = 0;

private:
    // Nobody has so much time. Whoever has just taken an island has held it for longer then.
    void wait(int minutes) const {
        Database(memory.path + "server.sqlite")
            .run("UPDATE mine_island SET taken = taken - ?1, occupytime = occupytime - ?1,"
                 " oldoccupytime = oldoccupytime - ?1",
                 {minutes * 60});
    }

    void happen(const Deed& deed) {
        const GameProgram& game = games[deed.who];
        std::printf("%s %s", names[deed.who], deed.what);
        try {
            const std::string outcome = game.let(deed);
            game.let(posting);
            std::printf("%s%s\n", outcome.empty() ? "" : ": ", outcome.c_str());
        } catch (const std::exception& error) {
            ++failures;
            std::printf(": FAILED, %s\n--- The game's log ends so:\n%s---\n", error.what(),
                        game.lastWords().c_str());
        }
        std::fflush(stdout);
    }

    const TemporaryFolder memory;
    std::optional<ServerProgram> server{std::in_place, memory.path, 0, 0, "--leave-when-alone"};
    GameProgram games[2] = {{names[Ann], *server}, {names[Bob], *server}};
};

} // namespace

int main(int count, char** arguments) {
    if (count > 1) std::filesystem::create_directories(pictureFolder = arguments[1]);
    makeItEvening();
    Evening evening;
    for (const auto& chapter : {arriving, findingFriends, chatting, writingLetters, swappingTreasures,
                                takingAnIsland, spending, fightingTheBoss})
        evening.spend(chapter);
    evening.killServer();
    for (const auto& chapter : {openingMail, fetchingTreasures, losingTheIsland, beatingTheBoss, comparing})
        evening.spend(chapter);
    evening.loseGame(Ann);
    for (const auto& chapter : {comingBack, goingHome}) evening.spend(chapter);
    return evening.failures > 0;
}

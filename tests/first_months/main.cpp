// A captain's first months, printed as his diary: day, place, purse, and what he did. The real game and its server are
// played without a window, with nothing but what the screens have. In between the game is killed while it saves, the
// server is lost in the middle of a battle, and at last his game moves to a new device.

#include <cstdio>
#include <exception>
#include <optional>

#include "tests/evening/GameProgram.h"
#include "tests/first_months/Months.h"

namespace {

class Diary {
public:
    void write(std::span<const Deed> chapter) {
        for (const Deed& deed : chapter) {
            if (!failed) write(deed);
        }
    }
    void write(const Deed& deed) {
        std::string words;
        try {
            words = game.let(deed);
        } catch (const std::exception& error) {
            failed = true;
            words = std::string("FAILED to go on: ") + error.what() + "\n--- The game's log ends so:\n" +
                    game.lastWords() + "---";
        }
        std::printf("%s\n", words.c_str());
        std::fflush(stdout);
    }
    void killGameWhileSaving() {
        constexpr std::chrono::milliseconds longEnough{300};
        game.killDuring(savingOnAndOn, longEnough, *server);
        std::puts("... The game is killed while it saves.");
    }
    void loseServer() {
        server->end(SIGKILL);
        std::puts("... The server is gone.");
    }
    void bringServerBack() {
        const int login = server->loginPort, port = server->gamePort;
        server.emplace(memory.path, login, port);
        std::puts("... The server is back.");
    }
    void loseDevice() {
        game.beginAnew(*server);
        std::puts("... He has a new device.");
    }
    bool failed = false;

private:
    const TemporaryFolder memory;
    std::optional<ServerProgram> server{std::in_place, memory.path};
    GameProgram game{"Cora Bell", *server};
};

} // namespace

int main() {
    Diary diary;
    diary.write(firstMonth);
    diary.killGameWhileSaving();
    diary.write(afterTheKill);
    diary.write(intoTheStorm);
    diary.loseServer();
    diary.write(throwingOut);
    diary.bringServerBack();
    diary.write(afterTheStorm);
    diary.loseDevice();
    diary.write(onTheNewDevice);
    return diary.failed;
}

// A captain's first hour, printed like a play: who says what, what he does, what opens, and what he has.
//
//     first_hour
//     first_hour clumsy

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstring>
#include <exception>

#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/first_hour/Captain.h"

namespace {

constexpr int64_t firstDay = 1'700'000'000'000'000;

int play(Mistakes* mistakes, uint32_t luck) try {
    engine::seedRandom(luck);
    engine::Clock::set(firstDay);
    Captain(mistakes).playHour();
    return 0;
} catch (const std::exception& error) {
    std::printf("%s\n", error.what());
    return 1;
}

// He refuses, loses, forgets and gives up whatever he can, and in the middle of each scene the game is killed, or he is
// thrown out of it. Each life is a process of its own.
int playClumsily(const std::string& folder) {
    constexpr int mostLives = 150;
    for (int life = 1; life <= mostLives; ++life) {
        std::fflush(stdout);
        if (::fork() == 0) {
            Mistakes mistakes(folder + "mistakes");
            const int outcome = play(&mistakes, uint32_t(life));
            if (outcome == 0) std::printf("%zu mistakes, %d lives\n", mistakes.number(), life);
            std::fflush(stdout);
            ::_exit(outcome);
        }
        int status = 0;
        ::wait(&status);
        if (!WIFEXITED(status)) return 1;
        if (WEXITSTATUS(status) != Captain::killed) return WEXITSTATUS(status);
    }
    return 1;
}

} // namespace

int main(int count, char** arguments) {
    const bool clumsy = count > 1 && std::strcmp(arguments[1], "clumsy") == 0;
    const GameFolder folder;
    return clumsy ? playClumsily(folder.path) : play(nullptr, 1);
}

// A captain's first hour, printed like a play: who says what, what he does, what opens, and what he has.
//
//     first_hour
//     first_hour clumsy

#include <cstdio>
#include <cstring>
#include <exception>

#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "tests/first_hour/Captain.h"

int main(int count, char** arguments) try {
    const bool clumsy = count > 1 && std::strcmp(arguments[1], "clumsy") == 0;
    const GameFolder folder;
    engine::seedRandom(1);
    engine::Clock::set(1'700'000'000'000'000);
    std::set<std::string> past;
    Captain(clumsy, past).playHour();
} catch (const std::exception& error) {
    std::printf("%s\n", error.what());
    return 1;
}

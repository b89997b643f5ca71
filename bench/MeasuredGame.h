#pragma once

#include <benchmark/benchmark.h>

#include <cstdio>

#include "platform/engine/Random.h"
#include "tests/GameFolder.h"

// Runs the measurements of a program on the game's data, with the same draws each time. What they need of the game
// is loaded first.
inline int measureGame(int count, char** arguments, void (*load)()) {
    // The game logs what it loads.
    if (!std::freopen("/dev/null", "w", stderr)) return 1;
    const GameFolder folder;
    engine::seedRandom(1);
    load();

    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
    return 0;
}

#include <benchmark/benchmark.h>

#include "controller/GameRecord.h"
#include "model/FunctionMgr.h"
#include "tests/GameFolder.h"
#include "tests/controller/RichCaptain.h"

// What a rich captain waits for at each save point, and at the start of the game.

namespace {

void saveRecord(benchmark::State& state) {
    for (auto _ : state)
        if (GameRecord::singleton()->saveAllGameRecord(0) != 0) state.SkipWithError("not saved");
}
BENCHMARK(saveRecord)->Unit(benchmark::kMillisecond);

void loadRecord(benchmark::State& state) {
    for (auto _ : state)
        if (GameRecord::singleton()->loadAllGameRecord(0) != 0) state.SkipWithError("not loaded");
}
BENCHMARK(loadRecord)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    const GameFolder folder;
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    model->resetGameData();
    model->initNewGameInfo();
    makeRich();
    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}

#include <benchmark/benchmark.h>

#include "controller/GameRecord.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/Device.h"
#include "model/FunctionMgr.h"
#include "online/PackSend.h"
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

// On the main thread: the wire takes it from there.
void uploadRecord(benchmark::State& state) {
    g_NetworkState = true;
    for (auto _ : state) {
        PackSend::singleton()->uploadAllRecord(false);
        BSDAsyncSocket::singleton()->clearSendBuffer();
    }
}
BENCHMARK(uploadRecord)->Unit(benchmark::kMillisecond);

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

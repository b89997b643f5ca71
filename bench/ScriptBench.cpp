#include <chrono>

#include "bench/MeasuredGame.h"
#include "controller/GameController.h"
#include "foundation/ModelLock.h"
#include "model/GameModel.h"
#include "script/ScriptLibrary.h"
#include "script/ScriptMgr.h"

// What the story costs: its start, a question that a screen asks it, and how long a function keeps the game waiting.

namespace {

ScriptMgr* scripts() { return ScriptMgr::singleton(); }

void startStory(benchmark::State& state) {
    for (auto _ : state)
        if (!scripts()->initialize()) state.SkipWithError("there are no scripts");
}
BENCHMARK(startStory)->Unit(benchmark::kMillisecond);

void askMoment(benchmark::State& state) {
    scripts()->initialize();
    for (auto _ : state) {
        benchmark::DoNotOptimize(scripts()->takesOver(_ScriptMoment::GoDock, 2014));
        state.PauseTiming();
        scripts()->waitForScripts();
        state.ResumeTiming();
    }
}
BENCHMARK(askMoment)->Unit(benchmark::kMicrosecond)->Iterations(2000);

} // namespace

int main(int count, char** arguments) {
    return measureGame(count, arguments, [] {
        GameModel::singleton()->loadBasicGameData();
        GameController::singleton()->resetGameProgress();
    });
}

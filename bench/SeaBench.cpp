// What the sea costs: a path search that gives up only after all the tiles it may look at, and the loading of the
// largest sea.

#include <benchmark/benchmark.h>

#include <cstdio>

#include "model/GameModel.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "world/MyPlayer.h"
#include "world/PathSeeker.h"
#include "world/SceneMap.h"

namespace {

constexpr uint32_t largestSea = 5;

void longestSearch(benchmark::State& state) {
    const MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    SceneMap* sea = GameModel::singleton()->getSceneMap();
    sea->loadByMapID(largestSea);
    PathSeeker* seeker = PathSeeker::singleton();
    seeker->SetPathSelector([&](int32_t column, int32_t row) { return ship->costForPass(column, row); });

    // From open water to land that nobody reaches.
    const _TileCoord start = SceneMap::tileOf({3208, 1232});
    _TileCoord goal{1, start.y};
    while (sea->getTileAt(goal.x, goal.y) == SceneMap::free) ++goal.x;
    int32_t expansions = 0;
    for (auto _ : state) expansions = seeker->SeekPath(start, goal, true).expansions;
    state.counters["tiles"] = expansions;
}
BENCHMARK(longestSearch)->Unit(benchmark::kMillisecond);

void loadLargestSea(benchmark::State& state) {
    SceneMap* sea = GameModel::singleton()->getSceneMap();
    for (auto _ : state) {
        sea->setMapID(largestSea);
        sea->loadByMapID(largestSea);
    }
    state.counters["units wide"] = sea->getSize().width;
}
BENCHMARK(loadLargestSea)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    // The game logs what it loads.
    if (!std::freopen("/dev/null", "w", stderr)) return 1;
    const GameFolder folder;
    engine::seedRandom(1);
    GameModel::singleton()->loadBasicGameData();
    GameModel::singleton()->resetGameData();

    benchmark::Initialize(&count, arguments);
    benchmark::RunSpecifiedBenchmarks();
}

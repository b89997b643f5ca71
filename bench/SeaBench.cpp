// What the sea costs: a path search that gives up only after all the tiles it may look at, the loading of the
// largest sea, and a frame with everybody out.

#include <benchmark/benchmark.h>

#include "bench/MeasuredGame.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "online/CAchieve.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/NpcStrategy.h"
#include "world/PathSeeker.h"
#include "world/PirateShipMgr.h"
#include "world/Sail.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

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
    // The goal is the first tile from column 1 rightwards, in the start's row, that is not free.
    // If columns 1 to 4 were free and column 5 were not, it would be column 5. The loop has no
    // bound of its own, so the row must contain such a tile.
    _TileCoord goal{1, start.y};
    while (sea->getTileAt(goal.x, goal.y) == SceneMap::free) ++goal.x;
    int32_t expansions = 0;
    // Each round repeats the same search, so the counter shows the tiles of the last one and not a
    // sum.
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

// Three merchants and two of the best players; whoever arrives sets out again.
void fillWithFleets(const City& port) {
    while (NpcMgr::singleton()->numberOfNpcOnSea() < 3) RobotStrategy::singleton()->refresh(port);
    while (AchievementStrategy::singleton()->numberOnSea() < 2) AchievementStrategy::singleton()->refresh(port);
}

// All slots taken, all bosses out, fleets between the ports, and the captain on his way from one to the other.
void frameOfAFullSea(benchmark::State& state) {
    // The benchmark library may call this function several times with growing numbers of rounds,
    // on the same singletons. What stands before the loop is not timed.
    GameModel* model = GameModel::singleton();
    for (const Function function : {Function::Pirate, Function::SeaEvent, Function::Bosses, Function::NpcShip})
        FunctionMgr::singleton()->setOpen(function);
    model->getSceneMap()->loadByMapID(9);
    for (const char* name : {"Oda", "Perrin", "Tilda"}) {
        CAchieve::singleton()->AddAchieveTopPlayer(
            {.roleID = 1, .name = name, .ships = {{.id = 114010, .attributes = {.speed = 58}}}});
    }
    AchievementStrategy::singleton()->updateTopAchieveShipBuffer();

    PirateShipMgr* pirates = PirateShipMgr::singleton();
    const City& first = *CCityManager::singleton()->GetCity(9012);
    const engine::Point ports[] = {first.getPort(), CCityManager::singleton()->cityInMapAtIndex(9, 0)->getPort()};
    for (const uint32_t boss : {434121, 434122}) pirates->addTaskBoss(boss, ports[0], 1);
    // Counts what is there instead of adding a fixed number, so the sea ends up full however many
    // slots are taken already. The returned slot leads to the new pirate, who is set moving at
    // once.
    while (pirates->numberOfCurPirates() < PirateShipMgr::maxPirates) {
        const int32_t slot = pirates->addStoryPirate(434123, {3212, 1346}, {3212, 1346}, 3);
        pirates->currentPirateAtIndex(slot)->BegienNavigation();
    }
    player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    player().getFleet().changeSailor(INT32_MAX);

    MyPlayer* ship = model->getMyPlayer();
    ship->position = ports[0];
    size_t voyages = 0;
    for (auto _ : state) {
        // An action still waiting counts as a voyage under way, so one arrival gives one new
        // voyage. The ship starts at ports[0], and the counter rises before it is used: the first
        // voyage goes to ports[1], the second to ports[0].
        if (!ship->getCurrentAction()->getNext() && ship->getCurrentAction()->type() == ActionKind::Idle)
            ship->setNextAction(engine::make<Sail>(*ship, ports[++voyages % 2]));
        // Inside the timed loop, so replacing a fleet that has arrived is part of what the frame
        // costs.
        fillWithFleets(first);
        model->updateScene(1.0f / 60);
    }
    state.counters["pirates"] = pirates->numberOfCurPirates();
    // Read after the last frame, these numbers show whether the sea was still as full as it was
    // meant to be.
    state.counters["fleets"] =
        NpcMgr::singleton()->numberOfNpcOnSea() + AchievementStrategy::singleton()->numberOnSea();
    state.counters["marks"] = SeaEventMgr::singleton()->numOfEvents();
    state.counters["voyages"] = double(voyages);
}
BENCHMARK(frameOfAFullSea)->Unit(benchmark::kMicrosecond);

} // namespace

int main(int count, char** arguments) {
    return measureGame(count, arguments, [] {
        GameModel::singleton()->loadBasicGameData();
        GameModel::singleton()->resetGameData();
    });
}

// What a sea battle costs: a frame in which all six ships sail and fire, with skills on both sides; the enemy's planning
// of a turn; and a whole battle, of which a thousand decide how the pirates are balanced.

#include <benchmark/benchmark.h>

#include <memory>
#include <vector>

#include "battle/BattleCentres.h"
#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "bench/MeasuredGame.h"
#include "controller/BattleCommands.h"
#include "controller/GameController.h"
#include "model/AdjutantMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "world/SceneMap.h"

namespace {

BattleScene& battle() { return *BattleScene::singleton(); }

// Three explorers on each side, who think most; each side has three skills.
void begin() {
    // Starts from reset data each time, so a benchmark can call it again for a fresh battle. The
    // order matters: the capacity grows before the ships are added, and the crew is raised to the
    // fleet's maximum once they are all there.
    constexpr uint32_t explorer = 123008;
    const std::vector<int32_t> known{skills::attack, skills::ghost, skills::dodge};
    GameModel::singleton()->resetGameData();
    GameModel::singleton()->getSceneMap()->loadByMapID(1);
    Fleet& fleet = player().getFleet();
    fleet.increaseCapacity(2);
    // Adds ships until the fleet takes no more.
    while (player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(explorer))) {
    }
    fleet.changeSailor(fleet.getSailorMax());

    auto officer = std::make_unique<Adjutant>();
    officer->setMilitary(100);
    // The skills go into slots 0, 1 and 2 while the officer is still owned here; the move below
    // leaves this pointer empty.
    for (int32_t slot = 0; const int32_t skill : known) officer->setSkillIDByIndex(slot++, skill);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
    SkillTotalMgr::singleton()->updateNpcSkills(known, 100);
    battle().InitScene(explorer, battleCentre(1, BattleCentre::anyone), {}, 3, _BattlePirate);
}

// Orders for the player's side come from the same routine that steers pirates, so a battle needs
// no one to play it. A skill is tried from each slot before the ships choose.
void order() {
    for (int32_t slot = 0; slot < Adjutant::skillSlots; ++slot) battleDesk().playerUseMiliSkill(slot);
    for (BattleShip* ship : battle().side(_CampPlayer).live()) ship->pirateAttackAI();
}

// Times single frames of the executing phase. Whatever happens between two such phases is done
// with the clock stopped.
void frameOfAFight(benchmark::State& state) {
    begin();
    for (const _CampType camp : {_CampPlayer, _CampEnemy}) {
        // Nobody sinks.
        for (BattleShip* ship : battle().side(camp).live()) {
            // Both values still fit in a signed 32-bit number, whose limit is 2'147'483'647. With
            // the ships kept afloat, late iterations measure the same amount of work as early
            // ones.
            ship->hull = ship->maxHull = 2'000'000'000;
            ship->sailors = ship->maxSailors = 2'000'000'000;
        }
    }
    for (auto _ : state) {
        // True at the first iteration and whenever a turn has been played out. Both sides then get
        // new orders by hand and the phase is set straight to executing, so planning never enters
        // the measured time.
        if (battle().getPhase() != _BattleExecuting) {
            state.PauseTiming();
            order();
            battle().EnemyShipAI();
            // Keeps the count of turns from growing with the number of iterations, which the
            // benchmark library chooses.
            battle().turns = 0;
            battle().setPhase(_BattleExecuting);
            state.ResumeTiming();
        }
        GameController::singleton()->updateBattlefield(1.0f / 60);
    }
    state.counters["ships"] =
        double(battle().side(_CampPlayer).live().size() + battle().side(_CampEnemy).live().size());
}
BENCHMARK(frameOfAFight)->Unit(benchmark::kMicrosecond);

// Plans the same position over and over: no frame runs in between, so the ships stay where begin()
// put them.
void planningOfATurn(benchmark::State& state) {
    begin();
    for (auto _ : state) battle().EnemyShipAI();
}
BENCHMARK(planningOfATurn)->Unit(benchmark::kMicrosecond);

void wholeBattle(benchmark::State& state) {
    double turns = 0;
    for (auto _ : state) {
        // Setting up is inside the timed loop and is part of the result.
        begin();
        while (battle().over == _OverNotYet) {
            if (battle().getPhase() == _BattleOrders) {
                order();
                // Unlike in frameOfAFight, the phase moves on to planning and the battle's own
                // updates carry it from there.
                battle().setPhase(_BattlePlanning);
            }
            GameController::singleton()->updateBattlefield(1.0f / 60);
        }
        // Has to be read before the next begin() sets up another battle. The counter is the mean:
        // battles of 10, 12 and 14 turns give 12.
        turns += double(battle().turns);
    }
    state.counters["turns"] = turns / double(state.iterations());
}
BENCHMARK(wholeBattle)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    return measureGame(count, arguments, [] { GameModel::singleton()->loadBasicGameData(); });
}

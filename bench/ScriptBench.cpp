/*
 * Times the scripts from three sides: starting them all, asking them whether they take over a
 * moment, and calling the functions of the Lua table bw one by one. The benchmarks share one
 * ScriptMgr, and the two that need running scripts start them first, outside the measured loop.
 * callSlowest adds a script file of its own and is registered last, so the other two run before
 * that file is written.
 */
#include <fstream>
#include <lua.hpp>

#include "bench/MeasuredGame.h"
#include "controller/RecordCommands.h"
#include "model/GameModel.h"
#include "platform/engine/Files.h"
#include "script/ScriptMgr.h"
#include "ui/frame/GameView.h"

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
        // The question may have set a script going. It is waited for off the clock, so that the
        // next question finds the scripts idle.
        scripts()->waitForScripts();
        state.ResumeTiming();
    }
}
// A fixed count, because the library would choose one by the measured time, which leaves out the
// waits.
BENCHMARK(askMoment)->Unit(benchmark::kMicrosecond)->Iterations(2000);

// Calls each function some hundred times, with what it takes, and keeps the slowest.
constexpr const char* caller = R"(
local given = {UnlockFunction = {"trade"}, AddProperty = {2001}, AddPart = {1001}, AddCargo = {2001, 1, 1},
               AddCityHotGoods = {2014, 2001, 1}, GetCity = {2014}, UnlockChallenge = {7}, SetPlayerPosition = {4000, 2000},
               ObtainItem = {"part", 1001, 1}, SetCityItem = {"goods", 2001, 1, 1, 1, 1}, AddSeaEvent = {"storm", 1, 1, 1},
               SetSaleGoodsShowInCity = {2014, 2001, true}, ShowGuide = {"fleet"}, DiscoverCity = {2014}}
local waits = {MsgBox = true, AdjutantDialog = true, DialogFree = true, TaskMsg = true, AddPirateNPC = true,
               AddWaitPirateNPC = true}
reg_script[#reg_script + 1] = "calls"
calls = {moment = "click start study", loop = true, script = function()
    slowest, name = 0, ""
    for each, call in pairs(bw) do
        if not waits[each] then
            local begin = os.clock()
            for i = 1, 300 do call(unpack(given[each] or {1, 1, 1, 1, 1, 1})) end
            local took = (os.clock() - begin) / 300
            if took > slowest then slowest, name = took, each end
        end
    end
end}
)";

// The Lua script does the timing: 300 calls of each function, with the arguments listed for it or
// else six ones, and the slowest mean is kept. Functions listed in waits are left out.
void callSlowest(benchmark::State& state) {
    // The stream is a temporary, closed at the end of this statement, so the file is complete
    // before initialize runs.
    std::ofstream(engine::Files::writablePath() + "scripts/zz-calls.lua") << caller;
    scripts()->initialize();
    for (auto _ : state) {
        scripts()->onClickStudyProp();
        scripts()->waitForScripts();
        scripts()->readLua([&](lua_State* lua) {
            lua_getglobal(lua, "slowest");
            lua_getglobal(lua, "name");
            // name was pushed last and is at -1, so slowest is at -2. os.clock counts in seconds,
            // as SetIterationTime expects.
            state.SetIterationTime(lua_tonumber(lua, -2));
            state.SetLabel(lua_tostring(lua, -1));
            lua_pop(lua, 2);
        });
    }
    scripts()->release();
}
// Reports the time handed over above, not that of the whole sweep.
BENCHMARK(callSlowest)->Unit(benchmark::kMicrosecond)->UseManualTime()->Iterations(1);

} // namespace

int main(int count, char** arguments) {
    return measureGame(count, arguments, [] {
        GameModel::singleton()->loadBasicGameData();
        recordDesk().resetGameProgress();
        // Creates the view now, so that no benchmark pays for it.
        GameView::singleton();
    });
}

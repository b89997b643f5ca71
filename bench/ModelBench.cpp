#include <benchmark/benchmark.h>

#include "bench/MeasuredGame.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "model/City.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Time.h"
#include "platform/engine/PropertyList.h"

// What the player waits for when the game starts or when he trades, and what each day at sea may cost in the
// larger world of the years to come.

namespace {

using engine::Value;

constexpr uint32_t cities = 100, goods = 150;

// All goods for sale in all cities, and a third of the cities on the player's own map.
Value largeWorld() {
    Value data = engine::PropertyList::read("gamedata/GameData.plist").value();
    Value::List products, ids, ports;
    for (uint32_t i = 0; i < goods; ++i) {
        ids.emplace_back(1001 + i);
        products.push_back(Value::Dict{{"ID", ids.back()}, {"Type", i == 0 ? "11" : "20"}, {"Worth", "20"}});
    }
    for (uint32_t i = 0; i < cities; ++i) {
        const uint32_t id = i < cities / 3 ? 2001 + i : (1 + i % 9) * 1000 + 100 + i;
        ports.push_back(Value::Dict{{"ID", Value(id)},
                                    {"Level", "3"},
                                    {"Development", "25000"},
                                    {"Adjacent1", Value(id + 1)},
                                    {"GoodsForSale", ids}});
    }
    data.set("Product", products);
    data.set("City", ports);
    return data;
}

void loadGameData(benchmark::State& state) {
    for (auto _ : state) GameModel::singleton()->loadBasicGameData();
}
BENCHMARK(loadGameData)->Unit(benchmark::kMillisecond);

// A merchant who clicks fast, while the trade screen and the bars above it watch him.
void thousandTrades(benchmark::State& state) {
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    model->resetGameData();
    model->initNewGameInfo();
    Player* player = model->getPlayer();
    player->setMoney(1'000'000);
    player->buyShip(111001);

    struct Screen : GameListener {
        void updateFromPlayer(const _GamePlayer& player) override { benchmark::DoNotOptimize(player.coins); }
    } screens[3];
    GameController* controller = GameController::singleton();
    for (Screen& screen : screens) {
        for (const ListenerKind kind : {ListenerKind::Player, ListenerKind::MarketGoods, ListenerKind::HoldGoods})
            controller->addListener(kind, &screen);
    }

    Goods* goods = player->getInCity()->getSaleShownGoods(0);
    for (auto _ : state) {
        // The market never runs dry.
        goods->setDeliquty(INT32_MAX);
        goods->setBuyAmount(0);
        for (int trade = 0; trade < 1000; ++trade) {
            marketDesk().buyGoodsAtIndex(0, 5);
            marketDesk().sellGoodsAtIndex(0, 5);
        }
        if (goods->getBuyAmount() != 5000) state.SkipWithError("the merchant is stuck");
    }
}
BENCHMARK(thousandTrades)->Unit(benchmark::kMillisecond);

void gameYear(benchmark::State& state) {
    GameModel* model = GameModel::singleton();
    model->initGameDataWithDictionary(largeWorld());
    model->resetGameData();
    model->initNewGameInfo();
    FunctionMgr::singleton()->setOpen(Function::AutoTrade);
    for (auto _ : state) {
        for (int day = 0; day < 365; ++day) model->getTime()->addDay();
    }
    using benchmark::Counter;
    state.counters["day, us"] = Counter(1e-6 * 365, Counter::kIsIterationInvariantRate | Counter::kInvert);
}
BENCHMARK(gameYear)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    return measureGame(count, arguments, [] {});
}

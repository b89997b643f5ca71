/*
 * Runs the levels that are won by trade, each described by one row of a table. At the start it
 * opens the functions of the game, puts the row's ships and parts on sale and then places the
 * captain in port. After that it waits for calls: new coins or cargo may win the level, and each
 * new day may end it. The score rests on the days used, the capital and the fleet's burden.
 */
#include "battle/TownChallenge.h"

#include <algorithm>
#include <cmath>

#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/NPCStore.h"
#include "model/Player.h"
#include "model/Time.h"
#include "ui/frame/GameView.h"
#include "world/PirateShipMgr.h"

namespace {

// How many of each of the goods.
constexpr int64_t goodsWanted = 5;

// BuyPart is left out because it depends on the level: init opens or closes it.
constexpr Function openFunctions[] = {
    Function::Government, Function::Trade,     Function::NpcShip,  Function::SeaEvent,
    Function::Pirate,     Function::GoDock,    Function::Shipyard, Function::FindCity,
    Function::EnterCity,  Function::Ship,      Function::Fleet,    Function::Part,
    Function::BuildShip,  Function::ShipStore, Function::BuyShip,  Function::CustomRoute,
};

constexpr uint32_t buildingGoods[] = {2001, 2002, 2003, 2004};
constexpr uint32_t smallShips[] = {111001, 121002, 131003, 112004, 122005, 132006, 113007, 123008, 133009};
constexpr uint32_t allShips[] = {111001, 112004, 113007, 114010, 121002, 122005,
                                 123008, 124011, 131003, 132006, 133009, 134012};
// The same twelve ships as in allShips, but init offers them in the order of the array.
constexpr uint32_t byTier[] = {111001, 131003, 121002, 112004, 132006, 122005,
                               113007, 133009, 123008, 114010, 134012, 124011};
constexpr uint32_t allParts[] = {5001, 5002, 5003, 5004, 5005, 4001, 4002,
                                 4003, 3001, 3002, 2001, 2002, 1001, 1002};

constexpr std::array<std::string_view, 3> captions{"CHALLENGE_TIME_DESC", "CHALLENGE_ASSET_DESC",
                                                   "CHALLENGE_SHIP_DESC"};

// A row sets either coins or goods: where coins are set, the goods are not looked at. goodDays
// must be above 0, since the score divides by its root. The spans only view the arrays above,
// which therefore have to outlive every level.
constexpr TownLevel levels[] = {
    {
        .row = {.id = 9,
                .type = _ChallengeTrade,
                .captions = captions,
                .startMoney = 10'000,
                .startCity = 2017,
                .waitsIn = 2017,
                .traits = {.hidesMinePorts = true}},
        .coins = 100'000,
        .lastDay = 364,
        .goodDays = 365,
        .ships = smallShips,
    },
    {
        .row = {.id = 16,
                .type = _ChallengeTrade,
                .captions = captions,
                .rivalCapable = true,
                .startMoney = 50'000,
                .startCity = 1021,
                .waitsIn = 1021,
                .traits = {.hidesMinePorts = true, .maps = MapsFound::Nowhere}},
        .coins = 150'000,
        .goodDays = 1,
        .allCitiesShown = true,
        .ships = allShips,
    },
    {
        .row = {.id = 17,
                .type = _ChallengeTrade,
                .captions = captions,
                .startMoney = 100'000,
                .startCity = 1005,
                .waitsIn = 1005,
                .reports = 18,
                .traits = {.hidesMinePorts = true, .maps = MapsFound::WithPirates}},
        .goods = buildingGoods,
        .lastDay = 365,
        .goodDays = 92,
        .allCitiesShown = true,
        .ships = allShips,
    },
    {
        .row = {.id = 28,
                .type = _ChallengeTrade,
                .captions = captions,
                .startMoney = 200'000,
                .startCity = 9008,
                .reports = 28},
        .coins = 2'000'000,
        .lastDay = 364,
        .goodDays = 365,
        .ships = byTier,
        .parts = allParts,
    },
};

uint32_t today() { return GameModel::singleton()->getTime()->getDays(); }

} // namespace

// Set at compile time, so that static initialisers elsewhere can read it in whatever order they
// run.
constinit const std::span<const TownLevel> townLevels = levels;

void TownChallenge::init() {
    Challenge::init();
    FunctionMgr* functions = FunctionMgr::singleton();
    for (const Function function : openFunctions) functions->setOpen(function);
    // Called for every level, with false where the row names no parts, so that nothing is left
    // open from before.
    functions->setOpen(Function::BuyPart, !rules.parts.empty());
    for (const uint32_t ship : rules.ships) NPCStore::singleton()->addShipOnSale(ship);
    for (const uint32_t part : rules.parts) NPCStore::singleton()->addShipPartOnSale(part);

    if (rules.allCitiesShown)
        for (const auto& [id, city] : CCityManager::singleton()->getCities()) city->setShowCity(true);
    // The sea there comes with pirates of its own.
    startInPort();
}

bool TownChallenge::hasReachedGoal() const {
    if (rules.coins > 0) return player().getMoney() >= rules.coins;
    // Each of the goods must reach the number by itself: with four kinds, 9 of one don't make up
    // for 4 of another.
    return std::ranges::all_of(rules.goods,
                               [](uint32_t id) { return player().getCargoNumberByID(id) >= goodsWanted; });
}

void TownChallenge::onPlayerCoinAdd() {
    // Levels that are won by goods pass by here, however rich the captain gets.
    if (rules.coins > 0 && hasReachedGoal()) finish(true);
}

// True only when this cargo has just won the level.
bool TownChallenge::onAddCargo() {
    if (rules.goods.empty() || !hasReachedGoal()) return false;
    finish(true);
    return true;
}

void TownChallenge::onAddDay() {
    // The last day itself still counts: with 364, time is up once the day is 365. Levels without
    // an end leave here at once.
    if (rules.lastDay == 0 || today() <= rules.lastDay) return;
    BWSetActive(false, holds::shared);
    onTimeup();
}

int64_t TownChallenge::calculateScore() {
    // The first part is 1000 times the root of goodDays / (today + 1). With 92 good days, day 91
    // gives 1000 points and day 22 gives 2000, so a quarter of the time doubles them. The 1 that
    // is added keeps day 0 from dividing by zero.
    return keepScore({
        int64_t(rules.goodDays / std::sqrt(rules.goodDays * (today() + 1)) * 1000),
        pointsFor(player().totalCapital(), startMoney, 50),
        pointsFor(1, player().getFleet().getBurdenMax() + 1, 15'000),
    });
}

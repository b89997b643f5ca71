// Plays every level twice, won and lost, and prints how it ended: after how many days or turns, the three scores, and
// the stars. With TIMES it also plays each so often to win and to lose, each time with other luck, and prints the scores
// that half of the wins and a tenth of them reach. It can draw the battle that wins a level:
//
//     challenge_bench [TIMES [LEVEL [CHART.svg]]]

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <numeric>
#include <vector>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "battle/ChallengeController.h"
#include "bench/BattleChart.h"
#include "bench/GreedyCaptain.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/GameController.h"
#include "controller/MarketCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/AdjutantMgr.h"
#include "model/Adventure.h"
#include "model/Excavation.h"
#include "model/Product.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "world/MyPlayer.h"
#include "world/Sail.h"

namespace {

GameController& controller() { return *GameController::singleton(); }
Challenge* running() { return ChallengeController::singleton()->getCurChallenge(); }

constexpr float frameSeconds = 0.05f;
// Of the level that runs, for its line.
int32_t days = 0;

// What has been posted arrives, and the level may be over then.
bool frame(float seconds = frameSeconds) {
    days = int32_t(GameModel::singleton()->getTime()->getDays());
    EngineExtension::singleton()->handleMsg();
    controller().updateAlways(seconds);
    return running();
}

void giveUp() {
    BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", running()->id));
    frame();
}

// --- In towns ---

void makeFortune() {
    GreedyCaptain captain([] { return frame(); });
    while (captain.makeVoyage()) {
    }
}

void idle() {
    do controller().onDayPassed();
    while (frame());
}

// --- At sea ---

City* city(uint32_t id) { return CCityManager::singleton()->GetCity(id); }

// The captain taps a port, and waits until he is there.
bool sailTo(uint32_t cityID) {
    MyPlayer* ship = GameModel::singleton()->getMyPlayer();
    const auto voyage =
        engine::make<Sail>(*ship, city(cityID)->getPort(), engine::Callback(ship, &MyPlayer::onSailStop));
    ship->setNextAction(voyage);
    while (frame()) {
        if (voyage->isFinished()) return true;
        controller().updateScene(frameSeconds);
    }
    return false;
}

void bringNoses() { sailTo(2019); }

void bringWine() {
    while (sailTo(1021) && sailTo(1026)) {
    }
}

// Four goods for a tower, each from where it is made.
void furnishTower() {
    constexpr uint32_t explorer = 122005;
    player().buyShip(explorer);
    for (const uint32_t port : {1017, 1004, 1001, 1031}) {
        player().addSailor();
        player().addSupply();
        if (!sailTo(port)) return;
        player().inPort(city(port));
        for (int32_t i = 0; const Goods* goods = city(port)->getSaleShownGoods(i); ++i) {
            if (goods->getProduct()->getType() == 20) marketDesk().buyGoodsAtIndex(i, 5);
        }
    }
    frame();
}

// --- On the beach ---

struct Spot {
    int32_t column = 0, row = 0;
    int32_t wayTo(Spot other) const { return std::abs(column - other.column) + std::abs(row - other.row); }
};

Spot treasureOf(const Excavation& dig) {
    int32_t index = 0;
    while (dig.getTileAtIndex(index).kind != Excavation::treasure) ++index;
    return {index % Excavation::columns, index / Excavation::columns};
}

// He sees where the treasure lies, and rather takes a longer way than one through rocks and traps.
void stepTowards(Spot treasure, Excavation& dig, Spot& here) {
    constexpr std::array<Spot, 4> steps{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
    const auto effort = [&](Spot step) {
        const int32_t ground = dig.tryToMoveOffsetColRow(step.column, step.row);
        return ground < 0 ? 99 : 2 * ground + treasure.wayTo({here.column + step.column, here.row + step.row});
    };
    const Spot step = *std::ranges::min_element(steps, {}, effort);
    dig.moveOffsetColRow(step.column, step.row);
    here = {here.column + step.column, here.row + step.row};
}

// A step each second.
void digForTreasures() {
    Spot here;
    while (frame(1)) {
        Excavation& dig = *GameModel::singleton()->getAdventure()->getExcavation();
        stepTowards(treasureOf(dig), dig, here);
        const int32_t result = dig.checkFinishCondition();
        if (result == 0) continue;
        if (result == -1) challengeDesk().onNoSailor();
        else challengeDesk().onRefreshExcavate(result == 1);
        here = {};
    }
}

void loseEverybody() {
    player().getFleet().changeSailor(0);
    challengeDesk().onNoSailor();
    frame();
}

// --- In battle ---

// None when nobody wants one.
const char* picture = nullptr;
std::unique_ptr<BattleChart> chart;

// Both sides' orders, until the level ends.
template <class Order>
void fightBy(Order order) {
    BattleScene* battle = BattleScene::singleton();
    while (frame()) {
        if (battle->getPhase() == _BattleOrders) {
            for (const auto& ship : battle->side(_CampPlayer).ships)
                if (ship->isAlive() && !(ship->flags & _TakesNoOrders)) order(*ship);
            battleDesk().SetBattleState(_BattlePlanning);
        }
        controller().updateBattlefield(frameSeconds);
        if (chart) chart->watch();
    }
}

void fight() {
    fightBy([](BattleShip& ship) { ship.pirateAttackAI(); });
}
// The ships lie one behind the other between the ways of two who sail straight on, with guns for both.
void lieInWait() {
    const auto foes = BattleScene::singleton()->side(_CampEnemy).live();
    const engine::Point start = (foes.front()->position + foes.back()->position) / 2;
    const _Direction heading = foes.front()->direction;
    fightBy([&](BattleShip& ship) {
        ship.CaculateCommand(start + BWOffsetByDirection2(heading) * float(600 + 200 * ship.slot), heading);
    });
}
// Sails where a ship will be that flees straight on.
void board() {
    fightBy([](BattleShip& ship) {
        const BattleShip& foe = *ship.otherSide().flagship;
        ship.CaculateCommand(foe.pointAhead(foe.direction, foe.GetMaxMoveDistance()), foe.direction);
    });
}
void standStill() {
    fightBy([](BattleShip& ship) { ship.CaculateCommand(ship.position, ship.direction); });
}
// As far over an edge as it takes.
void leaveBy(float dx, float dy) {
    fightBy([&](BattleShip& ship) { ship.CaculateCommand(ship.position + engine::Point{dx, dy}, ship.direction); });
}
void leaveBelow() { leaveBy(0, -2000); }
void leaveAbove() { leaveBy(0, 2000); }
// Where no gun reaches.
void stayAway() {
    const engine::Rect field = BattleScene::singleton()->area;
    const engine::Point corner{field.x + field.width - 50, field.y + field.height - 50};
    fightBy([&](BattleShip& ship) { ship.CaculateCommand(corner, ship.direction); });
}
void reachZone() {
    const engine::Point zone = BattleScene::singleton()->zone.middle();
    fightBy([&](BattleShip& ship) { ship.CaculateCommand(zone, ship.direction); });
}

// --- All levels ---

struct Program {
    uint32_t id;
    void (*win)();
    void (*lose)();
    // Who loses may have a smaller ship.
    uint32_t loser = 0;
};
constexpr uint32_t hoy = 111001;
constexpr Program programs[] = {
    {6, fight, standStill},           {7, digForTreasures, loseEverybody},
    {8, fight, standStill},           {9, makeFortune, idle},
    {10, bringNoses, idle},           {11, fight, standStill},
    {12, board, standStill},          {13, fight, standStill, hoy},
    {14, fight, standStill, hoy},     {15, bringWine, idle},
    {16, makeFortune, giveUp},        {17, furnishTower, idle},
    {18, reachZone, stayAway},        {19, fight, standStill, hoy},
    {20, fight, standStill, hoy},     {21, lieInWait, standStill, hoy},
    {22, fight, standStill, hoy},     {23, fight, standStill, hoy},
    {24, lieInWait, standStill, hoy}, {25, leaveBelow, leaveAbove},
    {26, fight, leaveAbove},          {27, fight, leaveAbove},
    {28, makeFortune, idle},          {29, fight, standStill},
};

// What the captain owns when he comes to a level.
struct Stage {
    uint32_t lastLevel, fighter, explorer;
    int64_t military;
};
constexpr Stage stages[] = {
    {11, 131003, 121002, 10}, {17, 132006, 122005, 30}, {22, 133009, 123008, 60}, {29, 134012, 124011, 120}};

void bringCaptain(const Challenge& level, uint32_t shipID) {
    const Stage& stage =
        *std::ranges::find_if(stages, [&](const Stage& each) { return level.id <= each.lastLevel; });
    Adjutant officer;
    officer.setMilitary(stage.military);
    officer.setTrade(stage.military);
    officer.setExplore(stage.military);
    if (shipID == 0) shipID = level.type == _ChallengeVoyage ? stage.explorer : stage.fighter;
    const Ship ship(shipID);
    const auto chosen = [&](size_t choice) { return level.selectable[choice] ? &ship : nullptr; };
    ChallengeController::singleton()->generateDict(&officer, chosen(1), chosen(2), chosen(3));
}

// Whether he has won.
bool play(const Program& program, bool toWin, uint64_t luck) {
    engine::seedRandom(luck);
    ChallengeController* levels = ChallengeController::singleton();
    Challenge& level = *levels->getChallengeWithID(program.id);
    bringCaptain(level, toWin ? 0 : program.loser);
    chart = picture && toWin ? std::make_unique<BattleChart>() : nullptr;
    levels->enterChallenge(program.id);
    (toWin ? program.win : program.lose)();
    if (running()) giveUp();
    return level.isSucceed();
}

void print(Challenge& level) {
    const bool isBattle = level.type == _ChallengeBattle || level.type == _ChallengeEscort;
    const int64_t duration = isBattle ? int64_t(BattleScene::singleton()->turns) : days;
    const auto& parts = level.partScores;
    std::printf("%2u  %-24s %-4s  %3ld %-5s  %5ld %5ld %5ld  %d\n", level.id, level.name.c_str(),
                level.isSucceed() ? "won" : "lost", duration, isBattle ? "turns" : "days", parts[0], parts[1],
                parts[2], level.curLevel);
}

// With the first luck that brings him there.
void showBoth(const Program& program) {
    constexpr uint64_t patience = 20;
    for (const bool toWin : {true, false}) {
        uint64_t luck = 1;
        while (play(program, toWin, luck) != toWin && luck < patience) ++luck;
        if (chart) chart->write(picture);
        print(*ChallengeController::singleton()->getChallengeWithID(program.id));
    }
}

void playOften(const Program& program, int times) {
    const Challenge& level = *ChallengeController::singleton()->getChallengeWithID(program.id);
    std::vector<int64_t> scores;
    int lost = 0;
    for (int time = 1; time <= times; ++time) {
        if (play(program, true, uint64_t(time)))
            scores.push_back(std::accumulate(level.partScores.begin(), level.partScores.end(), int64_t{0}));
        lost += !play(program, false, uint64_t(time));
    }
    std::ranges::sort(scores, std::greater{});
    const auto reachedBy = [&](size_t share) { return scores.empty() ? 0 : scores[scores.size() / share]; };
    std::printf("    won %3zu of %d, with %5ld or more by half of the wins, %5ld by a tenth; lost %3d\n",
                scores.size(), times, reachedBy(2), reachedBy(10), lost);
}

} // namespace

int main(int count, char** arguments) {
    const int times = count > 1 ? std::atoi(arguments[1]) : 1;
    const uint32_t only = count > 2 ? uint32_t(std::atoi(arguments[2])) : 0;
    if (times < 1 || count > 4) {
        std::puts("usage: challenge_bench [TIMES [LEVEL [CHART.svg]]]");
        return 2;
    }
    if (count == 4) picture = arguments[3];
    const GameFolder folder;
    GameModel::singleton()->loadBasicGameData();
    GameModel::singleton()->resetGameData();
    GameModel::singleton()->initNewGameInfo();
    std::puts("                                   after      scores             stars");
    for (const Program& program : programs) {
        if (only != 0 && only != program.id) continue;
        showBoth(program);
        if (times > 1) playOften(program, times);
    }
}

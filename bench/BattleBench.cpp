// The game's captains lead both sides of a battle. Without a picture it fights a thousand battles for each line of the
// balance table, and says which ones should end otherwise; then it prints what a victory over each pirate brings and
// costs. With a picture it draws a single battle, of three of these ships against three of those, or against a boss:
//
//     battle_bench
//     battle_bench CHART.svg [OWN-SHIP ENEMY-SHIP]

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <map>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "battle/BattleCentres.h"
#include "bench/BattleChart.h"
#include "controller/GameController.h"
#include "foundation/Chance.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "model/SkillTotalMgr.h"
#include "platform/engine/Random.h"
#include "tests/GameFolder.h"
#include "world/BossPaths.h"
#include "world/MyPlayer.h"
#include "world/RefreshFreeMode.h"

namespace {

BattleScene& battle() { return *BattleScene::singleton(); }

// --- Who fights ---

// A captain with ships of one type, and an officer with so much military skill.
struct Own {
    uint32_t ship;
    int32_t ships;
    int64_t military = 0;
};

struct Enemy {
    uint32_t ship;
    int32_t ships;
    uint32_t sea = 1;
    engine::Point place = battleCentre(1, BattleCentre::anyone);
};

Enemy bossOf(const BossPath& path) { return {path.boss, 1, path.sea, battleCentre(path.sea, BattleCentre::boss)}; }

void muster(const Own& own) {
    GameModel::singleton()->resetGameData();
    Fleet& fleet = player().getFleet();
    fleet.increaseCapacity(own.ships - 1);
    for (int32_t i = 0; i < own.ships; ++i) player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(own.ship));
    fleet.changeSailor(fleet.getSailorMax());
    if (own.military == 0) return;
    auto officer = std::make_unique<Adjutant>();
    officer->setMilitary(own.military);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    AdjutantMgr::singleton()->appointFleetAdjutant(0);
}

// From any side.
void meet(const Enemy& enemy) {
    const engine::Point ahead = BWOffsetByDirection(randomIntBetween(0, 7)) * 100;
    SkillTotalMgr* skills = SkillTotalMgr::singleton();
    GameModel::singleton()->getSceneMap()->loadByMapID(enemy.sea);
    if (RefreshFreeMode::checkShipIsWorldboss(enemy.ship)) {
        skills->initWorldbossSkills(enemy.ship, false);
        battle().InitWorldBossScene();
        return;
    }
    const bool isBoss = findBossPath(enemy.ship);
    if (isBoss) skills->initNpcSkillsByBoss(enemy.ship, ShipBase::GetShipBase(enemy.ship)->getShipPrice());
    else skills->updateNpcSkills();
    battle().InitScene(enemy.ship, enemy.place, GameModel::singleton()->getMyPlayer()->position + ahead,
                       enemy.ships, isBoss ? _BattleBoss : _BattlePirate);
}

void playOut(BattleChart* chart = nullptr) {
    while (battle().over == _OverNotYet) {
        if (battle().getPhase() == _BattleOrders) {
            for (BattleShip* ship : battle().side(_CampPlayer).live()) ship->pirateAttackAI();
            battle().setPhase(_BattlePlanning);
        }
        GameController::singleton()->updateBattlefield(1.0f / 60);
        if (chart) chart->watch();
    }
}

// Nobody is paid for it, and no ship is lost for good.
void fight(BattleChart* chart = nullptr) {
    playOut(chart);
    SkillTotalMgr::singleton()->onBattleFinish();
    player().getFleet().regainShips();
}

// --- The balance table ---

struct Line {
    Own own;
    std::string against;
    std::vector<Enemy> enemies;
    // How many of a hundred battles he should win.
    int32_t least, most;
};

// What is left of the winner's hulls.
double restOf(const BattleSide& winner) {
    double hulls = 0;
    for (const BattleShip* ship : winner.live()) hulls += double(ship->hull);
    return 100 * hulls / double(std::max<int64_t>(1, winner.totalDurable));
}

void print(const Line& line) {
    constexpr size_t battles = 1000;
    double won = 0, drawn = 0, turns = 0, rest = 0, damage = 0;
    muster(line.own);
    for (size_t i = 0; i < battles; ++i) {
        // Sea by sea: each takes its time to load.
        meet(line.enemies[i * line.enemies.size() / battles]);
        fight();
        const bool isWon = battle().over == _OverWon;
        won += isWon;
        drawn += battle().over == _OverDrawn;
        turns += double(battle().turns);
        rest += restOf(battle().side(isWon ? _CampPlayer : _CampEnemy));
        damage += double(battle().side(_CampEnemy).damage);
    }
    won *= 100.0 / battles;
    std::printf("%d x %u, %3ld  %-28s %5.1f  %5.1f  %5.1f  %4.0f  %6.0f", line.own.ships, line.own.ship,
                line.own.military, line.against.c_str(), won, 100 * drawn / battles, turns / battles,
                rest / battles, damage / battles);
    if (won < line.least || won > line.most) std::printf("  should be %d to %d", line.least, line.most);
    std::puts("");
}

// Those that lie in wait in these seas, each as often as he comes.
std::vector<Enemy> piratesOf(const std::vector<uint32_t>& seas, int32_t ships) {
    std::vector<Enemy> pirates;
    for (const uint32_t sea : seas) {
        GameModel::singleton()->getSceneMap()->loadByMapID(sea);
        for (int visits = 0; visits < 50; ++visits) {
            for (const auto& pirate : RefreshFreeMode::refreshPirates())
                pirates.push_back({pirate->templateID, ships, sea, pirate->home});
        }
    }
    return pirates;
}

void printBalance() {
    std::puts("Own fleet, officer  Against                        won  drawn  turns  left  damage");
    // The player's ships act first in every frame, which counts most for those who board.
    constexpr int32_t mostAgainstTheSame = 75;
    for (const uint32_t ship :
         {111001, 112004, 113007, 114010, 121002, 122005, 123008, 124011, 131003, 132006, 133009, 134012})
        print({{ship, 3},
               "the same: " + ShipBase::GetShipBase(ship)->getName(),
               {{ship, 3}},
               40,
               mostAgainstTheSame});

    // The story's first enemy.
    print({{111001, 1}, "the Beg Pardon", {{431001, 1, 2, battleCentre(2, BattleCentre::anyone)}}, 95, 100});
    print({{131003, 1}, "a pirate of seas 1 and 2", piratesOf({1, 2}, 1), 60, 85});
    print({{132006, 3, 40}, "pirates of seas 4 and 5", piratesOf({4, 5}, 3), 60, 85});
    print({{133009, 3, 80}, "pirates of seas 6 to 9", piratesOf({6, 7, 8, 9}, 3), 60, 85});

    // The right fleet for the bosses of these seas, and one that comes too early.
    const struct {
        std::vector<uint32_t> seas;
        uint32_t fit, early;
        int64_t military;
    } hunts[] = {{{1, 2}, 132006, 131003, 30}, {{4, 5}, 133009, 132006, 80}, {{9}, 134012, 133009, 150}};
    for (const auto& hunt : hunts) {
        for (const BossPath& path : bossPaths) {
            if (!std::ranges::count(hunt.seas, path.sea)) continue;
            const std::string& name = ShipBase::GetShipBase(path.boss)->getName();
            print({{hunt.fit, 3, hunt.military}, name, {bossOf(path)}, 40, 70});
            print({{hunt.early, 3, hunt.military}, name, {bossOf(path)}, 0, 20});
        }
    }
    print({{134012, 3, 150}, "the world's boss", {{534901, 1, 9}}, 0, 100});
}

// --- What a victory is worth ---

// In coins, and the maps beside them.
struct Victory {
    int64_t goods = 0, crew = 0, food = 0, hulls = 0, maps = 0;
    int64_t left() const { return goods - crew - food - hulls; }
};

// In one port of that sea after the other, as captains do.
City* nextPort(uint32_t sea) {
    static int32_t visits = 0;
    std::vector<City*> ports;
    for (const auto& [id, city] : CCityManager::singleton()->getCities())
        if (city->getMapID() == sea && city->getType() == 1) ports.push_back(city);
    return ports[size_t(visits++) % ports.size()];
}

Victory settle(uint32_t sea) {
    battle().ExitScene();
    City* port = nextPort(sea);
    player().setInCityID(port->getID());
    player().setMoney(10'000'000);
    Victory victory;
    for (const NPCDrop& drop : battle().gains) {
        if (drop.kind == NPCDrop::prop) victory.maps += drop.count;
        if (drop.kind != NPCDrop::goods) continue;
        const Goods* goods = port->GetGoodsInCityWithID(drop.id);
        if (goods) victory.goods += int64_t{drop.count} * goods->getActualPriceForSale(port);
    }
    victory.crew = player().addSailor().paid;
    victory.food = player().addSupply().paid;
    victory.hulls = player().addDurable().paid;
    return victory;
}

// So many battles, from the first of these places to the last.
std::vector<Victory> raid(const Own& own, const std::vector<Enemy>& places, size_t battles) {
    std::vector<Victory> victories;
    for (size_t i = 0; i < battles; ++i) {
        const Enemy& pirate = places[i * places.size() / battles];
        muster(own);
        player().getFleet().changeSupply(player().getFleet().getSupplyMax());
        meet(pirate);
        playOut();
        if (battle().over == _OverWon) victories.push_back(settle(pirate.sea));
        else fight();
    }
    return victories;
}

// Half of the victories bring or cost as much.
template <class Part>
long usual(std::vector<Victory>& victories, Part part) {
    if (victories.empty()) return 0;
    const auto middle = victories.begin() + std::ptrdiff_t(victories.size() / 2);
    std::ranges::nth_element(victories, middle, {}, part);
    return long(std::invoke(part, *middle));
}

// With the weakest of the fleets that wins three of four battles, or else with the last.
void printAccount(std::span<const Own> fleets, const std::vector<Enemy>& places) {
    constexpr size_t battles = 300;
    std::vector<Victory> all;
    Own own{};
    for (const Own& fleet : fleets) {
        if (all.size() * 4 >= battles * 3) break;
        own = fleet;
        all = raid(own, places, battles);
    }
    double maps = 0;
    for (const Victory& victory : all) maps += double(victory.maps);
    std::printf("%-20s  %d x %-16s %5.1f  %6ld  %5.2f  %6ld %6ld  %6ld  %6ld\n",
                ShipBase::GetShipBase(places.front().ship)->getName().c_str(), own.ships,
                ShipBase::GetShipBase(own.ship)->getName().c_str(), 100.0 * double(all.size()) / battles,
                usual(all, &Victory::goods), maps / double(std::max<size_t>(1, all.size())),
                usual(all, &Victory::crew), usual(all, &Victory::food), usual(all, &Victory::hulls),
                usual(all, &Victory::left));
}

void printAccounts() {
    std::puts("\nWhat a usual victory over as many brings, and what it costs in the ports around, in coins");
    std::puts("Pirate                Own fleet              won   goods   maps    crew   food   hulls    left");
    constexpr Own single[] = {{131003, 1}, {132006, 1, 30}, {133009, 1, 60}};
    constexpr Own line[] = {{132006, 3, 40}, {133009, 3, 80}, {134012, 3, 120}};
    const struct {
        const char* name;
        std::vector<uint32_t> seas;
        std::span<const Own> fleets;
    } waters[] = {{"In seas 1 and 2:", {1, 2}, single},
                  {"In seas 4 and 5:", {4, 5}, line},
                  {"In seas 6 to 9:", {6, 7, 8, 9}, line}};
    for (const auto& water : waters) {
        std::puts(water.name);
        std::map<uint32_t, std::vector<Enemy>> pirates;
        for (const Enemy& pirate : piratesOf(water.seas, water.fleets.front().ships))
            pirates[pirate.ship].push_back(pirate);
        for (const auto& [ship, places] : pirates) printAccount(water.fleets, places);
    }
}

void draw(const char* picture, uint32_t own, uint32_t enemy) {
    const BossPath* path = findBossPath(enemy);
    muster({own, 3, path ? 80 : 0});
    meet(path ? bossOf(*path) : Enemy{enemy, 3});
    BattleChart chart;
    fight(&chart);
    chart.write(picture);
}

} // namespace

int main(int count, char** arguments) {
    if (count == 3 || count > 4) {
        std::puts("usage: battle_bench [CHART.svg [OWN-SHIP ENEMY-SHIP]]");
        return 2;
    }
    const GameFolder folder;
    engine::seedRandom(1);
    GameModel::singleton()->loadBasicGameData();
    const auto shipAt = [&](int index) { return count > index ? uint32_t(std::atoi(arguments[index])) : 133009; };
    if (count == 1) {
        printBalance();
        printAccounts();
    } else draw(arguments[1], shipAt(2), shipAt(3));
}

// A captain to whom everything is open presses N things that he sees, by chance. The real game and its server are played
// without a window. It fails when a text or a picture is missing, when nothing is left to press, or when he can't get back to
// port and save at the end; and it lists the screens that he never saw.
//
//     wander [port|sea|battle|level|dig [N [SEED]]]

#include <cxxabi.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <exception>
#include <map>
#include <tuple>
#include <fstream>
#include <random>
#include <regex>
#include <set>
#include <thread>

#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/ChallengeCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "model/AdjutantMgr.h"
#include "model/Adventure.h"
#include "model/City.h"
#include "model/GameModel.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Menu.h"
#include "platform/engine/Random.h"
#include "script/ScriptMgr.h"
#include "tests/OpenEverything.h"
#include "tests/evening/Finger.h"
#include "tests/evening/GameProgram.h"
#include "ui/toolkit/XSTableViewCell.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"

namespace {

using engine::Point;

std::string begin = "port";
int presses = 1000;
unsigned seed = 1;

constexpr const char* screens[] = {
    // Ways in, and what stands around
    "LaunchLayer",
    "GameStoryView",
    "SysSetting",
    "HelpView",
    "MenuLayer",
    "BuyGoldLayer",
    "NeophyteLayer",
    // In port
    "CityLayer",
    "ExchangeLayer",
    "TradelistLayer",
    "GovernmentLayer",
    "PubLayer",
    "EnlistLayer",
    "LeaveLayer",
    "ShipyardView",
    "ShipMakeLayer",
    "ShipStoreLayer",
    "FleetLayer",
    "ShipLayer",
    "StrengthenLayer",
    "ShipTranspformLayer",
    "PartsManage",
    "AdjutantManage",
    "StudyLayer",
    "SkillLayer",
    // At sea and in battle
    "WorldLayer",
    "InformationLayer",
    "HotPopLayer",
    "ShipInfoLayer",
    "BattlefieldLayer",
    "BattleEndLayer",
    "ExcavateLayer",
    "ChallengeSelectLayer",
    "ChallengeInitLayer",
    "ChallengeEndLayer",
    // Things
    "PackageLayer",
    "StoreLayer",
    "ShowroomLayer",
    "TreasureStorageLayer",
    "LotteryView",
    "ActivityLayer",
    "VipView",
    "RechargeLayer",
    // Captains
    "ChatSystemLayer",
    "LetterLayer",
    "VisitFriendView",
    "AchieveView",
    "LeaderBoardView",
    "DefendDetailsLayer",
    "TaskLayer",
    "CollectionView",
};

// What he has to play with.
void makeRich() {
    openEverything();
    player().setMoney(5'000'000);
    GameModel::singleton()->ChangeGold(_Add, 5000);
    for (const uint32_t type : {133009u, 113007u, 121002u})
        player().addShipAutoInFleetAndRefresh(std::make_unique<Ship>(type));
    if (adjutantDesk().numOfMyAdjutant() == 0) adjutantDesk().doEnlistAdjutant(0, _AdjutantEnlistCoins);
    if (adjutantDesk().numOfMyAdjutant() > 0) adjutantDesk().appointFleetAdjutant(0);
    player().getFleet().changeSailor(INT32_MAX);
    player().getFleet().changeSupply(INT32_MAX);
}

// --- Where he begins: by chance he would hardly come there ---

void putToSea() {
    BWPostMessage(messageSetSailFromCity);
    waitUntil([] { return isIn(GameView::Screen::World); });
}

void meetPirate() {
    constexpr uint32_t begPardon = 431001;
    putToSea();
    const Point ship = playerDesk().gamePlayer().position;
    const int32_t slot = PirateShipMgr::singleton()->addStoryPirate(begPardon, ship + Point{80, 0}, ship, 1);
    BWPostMessage(messageEncounterManual, StringObjectWithFormat("%d@%d", slot, int32_t(ShipKind::Pirate)));
    waitUntil([] { return battleDesk().isInBattle(); });
}

void beginLevel() {
    constexpr unsigned first = 6, count = 24;
    BWPostMessage(messageEnterChallenge, StringObjectWithFormat("%u,0,0,-1,-1", first + seed % count));
    waitUntil([] { return challengeDesk().isInChallenge(); });
}

void findBeach() {
    constexpr uint32_t fishwifesMap = 4001;
    constexpr Point cross{4160, 2240};
    player().addProperty(fishwifesMap, false, 1);
    putToSea();
    GameModel::singleton()->getMyPlayer()->position = cross;
    pressWhenThere("Explore");
    pressWhenThere("Yes");
}

constexpr struct {
    std::string_view name;
    void (*go)();
} beginnings[] = {{"sea", putToSea}, {"battle", meetPirate}, {"level", beginLevel}, {"dig", findBeach}};

class Wanderer {
public:
    void wander() {
        for (int press = 1; press <= presses; ++press) {
            look(press);
            pressSomething();
            step(int(pick(20)) + 3);
            if (press % 60 == 0) comeAshore();
            // A level or a new game closes doors.
            if (press % 100 == 0 && !challengeDesk().isInChallenge() && playerDesk().getGameState() == 1)
                makeRich();
        }
    }
    void goHome() {
        constexpr int patience = 3000;
        // Else he presses everything else first that leads nowhere.
        pressed.clear();
        bool isHome = false;
        for (int i = 1; i <= patience && !isHome; ++i) {
            if (i % 100 == 0) comeAshore();
            look(presses + i);
            pressSomething();
            step(20);
            // A script may begin at any time, and then he saves after it.
            isHome = isIn(GameView::Screen::City) && recordDesk().saveRecord();
        }
        expect(isHome, "doesn't come home, or can't save there; he sees " + texts());
    }
    std::string report() const {
        std::string unseen;
        for (const char* screen : screens) {
            if (!seen.contains(screen)) unseen += std::string(unseen.empty() ? "" : ", ") + screen;
        }
        return "never saw " + (unseen.empty() ? "nothing" : unseen);
    }

private:
    static constexpr int patience = 60;

    size_t pick(size_t count) { return luck() % count; }
    static void step(int frames) {
        for (; frames > 0; --frames) {
            if (isCounting()) std::this_thread::sleep_for(std::chrono::milliseconds(33));
            engine::Director::singleton().step(1.0f / 30);
        }
    }
    // The launch screen counts the seconds in which the harbour may answer, and that one can't answer faster.
    static bool isCounting() { return isIn(GameView::Screen::Launch) && texts().find("... ") != std::string::npos; }

    template <class Kind>
    static void collect(const engine::Node& node, std::vector<const Kind*>& found) {
        if (!node.isVisible()) return;
        if (const auto* one = dynamic_cast<const Kind*>(&node)) found.push_back(one);
        for (const auto& child : node.children()) collect(*child, found);
    }
    template <class Kind>
    static std::vector<const Kind*> visible() {
        std::vector<const Kind*> found;
        collect(*engine::Director::singleton().scene(), found);
        return found;
    }
    static std::string texts() {
        std::string all;
        for (const auto* label : visible<engine::Label>()) all += label->text() + " | ";
        return all;
    }

    void look(int press) {
        static const std::regex key("\\b[A-Z]+(_[A-Z]+)*_[0-9]{2,}");
        for (const auto* label : visible<engine::Label>())
            expect(!std::regex_search(label->text(), key),
                   "reads a key at press " + std::to_string(press) + ": " + label->text());
        shown.clear();
        for (const auto* layer : visible<engine::Layer>()) {
            shown.insert(typeid(*layer).name());
            int status = 0;
            char* name = abi::__cxa_demangle(typeid(*layer).name(), nullptr, nullptr, &status);
            if (name) seen.insert(name);
            std::free(name);
        }
    }

    // The sea is wide: he would hardly find a port by chance.
    static void comeAshore() {
        const bool isDigging = GameModel::singleton()->getAdventure()->getExcavation() != nullptr;
        if (!isIn(GameView::Screen::World) || battleDesk().isInBattle() || isDigging) return;
        const City* port = GameModel::singleton()->getMyPlayer()->nearestCity();
        if (port) BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%u", port->getID()));
    }

    // A button or a row, now and then any place; whoever speaks goes on at a touch.
    void pressSomething() {
        std::vector<const engine::Node*> things;
        for (const auto* item : visible<engine::MenuItem>()) {
            if (item->isEnabled()) things.push_back(item);
        }
        const size_t buttons = things.size();
        for (const auto* cell : visible<XSTableViewCell>()) things.push_back(cell);
        silence = buttons == 0 ? silence + 1 : 0;
        expect(silence < patience, "finds nothing to press; he sees " + texts());
        if (things.empty() || pick(8) == 0) return tap({float(pick(960)), float(pick(640))});
        // Rather what he hasn't tried so often.
        std::pair<int, Point> best{INT32_MAX, {}};
        for (int tries = 0; tries < 8; ++tries) {
            const engine::Node& thing = *things[pick(things.size())];
            const engine::Size size = thing.contentSize();
            const Point place = thing.toScreenSpace({size.width / 2, size.height / 2}) * engine::pixelsPerUnit;
            const int times = pressed[{shown, int(place.x), int(place.y)}];
            if (times < best.first) best = {times, place};
        }
        const std::string before = texts();
        tap(best.second);
        step(3);
        // What does nothing, or lies beneath a window, is soon left alone.
        pressed[{shown, int(best.second.x), int(best.second.y)}] += texts() == before ? 10 : 1;
    }

    std::mt19937 luck{seed};
    std::set<std::string> seen;
    // The kinds of layers that he sees; and how often he has pressed a place while he saw them.
    std::set<std::string> shown;
    std::map<std::tuple<std::set<std::string>, int, int>, int> pressed;
    int silence = 0;
};

std::string wander() {
    engine::seedRandom(seed);
    logIn();
    ScriptMgr::singleton()->release();
    enterGame();
    makeRich();
    for (const auto& beginning : beginnings)
        if (begin == beginning.name) beginning.go();
    Wanderer captain;
    captain.wander();
    captain.goHome();
    return captain.report();
}

constexpr Deed journey{Ann, "", wander};

// What the game has missed stands in its log.
int countMissing(const std::string& log) {
    std::ifstream lines(log);
    std::set<std::string> missing;
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("No picture") || line.starts_with("cannot read the list")) missing.insert(line);
    }
    for (const std::string& line : missing) std::printf("%s\n", line.c_str());
    return int(missing.size());
}

} // namespace

int main(int count, char** arguments) {
    if (count > 1) begin = arguments[1];
    if (count > 2) presses = std::atoi(arguments[2]);
    if (count > 3) seed = unsigned(std::atoi(arguments[3]));
    const TemporaryFolder memory;
    const ServerProgram server(memory.path);
    const GameProgram game("Wanda Weft", server);
    bool failed = false;
    try {
        std::printf("From %s, %d presses: he %s\n", begin.c_str(), presses, game.let(journey).c_str());
    } catch (const std::exception& error) {
        failed = true;
        std::printf("He %s\n", error.what());
    }
    return countMissing(game.logFile()) > 0 || failed;
}

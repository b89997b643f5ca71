/*
 * Plays the first hour from beginning to end and prints it as a play. playHour() repeats playOn()
 * until the last script has ended; playOn() enters the game and lets answerTask() pick one step at
 * a time from the first task in the book. A step may stop half way, because the next one starts
 * from the state of the game and not from a remembered plan. He acts through visit() in port and
 * sailUntil() at sea; both let frames pass, and what the scripts say meanwhile comes back through
 * decide(). With a Mistakes object he errs on the same path, once in each way.
 */
#include "tests/first_hour/Captain.h"

#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <fstream>
#include <stdexcept>

#include "battle/BattleScene.h"
#include "battle/BattleShip.h"
#include "controller/AdjutantCommands.h"
#include "controller/BattleCommands.h"
#include "controller/CityCommands.h"
#include "controller/DigCommands.h"
#include "controller/GameClock.h"
#include "controller/GameController.h"
#include "controller/MarketCommands.h"
#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "controller/ShipCommands.h"
#include "controller/TaskCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/Format.h"
#include "foundation/GameMessages.h"
#include "foundation/ModelLock.h"
#include "model/AdjutantMgr.h"
#include "model/Package.h"
#include "model/Player.h"
#include "script/GameTask.h"
#include "script/ScriptMgr.h"
#include "tests/Routine.h"
#include "ui/city/CityContainer.h"
#include "ui/frame/GameView.h"
#include "world/SeaEvent.h"

namespace {

constexpr uint32_t harrowmouth = 2013, ironstrand = 2014, tarnHollow = 2012, highAnselm = 2017;
constexpr uint32_t sailcloth = 1503, ale = 1801, flax = 1404, iron = 2002, powder = 2303;
constexpr uint32_t tubbyHoy = 111001;

GameController* controller() { return GameController::singleton(); }
ScriptMgr* scripts() { return ScriptMgr::singleton(); }

// What can be seen to open.
constexpr struct {
    Function function;
    const char* name;
} doors[] = {
    {Function::Shipyard, "the shipyard"},   {Function::ShipStore, "its ships"},
    {Function::Trade, "the market"},        {Function::Fleet, "the fleet"},
    {Function::GoDock, "the harbour gate"}, {Function::Pub, "the pub"},
    {Function::Enlist, "its officers"},     {Function::Quotation, "price lists"},
    {Function::SeaEvent, "finds at sea"},   {Function::Pirate, "pirates"},
    {Function::Social, "friends"},          {Function::Achieve, "honours"},
    {Function::ActiveIcon, "activities"},   {Function::Challenge, "challenges"},
    {Function::Shopping, "the shop"},
};

// Lines of a hundred letters, and the next ones moved in.
std::string wrapped(const std::string& text, size_t indent) {
    // The first line gets no indent here, since the caller has already filled those columns, yet
    // they count towards the width. At length 95 a word of five letters still fits, as 100 is not
    // above the width; at 96 it goes to the next line. A word longer than a line is not split.
    constexpr size_t width = 100;
    std::string lines;
    size_t length = indent;
    for (size_t begin = 0; begin < text.size();) {
        const size_t end = std::min(text.find(' ', begin), text.size());
        if (length + end - begin > width) {
            lines += "\n" + std::string(indent, ' ');
            length = indent;
        }
        lines += text.substr(begin, end - begin) + (end < text.size() ? " " : "");
        length += end - begin + 1;
        begin = end + 1;
    }
    return lines;
}

} // namespace

void print(const std::string& who, const std::string& text) {
    constexpr int column = 13;
    std::printf("%-*s%s\n", column, who.c_str(), wrapped(text, column).c_str());
}

Mistakes::Mistakes(std::string file) : file(std::move(file)) {
    std::ifstream lines(this->file);
    for (std::string line; std::getline(lines, line);) made.insert(line);
}

// Remembers the mistake in the set and in the file. The stream is a temporary and closes at the
// end of its statement, so the line is written even when decide() ends the process by _exit()
// right afterwards.
bool Mistakes::make(const std::string& what) {
    if (!made.insert(what).second) return false;
    std::ofstream(file, std::ios::app) << what << '\n';
    return true;
}

Captain::Captain(Mistakes* mistakes)
    : mistakes(mistakes), play([this](const Speech& speech) { return decide(speech); }) {}

// Prints what is said and chooses the answer: none to be thrown out, true for the first button or
// a mere message, false for the second. A question is refused the first time its text gets this
// far and agreed to after that; without Mistakes he agrees at once.
std::optional<bool> Captain::decide(const Speech& speech) {
    print(speech.who, speech.text);
    // In the middle of every scene, by turns.
    if (errsIn("is gone at: " + speech.text)) {
        // make() has already counted this mistake, so the very first one gives 1, which is odd,
        // and kills the process; a second one gives 2 and throws him out.
        if (mistakes->number() % 2 == 0) return std::nullopt;
        say("the game is killed");
        // _exit() does not flush stdio, so without this the last printed lines could be lost.
        std::fflush(stdout);
        ::_exit(killed);
    }
    if (speech.yes.empty()) return true;
    const bool agrees = !errsIn("refuses: " + speech.text);
    print("", "[" + (agrees ? speech.yes : speech.no) + "]");
    return agrees;
}

void Captain::say(const std::string& what) const { std::printf("%13s(%s)\n", "", wrapped(what, 14).c_str()); }

// Prints in one line what Play has gathered and which doors have opened since the last call. A
// door is named once per Captain; the list is not saved, so a new process tells the open doors of
// a loaded game again.
void Captain::tellNews() {
    std::string all;
    for (const std::string& news : play.takeNews()) all += (all.empty() ? "" : ", ") + news;
    std::string fresh;
    for (const auto& door : doors) {
        const bool isOpen = FunctionMgr::singleton()->isOpen(door.function);
        if (isOpen && !std::ranges::count(opened, int32_t(door.function))) {
            opened.push_back(int32_t(door.function));
            fresh += (fresh.empty() ? "" : ", ") + std::string(door.name);
        }
    }
    if (!fresh.empty()) all += (all.empty() ? "" : "; ") + ("now open: " + fresh);
    if (!all.empty()) say(all);
}

// --- What he does next ---

void Captain::playHour() {
    // ThrownOut ends only the current playOn(); the next one enters the game again, from its
    // record if that can be loaded. Other exceptions leave this loop, so a captain who is lost
    // ends the run.
    while (!scripts()->hasEnded("s2400")) {
        try {
            playOn();
        } catch (const ThrownOut&) {
            say("he is thrown out of the game");
        }
    }
    checkGifts();
}

// However often he had to hear a scene, he has its present once; Maudlin's book only if he has helped her.
void Captain::checkGifts() const {
    constexpr uint32_t abacus = 3003, tavernTongue = 2045;
    const Package& bag = player().getPackage();
    const int64_t books = scripts()->hasEnded("s1100") ? 1 : 0;
    if (bag.countOfPropertyWithID(abacus) != 1 || bag.countOfPropertyWithID(tavernTongue) != books)
        throw std::runtime_error("he has lost a present, or has it twice");
    say("the end: " + FormatNumber(playerDesk().gamePlayer().coins) + " coins, on day " +
        std::to_string(gameClock().gameDate().days));
}

void Captain::playOn() {
    if (play.enterGame()) say("he is back " + (isAtSea() ? "at sea" : "in " + cityDesk().gameCity().name));
    tellNews();
    constexpr size_t enough = 60;
    for (size_t steps = 0; !scripts()->hasEnded("s2400"); ++steps) {
        if (steps == enough) throw std::runtime_error("he is lost");
        answerTask();
        tellNews();
    }
}

void Captain::answerTask() {
    constexpr struct {
        const char* task;
        Step step;
    } steps[] = {{"1", &Captain::findShip},
                 {"3", &Captain::visitIronstrand},
                 {"6", &Captain::comeHome},
                 {"7", &Captain::dig},
                 {"11", &Captain::payThePawnbroker}};
    const std::string task = taskDesk().gameTaskAtIndex(0).id;
    // Somebody has stopped him on his way.
    if (isAtSea() && task != "7") return (void)sailTo(harrowmouth);
    const auto row = std::ranges::find_if(steps, [&](const auto& each) { return task == each.task; });
    if (row == std::end(steps))
        throw std::runtime_error("there is nothing to do in his task book: \"" + task + "\"");
    constexpr int64_t poor = 1000;
    if (!isAtSea() && task != "1" && playerDesk().gamePlayer().coins < poor) takeRelief();
    (this->*row->step)();
}

// Takes him from nothing to his first voyage over several calls: relief while the shipyard is
// shut, then a ship, then a cargo, then the sea. The early returns let playOn() look at the task
// and the doors again before he goes on.
void Captain::findShip() {
    if (shipDesk().numOfBoat() == 0 && !canEnter(Function::Shipyard)) return takeRelief();
    if (shipDesk().numOfBoat() == 0) return visit(Function::Shipyard, [this] { buyShip(); });
    if (!canEnter(Function::GoDock) || marketDesk().numOfHoldGoods() == 0) {
        // errsIn() stands first, so it counts the mistake even when the gate is shut; then the
        // market is visited all the same, because only an open gate lets him leave with an empty
        // hold.
        if (!errsIn("sails with an empty hold") || !canEnter(Function::GoDock))
            visit(Function::Trade, [this] { trade({sailcloth, ale}, 2000); });
        if (errsIn("fills no hold")) return;
    }
    supplyCrew();
    sailTo(ironstrand);
}

void Captain::visitIronstrand() {
    if (here() != ironstrand) {
        if (errsIn("sails elsewhere")) {
            sailTo(tarnHollow);
            visit(Function::Trade, [this] { trade({}, 0); });
        }
        supplyCrew();
        return (void)sailTo(ironstrand);
    }
    visit(Function::Trade, [this] { trade({}, 0); });
    visit(Function::Pub, [this] {
        if (scripts()->hasEnded("s1090")) findOfficer();
    });
}

void Captain::comeHome() {
    if (here() == harrowmouth) {
        // Nobody was on his way: once more.
        visit(Function::Trade, [this] { trade({sailcloth, ale}, 2000); });
        supplyCrew();
        return (void)sailTo(ironstrand);
    }
    visit(Function::Pub, [] {});
    takeReward();
    visit(Function::Trade, [this] { trade({iron, powder}, 1500); });
    supplyCrew();
    sailTo(harrowmouth);
}

void Captain::payThePawnbroker() {
    constexpr int64_t bill = 5000, food = 1500;
    // He needs 6500 coins before he sets out. With 6400 he makes one more trading voyage, to
    // Harrowmouth if he is in Ironstrand and to Ironstrand from anywhere else, and a later step
    // counts his money again.
    if (playerDesk().gamePlayer().coins < bill + food) {
        // He lacks money, and knows where it is made.
        const bool isHome = here() != ironstrand;
        visit(Function::Trade, [&] {
            trade(isHome ? std::vector{sailcloth, ale} : std::vector{iron, powder}, 1000);
        });
        supplyCrew();
        return (void)sailTo(isHome ? ironstrand : harrowmouth);
    }
    if (here() == ironstrand) return (void)sailTo(harrowmouth);
    if (here() == harrowmouth) {
        visit(Function::Trade, [this] { trade({flax, ale}, bill + food); });
        supplyCrew();
        if (!sailTo(tarnHollow)) return;
    }
    supplyCrew();
    sailTo(highAnselm);
}

// --- In port ---

bool Captain::isAtSea() const { return GameView::singleton()->getShown() == GameView::Screen::World; }
uint32_t Captain::here() const { return cityDesk().gameCity().id; }
bool Captain::canEnter(Function house) const { return FunctionMgr::singleton()->isOpen(house); }

// Plays a whole visit: the click on the door, the wait for the house to show, the business, and
// the way back. The house must be one of the four in the table, and he must be in port. News is
// told before and after the business, so that the lines stand in the order of events.
void Captain::visit(Function house, const std::function<void()>& business) {
    constexpr struct {
        Function house;
        const char *name, *called;
        void (CityContainer::*enter)();
        void (CityContainer::*leave)();
    } houses[] = {
        {Function::Government, "government", "town hall", &CityContainer::onGovernmentClicked,
         &CityContainer::onGovernmentReturn},
        {Function::Shipyard, "ship", "shipyard", &CityContainer::onShipyardClicked,
         &CityContainer::onShipyardReturn},
        {Function::Trade, "trade", "market", &CityContainer::onMarketClicked, &CityContainer::onMarketReturn},
        {Function::Pub, "pub", "pub", &CityContainer::onPubClicked, &CityContainer::onPubReturn},
    };
    const auto row = std::ranges::find(houses, house, &std::remove_cvref_t<decltype(houses[0])>::house);
    if (!canEnter(house)) throw std::runtime_error("there is no way into the " + std::string(row->called));
    const auto port = [] { return GameView::singleton()->city(); };
    say("he goes to the " + std::string(row->called) + " of " + cityDesk().gameCity().name);
    {
        const ModelLock hold;
        (port()->*row->enter)();
    }
    const auto isInside = [&] { return port() && port()->findViewByString(row->name); };
    // pass() updates the view only while it is switching, so the port has to be moved on by hand
    // here. 100 frames of a fifteenth are nearly 7 seconds at most, and the 20 after them give the
    // house 1.3 seconds more.
    for (int i = 0; i < 100 && !isInside(); ++i) port()->update(Play::frame), play.pass();
    for (int i = 0; i < 20; ++i) port()->update(Play::frame), play.pass();
    tellNews();
    business();
    play.pass();
    tellNews();
    {
        const ModelLock hold;
        (port()->*row->leave)();
    }
    for (int i = 0; i < 100 && isInside(); ++i) port()->update(Play::frame), play.pass();
    for (int i = 0; i < 20; ++i) port()->update(Play::frame), play.pass();
    tellNews();
}

void Captain::takeRelief() {
    visit(Function::Government, [this] {
        if (!cityDesk().needReliefInCity()) return;
        say("he takes " + FormatNumber(cityDesk().playerGetReliefInCity()) + " coins of relief money");
        scripts()->onRelief();
    });
}

void Captain::buyShip() {
    if (!canEnter(Function::ShipStore)) return;
    scripts()->onEnterShipStore(here());
    play.pass();
    for (int32_t i = 0; i < shipDesk().numOfShipOnSale(); ++i) {
        const _GameBoat ship = shipDesk().gameShipOnSaleAtIndex(i);
        // The order matters: the script is asked before the purchase and can hold it back by
        // returning true, and only then is buyShipAtIndex() called, where 0 means that he has the
        // ship. One hoy is enough, so the loop ends with it.
        if (ship.id != tubbyHoy || scripts()->onPrepareBuyShip(ship.id) || shipDesk().buyShipAtIndex(i) != 0)
            continue;
        say("he buys a " + ship.name + " for " + FormatNumber(ship.price) + " coins");
        scripts()->onBuyShip(ship.id);
        break;
    }
    play.pass();
    scripts()->onLeaveShipStore(here());
}

// Sells before it buys, so that the proceeds can pay for the new cargo. sellCargo() returns what
// the goods had cost, so the income is read from the purse: 900 coins before and 2400 after are
// 1500 earned.
void Captain::trade(const std::vector<uint32_t>& wishes, int64_t coinsToKeep) {
    const int64_t before = playerDesk().gamePlayer().coins;
    const int64_t cost = sellCargo();
    const int64_t earned = playerDesk().gamePlayer().coins - before;
    if (earned > 0)
        say("he sells his cargo for " + FormatNumber(earned) + " coins; it had cost " + FormatNumber(cost));
    const std::string bought = fillHold(wishes, coinsToKeep);
    if (!bought.empty())
        say("he buys " + bought + ", and has " + FormatNumber(playerDesk().gamePlayer().coins) + " coins left");
}

void Captain::findOfficer() {
    if (adjutantDesk().numOfMyAdjutant() == 0) hireOfficer();
    if (adjutantDesk().numOfMyAdjutant() == 0 || adjutantDesk().gameAdjutantInFleet().id != 0) return;
    adjutantDesk().appointFleetAdjutant(0);
    scripts()->onAppointAdjutant();
}

void Captain::hireOfficer() {
    const int32_t cheapest = cheapestOfficer();
    const _GameAdjutant guest = adjutantDesk().gameEnlistAdjutantAtIndex(cheapest);
    if (guest.price > playerDesk().gamePlayer().coins) {
        say("the cheapest officer, " + guest.name + ", wants " + FormatNumber(guest.price) +
            " coins: too much for him");
        return;
    }
    adjutantDesk().doEnlistAdjutant(cheapest, _AdjutantEnlistCostType(0));
    scripts()->onEnlistAdjutant();
    say("he hires " + guest.name + " for " + FormatNumber(guest.price) + " coins");
    play.pass();
}

void Captain::takeReward() {
    // From the end, so that a task that leaves the list does not shift those still to come. Index
    // 0 is left alone: it is the task that answerTask() follows.
    for (int32_t i = taskDesk().numOfCurrentTask() - 1; i > 0; --i) {
        const std::string name = taskDesk().gameTaskNameAtIndex(i);
        if (taskDesk().takeReward(i)) say("he takes the reward of \"" + name + "\" out of his task book");
        else if (errsIn("gives up")) {
            say("he gives \"" + name + "\" up");
            const std::string id = taskDesk().gameTaskAtIndex(i).id;
            taskDesk().giveUpTask(i);
            scripts()->onAbandonTask(id);
        }
    }
    play.pass();
}

// --- At sea ---

bool Captain::setSail() {
    if (!canEnter(Function::GoDock)) throw std::runtime_error("the harbour gate is closed");
    if (scripts()->onGoDock(here())) {
        play.pass();
        return false;
    }
    BWPostMessage(messageSetSailFromCity);
    const auto view = GameView::singleton();
    // The screen alone is not enough: until the switch is over, pass() does not run the scene of
    // the sea.
    play.passUntil([&] { return view->getShown() == GameView::Screen::World && !view->isSwitching(); }, "the sea");
    play.pass();
    tellNews();
    return true;
}

// True needs both a port and the right one. A battle breaks the voyage off early, and the false
// that follows tells the caller not to go on as if he had landed.
bool Captain::sailTo(uint32_t city) {
    if (!isAtSea() && !setSail()) return false;
    say("he sails to " + cityDesk().gameCityByID(city).name);
    BWPostMessage(messageAutoSailStart, StringObjectWithFormat("%u", city));
    sailUntil([&] { return !isAtSea() && !GameView::singleton()->isSwitching(); });
    play.pass();
    return !isAtSea() && here() == city;
}

// Looks around before each frame. It ends on arrival or after a battle and does not say which, so
// callers must check where he is.
void Captain::sailUntil(const std::function<bool()>& isThere) {
    play.passUntil(
        [&] {
            meetMarks();
            if (!battleDesk().isInBattle()) return isThere();
            fight();
            // His ship lies still, and he thinks anew.
            return true;
        },
        "the end of a voyage");
}

void Captain::meetMarks() {
    // At most one mark is met per call; the next frame looks again. The script is asked first, and
    // the mark's usual event follows only when the script has not answered true.
    const engine::Point ship = playerDesk().gamePlayer().position;
    for (int32_t slot = 0; slot < seaDesk().numOfSeaEvents(); ++slot) {
        const SeaEvent mark = seaDesk().gameSeaEventAtIndex(slot);
        if (mark.type == _SeaEventNone || !mark.isEncounter(ship) || !GameView::singleton()->isSailingActive())
            continue;
        if (mark.type == _SeaEventCastaway) scripts()->addRescueTally();
        if (!scripts()->onOccurSeaEvent(mark.tag)) seaDesk().occurSeaEvent(slot);
        return;
    }
}

void Captain::fight() {
    say("guns");
    const bool isAsleep = errsIn("gives no orders in a battle");
    const BattleScene& battle = *BattleScene::singleton();
    {
        const ModelLock hold;
        // The whole battle runs here without a frame of Play, a thirtieth of a second at a time
        // and under one lock. In each round the ships get their orders, planning is set, and time
        // runs until the turn number changes or the battle stops.
        while (battle.over == _OverNotYet) {
            for (BattleShip* ship : BattleScene::singleton()->side(_CampPlayer).live())
                if (!isAsleep) ship->pirateAttackAI();
            battleDesk().SetBattleState(_BattlePlanning);
            const int64_t turn = battle.turns;
            while (battle.active && battle.over == _OverNotYet && battle.turns == turn)
                controller()->updateBattlefield(1.0f / 30);
        }
        while (battle.active) controller()->updateBattlefield(1.0f / 30);
    }
    say(battle.over == _OverWon ? "he wins" : "he loses");
    BWPostMessage(messageBattleEnd);
    play.pass();
    tellNews();
}

// --- What lies there ---

void Captain::dig() {
    constexpr engine::Point cross{4160, 2240};
    if (!isAtSea()) {
        supplyCrew();
        if (!setSail()) return;
    }
    say("he sails to the cross on his map");
    seaDesk().myPlayerAutoSail(cross);
    sailUntil([&] { return (playerDesk().gamePlayer().position - cross).length() < 30; });
    // Tries up to 20 times with a frame after each failure. A find at the third try leaves attempt
    // at 2; only when all of them fail does it reach 20.
    constexpr int attempts = 20;
    int attempt = 0;
    while (attempt < attempts && digDesk().exploreAtSea(cross).result != exploreAnswers::dig)
        ++attempt, play.pass();
    if (attempt == attempts) {
        say("he finds nothing there but water");
        return (void)sailTo(harrowmouth);
    }
    scripts()->onExcavationBegin();
    if (!errsIn("spoils his dig")) digAllGround([this] { play.pass(); });
    say(digDesk().checkExcavationFinish() == digAnswers::treasureFound ? "he digs, and finds something"
                                                                       : "he digs, and finds nothing");
    digDesk().quitExcavation();
    play.pass();
    tellNews();
}

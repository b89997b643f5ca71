// Lets a captain sail the nine seas for a year, frame by frame as the game does it. What screens, story and server do
// in the game, this program does. It prints his log, and draws everything on one sheet:
//
//     voyage_year_bench CHART.svg

#include <cstdio>
#include <fstream>
#include <set>
#include <string>

#include "bench/VoyageChart.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/MineCommands.h"
#include "foundation/Chance.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "model/CCityManager.h"
#include "model/FunctionMgr.h"
#include "model/GameModel.h"
#include "model/Part.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/Time.h"
#include "platform/engine/Clock.h"
#include "platform/engine/Random.h"
#include "platform/engine/Value.h"
#include "tests/GameFolder.h"
#include "tests/world/MineServer.h"
#include "world/AutoSail.h"
#include "world/MapConvey.h"
#include "world/MineIsland.h"
#include "world/MyPlayer.h"
#include "world/NpcMgr.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/Robot.h"
#include "world/Sail.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

constexpr uint32_t albatross = 124011, whalebackKeel = 3002, goldenHare = 5005;

// Ports by their ids, and between them the ways into other seas.
constexpr uint32_t outward[] = {2009, 2004, 1,    1011, 1013, 5, 5002, 5004, 5005, 5006, 4, 4014, 4012, 4014,
                                5,    5005, 5001, 6,    6002, 7, 7002, 7001, 8,    8001, 9, 9012, 9010, 9003};

// Indexed by the type of a sea event, so the order must match those values.
const char* const markNames[] = {"", "castaway", "wreck", "box", "mermaid", "storm", "sea god"};

// Thrown by sail() on day 365, from however deep in the voyage, and caught in main(); the last
// loop of sailTheSeas() has no other end.
struct YearIsOver {};

// Plays the captain and the game's screens at once. The voyage reads as one straight story because
// its steps run frames through sail() until something comes true: a message sets reachedPort, a
// listener call sets wayReached or switches a boss off. These fields link the callbacks with the
// waiting loops, so a field that a loop waits for must be cleared before its first frame.
class Captain : public GameListener {
public:
    explicit Captain(const std::vector<SeaPlan>& seas) : chart(seas), seas(seas) {
        GameController::singleton()->addObserver(ObserverKind::Sail, this);
        // An arrival comes as a message that carries the port's id. sailTo() waits for the pointer
        // set here.
        EngineExtension::singleton()->registerConsumerForMsg(
            this,
            [this](int32_t, const engine::Object* payload) {
                reachedPort = CCityManager::singleton()->GetCity(engine::ValueObject::of(payload).toUnsigned());
                return true;
            },
            messageArriveAtCity);
    }
    // The consumer holds a pointer to this object, so it must not stay registered any longer than
    // the object lives.
    ~Captain() override { BWRemoveConsumer(this); }

    // Until the year is over, wherever he is then.
    void sailTheSeas() {
        fitOut();
        // Numbers below 10 are seas, the others ports: he calls at 2004, then crosses into sea 1.
        for (const uint32_t goal : outward) goal < 10 ? crossInto(goal) : sailTo(goal);
        beConveyed(East_Asia, North_Sea);
        for (const uint32_t port : {2001, 2007, 2021, 2020}) sailTo(port);
        hunt(*PirateShipMgr::singleton()->bossAtIndex(0));
        CCityManager::singleton()->OpenMiningArea("mining area 1");
        sailTo(2991);
        enterTheMines();
        occupy(23);
        grab(45);
        visit(23);
        leave(23);
        for (;;) visit(randomIntBetween(0, 99));
    }

    VoyageChart chart;
    std::set<uint32_t> seasSeen;

private:
    // --- In port ---

    void fitOut() {
        player().setMoney(1'000'000);
        GameModel::singleton()->setGold(100);
        player().buyShip(albatross);
        Ship* flagship = player().getShipAtIndex(0);
        for (const uint32_t part : {whalebackKeel, goldenHare}) {
            player().buyPart(part);
            // Relies on the part just bought being the last in the list.
            player().getPartAtIndex(player().numOfParts() - 1)->equipOnShip(flagship, player().numOfParts() - 1);
        }
        seasSeen.insert(map.getMapID());
        // The new game must have put the player into a port, as the pointer is used unchecked.
        setSail(*player().getInCity());
    }

    // Both the start and each call at a port end here, so every leg begins with new stores, new
    // sea events and new fleets.
    void setSail(const City& port) {
        player().addSailor();
        player().addSupply();
        player().addDurable();
        player().outPort();
        ship.position = port.getPort();
        ship.normalSpeed();
        SeaEventMgr::singleton()->generateEvents();
        NpcMgr::singleton()->generateNpc(&port);
    }

    // --- From place to place ---

    void sailTo(uint32_t cityID) {
        AutoSail voyage(&ship, cityID);
        voyage.init();
        voyage.generateSailingActions();
        // Forgets the last port, whose pointer would otherwise end the loop before its first
        // frame.
        reachedPort = nullptr;
        while (!reachedPort) sail();
        tell("calls at " + reachedPort->getName() + ".");
        player().inPort(reachedPort);
        setSail(*reachedPort);
    }

    void crossInto(uint32_t sea) {
        for (int32_t i = 0; const _MapEntry* way = map.getEntryAtIndex(i); ++i) {
            if (way->mapID == sea) sailByHand(way->area.middle());
        }
        // Clears the last crossing, so that only a way entered from now on can end the loop. Ways
        // into other seas are stored too, but let it run on.
        wayReached = {};
        while (wayReached.mapID != sea) sail();
        changeSea(sea, wayReached.appear);
        tell("sails into " + seaName() + ".");
    }

    void beConveyed(_MapList from, _MapList to) {
        const auto gold = int32_t(MapConveyMoney::singleton()->getMoneyByMapName(from, to));
        GameModel::singleton()->ChangeGold(_Sub, uint32_t(gold));
        // The sea loaded is number 2 whatever the arguments say, so they must describe a way that
        // ends there.
        changeSea(2, MapConveyPoint::singleton()->getPointByMapName(from, to));
        tell("is conveyed to " + seaName() + " for " + std::to_string(gold) + " gold.");
    }

    // By hand, from tap to tap.
    void hunt(const BossShip& boss) {
        tell("hunts " + boss.name + ".");
        // The boss may move while he sails, so whenever he comes to rest he heads for its present
        // place. eventEncounterBoss() clears the flag during sail(), and the loop sees it because
        // the parameter refers to the manager's own object.
        while (boss.active) {
            if (isLyingStill()) sailByHand(boss.position);
            sail();
        }
    }

    bool isLyingStill() const {
        const Action* now = ship.getCurrentAction();
        // An idle action with a successor means that a leg is waiting, not that he has arrived.
        // Without the second test, visit() could stop before he sets out.
        return now->type() == ActionKind::Idle && !now->getNext();
    }

    void sailByHand(engine::Point place) {
        ship.setNextAction(engine::make<Sail>(ship, place, engine::Callback(&ship, &MyPlayer::onSailStop)));
    }

    void changeSea(uint32_t sea, engine::Point place) {
        ship.position = place;
        // Drops the leg under way, as its goal lies in the sea he leaves.
        ship.setNextAction(nullptr);
        map.loadByMapID(sea);
        seasSeen.insert(sea);
    }

    // --- Among the mine islands, where each step needs the server ---

    void enterTheMines() {
        // Ten coins a second: his month takes a minute.
        MineServer::login({}, 1);
        fight.setAtGrade(_mineIslandPoor);
        changeSea(SceneMap::mineMap, {1000, 1000});
        tell("sails into " + seaName() + ".");
        const int64_t since = engine::Clock::seconds() - 600;
        std::map<int32_t, JsonText> held;
        // Every fourth island is held, 25 of the 100: 0, 8, 16 and so on by Bob, 4, 12, 20 and so
        // on by Ann. Islands 23 and 45, which he goes for later, are not among them.
        for (int32_t island = 0; island < 100; island += 4)
            held[island] = MineServer::heldBy(island % 8 ? MineServer::ann : MineServer::bob, since);
        MineServer::saysAllIslands(held);
    }

    void visit(int32_t island) {
        sailByHand(mineDesk().getReachablePointByIslandID(island));
        while (!isLyingStill()) sail();
    }

    void occupy(int32_t island) {
        visit(island);
        fight.setOpType(_resOpOccupy);
        MineServer::saysIsland(3, island, _queryOccupyBattle, {{"status", 0}});
        fight.preTakeoffLose();
        fight.onEnterOccupyBattle();
        fight.onVictoryOccupy(island);
        chart.mark(ship.position, "his island");
        tell("beats the guards of island " + std::to_string(island) + ", and holds it.");
    }

    void grab(int32_t island) {
        visit(island);
        fight.setOpType(_resOpGrab);
        // Island 45 was not handed out on entry; this answer names Ann as its holder for the last
        // ten minutes.
        MineServer::saysIsland(13, island, _queryGrabBattle,
                               MineServer::heldBy(MineServer::ann, engine::Clock::seconds() - 600));
        fight.preDealGrabBattle();
        fight.onEnterGrabBattle();
        fight.onVictoryGrab(island);
        chart.mark(ship.position, "Captain Ann");
        tell("grabs a share of what Captain Ann has earned on island " + std::to_string(island) + ".");
    }

    void leave(int32_t island) {
        // Coins and time are read before he asks to leave, while the island is still his. The
        // coins go into the log, and the time goes back in the server's answer, so that both sides
        // count from the same moment. He must lie at an island of his, as the pointer is used
        // unchecked.
        const int64_t coins = fight.getIncome(*fight.getCurrentIsland()).coins;
        const int64_t since = fight.getCurrentIsland()->getOccupyTimeSys();
        fight.queryMyIslandStateBeforeEvacuate(_mineIslandPoor, island);
        MineServer::saysIsland(7, island, _queryBeforeEvacuate, MineServer::heldBy(MineServer::me, since));
        tell("leaves island " + std::to_string(island) + " with " + std::to_string(coins) + " coins.");
    }

    // --- A frame of the game, and what its screens do in it ---

    void sail() {
        // One frame lasts 1/60 second, which moves the clock by 16,666 whole microseconds. The
        // clock goes first, then the messages, then the scene; the chart follows the scene so that
        // it sees the ships where this frame has put them.
        constexpr float seconds = 1.0f / 60;
        constexpr uint32_t year = 365, month = 30;
        const uint32_t before = today();
        if (before >= year) throw YearIsOver();
        engine::Clock::advance(int64_t(seconds * 1'000'000));
        EngineExtension::singleton()->handleMsg();
        GameController::singleton()->updateScene(seconds);
        chart.follow(seconds);
        // Without the comparison with the day before the frame, each frame of day 30 would set a
        // mark. The marks fall on days 30, 60 and so on up to 360; day 0 gets none, as the day
        // must have risen.
        if (today() > before && today() % month == 0) chart.mark(ship.position, "day " + std::to_string(today()));
        if (const City* city = CCityManager::singleton()->FindNewCity(ship.position))
            tell("discovers " + city->getName() + ".");
        takeMarks();
    }

    void takeMarks() {
        SeaEventMgr* marks = SeaEventMgr::singleton();
        for (int32_t slot = 0; slot < marks->numOfEvents(); ++slot) {
            const SeaEvent* mark = marks->eventAtIndex(slot);
            if (!mark || !mark->isEncounter(ship.position)) continue;
            // The name is copied, and the event carried out by its slot, before the slot is
            // cleared; the pointer must not be used after that.
            const std::string name = markNames[mark->type];
            chart.mark(ship.position, name);
            tell("meets a " + name + ". " + marks->eventOccurAtIndex(slot).text);
            marks->removeEventAtIndex(slot);
        }
    }

    // --- What he hears ---

    void eventEncounterPirate(int32_t slot) override {
        PirateShipMgr* pirates = PirateShipMgr::singleton();
        // Comes before the deletion, since it reads the pirate in that slot.
        meet(*pirates->currentPirateAtIndex(slot));
        pirates->deletePirateByIndex(slot);
    }
    void eventEncounterBoss(int32_t slot) override {
        BossShip* boss = PirateShipMgr::singleton()->bossAtIndex(slot);
        meet(*boss);
        // Ends the loop in hunt() and makes the chart stop following this boss.
        boss->active = false;
    }
    void meet(const PirateShip& pirate) {
        chart.mark(pirate.position, pirate.name);
        tell("is caught by " + pirate.name + ", " + std::to_string(pirate.fleetSize) + " strong, and wins.");
    }
    void eventInMapEntry(const _GameMapEntry& way) override { wayReached = way; }
    // A fleet has met a storm, and something drifts where it was.
    void eventAddSeaEvent(int32_t slot) override {
        const engine::Point place = SeaEventMgr::singleton()->eventAtIndex(slot)->position;
        for (int32_t i = 0; const Robot* fleet = NpcMgr::singleton()->currentNpcAtIndex(i); ++i) {
            // The places are compared for exact equality, so a fleet is found only if the event
            // carries its very position.
            if (fleet->position != place) continue;
            chart.mark(place, "storm takes " + fleet->name);
            tell("hears that a storm has taken " + fleet->name + ".");
        }
    }

    static uint32_t today() { return GameModel::singleton()->getTime()->getDays(); }
    // Needs the plans in the order of their ids, from 1 without gaps, and one for the mine map as
    // well, since tell() asks for its name there.
    std::string seaName() const { return seas[map.getMapID() - 1].name; }
    void tell(const std::string& what) const {
        std::printf("Day %3u  %-17s  He %s\n", today(), seaName().c_str(), what.c_str());
    }

    const std::vector<SeaPlan>& seas;
    // These references are bound when the captain is made, so beginGame() must have run before,
    // and the model must keep the same objects.
    MyPlayer& ship = *GameModel::singleton()->getMyPlayer();
    SceneMap& map = *GameModel::singleton()->getSceneMap();
    ResourceFight& fight = *ResourceFight::singleton();
    const City* reachedPort = nullptr;
    _GameMapEntry wayReached;
};

// The fixed seed starts the random numbers at the same point in each run. Basic data are loaded
// before the new game is set up, and the pirates come last, after their function has been
// switched.
void beginGame() {
    engine::seedRandom(2);
    GameModel* model = GameModel::singleton();
    model->loadBasicGameData();
    model->resetGameData();
    model->initNewGameInfo();
    for (const char* function : {"sea event", "pirate"}) FunctionMgr::singleton()->switchByName(function);
    PirateShipMgr::singleton()->refreshPirates();
}

} // namespace

int main(int count, char** arguments) {
    if (count != 2) {
        std::puts("usage: voyage_year_bench CHART.svg");
        return 2;
    }
    // The game logs what it does.
    if (!std::freopen("/dev/null", "w", stderr)) return 1;
    const GameFolder folder;
    // A fixed start, in the microseconds by which sail() advances the clock, so that a run doesn't
    // depend on the real time.
    engine::Clock::set(1'700'000'000'000'000);
    beginGame();

    const std::vector<SeaPlan> seas = SeaPlan::readFolder(SEA_PLANS);
    // Stands outside the try block because his chart is drawn after the exception. The plans must
    // outlive him, as he and the chart only refer to them.
    Captain captain(seas);
    try {
        captain.sailTheSeas();
    } catch (const YearIsOver&) {
        std::printf("The year is over. He has seen %zu seas.\n", captain.seasSeen.size());
    }
    // Waits until the voyage is over, since svg() loads other maps into the game.
    std::ofstream(arguments[1]) << captain.chart.svg();
    // A month takes a minute, so a day lasts two seconds: a rest of 5 seconds is printed as 2.5
    // days.
    std::printf("Ships on land: in %d frames. The longest rest of a ship at sea: %.1f days.\n",
                captain.chart.framesOnLand, double(captain.chart.longestRest) / 2);
    // The run counts as passed only if he has seen as many different seas as there are plans.
    return captain.seasSeen.size() == seas.size() ? 0 : 1;
}

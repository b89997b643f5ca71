/*
 * Takes a captain through the game by its messages: from port to port, through the mine waters, by
 * automatic sailing, out of a dig and out of the game. A test posts a message, lets two passes
 * handle it and then looks at the screen, the sea and his position. Orders to sail count only
 * between entering and leaving the game, so messageEnterGame comes before them. The fixture is
 * itself a listener of the controller and keeps what it hears for the checks.
 */
#include "battle/ChallengeController.h"
#include "controller/DigCommands.h"
#include "controller/GameClock.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "model/Adventure.h"
#include "model/FunctionMgr.h"
#include "model/Player.h"
#include "model/Ship.h"
#include "model/TreasureMgr.h"
#include "online/CChatsManager.h"
#include "tests/Routine.h"
#include "tests/controller/Arrive.h"
#include "tests/model/GameTest.h"
#include "world/AutoSailCityRecord.h"
#include "world/CMineLotCollect.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/ResourceFight.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

using Screen = GameView::Screen;

// A captain on his first day, who hears what the game tells his screen.
struct VoyagesTest : GameTest, GameListener {
    VoyagesTest() {
        GameView::cleanupSingleton();
        // These are the two kinds whose news the callbacks below write down.
        for (const ObserverKind kind : {ObserverKind::Sail, ObserverKind::MineIslandArrivedPort})
            controller->addObserver(kind, this);
    }
    ~VoyagesTest() override {
        playerDesk().setGameState(0);
        GameView::cleanupSingleton();
    }
    void eventMineIslandArrivedProt(int32_t port) override { minePort = port; }
    void eventOnAutoSail() override { ++voyages; }

    // Two frames: some events bring others.
    static void tell(GameMessage event, const char* text = "") {
        BWPostMessage(event, engine::make<engine::ValueObject>(engine::Value(text)));
        for (int i = 0; i < 2; ++i) EngineExtension::singleton()->handleMsg();
    }
    static Screen shown() { return arrive(); }
    // At sea, where his map has its cross.
    void beginDig() {
        tell(messageEnterGame);
        shown();
        tell(messageSetSailFromCity);
        shown();
        // Money and map come before the exploring, because that begins the dig. The record to
        // which leaving goes back then holds 12345 coins and the map.
        player()->setMoney(12'345);
        player()->addProperty(4001, false, 1);
        ASSERT_EQ(digDesk().exploreAtSea({4160, 2240}).result, exploreAnswers::dig);
    }
    engine::Point place() const { return model->getMyPlayer()->position; }
    uint32_t sea() const { return model->getSceneMap()->getMapID(); }
    static engine::Point port(uint32_t city) { return CCityManager::singleton()->GetCity(city)->getPort(); }

    GameController* controller = GameController::singleton();
    int32_t minePort = 0, voyages = 0;
};

TEST_F(VoyagesTest, FromPortToPort) {
    const uint32_t home = player()->getInCityID(), goal = 2014;
    // If he were already in 2014, the checks of his arrival would prove nothing.
    ASSERT_NE(home, goal);
    tell(messageArriveAtCity, "2014");
    EXPECT_EQ(player()->getInCityID(), home) << "the game has not begun";

    tell(messageEnterGame);
    EXPECT_EQ(shown(), Screen::City);
    tell(messageSetSailFromCity);
    EXPECT_EQ(shown(), Screen::World);
    EXPECT_TRUE(player()->getOutsail());
    EXPECT_EQ(place(), port(home));

    // There is no city 77, so this order does nothing. 2991 is a mine port: the listener hears of
    // it, but the captain stays at sea.
    tell(messageArriveAtCity, "77");
    tell(messageArriveAtCity, "2991");
    EXPECT_EQ(minePort, 2991);
    EXPECT_TRUE(player()->getOutsail()) << "mine ports are no ports to stay in";
    tell(messageArriveAtCity, "2014");
    EXPECT_EQ(shown(), Screen::City);
    EXPECT_FALSE(player()->getOutsail());
    EXPECT_EQ(place(), port(goal));
    EXPECT_FALSE(ChallengeController::singleton()->getChallengeWithID(6)->isLocked) << "it waits there";
}

TEST_F(VoyagesTest, WhoWasAtSeaIsThereAgainADayLater) {
    // The place is 40 off the port in both directions, so a captain put back into port would be
    // noticed.
    const engine::Point there = port(player()->getInCityID()) + engine::Point{40, 40};
    player()->outPort();
    model->getMyPlayer()->position = there;
    const uint32_t before = gameClock().gameDate().days;
    // The record opens what happens at sea only after the sea was read.
    FunctionMgr::singleton()->setOpen(Function::SeaEvent, false);
    model->getSceneMap()->setMapID(sea());
    // With SeaEvent closed this brings no events, just as when a record is read. Entering the game
    // has to bring them once the function is open.
    SeaEventMgr::singleton()->generateEvents();
    FunctionMgr::singleton()->setOpen(Function::SeaEvent);
    tell(messageEnterGame);
    EXPECT_EQ(shown(), Screen::World);
    EXPECT_EQ(place(), there);
    EXPECT_EQ(gameClock().gameDate().days, before + 1);
    EXPECT_GT(SeaEventMgr::singleton()->numOfEvents(), 0);
}

TEST_F(VoyagesTest, WhatCaptainsWroteToHimIsThereAgain) {
    CChatsManager* chats = CChatsManager::singleton();
    chats->Clear();
    chats->initPrivateChatData(engine::Value::List{engine::Value::Dict{{"id", "5"}, {"content", "Ahoy"}}});
    ASSERT_EQ(chats->getPrivateChats().size(), 1u);
    // Saved first and cleared afterwards, so the chat found after entering can only come from what
    // was saved.
    SaveProgress::singleton()->savePrivateChats();
    chats->Clear();
    tell(messageEnterGame);
    EXPECT_EQ(chats->getPrivateChats().size(), 1u);
    chats->Clear();
}

TEST_F(VoyagesTest, ANewGameWaitsForItsStory) {
    recordDesk().setNewGame(true);
    tell(messageEnterGame);
    EXPECT_EQ(shown(), Screen::Story);
    // The story holds him until this call, which leads into port and leaves the game no longer
    // marked as new.
    GameView::singleton()->startNewGame();
    EXPECT_EQ(shown(), Screen::City);
    EXPECT_FALSE(recordDesk().isNewGame());
}

TEST_F(VoyagesTest, ThroughTheMineWatersAndBack) {
    tell(messageEnterGame);
    tell(messageSetSailFromCity);
    const uint32_t home = sea();
    tell(messageChangeMap, "77,100,100");
    EXPECT_EQ(sea(), home) << "there is no such sea";

    // Grades count from 0, so 1 is the middling one checked below. 5 is past the last, and he
    // stays on his own sea.
    tell(messageEnterMine, "5");
    EXPECT_EQ(sea(), home) << "there is no such grade";
    tell(messageEnterMine, "1");
    EXPECT_EQ(shown(), Screen::World);
    EXPECT_EQ(sea(), SceneMap::mineMap);
    EXPECT_EQ(place(), (engine::Point{1000, 1000}));
    EXPECT_EQ(PirateShipMgr::singleton()->getMode(), _gameModeMine);
    EXPECT_EQ(ResourceFight::singleton()->getAtGrade(), _mineIslandMiddling);
    EXPECT_FALSE(FunctionMgr::singleton()->isOpen(Function::NpcShip));

    // The text gives the map and then x and y. The half in 4996.5 has to survive the reading, so
    // the place cannot be read as whole numbers.
    GameView::singleton()->setLeaveMineFromMap("4,4996.5,4365");
    EXPECT_EQ(shown(), Screen::World);
    EXPECT_EQ(sea(), 4u);
    EXPECT_EQ(place(), (engine::Point{4996.5f, 4365}));
    EXPECT_EQ(PirateShipMgr::singleton()->getMode(), _gameModeSailing);
    EXPECT_TRUE(FunctionMgr::singleton()->isOpen(Function::NpcShip));

    // A lost battle brings him back to his last port, whatever sea that is on.
    tell(messageBackToCity, "battle end");
    EXPECT_EQ(shown(), Screen::City);
    EXPECT_EQ(sea(), home);
    EXPECT_EQ(place(), port(player()->getInCityID()));
}

TEST_F(VoyagesTest, TheShipSailsByItselfToACityOrAlongALine) {
    tell(messageEnterGame);
    tell(messageSetSailFromCity);
    arrive();
    FunctionMgr::singleton()->setOpen(Function::AutoSailCities);
    const uint32_t goal = player()->getInCity()->getAdjacentCityIDByIndex(0);
    tell(messageAutoSailStart, std::to_string(goal).c_str());
    EXPECT_EQ(voyages, 1);
    ASSERT_EQ(AutoSailCityRecord::singleton()->getNumofCity(), 1);
    EXPECT_EQ(AutoSailCityRecord::singleton()->getCityAtIndex(0)->getID(), goal);
    player()->getFleet().increaseCapacity(1);
    // At most 18000 frames of a thirtieth of a second, which is ten minutes of sailing. A ship
    // that never arrives fails the check below instead of keeping the test running for ever.
    for (int frames = 0; frames < 30 * 600 && shown() == Screen::World; ++frames) {
        EngineExtension::singleton()->handleMsg();
        GameView::singleton()->update(1.0f / 30);
    }
    EXPECT_EQ(player()->getInCityID(), goal) << "he has arrived";
}

// What he has pressed before the line broke may come after it.
TEST_F(VoyagesTest, WhoIsOutOfTheGameStaysOut) {
    // The second round also shows that the game can be entered again after it was left.
    for (const GameMessage late : {messageSetSailFromCity, messageBackToCity}) {
        tell(messageEnterGame);
        shown();
        tell(messageExitGame);
        tell(late);
        EXPECT_EQ(shown(), Screen::Launch) << late;
    }
}

TEST_F(VoyagesTest, WhoeverLeavesADigComesBackToItsBeginning) {
    beginDig();
    tell(messageExitGame);
    // The dig was not finished, so leaving goes back to the record from its start: the map is in
    // the package again.
    EXPECT_EQ(player()->getPackage().numOfPropertiesWithType(_PropertyTreasureMap), 1);
    EXPECT_EQ(player()->getMoney(), 12'345) << "he pays when he digs again";
}

TEST_F(VoyagesTest, WhatHeHasDugUpIsSavedBeforeHeReadsOfIt) {
    beginDig();
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    model->getAdventure()->getExcavation()->addBomb(30);
    // Asks for more sailors than there can be, to fill the ships. It runs once before the digging
    // and is handed to digAllGround as well, so that the crew can be filled up again on the way.
    const auto manAll = [&] { player()->getFleet().changeSailor(INT32_MAX); };
    manAll();
    digAllGround(manAll);
    // This check settles the find and saves it, so it has to come before the exit. Without it,
    // leaving would bring back the map and take the treasure, as with the unfinished dig above.
    ASSERT_EQ(digDesk().checkExcavationFinish(), digAnswers::treasureFound);
    tell(messageExitGame);
    EXPECT_EQ(TreasureMgr::singleton()->numOfPlayerTreasures(), 1);
    EXPECT_FALSE(player()->getPackage().hasSamePropertyWithID(4001)) << "he has dug there";
}

} // namespace

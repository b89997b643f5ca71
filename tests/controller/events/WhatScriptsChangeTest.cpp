/*
 * Sends script messages as comma-separated text and checks what they change in pirates, sea
 * events, cities and the task book. The fixture is a game and a listener in one: it signs itself
 * up with the controller, and its overrides add words to one log or keep the last slot they were
 * given. Posting only queues a message, so tell has the bus handled at once and the effect can be
 * checked on the next line.
 */
#include "controller/CityCommands.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "script/TasklogMgr.h"
#include "tests/model/GameTest.h"
#include "world/PirateShipMgr.h"
#include "world/SeaEventMgr.h"

namespace {

struct WhatScriptsChange : GameTest, GameListener {
    WhatScriptsChange() { controller->addObserver(ObserverKind::Sail, this); }

    void eventSetCittShow(const _CityShow& city) override { log += city.shown ? "shown " : "hidden "; }
    void eventAddSeaEvent(int32_t slot) override { added = slot; }
    void eventRemoveSeaEvent(int32_t slot) override { removed = slot; }
    void updateFromCity(const _GameCity&) override { log += "city "; }
    void updateFromLottery() override { log += "lottery "; }

    static void tell(GameMessage event, const char* text) {
        BWPostMessage(event, engine::make<engine::ValueObject>(engine::Value(text)));
        EngineExtension::singleton()->handleMsg();
    }

    GameController* controller = GameController::singleton();
    std::string log;
    int32_t added = -1, removed = -1;
};

TEST_F(WhatScriptsChange, PiratesAndMarksAtSea) {
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    pirates->clear();
    tell(messageAddPirate, "334025,100.5,200,300,400,2,1");
    const PirateShip* pirate = pirates->currentPirateAtIndex(0);
    ASSERT_TRUE(pirate);
    EXPECT_EQ(pirate->position, (engine::Point{100.5f, 200}));
    EXPECT_EQ(pirate->home, (engine::Point{300, 400}));
    EXPECT_EQ(pirate->fleetSize, 2);
    tell(messageRemovePirate, "0");
    EXPECT_FALSE(pirates->currentPirateAtIndex(0));

    tell(messageAddSeaEvent, "2,640,480,77");
    ASSERT_GE(added, 0);
    EXPECT_EQ(SeaEventMgr::singleton()->eventAtIndex(added)->position, (engine::Point{640, 480}));
    // The 77 was the last field when the event was added, and the event is found again by it. With
    // 78 nothing is found, and removed keeps its -1.
    tell(messageRemoveSeaEvent, "78");
    EXPECT_EQ(removed, -1);
    tell(messageRemoveSeaEvent, "77");
    EXPECT_EQ(removed, added);
}

TEST_F(WhatScriptsChange, CitiesAndTheirMarkets) {
    City* city = CCityManager::singleton()->GetCity(1004);
    city->setShowCity(false);
    tell(messageSetShowCity, "1004,1");
    EXPECT_TRUE(city->getShowCity());
    // This one must bring no notice, so the log still holds the single word from city 1004.
    tell(messageSetShowCity, "77,1");
    EXPECT_EQ(log, "shown ");

    const int32_t all = city->numOfGoodsInCity();
    // With 0 as the second field the last one switches the whole market: no goods are shown after
    // 0, the full number after 1.
    tell(messageSetShowGoods, "1004,0,0");
    EXPECT_EQ(city->numOfSaleShownGoods(), 0);
    tell(messageSetShowGoods, "1004,0,1");
    EXPECT_EQ(city->numOfSaleShownGoods(), all);
}

TEST_F(WhatScriptsChange, TheTaskBook) {
    TasklogMgr* book = TasklogMgr::singleton();
    book->clear();
    tell(messageAddTask, "1001");
    tell(messageAddTask, "find, and bring");
    // Puts 1002 in the first place, where 1001 stood. The other task stays one text in spite of
    // its comma, and is the one left at the end.
    tell(messageSetTask, "0,1002");
    EXPECT_TRUE(book->HaveTask("1002"));
    EXPECT_TRUE(book->HaveTask("find, and bring"));
    EXPECT_FALSE(book->hasFinishedTask());
    tell(messageFinishTask, "1002");
    EXPECT_TRUE(book->hasFinishedTask());
    tell(messageRemoveTask, "1002");
    EXPECT_EQ(book->numOfCurTask(), 1);
    book->clear();
}

TEST_F(WhatScriptsChange, ScreensHearOfAStateByItsName) {
    controller->addListener(ListenerKind::City, this);
    controller->addListener(ListenerKind::Lottery, this);
    log.clear();
    // Four names bring one word. Lottery brings none although the fixture is registered for it,
    // and City and city cannot both count.
    for (const char* kind : {"City", "Lottery", "city", ""}) tell(messageNotifyListener, kind);
    EXPECT_EQ(log, "city ");
}

} // namespace

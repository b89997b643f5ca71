/*
 * Drives the game's clock by hand, with seconds passed to the controller's update methods, and
 * logs what a watching screen hears. At sea the seconds add up to days, and a day uses supply or,
 * without any, costs sailors. Battles, countdowns, the running challenge and messages to the
 * server each hang on their own update call. No test waits for real time, so the events come in an
 * order that can be compared exactly.
 */
#include <string>
#include <vector>

#include "battle/BattleScene.h"
#include "battle/ChallengeController.h"
#include "controller/BattleCommands.h"
#include "controller/GameClock.h"
#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "controller/RecordCommands.h"
#include "foundation/BSDAsyncSocket.h"
#include "model/Ship.h"
#include "tests/Wire.h"
#include "tests/model/GameTest.h"

namespace {

using Log = std::vector<std::string>;

// A fleet at sea that holds a hundred sailors and their supply for a day, and a screen that watches it.
struct AtSea : GameTest, GameListener {
    // The limits belong to a ship, so he buys one before they are set, and he leaves port last.
    // With limits of 100, a supply or crew in the tests reads as a percentage.
    AtSea() {
        player()->setMoney(10'000);
        EXPECT_EQ(player()->buyShip(111001), 0);
        player()->getShipAtIndex(0)->setMaxAttrib({.durable = 100, .burden = 100, .sailor = 100, .supply = 100});
        player()->outPort();
        for (const ObserverKind kind : {ObserverKind::Sail, ObserverKind::Battle, ObserverKind::Countdown})
            controller->addObserver(kind, this);
    }

    void eventNoFoodAtSea(int32_t level) override { log.push_back("food " + std::to_string(level)); }
    void eventNoSailorAtSea(int32_t level) override { log.push_back("sailors " + std::to_string(level)); }
    void updateFromDate(const _GameDate& date) override { log.push_back("day " + std::to_string(date.days)); }
    void updateFromSailAction() override { log.push_back("sails"); }
    void eventRoundOver() override { log.push_back("round over"); }
    void eventCountdown(float dt) override { counted += dt; }

    GameController* controller = GameController::singleton();
    Log log;
    float counted = 0;
};

TEST_F(AtSea, WarnsWhenSupplyOrCrewRunsShort) {
    // Each sailor eats one supply a day, so 35 with 30 aboard leaves 5. A warning comes on the day
    // that a mark is crossed: 40 falls to 30 and warns, while 30 falls to 20 in silence. Without
    // supply five sailors die: 54 falls to 49 and warns, while 50 falls to 45 in silence.
    const struct {
        int32_t supply, sailors;
        Log warnings;
    } cases[] = {
        {60, 10, {}},
        {35, 10, {"food 1"}},
        {40, 10, {"food 1"}}, // 30 of 100 left
        {30, 10, {}},         // warned before
        {15, 10, {"food 2"}},
        {35, 30, {"food 1"}}, // past both marks in one day
        {10, 10, {"food 0"}},
        {0, 60, {}},
        {0, 54, {"sailors 1"}}, // a twentieth of what the fleet can hold dies
        {0, 50, {}},
    };
    for (const auto& c : cases) {
        log.clear();
        // Both are set anew for each case, so what the day before used up doesn't carry over.
        player()->getFleet().changeSupply(c.supply);
        player()->getFleet().changeSailor(c.sailors);
        controller->onDayPassed();
        EXPECT_EQ(log, c.warnings) << "supply " << c.supply << ", sailors " << c.sailors;
        EXPECT_TRUE(player()->getOutsail());
    }
}

TEST_F(AtSea, AnEmptyShipDriftsBackToPort) {
    player()->setInCityID(2014);
    // Three are fewer than the five who die in a day without supply, so nobody is left and the
    // ship returns to the city set above.
    player()->getFleet().changeSailor(3);
    controller->onDayPassed();
    EXPECT_EQ(log, Log{"sailors 0"});
    EXPECT_FALSE(player()->getOutsail());
    EXPECT_EQ(player()->getInCityID(), 2014u);
}

TEST_F(AtSea, ADayPassesEveryTwoSeconds) {
    // One sailor and full supply keep the day free of warnings, which would land in the same log.
    player()->getFleet().changeSailor(1);
    player()->getFleet().changeSupply(100);
    controller->addListener(ListenerKind::Date, this);
    controller->addListener(ListenerKind::SailAction, this);
    log.clear();
    // After 2.5 seconds one day has passed and half a second is left over. With the last half that
    // makes one second, too little for another day. The ships move before the day is counted.
    for (const float seconds : {1.0f, 1.5f, 0.5f}) controller->updateScene(seconds);
    EXPECT_EQ(log, (Log{"sails", "sails", "day 1", "sails"}));
}

TEST_F(AtSea, ABattlesRoundEndsOnce) {
    player()->getFleet().changeSailor(50);
    ASSERT_TRUE(BattleScene::singleton()->InitScene(111001, {1000, 1000}, {}, 1, _BattlePirate));
    // Orders are given, and carried out for five seconds.
    battleDesk().SetBattleState(_BattlePlanning);
    controller->updateBattlefield(1);
    for (int second = 0; second < 5; ++second) controller->updateBattlefield(1);
    EXPECT_EQ(log, Log{});
    // Nine more seconds run on past the end of the round, to show that the event isn't repeated
    // with each further call.
    for (int second = 0; second < 9; ++second) controller->updateBattlefield(1);
    EXPECT_EQ(log, Log{"round over"});
    BattleScene::singleton()->reset();
}

TEST_F(AtSea, EveryFrameCountsForScreensAndTheRunningChallenge) {
    struct Level : Challenge {
        using Challenge::Challenge;
        void update(float seconds) override { played += seconds; }
        float played = 0;
    } level(7);
    controller->updateAlways(0.5f);
    ChallengeController::singleton()->setCurChallenge(&level);
    controller->updateAlways(0.25f);
    // The level lives on this test's stack, so the controller must let go of it before the test
    // ends.
    ChallengeController::singleton()->setCurChallenge(nullptr);
    // The screen counts both frames, 0.5 and 0.25. The level gets just the frame that ran while it
    // was set.
    EXPECT_EQ(counted, 0.75f);
    EXPECT_EQ(level.played, 0.25f);
}

TEST_F(AtSea, AsksTheServerForItsTimeAndForNews) {
    const Listener harbour;
    useServerAt(harbour.port);
    recordDesk().startupCommunicationThread();

    // The time once a minute, since the login named no other interval, and news every ten minutes. His record goes
    // there by itself.
    gameClock().setUpdateServerTime(0);
    // 59 seconds stay short of the minute. The second after the app version completes it, and 540
    // more complete the ten minutes. The version sent in between fixes where in the sequence each
    // message must come.
    for (const float seconds : {0.0f, 59.0f}) controller->updateAlways(seconds);
    recordDesk().sendAppVersion();
    for (const float seconds : {1.0f, 540.0f}) controller->updateAlways(seconds);
    Wire server = harbour.accept();
    for (const int32_t messageClass : {1, 17, 10, 17, 11})
        EXPECT_EQ(server.hear().value().messageClass, messageClass);
    // The socket is a singleton, so the connection is closed here and not left to the next test.
    BSDAsyncSocket::singleton()->onDisconnect();
}

} // namespace

/*
 * Runs the controller and the desks with no game model made beforehand. Listeners of every kind
 * are registered, the clock ticks for five seconds, and the desks must answer with empty structs
 * or do nothing.
 */
#include "controller/GameController.h"

#include <gtest/gtest.h>

#include "controller/CityCommands.h"
#include "controller/GameClock.h"
#include "controller/GameListener.h"
#include "controller/MarketCommands.h"
#include "controller/ShipCommands.h"
#include "model/GameModel.h"

// The launch screen stands before there is a game, and the clockwork runs.
TEST(GameController, AnswersBeforeTheFirstGame) {
    GameModel::cleanupSingleton();
    GameController* controller = GameController::singleton();
    GameListener screen;
    for (int kind = 0; kind < int(ListenerKind::count); ++kind) {
        controller->addListener(ListenerKind(kind), &screen);
    }
    for (int second = 0; second < 5; ++second) {
        controller->updateAlways(1);
        controller->updateScene(1);
    }
    EXPECT_EQ(cityDesk().gameCity().id, 0u);
    EXPECT_EQ(shipDesk().gameShipInFleetAtIndex(0).id, 0u);
    marketDesk().buyGoodsAtIndex(0, 1);
    marketDesk().sellGoodsAtIndex(0, 1);
    // The date runs even so: a day takes two seconds, so five make two days.
    EXPECT_EQ(gameClock().gameDate().days, 2u);
}

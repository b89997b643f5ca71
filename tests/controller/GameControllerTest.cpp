#include "controller/GameController.h"

#include <gtest/gtest.h>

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
    EXPECT_EQ(controller->gameCity().id, 0u);
    EXPECT_EQ(controller->gameShipInFleetAtIndex(0).id, 0u);
    controller->buyGoodsAtIndex(0, 1);
    controller->sellGoodsAtIndex(0, 1);
    EXPECT_EQ(controller->gameDate().days, 2u);
}

#include "controller/GameController.h"
#include "tests/model/GameTest.h"

namespace {

using TreasureCommandsTest = GameTest;

TEST_F(TreasureCommandsTest, TreasuresTellWhatTheyDoInBattle) {
    const GameController* controller = GameController::singleton();
    EXPECT_EQ(controller->gameTreasureWithID(1).fightEffect, "");
    EXPECT_EQ(controller->gameTreasureWithID(3).fightEffect.substr(0, 8), "Attack +");
}

} // namespace

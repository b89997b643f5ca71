#include "controller/GameController.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "platform/engine/Value.h"
#include "tests/model/GameTest.h"

namespace {

using ShipCommandsTest = GameTest;

TEST_F(ShipCommandsTest, TypesShowWhereTheirGunsStand) {
    const struct {
        const char *front, *side;
        int32_t guns;
    } cases[] = {{"0", "0", 0}, {"1", "0", 1}, {"0", "1", 2}, {"1", "1", 3}};
    for (const auto& c : cases) {
        const engine::Value::Dict row{{"ID", "7"}, {"Front", c.front}, {"Side", c.side}};
        ShipBase::initWithDictionary(engine::Value::Dict{{"Ship", engine::Value::List{row}}});
        EXPECT_EQ(GameController::singleton()->gameBoatWithID(7).guns, c.guns);
    }
}

TEST_F(ShipCommandsTest, OwnShipsShowWhatHasBecomeOfThem) {
    player()->setMoney(10'000);
    player()->buyShip(111001);
    Ship* ship = player()->getShipAtIndex(0);
    ship->setMaxAttrib({.attack = 77, .durable = 50});
    ship->setCurDurable(80); // more than it can have now
    const GameController* controller = GameController::singleton();
    const _GameShip view = controller->gameShipAtIndex(0);
    EXPECT_EQ(view.name, controller->gameBoatWithID(111001).name);
    EXPECT_EQ(view.attributes.attack, 77);
    EXPECT_EQ(view.indexInFleet, 0);
    EXPECT_EQ(controller->gameFleet().durable, 50);

    EXPECT_EQ(controller->gameShipAtIndex(1).id, 0u);
    EXPECT_EQ(controller->gameBoatWithID(1).id, 0u);
}

} // namespace

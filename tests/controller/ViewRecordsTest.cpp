/*
 * Checks the view records made of ship types, cities, owned ships and treasures. The first tests
 * build a model object from a dictionary of strings and hand it to viewOf, while the others ask
 * the controller by index or id. An index or id that nothing answers to gives a record whose id is
 * 0, not a failure.
 */
#include "controller/GameController.h"
#include "model/City.h"
#include "model/Ship.h"
#include "model/ShipBase.h"
#include "platform/engine/Value.h"
#include "tests/model/GameTest.h"

namespace {

using engine::Value;

TEST(ViewRecords, ShipsShowWhereTheirGunsStand) {
    const struct {
        const char *front, *side;
        // Front counts 1 and Side counts 2, so the one number tells the places apart: both
        // together give 3.
        int32_t guns;
    } cases[] = {{"0", "0", 0}, {"1", "0", 1}, {"0", "1", 2}, {"1", "1", 3}};
    for (const auto& c : cases) {
        const ShipBase type(Value::Dict{{"Front", c.front}, {"Side", c.side}});
        EXPECT_EQ(viewOf(&type).guns, c.guns);
    }
}

using GameViewsTest = GameTest;

TEST_F(GameViewsTest, CitiesNameTheBuildingsThatTheyHave) {
    // Coordinates of -1 mean that the city has no such building. A 0 is still a place, as the
    // market at 1, 0 shows.
    const auto place = [](const char* pub) {
        return City(Value::Dict{{"TradeX", "1"},
                                {"TradeY", "0"},
                                {"PubX", pub},
                                {"PubY", pub},
                                {"ShipyardX", "-1"},
                                {"ShipyardY", "-1"},
                                {"GovernmentX", "9"},
                                {"GovernmentY", "9"}});
    };
    const City withPub = place("5"), dry = place("-1");
    EXPECT_EQ(viewOf(&withPub).buildings, "In port:  Market  Pub  Town hall");
    EXPECT_EQ(viewOf(&dry).buildings, "In port:  Market  Town hall");
}

TEST_F(GameViewsTest, OwnShipsShowWhatHasBecomeOfThem) {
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
    // The one ship is the whole fleet, so this sum shows the 80 cut down to the ship's maximum of
    // 50.
    EXPECT_EQ(controller->gameFleet().durable, 50);

    // He owns one ship, so index 1 is just past the end.
    EXPECT_EQ(controller->gameShipAtIndex(1).id, 0u);
    EXPECT_EQ(controller->gameBoatWithID(1).id, 0u);
    EXPECT_EQ(controller->gameCityByID(1).id, 0u);
}

TEST_F(GameViewsTest, TreasuresTellWhatTheyDoInBattle) {
    const GameController* controller = GameController::singleton();
    EXPECT_EQ(controller->gameTreasureWithID(1).fightEffect, "");
    EXPECT_EQ(controller->gameTreasureWithID(3).fightEffect.substr(0, 8), "Attack +");
}

} // namespace

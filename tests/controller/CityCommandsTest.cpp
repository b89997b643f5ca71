#include "controller/GameController.h"
#include "platform/engine/Value.h"
#include "tests/model/GameTest.h"

namespace {

using CityCommandsTest = GameTest;

TEST_F(CityCommandsTest, CitiesNameTheBuildingsThatTheyHave) {
    const struct {
        const char *pub, *buildings;
    } cases[] = {{"5", "In port:  Market  Pub  Town hall"}, {"-1", "In port:  Market  Town hall"}};
    for (const auto& c : cases) {
        const engine::Value::Dict row{{"ID", "2013"},      {"TradeX", "1"},      {"TradeY", "0"},
                                      {"PubX", c.pub},     {"PubY", c.pub},      {"ShipyardX", "-1"},
                                      {"ShipyardY", "-1"}, {"GovernmentX", "9"}, {"GovernmentY", "9"}};
        CCityManager::singleton()->initWithDictionary(engine::Value::Dict{{"City", engine::Value::List{row}}});
        EXPECT_EQ(GameController::singleton()->gameCity().buildings, c.buildings);
    }
    EXPECT_EQ(GameController::singleton()->gameCityByID(1).id, 0u);
}

} // namespace

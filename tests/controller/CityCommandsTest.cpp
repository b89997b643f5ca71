/*
 * Follows a captain in port: the buildings a city names, supply and crew before he may leave,
 * relief and investment in the town hall, and the challenges that open on arrival. Commands go
 * through the controller, and the tests check both the model and the log of screens told. The
 * order of calls matters, since each step leaves the money, ships or levels that the next one
 * starts from.
 */
#include "battle/ChallengeController.h"
#include "model/Ship.h"
#include "tests/controller/DeskTest.h"

namespace {

using CityCommandsTest = DeskTest;

TEST_F(CityCommandsTest, CitiesNameTheBuildingsThatTheyHave) {
    // A building placed at -1 isn't named. The shipyard is missing in both cases, and the pub in
    // the second.
    const struct {
        const char *pub, *buildings;
    } cases[] = {{"5", "In port:  Market  Pub  Town hall"}, {"-1", "In port:  Market  Town hall"}};
    for (const auto& c : cases) {
        const engine::Value::Dict row{{"ID", "2013"},      {"TradeX", "1"},      {"TradeY", "0"},
                                      {"PubX", c.pub},     {"PubY", c.pub},      {"ShipyardX", "-1"},
                                      {"ShipyardY", "-1"}, {"GovernmentX", "9"}, {"GovernmentY", "9"}};
        CCityManager::singleton()->initWithDictionary(engine::Value::Dict{{"City", engine::Value::List{row}}});
        EXPECT_EQ(controller->gameCity().buildings, c.buildings);
    }
    EXPECT_EQ(controller->gameCityByID(1).id, 0u);
}

TEST_F(CityCommandsTest, FillsTheFleetAndLetsItGo) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(111001));
    player()->setMoney(100'000);
    // He may leave only with both supply and crew. The ship is new and has neither, so supply
    // alone doesn't change the answer.
    EXPECT_FALSE(controller->canLeave());
    EXPECT_EQ(controller->gameAddSupply().status, PortPurchaseStatus::full);
    EXPECT_EQ(heard(), (Log{"player", "ships", "fleet"}));
    EXPECT_FALSE(controller->canLeave()) << "nobody is aboard";
    controller->gameAddSailor();
    EXPECT_TRUE(controller->canLeave());
}

TEST_F(CityCommandsTest, TheTownHallTakesWhatHeHas) {
    City* city = player()->getInCity();
    player()->setMoney(0);
    EXPECT_FALSE(controller->doInvestmentInCity(500));
    EXPECT_TRUE(controller->needReliefInCity());
    // Relief is for a captain without money. It gives 10,000, after which he no longer needs it.
    EXPECT_EQ(controller->playerGetReliefInCity(), 10'000);
    EXPECT_FALSE(controller->needReliefInCity());
    heard();
    EXPECT_FALSE(controller->doInvestmentInCity(-1));
    EXPECT_EQ(heard(), Log{});
    const int64_t before = city->getTotalInvestment();
    // He offers 50,000 but has the 10,000 of the relief, so that is what the city gets, and the
    // call still succeeds.
    EXPECT_TRUE(controller->doInvestmentInCity(50'000));
    EXPECT_EQ(heard(), (Log{"player", "city"}));
    EXPECT_EQ(city->getTotalInvestment() - before, 10'000);
    EXPECT_EQ(player()->getMoney(), 0);
}

TEST_F(CityCommandsTest, SomeHaveTheNextChallengeForWhoHasWonTheLast) {
    ChallengeController* challenges = ChallengeController::singleton();
    // City 2017 opens the one after the last that he has won: 9 after 8, but 20 when he has won 19
    // too. City 2004 opens 10 after 9, though not while he is playing challenge 7.
    const struct {
        uint32_t city;
        std::vector<uint32_t> won;
        uint32_t played, opens; // 0 for none
    } cases[] = {
        {2009, {}, 0, 6},       {2004, {}, 0, 0},  {2004, {9}, 7, 0},  {2013, {9}, 0, 0},
        {2017, {8, 19}, 0, 20}, {2017, {8}, 0, 9}, {2004, {9}, 0, 10},
    };
    for (const auto& c : cases) {
        for (int32_t i = 0; Challenge* challenge = challenges->getChallengeAtIndex(i); ++i) {
            // Every level is locked again with its tip set, so no case sees what the one before
            // has opened.
            challenge->isLocked = challenge->unlockTips = true;
            challenge->passed = std::ranges::count(c.won, challenge->id);
        }
        challenges->setCurChallenge(challenges->getChallengeWithID(c.played));
        controller->unLockChallengeByArriveCity(c.city);
        for (int32_t i = 0; const Challenge* challenge = challenges->getChallengeAtIndex(i); ++i)
            EXPECT_EQ(!challenge->isLocked, challenge->id == c.opens) << challenge->id << " in city " << c.city;
    }
    // The last case set this flag again. Opening 10 cleared it on 9, the challenge whose win
    // opened 10.
    EXPECT_FALSE(challenges->getChallengeWithID(9)->unlockTips) << "he is told once";
}

} // namespace

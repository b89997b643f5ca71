/*
 * Checks the letters sent about fights for mine islands, from both ends. The first test calls the
 * senders in turn and compares each command number and JSON text with a table in the same order.
 * The second sends a real fleet and officer, hands the server's copy back as an island's occupier,
 * and checks that the same fleet is read out of it.
 */
#include "model/AdjutantMgr.h"
#include "model/Ship.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "tests/world/MineTest.h"

namespace {

constexpr uint32_t sloop = 121002;

struct MineLettersTest : MineTest {
    // The won-fight and won-grab letters carry this platform user as bind_id and bind_nickname, so
    // it must be set before they are sent.
    MineLettersTest() { SocialInfo::singleton()->setPlatformUser("fb-1", "Me"); }
    ~MineLettersTest() override { SocialInfo::singleton()->setPlatformUser("", ""); }

    PackSend letters;
};

TEST_F(MineLettersTest, SayWhatTheServerReads) {
    // With no officers left, the won-fight letter has an empty "adjutant" text, as the table
    // expects.
    AdjutantMgr::singleton()->removeAll();
    letters.sendResourceFightAllMine(_mineIslandRich);
    letters.sendResourceFightQueryMine(_mineIslandPoor, 34, _queryBeforeEvacuate);
    letters.sendResourceChallengeFightMine(_mineIslandPoor, 34);
    letters.sendResourceGrabFightMine(_mineIslandPoor, 34);
    letters.sendResourceFightSuc(_mineIslandPoor, 34, ann);
    // An occupier of 0 is still written, as the text "0".
    letters.sendResourceFightFailed(_mineIslandPoor, 34, 0);
    letters.sendGrabFightSuc(_mineIslandPoor, 34, ann, 200);
    letters.sendGrabFightFailed(_mineIslandPoor, 34, ann);
    letters.sendResourceFightEvacuate(_mineIslandPoor, 34);
    letters.sendAfterDealState();
    letters.sendResourceFightQueryMyResFightInfo(_resFightInfoIslandLost);
    letters.sendOccupyTotalTime();
    letters.sendPlayerBeginOccupyTime(1'700'000'020);
    // Role ids travel as text, areas and mines as numbers. The texts are compared whole, so the
    // order of the keys counts too, and it differs between letters: "areaid" opens command 4 but
    // comes fourth in command 3.
    const std::pair<int32_t, const char*> expected[] = {
        {2, R"({"areaid":2,"minetype":2,"platformtype":1})"},
        {7, R"({"areaid":2,"minetype":0,"mineid":34,"queryType":1,"platformtype":1})"},
        {3, R"({"minetype":0,"mineid":34,"platformtype":1,"areaid":2,"challengeroleid":"1000001","queryType":2})"},
        {13, R"({"minetype":0,"mineid":34,"platformtype":1,"areaid":2,"grabberroleid":"1000001","queryType":3})"},
        {4,
         R"({"areaid":2,"minetype":0,"mineid":34,"challengeroleid":"1000001","occupyroleid":"1000002",)"
         R"("platformtype":1,"bind_id":"fb-1","bind_nickname":"Me","honor_id":0,"adjutant":"","playership":"[]"})"},
        {5, R"({"minetype":0,"mineid":34,"occupyroleid":"0","areaid":2,"challengeroleid":"1000001"})"},
        {15, R"({"areaid":2,"minetype":0,"mineid":34,"grabberroleid":"1000001","occupyroleid":"1000002",)"
             R"("platformtype":1,"bind_id":"fb-1","bind_nickname":"Me","begrabbedtotaltime":200})"},
        {14, R"({"minetype":0,"mineid":34,"occupyroleid":"1000002","areaid":2,"grabberroleid":"1000001"})"},
        {6, R"({"minetype":0,"mineid":34,"areaid":2,"roleid":"1000001"})"},
        {8, R"({"roleid":"1000001"})"},
        {9, R"({"roleid":"1000001","fightInfoQueryType":2})"},
        {11, R"({"roleid":"1000001","RFOccupyTotalTime":0})"},
        {12, R"({"roleid":"1000001","RFBeginOccupyTime":1700000020})"},
    };
    for (const auto& [command, text] : expected) {
        const auto message = server->hear();
        // Stops here if a letter is missing, since the next lines look inside it.
        ASSERT_TRUE(message) << text;
        EXPECT_EQ(message->command, command);
        EXPECT_EQ(message->text, text);
    }
}

// Whoever attacks the island next meets this fleet.
TEST_F(MineLettersTest, ShowTheFleetToTheOthers) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(sloop));
    const Ship* flagship = player()->getFleet().getFlagship();
    auto officer = std::make_unique<Adjutant>();
    officer->setID(1101);
    officer->setMilitary(42);
    officer->setSkillIDByIndex(2, 1018);
    AdjutantMgr::singleton()->addAdjutant(std::move(officer));
    // The officer has to belong to the manager before he can be appointed; the local pointer is
    // empty after the move.
    AdjutantMgr::singleton()->appointFleetAdjutant(0);

    letters.sendResourceFightSuc(_mineIslandPoor, 34, ann);
    const engine::Value sent = server->hear()->body();
    // Officer and ships are passed on as the very texts that were sent. The test thus ties the
    // writer to the reader without fixing the format: whoever changes one side must change the
    // other.
    saysIsland(7, 34, _queryToShow,
               {
                   {"roleid", std::to_string(bob)},
                   {"status", 5},
                   {"adjutant", sent["adjutant"].text()},
                   {"playership", sent["playership"].text()},
               });
    const _mineOccupyPlayer& holder = island(34).occupier;
    EXPECT_EQ(holder.adjutant.id, 1101u);
    EXPECT_EQ(holder.adjutant.military, 42);
    EXPECT_EQ(holder.adjutant.skills[2], 1018);
    // The next lines use the first ship, so an empty list has to end the test here.
    ASSERT_EQ(holder.ships.size(), 1u);
    EXPECT_EQ(holder.ships[0].id, sloop);
    EXPECT_EQ(holder.ships[0].attributes, flagship->getMaxAttrib());
}

} // namespace

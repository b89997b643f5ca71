/*
 * Checks the player's own ship at sea: what its speed is made of, and what it reports on its way.
 * The speed tests change the fleet, crew, officer or weather and ask getSpeed() again. The others
 * move the ship by hand, let it update or stop, and compare the seas and ports that the fixture
 * heard of as a listener.
 */
#include "world/MyPlayer.h"

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/AdjutantMgr.h"
#include "model/Ship.h"
#include "model/SkillTotalMgr.h"
#include "tests/world/SeaTest.h"

namespace {

struct MyPlayerTest : SeaTest, GameListener {
    MyPlayerTest() { GameController::singleton()->addObserver(ObserverKind::Sail, this); }
    void eventInMapEntry(const _GameMapEntry& entry) override { seas.push_back(entry.mapID); }
    void eventInCityPortDistance(uint32_t cityID) override { ports.push_back(cityID); }

    std::vector<uint32_t> seas, ports;
};

TEST_F(MyPlayerTest, SpeedFollowsFlagshipCrewAndEvents) {
    EXPECT_EQ(ship()->getSpeed(), 5); // without a ship or a crew
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    Fleet& fleet = player()->getFleet();
    // Read from the ship itself, so that the expected speeds follow the game's own data. 5 is the
    // speed without any ship and stays in each sum.
    const auto full = int32_t(fleet.getFlagship()->getMaxAttrib().speed);
    const struct {
        const char* situation;
        float crew;
        int32_t bonus;
        float factor;
        int32_t speed;
    } cases[] = {
        {"nobody aboard", 0, 0, 1, 5},
        {"a whole crew", 1, 0, 1, full + 5},
        {"after a storm", 1, 0, 0.5f, (full + 5) / 2},
        {"the sea god helps", 1, 20, 1, full + 25},
    };
    for (const auto& c : cases) {
        fleet.changeSailor(int64_t(float(fleet.getSailorMax()) * c.crew));
        // Takes back the storm of the case before; otherwise the sea god's case would still be
        // slowed down.
        ship()->normalSpeed();
        // Set in each case, also to 0, so no bonus is carried over.
        ship()->setSpeedBonus(c.bonus);
        // A second storm does no more harm.
        for (int storm = 0; storm < 2; ++storm) ship()->reduceSpeed(c.factor);
        // Two storms at 0.5 must still give half of full + 5, not a quarter.
        EXPECT_EQ(ship()->getSpeed(), c.speed) << c.situation;
    }
}

TEST_F(MyPlayerTest, AnOfficerTrimsTheSails) {
    player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(121002));
    player()->getFleet().changeSailor(INT32_MAX);
    EXPECT_EQ(ship()->getSkillSpeed(), 0);
    for (const int32_t skill : {3003, 3013}) {
        // The officer of the first round has to go, and his skill with him, before the speed is
        // measured again. It also makes the new officer number 0, whom appointFleetAdjutant(0)
        // then picks.
        AdjutantMgr::singleton()->removeAll();
        SkillTotalMgr::singleton()->updatePlayerSkills();
        const int32_t before = ship()->getSpeed();
        auto officer = std::make_unique<Adjutant>();
        officer->setExplore(100);
        officer->setSkillIDByIndex(0, skill);
        AdjutantMgr::singleton()->addAdjutant(std::move(officer));
        AdjutantMgr::singleton()->appointFleetAdjutant(0);
        EXPECT_GT(ship()->getSpeed(), before) << skill;
        // The share shown for the skill must be just what the officer added.
        EXPECT_EQ(ship()->getSkillSpeed(), ship()->getSpeed() - before) << skill;
    }
}

TEST_F(MyPlayerTest, ReportsAWayIntoAnotherSeaOnceForEachVisit) {
    const std::string way = "<dict><key>DestinationMapID</key><string>6</string><key>Width</key><string>20</string>"
                            "<key>Height</key><string>20</string></dict>";
    load(5, openWater(10, 10), way);
    // 10 and 12 lie within the way, so staying there tells nothing new. 100 is outside, and coming
    // back to 10 counts as a second visit.
    for (const float x : {10.0f, 12.0f, 100.0f, 10.0f}) {
        ship()->position = {x, 10};
        ship()->update(0.1f);
    }
    EXPECT_EQ(seas, (std::vector<uint32_t>{6, 6}));
}

TEST_F(MyPlayerTest, FindsTheNearestPort) {
    // Opened before the ship stops, as the test is about arriving at ports.
    FunctionMgr::singleton()->setOpen(Function::EnterCity);
    load(2, openWater(10, 10));
    const City* known = CCityManager::singleton()->GetCity(2013);
    const City* hidden = CCityManager::singleton()->GetCity(2020);
    for (const City* city : {known, hidden}) {
        ship()->position = city->getPort();
        ship()->onSailStop();
        // Both ports are found as the nearest, but only 2013 is told to the listeners, as the last
        // check shows.
        EXPECT_EQ(ship()->nearestCity(), city);
    }
    EXPECT_EQ(ports, std::vector<uint32_t>{2013});
}

} // namespace

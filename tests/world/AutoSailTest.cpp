/*
 * Sends the captain's ship along routes that AutoSail finds from port to port, or along a line
 * drawn on the map, and checks where it calls. AutoSail only gives the ship its actions; sail()
 * then moves it turn by turn and collects the ports, and the arrival message puts the city entered
 * last into entered. The record of recent cities and the guide's destinations are checked without
 * sailing.
 */
#include "world/AutoSail.h"

#include "tests/model/GameTest.h"
#include "world/AutoSailCityRecord.h"
#include "world/GuidePath.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

constexpr uint32_t harrowmouth = 2013, gullmark = 2009, ravenskerry = 2021, whalebone = 2020, tinDoor = 2991;

City* city(uint32_t id) { return CCityManager::singleton()->GetCity(id); }

// The captain lies in Harrowmouth.
struct AutoSailTest : GameTest {
    AutoSailTest() {
        EngineExtension::singleton()->registerConsumerForMsg(
            this,
            [this](int32_t, const engine::Object* payload) {
                entered = engine::ValueObject::of(payload).toUnsigned();
                return true;
            },
            messageArriveAtCity);
    }
    // The consumer holds a pointer to this fixture, so it must be gone before the fixture is.
    ~AutoSailTest() override { BWRemoveConsumer(this); }

    // Until the ship lies still; answers the ports that it has touched, the first one too.
    std::vector<uint32_t> sail() {
        entered = 0;
        std::vector<uint32_t> ports;
        // The turns are fixed in number: a ship that has arrived just lies there for the rest.
        for (int turn = 0; turn < 1000; ++turn) {
            const City* near = ship->nearestCity();
            const bool isThere = SceneMap::tileOf(near->getPort()) == SceneMap::tileOf(ship->position);
            // Only repeats in a row are dropped, so a port that the ship came back to later would
            // be listed twice.
            if (isThere && (ports.empty() || ports.back() != near->getID())) ports.push_back(near->getID());
            // So long that it comes to its next turn at once.
            ship->update(1000);
        }
        // Delivers what was posted on the way; until then entered is still 0.
        EngineExtension::singleton()->handleMsg();
        return ports;
    }

    MyPlayer* ship = model->getMyPlayer();
    uint32_t entered = 0;
};

TEST_F(AutoSailTest, SailsFromPortToPortAndEntersTheLast) {
    const struct {
        uint32_t goal;
        bool isFound;
        std::vector<uint32_t> course;
    } cases[] = {
        {whalebone, true, {harrowmouth, gullmark, ravenskerry, whalebone}},
        {whalebone, true, {whalebone}}, // where he is already
        {1001, false, {whalebone}},     // no lane leads into another sea
        {tinDoor, true, {whalebone, ravenskerry, tinDoor}},
        {0, false, {tinDoor}},
    };
    // Each voyage begins where the last one ended, so the order of the cases matters: a course
    // starts with the port that closes the one before.
    for (const auto& c : cases) {
        {
            // The voyage is gone before the ship sails, so the actions must not depend on it.
            AutoSail voyage(ship, c.goal);
            EXPECT_EQ(voyage.init(), c.isFound) << "to " << c.goal;
            voyage.generateSailingActions();
        }
        EXPECT_EQ(sail(), c.course) << "to " << c.goal;
        EXPECT_EQ(entered, c.isFound ? c.goal : 0) << "to " << c.goal;
    }
}

TEST_F(AutoSailTest, FindsARouteLaneByLane) {
    AutoSail voyage(ship, whalebone);
    ASSERT_TRUE(voyage.searchForPath(harrowmouth));
    EXPECT_TRUE(voyage.isInPre(harrowmouth));
    EXPECT_FALSE(voyage.isInClosed(harrowmouth));
    EXPECT_FALSE(voyage.isInPre(whalebone)) << "there the search ends";
    voyage.generateSailingActions();
    const std::vector<uint32_t> ports = sail();
    EXPECT_EQ(std::set<uint32_t>(ports.begin(), ports.end()).size(), ports.size()) << "each port only once";
    EXPECT_EQ(entered, whalebone);

    AutoSail nowhere(ship, 1001);
    EXPECT_FALSE(nowhere.searchForPath(harrowmouth)) << "no lane leads into another sea";
    // A search that fails has gone through the whole sea, so even Tin Door is closed, which isn't
    // on the way to Whalebone.
    for (const uint32_t id : {harrowmouth, gullmark, tinDoor}) EXPECT_TRUE(nowhere.isInClosed(id)) << id;
    nowhere.generateSailingActions();
    sail();
    EXPECT_EQ(entered, 0u);
}

TEST_F(AutoSailTest, FollowsALineOnTheMap) {
    // The picture of the map is 422 x 234.5 units large and stands at (33, 51).
    const engine::Size sea = model->getSceneMap()->getSize();
    std::vector<engine::Point> line;
    for (const uint32_t id : {gullmark, ravenskerry}) {
        const engine::Point port = city(id)->getPort();
        // From sea to picture: a port halfway across the sea gets x = 33 + 211 = 244.
        line.push_back({33 + port.x * 422 / sea.width, 51 + port.y * 234.5f / sea.height});
    }
    AutoSail(ship, 0).generateSailingActionsbyPath(line);
    EXPECT_EQ(sail(), (std::vector{harrowmouth, gullmark, ravenskerry}));
    EXPECT_EQ(entered, 0u);
}

TEST_F(AutoSailTest, EachSeaRemembersItsLastThreeCities) {
    AutoSailCityRecord* record = AutoSailCityRecord::singleton();
    const auto remembered = [&] {
        std::vector<uint32_t> ids;
        for (int32_t i = 0; i < record->getNumofCity(); ++i) ids.push_back(record->getCityAtIndex(i)->getID());
        return ids;
    };
    for (const uint32_t id : {harrowmouth, gullmark, ravenskerry, gullmark, whalebone})
        record->addCityToList(city(id));
    // Gullmark, added again, moves behind Ravenskerry; Whalebone then makes four, and Harrowmouth,
    // the oldest, drops out.
    EXPECT_EQ(remembered(), (std::vector{ravenskerry, gullmark, whalebone}));
    EXPECT_EQ(record->getCityAtIndex(3), nullptr);
    model->getSceneMap()->loadByMapID(1);
    EXPECT_EQ(remembered(), std::vector<uint32_t>());
    model->getSceneMap()->loadByMapID(2);
    FunctionMgr::singleton()->setOpen(Function::AutoSailCities, false);
    EXPECT_EQ(record->getNumofCity(), 0);
}

TEST_F(AutoSailTest, TheGuideKnowsWhereItsStepsLead) {
    for (const auto& [step, goal] : {std::pair{4, 0u}, {25, tinDoor}, {12001, gullmark}})
        EXPECT_EQ(GuidePath::GetDestinationCity(step), goal) << "step " << step;
}

} // namespace

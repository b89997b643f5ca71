/*
 * Checks which other fleets the player finds at sea: merchants, friends and the best players of
 * the game. NpcMgr puts them out on generateNpc, moves them in update and takes them away when
 * they arrive, meet a storm or the sea changes. Friends and best players come from buffers in two
 * strategies, which must be refreshed after their source lists change. Managers, strategies and
 * settings are singletons, so the fixture prepares them before a test and empties them after it.
 */
#include "world/NpcMgr.h"

#include <set>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "foundation/Settings.h"
#include "online/CAchieve.h"
#include "online/SocialInfo.h"
#include "tests/model/GameTest.h"
#include "world/NpcStrategy.h"
#include "world/SceneMap.h"
#include "world/SeaEventMgr.h"

namespace {

// At sea near Harrowmouth, on a day without marks.
struct NpcMgrTest : GameTest, GameListener {
    // Sea events are closed before generateEvents is called, so that it leaves no marks and the
    // slots in the tests count from 0. Fleets that are already there are cleared last.
    NpcMgrTest() {
        GameController::singleton()->addObserver(ObserverKind::Sail, this);
        for (const Function function : {Function::NpcShip, Function::Social})
            FunctionMgr::singleton()->setOpen(function);
        FunctionMgr::singleton()->setOpen(Function::SeaEvent, false);
        marks->generateEvents();
        fleets->clear();
    }
    // The singletons outlive the test. The list of top players is cleared before the buffer is
    // updated, because the buffer is filled from that list.
    ~NpcMgrTest() override {
        Settings::IsOpenEffect = true;
        SocialInfo::cleanupSingleton();
        CAchieve::singleton()->ClearTopPlayer();
        FriendShipStrategy::singleton()->updateFriendshipBuffer({});
        AchievementStrategy::singleton()->updateTopAchieveShipBuffer();
        fleets->setNetState(_netWorkOffline);
    }
    void eventAddSeaEvent(int32_t slot) override { added.push_back(slot); }
    void eventRemoveSeaEvent(int32_t slot) override { removed.push_back(slot); }

    static const City* city(uint32_t id) { return CCityManager::singleton()->GetCity(id); }
    // Until somebody is there.
    Robot* meetSomebody() const {
        while (fleets->numberOfNpcOnSea() == 0) fleets->generateNpc(city(2013));
        // A single call of generateNpc may bring nobody, hence the loop before this. The manager
        // may drop the fleet in a later update, so copy what is needed from it before that.
        return fleets->currentNpcAtIndex(0);
    }
    // Fleets are kept in two places, the manager and the strategy for the best players, and both
    // are walked up to the first null.
    std::set<std::string> namesAtSea() const {
        std::set<std::string> names;
        for (int32_t i = 0; const Robot* fleet = fleets->currentNpcAtIndex(i); ++i) names.insert(fleet->name);
        for (int32_t i = 0; const Robot* fleet = AchievementStrategy::singleton()->currentShipAtIndex(i); ++i)
            names.insert(fleet->name);
        return names;
    }

    NpcMgr* fleets = NpcMgr::singleton();
    SeaEventMgr* marks = SeaEventMgr::singleton();
    std::vector<int32_t> added, removed;
};

TEST_F(NpcMgrTest, MerchantsSailFromPortToPort) {
    std::set<std::string> seen;
    for (int season = 0; season < 60; ++season) {
        fleets->generateNpc(city(2013));
        EXPECT_LE(fleets->numberOfNpcOnSea(), 4);
        // A round ends as soon as the sea is empty. The limit of 300 seconds turns a fleet that
        // never arrives into a failed check and not into an endless loop.
        for (int second = 0; second < 300 && fleets->numberOfNpcOnSea() > 0; ++second) {
            fleets->update(1);
            for (int32_t i = 0; const Robot* fleet = fleets->currentNpcAtIndex(i); ++i) {
                EXPECT_TRUE(fleet->canPass(fleet->position)) << fleet->name;
                EXPECT_GT(fleet->getSpeed(), 0) << fleet->name;
                EXPECT_FALSE(fleet->name.starts_with("RobotFleetName")) << fleet->name;
                seen.insert(fleet->name);
            }
        }
        EXPECT_EQ(fleets->numberOfNpcOnSea(), 0) << "somebody never arrives";
    }
    // The names are drawn from a fixed stock, and sixty seasons are enough to see the whole of it.
    EXPECT_EQ(seen.size(), 7u);
}

TEST_F(NpcMgrTest, WhoSailsIntoAStormIsGone) {
    // The three boxes take the slots 0 to 2, so the storm gets slot 3 and what is left of the
    // merchant gets slot 4.
    for (int times = 0; times < 3; ++times) marks->addEvent({_SeaEventBox, {100, 100}});
    Robot* merchant = meetSomebody();
    // Without speed the merchant stays where he is, so the place of the new mark can be compared
    // exactly. It lies where he was and not where the storm was, 99 units further up.
    merchant->speed = 0;
    const engine::Point place = merchant->position;
    marks->addEvent({_SeaEventStorm, place + engine::Point{0, 99}});
    // Copied now, because the fleet is gone after the update.
    const std::string name = merchant->name;
    fleets->update(0.1f);
    EXPECT_FALSE(namesAtSea().contains(name));
    EXPECT_EQ(removed, std::vector{3});
    EXPECT_EQ(marks->eventAtIndex(3), nullptr);
    // Stops the test when no mark was added, since the next lines use the one in slot 4.
    ASSERT_EQ(added, std::vector{4});
    EXPECT_EQ(marks->eventAtIndex(4)->position, place);
    EXPECT_LE(marks->eventAtIndex(4)->type, _SeaEventBox);
}

TEST_F(NpcMgrTest, TheyKeepToOneSeaAndToTheSettings) {
    while (fleets->numberOfNpcOnSea() < 3) fleets->generateNpc(city(2013));
    Settings::IsOpenEffect = false;
    // At least three fleets were at sea a moment ago; with the effects switched off the manager
    // counts one.
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 1);
    Settings::IsOpenEffect = true;

    // In the next sea nobody of them is left.
    model->getSceneMap()->loadByMapID(6);
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 0);
    // Not each crossing meets somebody.
    for (int crossing = 0; crossing < 50 && fleets->numberOfNpcOnSea() == 0; ++crossing)
        for (const uint32_t sea : {6, 9}) model->getSceneMap()->loadByMapID(sea);
    EXPECT_GT(fleets->numberOfNpcOnSea(), 0);

    FunctionMgr::singleton()->setOpen(Function::NpcShip, false);
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 0);
    EXPECT_EQ(fleets->currentNpcAtIndex(0), nullptr);
    // Called while the function is closed and counted after it is open again. Otherwise a fleet
    // that was made but merely hidden would go unnoticed.
    fleets->generateNpc(city(9012));
    FunctionMgr::singleton()->setOpen(Function::NpcShip);
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 0);
}

TEST_F(NpcMgrTest, FriendsSailWhileTheGameIsOnline) {
    const _aPlayerShip flute{.id = 112004, .attributes = {.speed = 61}};
    std::vector<_visitFriend> friends;
    for (const char* id : {"oda", "stranger", "swimmer"}) {
        _visitFriend each{.platformID = id, .vip = 2};
        // Of the three friends just "oda" can sail: "swimmer" has no ships, and "stranger" gets no
        // user info below, so there is no name for him. The empty place between the two flutes
        // does not count, which makes a fleet of 2.
        if (std::string(id) != "swimmer") each.ships = {flute, {}, flute};
        friends.push_back(each);
        if (std::string(id) != "stranger")
            SocialInfo::singleton()->AddUserInfoObj({id, "Captain " + std::string(id)});
    }
    // As long as nobody of them has a fleet, merchants sail.
    FriendShipStrategy::singleton()->updateFriendshipBuffer({friends.back()});
    EXPECT_EQ(meetSomebody()->shipType(), ShipKind::Robot);
    FriendShipStrategy::singleton()->updateFriendshipBuffer(friends);
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 0);
    const Robot* oda = meetSomebody();
    EXPECT_EQ(oda->name, "Captain oda");
    EXPECT_EQ(oda->shipType(), ShipKind::Friend);
    EXPECT_EQ(oda->fleetSize, 2);
    EXPECT_EQ(oda->getSpeed(), 61);
    // The same friend is not put out twice, however often somebody is asked for.
    for (int day = 0; day < 10; ++day) fleets->generateNpc(city(2013));
    EXPECT_EQ(fleets->numberOfNpcOnSea(), 1);
}

TEST_F(NpcMgrTest, TheBestPlayersSailTooButNobodyMeetsHimself) {
    player()->setRoleID(7);
    const _aPlayerShip galleon{.id = 114010, .attributes = {.speed = 58}};
    for (const int64_t id : {5, 6, 7, 8}) {
        _AchieveTopPlayer captain{.roleID = id, .name = std::to_string(id), .honor = "Lord of the Fogs"};
        // The player himself is 7 and captain 8 has no ships, which leaves 5 and 6 to be met.
        if (id != 8) captain.ships = {galleon, galleon};
        CAchieve::singleton()->AddAchieveTopPlayer(captain);
    }
    AchievementStrategy* best = AchievementStrategy::singleton();
    best->updateTopAchieveShipBuffer();
    std::set<std::string> met;
    // Who sails is left to chance; a hundred voyages make it all but certain that both turn up.
    for (int voyage = 0; voyage < 100; ++voyage) {
        fleets->clear();
        fleets->generateNpc(city(2013));
        for (int32_t i = 0; const Robot* fleet = best->currentShipAtIndex(i); ++i) {
            met.insert(fleet->name);
            EXPECT_EQ(fleet->fleetSize, 2);
            EXPECT_EQ(fleet->title, "Lord of the Fogs");
        }
        EXPECT_LE(best->numberOnSea(), 2);
    }
    EXPECT_EQ(met, (std::set<std::string>{"5", "6"}));

    // They arrive, or a storm takes them, like all others.
    while (best->numberOnSea() == 0) fleets->generateNpc(city(2013));
    // Several may be at sea, so the count has to fall by exactly one.
    const int32_t before = best->numberOnSea();
    best->currentShipAtIndex(0)->encounterStorm();
    EXPECT_EQ(best->numberOnSea(), before - 1);
    FunctionMgr::singleton()->setOpen(Function::Social, false);
    EXPECT_EQ(best->currentShipAtIndex(0), nullptr);
}

} // namespace

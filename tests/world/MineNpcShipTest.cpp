/*
 * Checks the four ships that patrol between the mine islands around the player. Each sails from a
 * source to a destination, and on arrival the destination becomes the source and a new one is
 * chosen. Who holds an island decides whose ships leave it: a captain's fleet or the guards. The
 * fixture frees all islands, places the player and loads the map, after which the patrols are
 * there; refreshPirates() lays them anew.
 */
#include <gmock/gmock.h>

#include "world/MineNpcShip.h"

#include <algorithm>
#include <set>

#include "controller/MineCommands.h"
#include "tests/world/MineTest.h"
#include "world/MyPlayer.h"
#include "world/PirateShipMgr.h"
#include "world/RefreshMineNpc.h"
#include "world/SceneMap.h"

namespace {

// The guard is the pirateid that login() sends.
constexpr uint32_t tinGuard = 432060, sloop = 121002;

struct MineNpcShipTest : MineTest {
    MineNpcShipTest() {
        for (int32_t id = 0; id < islandsPerGrade; ++id) island(id).clearOccupyData();
        // The player has to be in place before the map is loaded, as the patrols are laid around
        // the island nearest to him.
        moveTo(55);
        model->getSceneMap()->loadByMapID(SceneMap::mineMap);
    }

    void moveTo(int32_t id) const { model->getMyPlayer()->position = placeOf(id) + engine::Point{60, 10}; }
    static engine::Point placeOf(int32_t id) { return mineDesk().getReachablePointByIslandID(id); }
    MineNpcShip* patrol(int32_t slot) const {
        // The cast gives null for a ship of another kind.
        return dynamic_cast<MineNpcShip*>(pirates->currentPirateAtIndex(slot));
    }
    void sail(float seconds) const {
        // Small steps, as in real frames: 120 seconds make about 2400 updates. Only the pirates
        // move, the player stays where he is.
        for (float t = 0; t < seconds; t += 0.05f) pirates->update(0.05f);
    }
    static void holdAll(int64_t captain, size_t ships) {
        for (int32_t id = 0; id < islandsPerGrade; ++id) {
            island(id).setIslandState(_islandOthers);
            // This replaces the whole occupier, so the ships can only be assigned afterwards. The
            // state is _islandOthers for whatever captain is given, even for 0 or the player.
            island(id).occupier = {.roleID = captain, .nickname = "Ann"};
            island(id).occupier.ships.assign(ships, {.id = sloop, .attributes = {.speed = 90}});
        }
    }

    PirateShipMgr* pirates = PirateShipMgr::singleton();
};

// The islands lie in rows of ten. Around 55 they are the plain ring; at an edge the block of three
// by three moves inwards, so that 0 gets the rest of columns 0 to 2 in rows 0 to 2. Eight are left
// everywhere.
TEST_F(MineNpcShipTest, TheyKeepToTheEightIslandsAround) {
    const struct {
        int32_t nearest;
        std::vector<int32_t> around;
    } cases[] = {
        {0, {1, 2, 10, 11, 12, 20, 21, 22}},    {9, {7, 8, 17, 18, 19, 27, 28, 29}},
        {90, {70, 71, 72, 80, 81, 82, 91, 92}}, {99, {77, 78, 79, 87, 88, 89, 97, 98}},
        {4, {3, 5, 13, 14, 15, 23, 24, 25}},    {95, {74, 75, 76, 84, 85, 86, 94, 96}},
        {30, {20, 21, 22, 31, 32, 40, 41, 42}}, {39, {27, 28, 29, 37, 38, 47, 48, 49}},
        {55, {44, 45, 46, 54, 56, 64, 65, 66}},
    };
    for (const auto& c : cases) {
        moveTo(c.nearest);
        EXPECT_THAT(RefreshMineNpc::generateNearIslands(), testing::UnorderedElementsAreArray(c.around));
        pirates->refreshPirates();
        std::vector<int32_t> ends;
        for (int32_t slot = 0; slot < 4; ++slot) {
            ends.insert(ends.end(), {patrol(slot)->sourceIsland, patrol(slot)->destIsland});
            EXPECT_EQ(patrol(slot)->position, placeOf(patrol(slot)->sourceIsland));
        }
        // Four ships have eight ends, so this match also proves that no island is used twice.
        EXPECT_THAT(ends, testing::UnorderedElementsAreArray(c.around)) << "around island " << c.nearest;
    }
}

TEST_F(MineNpcShipTest, TheNearestIslandLiesBelow) {
    // The first two places are 399 units apart on both axes and still belong to island 21.
    const std::pair<engine::Point, int32_t> cases[] = {{{665, 1085}, 21}, {{1064, 1484}, 21}, {{100, 700}, 10}};
    for (const auto& [place, island] : cases) {
        model->getMyPlayer()->position = place;
        EXPECT_EQ(mineDesk().getPlayerNearestIslandID(), island);
    }
}

TEST_F(MineNpcShipTest, WhoHoldsTheIslandSailsFromIt) {
    const struct {
        const char* situation;
        int64_t holder;
        size_t ships;
        uint32_t sails;
    } cases[] = {
        {"free", 0, 0, tinGuard},
        {"another captain's", ann, 3, sloop},
        {"a captain's without ships", ann, 0, tinGuard},
        {"the player's own", me, 2, tinGuard},
    };
    for (const auto& c : cases) {
        // The state is the same in all cases, so the holder and his ships alone make the
        // difference.
        holdAll(c.holder, c.ships);
        pirates->refreshPirates();
        ASSERT_EQ(pirates->numberOfCurPirates(), 4) << c.situation;
        const MineNpcShip* ship = patrol(2);
        const bool isFleet = c.sails == sloop;
        EXPECT_EQ(ship->templateID, c.sails) << c.situation;
        EXPECT_EQ(ship->occupier.roleID, isFleet ? ann : 0) << c.situation;
        // A fleet must have exactly 3, as both bounds meet there; guards may be 2 or 3.
        EXPECT_GE(ship->fleetSize, isFleet ? 3 : 2) << c.situation;
        EXPECT_LE(ship->fleetSize, 3) << c.situation;
    }
}

TEST_F(MineNpcShipTest, NobodyGuardsIslandsWithoutGuards) {
    fight->setAtGrade(_mineIslandRich);
    pirates->refreshPirates();
    EXPECT_EQ(pirates->numberOfCurPirates(), 0);
}

// For as long as the player stays there, and after he has sailed on.
TEST_F(MineNpcShipTest, PatrolsGoOn) {
    // In the second round the patrols are still those from around 55. Without a refresh they have
    // to find their way to the islands around 22.
    for (const int32_t nearest : {55, 22}) {
        moveTo(nearest);
        sail(120);
        std::set<int32_t> ends;
        for (int32_t slot = 0; slot < 4; ++slot) {
            const engine::Point before = patrol(slot)->position;
            const std::vector<int32_t> around = RefreshMineNpc::generateNearIslands();
            EXPECT_EQ(std::ranges::count(around, patrol(slot)->destIsland), 1) << "slot " << slot;
            ends.insert(patrol(slot)->destIsland);
            sail(0.5f);
            EXPECT_NE(patrol(slot)->position, before) << "slot " << slot;
            EXPECT_TRUE(patrol(slot)->canPass(patrol(slot)->position)) << "slot " << slot;
        }
        EXPECT_EQ(ends.size(), 4u) << "each goes to another island";
    }
}

TEST_F(MineNpcShipTest, ArrivesWithinFiftyUnits) {
    MineNpcShip* ship = patrol(0);
    const int32_t goal = ship->destIsland;
    ship->position = placeOf(goal) - engine::Point{50.2f, 0};
    // No time passes, so the distance alone decides: 50.2 is still at sea, 49.9 has arrived.
    ship->update(0);
    EXPECT_EQ(ship->destIsland, goal);
    ship->position = placeOf(goal) - engine::Point{49.9f, 0};
    ship->update(0);
    EXPECT_EQ(ship->sourceIsland, goal);
    EXPECT_NE(ship->destIsland, goal);
}

// Who leaves the player's island comes as he was.
TEST_F(MineNpcShipTest, ChangesCrewsAtTheIslands) {
    MineNpcShip* ship = patrol(0);
    // The order matters: the player's island comes once after Ann's and once after a free one, and
    // each time the ship keeps the crew it had.
    for (const auto& [holder, sails] :
         {std::pair{ann, sloop}, {me, sloop}, {int64_t{0}, tinGuard}, {me, tinGuard}}) {
        holdAll(holder, 1);
        ship->position = placeOf(ship->destIsland);
        ship->update(0);
        EXPECT_EQ(ship->templateID, sails) << "from an island of " << holder;
    }
}

TEST_F(MineNpcShipTest, TurnsBackAfterABattle) {
    MineNpcShip* ship = patrol(0);
    const int32_t from = ship->sourceIsland, to = ship->destIsland;
    ship->BegienNavigation();
    // The ship is put down at its destination and the two ends change places, so it sails back
    // where it came from.
    EXPECT_EQ(ship->position, placeOf(to));
    EXPECT_EQ(ship->sourceIsland, to);
    EXPECT_EQ(ship->destIsland, from);
}

TEST_F(MineNpcShipTest, TheSeaIsEmptyDuringABattle) {
    fight->onEnterOccupyBattle();
    EXPECT_EQ(pirates->numberOfCurPirates(), 0);
    fight->setHitObject({_mineIslandPoor, 55});
    fight->onFailOccpuy(55);
    EXPECT_EQ(pirates->numberOfCurPirates(), 4);
}

} // namespace

/*
 * Checks how the islands take over what the server says of them. Replies come in by three ways,
 * the list of an area, the query for one island and the answer to an attack, and each is read by
 * somewhat different rules. The tests send such a reply and then look at the island's state, its
 * holder and its guards. Numbers that belong to no island must be turned away.
 */
#include "world/MineIslandMgr.h"

#include "tests/world/MineTest.h"
#include "world/CMineLotCollect.h"

namespace {

struct MineIslandMgrTest : MineTest {
    // One entry of an area's list.
    static void lists(int32_t id, const JsonText& island) {
        std::string entry = island.text();
        // Position 1 is just behind the opening brace, so the id becomes the first member of an
        // object that heldBy() wrote without one.
        entry.insert(1, "\"mineid\":" + std::to_string(id) + ",");
        says(15, 2,
             {{"minetype", 0},
              {"systime", engine::Clock::seconds()},
              {"minelist", std::vector{JsonText::written(entry)}}});
    }
    static bool hasGuards(const MineIsland& island) {
        // The number of guards isn't fixed, so both sizes have to be accepted.
        return island.getPirateCount() == 2 || island.getPirateCount() == 3;
    }

    MineIslandMgr* islands = MineIslandMgr::singleton();
};

// The same words can mean different things: the player's own island with status 3 is _islandMine
// in a list but _islandFighting in a query. Status 0 also removes the captain named beside it,
// while the unknown status 2 frees the island and leaves him.
TEST_F(MineIslandMgrTest, StatesFollowTheServer) {
    enum Source { list, query, attack };
    const struct {
        const char* situation;
        Source source;
        int64_t captain;
        int32_t status;
        _islandState state;
        int64_t holder;
    } cases[] = {
        {"held by another", list, ann, 5, _islandOthers, ann},
        {"fought over", list, ann, 3, _islandFighting, ann},
        {"protected", list, ann, 4, _islandProtected, ann},
        {"the player's own", list, me, 5, _islandMine, me},
        {"his, and fought over", list, me, 3, _islandMine, me},
        {"free", list, 0, 0, _islandFree, 0},
        {"free, of a captain who has gone", list, ann, 0, _islandFree, 0},
        {"fought over by pirates", list, 0, 3, _islandFighting, 0},
        {"unknown word", list, ann, 2, _islandFree, ann},
        {"held by another", query, ann, 5, _islandOthers, ann},
        {"the player's own", query, me, 5, _islandMine, me},
        {"his, and fought over", query, me, 3, _islandFighting, me},
        {"free", query, ann, 0, _islandFree, 0},
        {"he may fight the holder", attack, ann, 5, _islandOthers, ann},
        {"he may fight the guards", attack, 0, 0, _islandFree, 0},
        {"refused", attack, 0, 4, _islandProtected, 0},
    };
    for (const auto& c : cases) {
        // All cases use island 40, so what the one before left there must go first.
        island(40).clearOccupyData();
        const JsonText entry = heldBy(c.captain, at(22, 0), c.status);
        if (c.source == list) lists(40, entry);
        if (c.source == query) saysIsland(7, 40, _queryToShow, entry);
        if (c.source == attack) saysIsland(3, 40, _queryOccupyBattle, entry);
        const std::string name = std::to_string(c.source) + ": " + c.situation;
        EXPECT_EQ(island(40).getIslandState(), c.state) << name;
        EXPECT_EQ(island(40).occupier.roleID, c.holder) << name;
        if (c.state == _islandFree) {
            EXPECT_TRUE(hasGuards(island(40))) << name;
        }
    }
}

// His fleet and his officer are what the next one fights.
TEST_F(MineIslandMgrTest, HoldersComeWithTheirFleet) {
    lists(3, heldBy(ann, at(22, 0), 5, 60));
    // A reference into the island itself, so it also shows what the second reply makes of the same
    // record.
    const _mineOccupyPlayer& holder = island(3).occupier;
    EXPECT_EQ(holder.nickname, "Captain 2");
    EXPECT_EQ(holder.adjutant.military, 7);
    EXPECT_EQ(holder.adjutant.skills[1], 1001);
    ASSERT_EQ(holder.ships.size(), 1u);
    EXPECT_EQ(holder.ships[0].id, 121002u);
    EXPECT_EQ(holder.ships[0].attributes.speed, 80);
    EXPECT_EQ(island(3).getBeGrabTotalTime(), 60);

    // The empty texts must wipe the officer and ships that the first reply brought, not leave them
    // to the new holder.
    lists(3, {{"roleid", std::to_string(bob)}, {"status", 5}, {"adjutant", ""}, {"playership", ""}});
    EXPECT_EQ(holder.roleID, bob);
    EXPECT_EQ(holder.adjutant.id, 0u) << "Ann's officer doesn't serve Bob";
    EXPECT_TRUE(holder.ships.empty());
}

TEST_F(MineIslandMgrTest, OtherIslandsDontExist) {
    // Ids run from 0 to 99, so -1 and 100 are the nearest ones outside. The last two pairs have a
    // good id but a wrong grade.
    for (const auto& [grade, id] : {std::pair{0, -1}, {0, 100}, {3, 0}, {-1, 0}}) {
        EXPECT_EQ(islands->getMineIslandByGradeAndID(_mineIslandGrade(grade), id), nullptr);
        const JsonText reply{{"minetype", grade}, {"mineid", id}, {"mine", heldBy(ann, 0)}};
        JsonObject json;
        json.parseJson(reply.text());
        EXPECT_EQ(islands->initFightMineIsland(json.parsedDict), nullptr) << grade << ", " << id;
    }
    // Nothing is expected of these two replies but that the game gets over them.
    lists(-1, heldBy(ann, at(22, 0)));
    lists(100, heldBy(ann, at(22, 0)));
    EXPECT_EQ(islands->mineDataByGrade(_mineIslandNone).pirateID, 0u);
}

TEST_F(MineIslandMgrTest, EachPortHasItsOre) {
    // 0 means that the port has no ore.
    for (const auto& [port, ore] : {std::pair{2991u, quartz}, {1991u, 0u}}) {
        EXPECT_EQ(CMineLotCollect::getMineMaterailID(port), ore) << port;
    }
}

} // namespace

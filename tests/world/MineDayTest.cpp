#include "online/AchieveStatistics.h"
#include "online/PackSend.h"
#include "tests/world/MineTest.h"
#include "world/SceneMap.h"

namespace {

using Lines = std::vector<std::string>;

// An evening and a night of the fight for the islands. The battles themselves are left out.
struct MineDayTest : MineTest {
    MineDayTest() { model->getSceneMap()->loadByMapID(SceneMap::mineMap); }

    // The player asks, may fight, and the battle begins.
    void attack(int32_t id, bool toGrab, const JsonText& island) {
        fight->setOpType(toGrab ? _resOpGrab : _resOpOccupy);
        saysIsland(toGrab ? 13 : 3, id, toGrab ? _queryGrabBattle : _queryOccupyBattle, island);
        ASSERT_EQ(mayFight, std::vector{id});
        mayFight.clear();
        fight->setHitObject({_mineIslandPoor, id, MineTest::island(id).occupier.roleID});
        toGrab ? fight->preDealGrabBattle() : fight->preTakeoffLose();
        toGrab ? fight->onEnterGrabBattle() : fight->onEnterOccupyBattle();
    }
};

TEST_F(MineDayTest, IslandsAreWonHeldRobbedAndLost) {
    const std::string quartzName = BWLocalizedString("PROPERTY_NAME_5004"),
                      area = BWLocalizedString("CITY_NAME_2991");

    // Captain Ann has held island 34 for 1000 seconds.
    setClock(at(23, 30));
    saysAllIslands({{34, heldBy(ann, at(23, 13, 20))}, {7, heldBy(ann, at(23, 13, 20))}});
    EXPECT_EQ(heard(), Lines());
    attack(34, false, heldBy(ann, at(23, 13, 20)));
    setClock(at(23, 32));
    fight->onVictoryOccupy(34);
    EXPECT_EQ(heard(), (Lines{
                           "15/11 RFOccupyTotalTime 0",
                           letter(me, ann, "coin 120", "STRING_8080", "40", "120"),
                           letter(ann, me, "coin 40", "STRING_8081", "40"),
                           letter(me, ann, "exp 30", "STRING_8082", "30"),
                           letter(me, ann, "prop 2", "STRING_8083", quartzName, quartz, 2, 2),
                           letter(ann, me, "prop 2", "STRING_8084", quartz, 2),
                           "2/3",
                           "15/4 mineid 34 occupyroleid 1000002",
                       }));
    EXPECT_EQ(island(34).getIslandState(), _islandProtected);

    // A quarter of an hour later it isn't protected any more; at midnight a new day begins, and he holds it on.
    waitUntil(at(23, 46, 59));
    EXPECT_EQ(changed, std::vector<int32_t>());
    waitUntil(at(24, 0, 40));
    EXPECT_EQ(changed, std::vector{34});
    says(17, 1, {{"result", 0}, {"systemtime", std::to_string(at(24, 0, 40))}});
    EXPECT_EQ(heard(), Lines{"15/11 RFOccupyTotalTime 0"});
    EXPECT_EQ(island(34).getOccupyTimeSys(), at(24, 0));

    // Captain Bob takes it. The game finds out when it next sees the islands.
    setClock(at(24, 25));
    saysAllIslands({{34, heldBy(bob, at(24, 20))}, {7, heldBy(ann, at(24, 8, 20))}});
    EXPECT_EQ(heard(), Lines{"15/9 fightInfoQueryType 2"});
    says(15, 9,
         {
             {"rfstatus", 2},
             {"rfoccupytime", at(23, 32)},
             {"rfbeconqueredtime", at(24, 20)},
             {"systime", at(24, 25)},
             {"fightInfoQueryType", 2},
         });
    EXPECT_EQ(heard(), (Lines{"15/11 RFOccupyTotalTime 1200", "15/8"}));

    // He reaches into Ann's other island.
    attack(7, true, heldBy(ann, at(24, 8, 20)));
    fight->onVictoryGrab(7);
    EXPECT_EQ(heard(), (Lines{
                           letter(ann, me, "coin 32", "STRING_8096", area, "32"),
                           letter(ann, me, "prop 1", "STRING_8097", area, quartzName, quartz, 1),
                           letter(me, ann, " ", "STRING_8095", area, "32", quartz, 1),
                           "2/3",
                           "15/15 mineid 7 occupyroleid 1000002 begrabbedtotaltime 200",
                       }));
    EXPECT_EQ(AchieveStatistics::singleton()->GetStatisticsData(_AchieveMineResources, quartz), 1);

    // And takes a free one, where he may stay for the rest of his hour: forty minutes.
    attack(12, false, {{"status", 0}});
    setClock(at(24, 30));
    fight->onVictoryOccupy(12);
    EXPECT_EQ(heard(), (Lines{"15/11 RFOccupyTotalTime 1200", "2/3", "15/4 mineid 12 occupyroleid 0"}));
    waitUntil(at(25, 10));
    EXPECT_EQ(heard(), Lines());
    waitUntil(at(25, 10, 1));
    EXPECT_EQ(heard(), Lines{"15/7 mineid 12 queryType 1"});

    // Somebody fights for it at the moment, and gets away with the income of five minutes.
    saysIsland(7, 12, _queryBeforeEvacuate, heldBy(me, at(24, 30), 3));
    waitUntil(at(25, 10, 30));
    EXPECT_EQ(heard(), Lines());
    waitUntil(at(25, 10, 40));
    EXPECT_EQ(heard(), Lines{"15/7 mineid 12 queryType 1"});
    saysIsland(7, 12, _queryBeforeEvacuate, heldBy(me, at(24, 30), 5, 300));
    EXPECT_EQ(heard(), (Lines{
                           letter(0, me, "coin 350", "STRING_8077", area, "350"),
                           letter(0, me, "exp 63", "STRING_8078", area, "63"),
                           letter(0, me, "prop 8", "STRING_8079", area, quartzName, quartz, 8),
                           "2/3",
                           "15/6 mineid 12",
                           "15/11 RFOccupyTotalTime 3600",
                       }));
    EXPECT_EQ(fight->getOccupyState(), _playerOccupyNone);
    EXPECT_EQ(island(12).getIslandState(), _islandFree);
}

} // namespace

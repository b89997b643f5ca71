/*
 * Checks what the activity desk sends to the server and what it shows of leaderboards and the
 * defence against the world boss. The tests fill the singletons that the desk reads and then ask
 * the desk. Those singletons outlive a test, so the fixture empties them at the end.
 */
#include "controller/ActivityCommands.h"
#include "online/CLeaderRank.h"
#include "online/ProtectActivityMgr.h"
#include "tests/model/OnlineTest.h"
#include "world/RefreshFreeMode.h"

namespace {

struct ActivityCommandsTest : OnlineTest {
    // What stays behind here would reach the next test: filled boards would keep the desk from
    // asking, and a standing boss would open the defence.
    ~ActivityCommandsTest() override {
        *CLeaderRank::singleton() = {};
        defence->Clear();
        RefreshFreeMode::singleton()->getAdjustWorldBossInfo() = {};
    }

    ProtectActivityMgr* defence = ProtectActivityMgr::singleton();
};

TEST_F(ActivityCommandsTest, AsksForALeaderboardOnceInTenMinutes) {
    const auto asks = [&](int32_t board) {
        // Takes away the letters sent before, so that the count below is of this request alone.
        letters();
        activityDesk().SendRankeRequeset(RANKETYPE(board));
        return letters().size() == 1;
    };
    EXPECT_TRUE(asks(_RankeFortune));
    EXPECT_TRUE(asks(_RankeFortune)) << "it is still empty";
    // A board has to hold an entry before the ten minutes count. Both boards are filled, yet only
    // the one already asked for stays silent.
    for (const int32_t board : {1, 2}) CLeaderRank::singleton()->AddRanke(RANKETYPE(board), {.rank = 1});
    EXPECT_FALSE(asks(_RankeFortune));
    EXPECT_TRUE(asks(_RankeForce)) << "each has a time of its own";
    // One second past the 600 of ten minutes.
    setTime(engine::Clock::seconds() + 601);
    EXPECT_TRUE(asks(_RankeFortune));

    EXPECT_TRUE(asks(_RankeCompetition));
    EXPECT_TRUE(asks(_RankeCompetition)) << "neighbours change all the time";
    // Numbers without such a board send nothing.
    for (const int32_t board : {0, 7, 9}) EXPECT_FALSE(asks(board)) << board;
}

TEST_F(ActivityCommandsTest, TellsWhatTheDefenceBrings) {
    EXPECT_EQ(activityDesk().getDefendActivityByIndex(0).name, "");
    EXPECT_FALSE(activityDesk().highlightDefend());

    // The defence is announced and highlighted as soon as the activity is open, but it shows as
    // open only while the boss has some durability left.
    ProtectActivityLiancourtRocks rock;
    rock.id = ProtectActivityMgr::firstActivity;
    rock.name = "The rock";
    rock.heroName = "Ann";
    rock.awards = {{{_AwardTypeGold, 0, 30}, {_AwardTypeProp, 5101, 2}}};
    rock.OpenActivity();
    defence->AddProtectedActivity(rock);
    defence->SetInvigorateData(0, 10, 100, {5, 2, 3});
    EXPECT_EQ(activityDesk().getOccupyName(), "Ann");
    EXPECT_TRUE(activityDesk().highlightDefend());
    EXPECT_FALSE(activityDesk().getDefendActivityByIndex(0).isOpen) << "the boss has fallen";

    RefreshFreeMode::singleton()->getAdjustWorldBossInfo().durable = 1;
    const _GameDefendActivity shown = activityDesk().getDefendActivityByIndex(0);
    EXPECT_TRUE(shown.isOpen);
    EXPECT_EQ(shown.inspireCost, 10);
    // The three zeros stand before the three numbers handed to SetInvigorateData.
    EXPECT_EQ(shown.inspireEffect, StringWithFormat(BWLocalizedString("STRING_DEFEND_10025"), 0, 0, 0, 5, 2, 3));
    // Both awards of the first group share one line, each number filled with blanks to the same
    // width. Gold has a fixed picture, while a prop's picture is named by its ID. The second group
    // is empty and gives an empty text.
    EXPECT_EQ(shown.awards[0],
              "<sprite=gold-icon.png\nscale=0.8><color=96,73,45>*30        <color=default>"
              "<image=property-icon-5101.png\nscale=0.5><color=96,73,45>*2         <color=default>");
    EXPECT_EQ(shown.awards[1], "");
}

TEST_F(ActivityCommandsTest, TheHeroesStandBehindThePlayer) {
    EXPECT_EQ(activityDesk().getGameHeroContentByIndex(0).rank, 0);
    // The first entry is the player's own, so index 0 on the leaderboard means the second entry.
    // With no entries at all, the desk answers with rank 0.
    defence->heroes = {{7, "Me", 10}, {1, "Annabella Bonny", 99}};
    EXPECT_EQ(activityDesk().getMyInfoOnLeaderboard().rank, 7);
    const _GameHeroContent best = activityDesk().getGameHeroContentByIndex(0);
    EXPECT_EQ(best.damage, 99);
    EXPECT_EQ(best.name, getStringWithLength("Annabella Bonny", 10));
}

TEST_F(ActivityCommandsTest, NobodySailsAgainstTheBossWithoutACrew) {
    // The boss stands, so a fallen one can't be the reason why no fight begins.
    RefreshFreeMode::singleton()->getAdjustWorldBossInfo().durable = 1;
    activityDesk().defendBeginFight(0);
    EXPECT_FALSE(RefreshFreeMode::singleton()->worldBossFight);
}

} // namespace

/*
 * Checks the rules for attacking resource islands, what is shown of them, the requests sent to the
 * server and the ways out of their waters. The constructor plays server answers that put six kinds
 * of situation on numbered islands, and the tests then question the desk about those numbers.
 * Taking an island and grabbing from it are asked side by side because their rules differ. Later
 * rows and steps build on the captain's state left by earlier ones.
 */
#include "controller/MineCommands.h"
#include "controller/SeaCommands.h"
#include "tests/controller/Arrive.h"
#include "tests/world/MineTest.h"
#include "world/MyPlayer.h"
#include "world/SceneMap.h"

namespace {

constexpr int32_t freeIsland = 1, annsIsland = 2, grabbedIsland = 3, foughtFor = 4, protectedIsland = 5,
                  myIsland = 6;

struct MineCommandsTest : MineTest {
    MineCommandsTest() {
        const int64_t since = at(22, 30);
        saysIsland(7, freeIsland, _queryToShow, {{"status", 0}});
        saysIsland(7, annsIsland, _queryToShow, heldBy(ann, since));
        saysIsland(7, grabbedIsland, _queryToShow, heldBy(ann, since, 5, 60));
        saysIsland(7, foughtFor, _queryToShow, heldBy(ann, since, 3));
        saysIsland(7, protectedIsland, _queryToShow, heldBy(ann, since, 4));
        // Exactly the coins that taking an island demands, with one battle left, so the island
        // table below depends on the islands alone.
        player()->setMoney(500);
        fight->setFightTimes(1);
        fight->setBuyTimes(0);
        // Drops what the setup itself caused, so that tests see only their own requests.
        heard();
    }
};

TEST_F(MineCommandsTest, SayWhoMayAttackWhom) {
    using namespace contestAnswers;
    const struct {
        int32_t island, mayTake, mayGrab;
    } islands[] = {
        {freeIsland, allowed, allowed},
        {annsIsland, allowed, allowed},
        {grabbedIsland, allowed, grabbedBefore},
        {foughtFor, foughtOver, foughtOver},
        {protectedIsland, isProtected, isProtected},
        {-1, foughtOver, foughtOver},
    };
    for (const auto& c : islands) {
        EXPECT_EQ(mineDesk().onOccupyPreDeal(c.island), c.mayTake) << c.island;
        EXPECT_EQ(mineDesk().onGrabPreDeal(c.island), c.mayGrab) << c.island;
    }

    const struct {
        const char* situation;
        int32_t fights, bought;
        int64_t coins;
        int32_t mayTake, mayGrab;
    } captains[] = {
        {"no battle left", 0, 1, 500, mustBuyFights, mustBuyFights},
        {"and none to buy", 0, 2, 0, noFightsLeft, noFightsLeft},
        {"too poor for a defeat", 1, 2, 499, coinsShort, allowed},
    };
    for (const auto& c : captains) {
        fight->setFightTimes(c.fights);
        fight->setBuyTimes(c.bought);
        player()->setMoney(c.coins);
        EXPECT_EQ(mineDesk().onOccupyPreDeal(annsIsland), c.mayTake) << c.situation;
        EXPECT_EQ(mineDesk().onGrabPreDeal(annsIsland), c.mayGrab) << c.situation;
    }

    player()->setMoney(500);
    // Holding an island of one's own forbids taking a second but not grabbing from others.
    saysIsland(7, myIsland, _queryToShow, heldBy(me, at(22, 30)));
    EXPECT_EQ(mineDesk().onOccupyPreDeal(annsIsland), holdsAnother);
    EXPECT_EQ(mineDesk().onGrabPreDeal(annsIsland), allowed);
    login({{"RFOccupyTotalTime", 3600}});
    // With no battle left either, the answer would be mustBuyFights if the time were not checked
    // first.
    fight->setFightTimes(0);
    EXPECT_EQ(mineDesk().onOccupyPreDeal(annsIsland), timeUsedUp) << "before all else";
}

TEST_F(MineCommandsTest, ShowAnIslandAndItsHolder) {
    const _MineislandData anns = mineDesk().getIslandDataByIndexWithGrade(_mineIslandPoor, annsIsland);
    EXPECT_EQ(anns.state, _islandOthers);
    EXPECT_EQ(anns.nickname, "Captain 2");
    EXPECT_EQ(anns.occupyTime, at(22, 30));
    EXPECT_EQ(mineDesk().getIncome(_mineIslandPoor, annsIsland).coins, 300);
    EXPECT_EQ(mineDesk().getIncome(_mineIslandPoor, freeIsland).coins, 0);
    // An index past the last island earns nothing, just as a free island does, and an island of no
    // grade has no holder.
    EXPECT_EQ(mineDesk().getIncome(_mineIslandPoor, 100).coins, 0);
    EXPECT_EQ(mineDesk().getIslandDataByIndexWithGrade(_mineIslandNone, annsIsland).roleID, 0);
}

TEST_F(MineCommandsTest, FindTheIslandUnderTheShip) {
    const std::pair<engine::Point, int32_t> cases[] = {{{665, 1085}, 21}, {{265, 285}, 0}, {{4000, 4000}, 99}};
    for (const auto& [place, island] : cases) {
        model->getMyPlayer()->position = place;
        EXPECT_EQ(mineDesk().getPlayerNearestIslandID(), island);
    }
}

TEST_F(MineCommandsTest, AskTheServerAndAwaitItsAnswer) {
    mineDesk().sendResourceFightQueryMine(_mineIslandPoor, annsIsland, _queryToShow);
    // One query sends two messages: one for the island and one for the captain's own battle
    // figures.
    EXPECT_EQ(heard(), (std::vector<std::string>{"15/7 mineid 2 queryType 0", "15/9 fightInfoQueryType 1"}));
    mineDesk().sendResourceChallengeFightMine(_mineIslandPoor, annsIsland);
    // The query type in the answer decides what follows: this one opens the battle to take the
    // island, the later one the battle to grab. Both end up in mayFight in the order of the
    // answers.
    saysIsland(3, annsIsland, _queryOccupyBattle, heldBy(ann, at(22, 30)));
    mineDesk().sendResourceGrabFightMine(_mineIslandPoor, grabbedIsland);
    saysIsland(13, grabbedIsland, _queryGrabBattle, heldBy(ann, at(22, 30)));
    EXPECT_EQ(mayFight, (std::vector<int32_t>{annsIsland, grabbedIsland}));
}

TEST_F(MineCommandsTest, BattlesAreSoldUntilTheDaysLimit) {
    model->setGold(20);
    const struct {
        int32_t result;
        int64_t fights, nextPrice;
    } purchases[] = {
        {fightAnswers::bought, 6, 10}, {fightAnswers::bought, 11, 0}, {fightAnswers::notTodayAgain, 11, 0}};
    for (const auto& c : purchases) {
        EXPECT_EQ(mineDesk().buyFightTimes(), c.result);
        EXPECT_EQ(mineDesk().getFightTimes(), c.fights);
        EXPECT_EQ(mineDesk().getBuyFightTimesGoldCost(), c.nextPrice);
    }
}

TEST_F(MineCommandsTest, LeaveByThePortOfTheirWaters) {
    const City* port = CCityManager::singleton()->GetCity(2991);
    // The second time he is out already.
    for (int32_t i = 0; i < 2; ++i) mineDesk().deadLeaveResourceFight();
    // The move is only begun by the command; map and position are right once the arrival has been
    // played through.
    arrive();
    EXPECT_EQ(seaDesk().getCurMapID(), port->getMapID());
    EXPECT_EQ(model->getMyPlayer()->position, port->getPort());
}

// Who was in there once remembers the grade.
TEST_F(MineCommandsTest, AClosedDoorLeavesTheShipOutsideWhereSheIs) {
    model->getSceneMap()->loadByMapID(5);
    const engine::Point before = model->getMyPlayer()->position = {2000, 2000};
    mineDesk().onResourceFightTipOK();
    // Nothing has let the ship in, yet the arrival is still played, so that a journey begun by
    // mistake would show as another map or place.
    arrive();
    EXPECT_EQ(seaDesk().getCurMapID(), 5u);
    EXPECT_EQ(model->getMyPlayer()->position, before);
}

} // namespace

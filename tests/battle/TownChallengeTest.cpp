/*
 * Plays the levels of the towns, where coins, cargo and the calendar decide. A test enters a
 * level, changes the captain's purse, hold or date, and then asks resultOf, which first lets
 * posted messages arrive. The end of a level is therefore read after a frame and not straight
 * after the change.
 */
#include "battle/TownChallenge.h"

#include "controller/ChallengeCommands.h"
#include "model/NPCStore.h"
#include "model/Time.h"
#include "tests/battle/LevelTest.h"
#include "world/SceneMap.h"

namespace {

struct TownChallengeTest : LevelTest {
    // Jumps to the eve and lets addDay take the last step, so the day begins by the ordinary
    // change of date: for 364 it sets 363 and adds one.
    void passDaysUntil(int32_t day) const {
        model->getTime()->setDayDirect(day - 1);
        model->getTime()->addDay();
    }
};

TEST_F(TownChallengeTest, FortunesAreMadeInTime) {
    const struct {
        uint32_t id, city;
        int64_t goal;
        int32_t lastDay; // 0 for no end
    } cases[] = {{9, 2017, 100'000, 364}, {16, 1021, 150'000, 0}, {28, 9008, 2'000'000, 364}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.id);
        Challenge* level = enter(c.id);
        EXPECT_EQ(player()->getInCityID(), c.city);
        EXPECT_EQ(model->getSceneMap()->getMapID(), player()->getInCity()->getMapID());
        // Leaves him one coin short, whatever he holds: with a goal of 100,000 and 1,000 at hand
        // it adds 98,999.
        player()->addCoins(c.goal - 1 - player()->getMoney());
        passDaysUntil(c.lastDay > 0 ? c.lastDay : 2000);
        frame();
        ASSERT_TRUE(levels->getCurChallenge()) << "not rich enough, and time is left";
        player()->addCoins(1);
        EXPECT_EQ(resultOf(*level), "won");

        if (c.lastDay == 0) continue;
        level->successCount = 0;
        enter(c.id);
        player()->addCoins(c.goal - 1 - player()->getMoney());
        passDaysUntil(c.lastDay + 1);
        player()->addCoins(1);
        EXPECT_EQ(resultOf(*level), "lost") << "a day late";
    }
    EXPECT_FALSE(levels->getChallengeWithID(29)->isLocked);
    EXPECT_TRUE(levels->getChallengeWithID(17)->isLocked) << "it opens in a city";
}

TEST_F(TownChallengeTest, ATowerNeedsFourGoods) {
    // Three goods have their full 5, so the fourth decides alone: with 4 the level stays open
    // until day 366 ends it, with 5 it is won.
    const auto fetch = [this](int64_t lastNumber) {
        enter(17);
        player()->addShipAutoInFleetAndRefresh(std::make_unique<Ship>(113007));
        for (const uint32_t goods : {2001, 2002, 2003}) player()->addCargo(goods, 5, 0);
        player()->addCargo(2004, lastNumber, 0);
        challengeDesk().onAddCargo();
    };
    Challenge* level = levels->getChallengeWithID(17);
    fetch(4);
    passDaysUntil(365);
    frame();
    EXPECT_TRUE(levels->getCurChallenge());
    passDaysUntil(366);
    EXPECT_EQ(resultOf(*level), "lost");
    fetch(5);
    EXPECT_EQ(resultOf(*level), "won");
}

TEST_F(TownChallengeTest, EveryYardSellsWhatTheLevelNames) {
    for (const TownLevel& level : townLevels) {
        enter(level.row.id);
        EXPECT_EQ(NPCStore::singleton()->numOfShipOnSale(), int32_t(level.ships.size())) << level.row.id;
        EXPECT_EQ(NPCStore::singleton()->numOfPartOnSale(), int32_t(level.parts.size())) << level.row.id;
        // The level is ended by hand, so that the next turn of the loop doesn't enter one while
        // another is on.
        levels->getCurChallenge()->finish(false);
        frame();
    }
}

} // namespace

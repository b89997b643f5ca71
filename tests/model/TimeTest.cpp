/*
 * Checks the calendar: first which date and season belong to a day number, then what happens as a
 * year is walked through day by day. The fixture listens for new seasons and notes them with the
 * day they began. A year has 365 days, with no leap years.
 */
#include <vector>

#include "controller/GameController.h"
#include "controller/GameListener.h"
#include "model/Time.h"
#include "tests/model/GameTest.h"

namespace {

TEST(Time, FindsTheDateOfADay) {
    // Day 0 is 1 January, and a negative number becomes 0. INT32_MAX leaves 307 when divided by
    // 365; 1 November is 304, hence the 4th.
    const struct {
        int32_t number;
        uint32_t days, day, month, season;
    } cases[] = {
        {0, 0, 1, 1, 4},       {30, 30, 31, 1, 4},  {31, 31, 1, 2, 1}, {59, 59, 1, 3, 1},
        {364, 364, 31, 12, 4}, {365, 365, 1, 1, 4}, {-7, 0, 1, 1, 4},  {INT32_MAX, INT32_MAX, 4, 11, 4},
    };
    for (const auto& c : cases) {
        Time time;
        time.setDayDirect(c.number);
        EXPECT_EQ(time.getDays(), c.days);
        EXPECT_EQ(time.getDay(), c.day) << "day " << c.number;
        EXPECT_EQ(time.getMonth(), c.month) << "day " << c.number;
        EXPECT_EQ(time.getSeason(), c.season) << "day " << c.number;
    }
}

struct CalendarTest : GameTest, GameListener {
    CalendarTest() { GameController::singleton()->addObserver(ObserverKind::Time, this); }
    void eventSeasonChanged(uint32_t season) override { seasons.emplace_back(time->getDays(), season); }

    Time* time = model->getTime();
    std::vector<std::pair<uint32_t, uint32_t>> seasons;
};

TEST_F(CalendarTest, AYearHasFourSeasonsAndTwelveMarketDays) {
    FunctionMgr::singleton()->setOpen(Function::AutoTrade, false);
    City* city = CCityManager::singleton()->GetCity(2013);
    city->setTotalInvestment(1000);
    time->setDayDirect(30);
    time->addDay();
    EXPECT_EQ(city->getTotalInvestment(), 0) << "the city has built from it";

    Goods* goods = city->getGoodsInCityAtIndex(0);
    goods->setTurnVolume(12);
    // These days lead from 31 to 396, from one 1 February to the next, and pass the first of a
    // month twelve times. The volume reaches 0 at the tenth and stays there.
    for (int32_t day = 0; day < 365; ++day) time->addDay();
    EXPECT_EQ(goods->getTurnVolume(), 0) << "12 to 10, 8, 7, and on by one a month";
    EXPECT_EQ(time->getDay(), 1u);
    EXPECT_EQ(time->getMonth(), 2u);
    const std::vector<std::pair<uint32_t, uint32_t>> expected{{31, 1}, {120, 2}, {212, 3}, {304, 4}, {396, 1}};
    EXPECT_EQ(seasons, expected);
}

} // namespace

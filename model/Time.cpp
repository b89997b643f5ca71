/*
 * Counts the game's days and sets off what falls due. addDay moves the calendar on and calls
 * nextMonth at a month's end, which leads on to the events of season and year. setDayDirect only
 * sets the date and sets off nothing.
 */
#include "model/Time.h"

#include <algorithm>
#include <array>

#include "battle/BuffSkillMgr.h"
#include "battle/ChallengeController.h"
#include "controller/GameNotices.h"
#include "model/AdjutantMgr.h"
#include "model/CCityManager.h"
#include "model/Player.h"
#include "world/PirateShipMgr.h"

namespace {

// They add up to yearLength, which ends the loop in setDayDirect by December.
constexpr std::array<uint32_t, 12> monthLengths{31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
constexpr uint32_t yearLength = 365;

} // namespace

// February becomes 0: April gives 14 % 12 / 3 + 1 = 1, May 2 and January 4.
uint32_t Time::getSeason() const { return (month + 10) % 12 / 3 + 1; }

// Negative numbers count as 0, 1 January. Number 59 makes day 60, less 31 is 29, less 28 is 1: 1
// March.
void Time::setDayDirect(int32_t number) {
    days = uint32_t(std::max(number, 0));
    day = days % yearLength + 1;
    for (month = 1; day > monthLengths[month - 1]; ++month) day -= monthLengths[month - 1];
}

int32_t Time::addDay() {
    ++days;
    ++day;
    CCityManager::singleton()->passDays(1);
    if (day > monthLengths[month - 1]) nextMonth();
    if (Challenge* level = ChallengeController::singleton()->getCurChallenge()) level->onAddDay();
    BuffSkillMgr::singleton()->updateGameDays();
    return player().getFleet().addDay();
}

void Time::nextMonth() {
    // Taken before the month changes, as getSeason reads it.
    const uint32_t lastSeason = getSeason();
    day = 1;
    month = month % 12 + 1;
    AdjutantMgr::singleton()->paySalary();
    onNewMonth();
    if (getSeason() != lastSeason) onNewSeason();
    if (month == 1) onNewYear();
}

void Time::onNewMonth() {
    CCityManager* cities = CCityManager::singleton();
    cities->balance();
    cities->refreshHotGoods();
}

void Time::onNewSeason() {
    AdjutantMgr::singleton()->refresh(_AdjutantRefreshFree);
    notices().eventSeasonChanged(getSeason());
    PirateShipMgr* pirates = PirateShipMgr::singleton();
    if (pirates->getMode() == _gameModeSailing) pirates->refreshPirates();
}

void Time::onNewYear() { PirateShipMgr::singleton()->bossRefresh(); }

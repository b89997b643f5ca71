#pragma once

#include <cstdint>

// The game's calendar. Each day at sea drives the cities, each month their markets and the adjutants' pay, each
// season the pubs and pirates, each year the bosses. There are no leap years.
class Time {
public:
    // As a loaded game stands.
    void setDayDirect(int32_t number);
    // Answers what the day did to the fleet: see Fleet::addDay.
    int32_t addDay();

    // Since the game began.
    uint32_t getDays() const { return days; }
    // From 1 on.
    uint32_t getDay() const { return day; }
    uint32_t getMonth() const { return month; }
    // 1 to 4: 1 begins in February, and January belongs to 4.
    uint32_t getSeason() const;

private:
    void nextMonth();
    void onNewMonth();
    void onNewSeason();
    void onNewYear();

    uint32_t days = 0;
    uint32_t day = 1, month = 1;
};

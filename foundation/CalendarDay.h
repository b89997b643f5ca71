#pragma once

#include <chrono>
#include <cstdint>
#include <ctime>

// The day on the player's calendar, numbered on and on: yesterday is one less than today, also over a new year. The
// game server counts its days with it, too, without the rest of the game.
inline int32_t calendarDay(int64_t time) {
    const std::time_t seconds = time;
    std::tm local{};
    localtime_r(&seconds, &local);
    const std::chrono::sys_days day = std::chrono::year(1900 + local.tm_year) / (1 + local.tm_mon) / local.tm_mday;
    return int32_t(day.time_since_epoch().count());
}

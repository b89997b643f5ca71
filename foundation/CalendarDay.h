#pragma once

#include <chrono>
#include <cstdint>

#include "foundation/Global.h"

// The day on the player's calendar, numbered on and on: yesterday is one less than today, also over a new year.
inline int32_t calendarDay(int64_t time) {
    const std::tm local = BWLocalTime(time);
    const std::chrono::sys_days day = std::chrono::year(local.tm_year) / local.tm_mon / local.tm_mday;
    return int32_t(day.time_since_epoch().count());
}

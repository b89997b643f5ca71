#pragma once

#include <cstdint>
#include <string_view>

#include "platform/engine/Value.h"

class Database;

// Days are the local days of the machine, numbered on and on.
int32_t dayOf(int64_t time);
int32_t today();
// Weeks begin on Monday.
int32_t thisWeek();

struct Period {
    // The end no longer belongs to it.
    int64_t begin = 0, end = 0;

    bool holds(int64_t time) const { return begin <= time && time < end; }
};

// The period of a table's row that runs at this moment, or else the next one. The row's columns say when: Days the
// weekdays, HourFrom and HourTo the hours of each; or Days says "month", and it is the whole calendar month.
Period periodOf(const engine::Value& row, int64_t now);

// --- What happens only so often ---
// These count in the database, since the server comes and goes. Role 0 is the house itself.

// In place of a day or a week.
constexpr int32_t forEver = 0;

// Counts one more; false, and nothing changes, when it has happened that often in this period.
bool countOnce(Database& database, int64_t role, std::string_view what, int32_t most, int32_t period = today());
// How often it has happened today.
int32_t countedToday(Database& database, int64_t role, std::string_view what);
// False, and nothing changes, when the last time is less than so many seconds ago.
bool hasWaited(Database& database, int64_t role, std::string_view what, int32_t seconds);

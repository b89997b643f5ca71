#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "model/Award.h"

// The awards for coming back each day. They grow for five days, then the row begins anew, as it does for whoever stays
// away for a day. Days are those of the server's clock.
class LoginActivity {
public:
    static LoginActivity* singleton();
    // For a new game. What the server remembers stays.
    void clear();

    // --- What each day brings, counted from 0; the first list for a day stays ---
    void addDayAward(int32_t day, std::vector<_GameAward> awards) { days.try_emplace(day, std::move(awards)); }
    bool isEmpty() const { return days.empty(); }
    const std::vector<_GameAward>& getDayAward(int32_t day) const;

    // Looks at the calendar: is today's award taken, and does the row begin anew?
    void updateStatus();
    // Gives today's award; false when he has it, or when the server hasn't said yet what it is.
    bool getDayAward();
    bool isTakenToday() const { return takenToday; }
    // As the server remembers it.
    bool isTakenOnServer() const { return takenOnServer; }
    void setTakenOnServer(bool taken) { takenOnServer = taken; }

    // --- The player's record ---
    // The day of the row whose award comes next; 5 right after the last.
    int32_t getLevel() const { return level; }
    void setLevel(int32_t day) { level = day; }
    // 0 for never.
    int32_t getLastAwardTime() const { return lastAwardTime; }
    void setLastAwardTime(int32_t time) { lastAwardTime = time; }

private:
    std::map<int32_t, std::vector<_GameAward>> days;
    int32_t level = 0, lastAwardTime = 0;
    bool takenToday = false, takenOnServer = false;
};

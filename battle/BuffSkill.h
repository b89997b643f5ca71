#pragma once

#include <cstdint>
#include <string>

#include "foundation/Held.h"

// A wind that the player can buy: for some days or battles his ships attack, hold out, sail or shoot better.
struct BuffSkill {
    enum Payment : int32_t { gold, reputation, coins };
    enum Term : int32_t { gameDays, realDays, battles };

    int32_t id = 0;
    std::string title, description;
    Payment payment = gold;
    Count price;
    // What one purchase lasts.
    Term term = gameDays;
    Count length;
    // The additions are shares of the value that they change.
    bool relative = false;
    float attack = 0, defense = 0, speed = 0, range = 0;
    // The server's list has described it; a saved one may be gone from there.
    bool defined = false;

    // --- The running purchase ---
    // When it began: the game day, or the second; or how many battles it has seen.
    int64_t status = 0;
    // So many days, seconds or battles it runs.
    int64_t accumulate = 0;

    bool getIsEffect() const { return defined && rest() > 0; }
    // Begins, or runs on for longer.
    void buyOnce();
    void reset() { status = accumulate = 0; }
    // Days or battles left.
    int32_t getStatusValue() const;
    // The same as a text; empty when it isn't in effect.
    std::string getStatusSting() const;

private:
    // In its own measure; not above 0 when it has run out.
    int64_t rest() const;
};

#pragma once

#include <cstdint>
#include <string>

// A wind that the player can buy: for some days or battles his ships attack, hold out, sail or shoot better.
struct BuffSkill {
    enum Payment : int32_t { gold, reputation, coins };
    enum Term : int32_t { gameDays, realDays, battles };

    int32_t id = 0;
    std::string title, description;
    Payment payment = gold;
    int32_t price = 0;
    // What one purchase lasts.
    Term term = gameDays;
    int32_t length = 0;
    // The additions are shares of the value that they change.
    bool relative = false;
    float attack = 0, defense = 0, speed = 0, range = 0;
    // The server's list has described it; a saved one may be gone from there.
    bool defined = false;

    // --- The running purchase ---
    // When it began: the game day, or the second; or how many battles it has seen.
    int32_t status = 0;
    // So many days, seconds or battles it runs.
    int32_t accumulate = 0;

    bool getIsEffect() const;
    // Begins, or runs on for longer.
    void buyOnce();
    void reset() { status = accumulate = 0; }
    // Days or battles left.
    int32_t getStatusValue() const;
    // The same as a text; empty when it isn't in effect.
    std::string getStatusSting() const;
};

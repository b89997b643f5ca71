#pragma once

#include <cstdint>

// The player's lucky number, as the server last told it.
struct Lottery {
    static Lottery* singleton() {
        static Lottery lottery;
        return &lottery;
    }

    // What a number costs.
    static constexpr int64_t gold = 20, coins = 100'000;

    // 0 while he has none.
    int32_t boughtNumber = 0;
    // The winner of the last draw.
    int32_t lastNumber = 0;
    // 1 he paid gold for his, else coins.
    int32_t paymentType = 0;
};

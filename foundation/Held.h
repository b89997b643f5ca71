#pragma once

#include <algorithm>
#include <concepts>
#include <cstdint>
#include <limits>

// Money and products of two numbers are computed in 64 bits and held here at the limit of their field.
constexpr int32_t heldInt32(int64_t number) {
    using Limits = std::numeric_limits<int32_t>;
    return int32_t(std::clamp<int64_t>(number, Limits::min(), Limits::max()));
}

// A number that is never below 0: what lies outside its range is held at the limit. It reads as 64 bits, so that
// sums and products of such fields are computed in them:
//
//     Count price, quantity, total;
//     total = price * quantity;
template <std::signed_integral Stored>
class NeverNegative {
    static constexpr int64_t limit = std::numeric_limits<Stored>::max();

public:
    constexpr NeverNegative(int64_t number = 0) : number(Stored(std::clamp<int64_t>(number, 0, limit))) {}
    constexpr operator int64_t() const { return number; }
    // Past the end of 64 bits it stays at the limit too.
    constexpr NeverNegative& operator+=(int64_t other) {
        int64_t sum = 0;
        return *this = __builtin_add_overflow(int64_t{number}, other, &sum) ? limit : sum;
    }
    constexpr NeverNegative& operator-=(int64_t other) {
        int64_t rest = 0;
        return *this = __builtin_sub_overflow(int64_t{number}, other, &rest) ? limit : rest;
    }

private:
    Stored number;
};

using Count = NeverNegative<int32_t>;
using BigCount = NeverNegative<int64_t>;

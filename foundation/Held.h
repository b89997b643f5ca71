#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

// Money and products of two numbers are computed in 64 bits and held here at the limit of their field.
constexpr int32_t heldInt32(int64_t number) {
    return int32_t(std::clamp<int64_t>(number, std::numeric_limits<int32_t>::min(), std::numeric_limits<int32_t>::max()));
}

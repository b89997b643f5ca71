#pragma once

#include <cstdint>

// In a match both captains tell each other how far they are: wine delivered, coins earned, treasures found.
struct _Message {
    int64_t value = 0;
};

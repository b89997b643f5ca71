#pragma once

#include <cstdint>

// In a match both captains tell each other how far they are: wine delivered, coins earned, treasures found.
struct _Message {
    int64_t value = 0;
};

// When it is over, the rival has a word to say. Nobody needs to know which.
struct MessageInSelf {};

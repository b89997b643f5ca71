#pragma once

#include <cstdint>

namespace engine {

// The one clock of the whole program: the wall clock, until a test sets it. From then on it moves only when
// told, and with the frames that the director steps.
class Clock {
public:
    // Since 1970.
    static int64_t seconds();
    static int64_t microseconds();

    static void set(int64_t microseconds);
    // Nobody moves the wall clock.
    static void advance(int64_t microseconds);
    // Back to the wall clock.
    static void release();
};

} // namespace engine

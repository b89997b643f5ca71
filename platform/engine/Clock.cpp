/*
 * Gives the time from one shared atomic value, or from the system clock while that value is
 * notSet; set() and release() switch between the two.
 */
#include "platform/engine/Clock.h"

#include <atomic>
#include <chrono>

namespace engine {

namespace {

constexpr int64_t notSet = INT64_MIN;
std::atomic<int64_t> setTime{notSet};

} // namespace

int64_t Clock::seconds() { return microseconds() / 1'000'000; }

// Reads setTime once, so the value tested is the value returned.
int64_t Clock::microseconds() {
    const int64_t time = setTime;
    if (time != notSet) return time;
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::microseconds>(now).count();
}

void Clock::set(int64_t microseconds) { setTime = microseconds; }

void Clock::advance(int64_t microseconds) {
    if (setTime != notSet) setTime += microseconds;
}

void Clock::release() { setTime = notSet; }

} // namespace engine

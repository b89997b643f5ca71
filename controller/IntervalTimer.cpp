/*
 * Adds up the steps its owner passes in; a call that reaches the interval rings and starts over.
 */
#include "controller/IntervalTimer.h"

bool IntervalTimer::advance(float dt) {
    if (!running) return false;
    elapsed = elapsed == notStarted ? 0 : elapsed + dt;
    if (elapsed < interval) return false;
    elapsed = 0;
    return true;
}

void IntervalTimer::restart() {
    running = true;
    elapsed = notStarted;
}

#include "controller/IntervalTimer.h"

bool IntervalTimer::advance(float dt) {
    elapsed = elapsed == notStarted ? 0 : elapsed + dt;
    if (elapsed < interval) return false;
    elapsed = 0;
    return true;
}

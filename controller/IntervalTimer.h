#pragma once

// Rings after each interval of the time that its owner brings it, so that it stands still when that part of the
// game does. The first call only starts it; each rings once at most, and what goes beyond the interval is lost.
class IntervalTimer {
public:
    explicit IntervalTimer(float seconds) : interval(seconds) {}

    // Whether it rings.
    bool advance(float dt);

private:
    static constexpr float notStarted = -1;

    float interval;
    float elapsed = notStarted;
};

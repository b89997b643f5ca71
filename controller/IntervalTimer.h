#pragma once

// Rings after each interval of the time that its owner brings it, so that it stands still when that part of the
// game does. The first call only starts it; each rings once at most, and what goes beyond the interval is lost.
class IntervalTimer {
public:
    explicit IntervalTimer(float seconds) : interval(seconds) {}

    // Whether it rings.
    bool advance(float dt);

    // It runs from the beginning; restart() begins the interval anew.
    bool isRunning() const { return running; }
    void stop() { running = false; }
    void restart();
    float getInterval() const { return interval; }
    void setInterval(float seconds) { interval = seconds; }

private:
    static constexpr float notStarted = -1;

    float interval;
    float elapsed = notStarted;
    bool running = true;
};

#pragma once

#include "platform/engine/Action.h"

namespace engine {

// A node's function that is called every frame, every so many seconds, or once. It gets the time passed since
// its last call. What a frame brings beyond the interval counts for the next call.
class TimedCall : public Action {
public:
    TimedCall(const Callback& callback, float interval, bool once)
        : callback(callback), interval(interval), once(once) {}

    bool calls(const Callback& other) const { return callback == other; }
    void change(float newInterval, bool onlyOnce) { interval = newInterval, once = onlyOnce; }
    float step(Node& node, float seconds) override;
    void restart() override { waited = sinceCall = 0; }

private:
    const Callback callback;
    float interval;
    bool once;
    float waited = 0, sinceCall = 0;
};

} // namespace engine

#pragma once

#include <algorithm>
#include <type_traits>

#include "platform/engine/Action.h"
#include "platform/engine/Node.h"

namespace engine {

// The end is exact.
inline float mix(float from, float to, float fraction) {
    return fraction == 1 ? to : from + (to - from) * fraction;
}
inline Point mix(Point from, Point to, float fraction) {
    return {mix(from.x, to.x, fraction), mix(from.y, to.y, fraction)};
}

// An action that takes its time. Curves may send the fraction below 0 and above 1 on its way, but the last one
// is always 1.
class TimedAction : public Action {
public:
    // A time below 0 is none: it would be given to the next action.
    explicit TimedAction(float seconds) : duration(std::max(0.0f, seconds)) {}

    float step(Node& node, float seconds) final;
    void restart() final { elapsed = 0, begun = false; }

    // Reads the start values.
    virtual void begin(Node& node) = 0;
    virtual void apply(Node& node, float fraction) = 0;

    const float duration;

private:
    float elapsed = 0;
    bool begun = false;
};

// Made of two functions: one reads from the node what the change starts with, the other changes the node.
template <class Read, class Write>
class Change : public TimedAction {
public:
    Change(float seconds, Read read, Write write) : TimedAction(seconds), read(read), write(write) {}
    void begin(Node& node) override { start = read(node); }
    void apply(Node& node, float fraction) override { write(node, start, fraction); }

private:
    const Read read;
    const Write write;
    std::invoke_result_t<Read, Node&> start{};
};

template <class Read, class Write>
Ref<Action> change(float seconds, Read read, Write write) {
    return make<Change<Read, Write>>(seconds, read, write);
}

} // namespace engine

#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Action.h"
#include "platform/engine/Node.h"

namespace engine {

// Steps the actions, or the timers, of all nodes in the order in which they were started. Each belongs to its
// node and ends with it. Whatever a step calls may stop this and other ones, start new ones, and drop the node.
class Schedule {
public:
    static Schedule& actions();
    static Schedule& timers();
    // What starts during a frame takes its first step in the next.
    static void beginFrame() { ++frame; }
    static uint32_t currentFrame() { return frame; }

    void start(Node& node, const Ref<Action>& task);
    void stop(Action& task);
    void stopAll(Node& node);
    void step(float seconds);

    // For an action of several parts, after a part that may have called the game: whether the action itself was
    // stopped meanwhile, and whether its node still runs actions.
    static bool wasStopped() { return bool(actions().stopped); }
    static bool runsOn(const Node& node) { return node.staged; }

private:
    using Own = std::vector<Ref<Action>> Node::Tasks::*;
    explicit Schedule(Own own) : own(own) {}
    void stepOne(Action& task, float seconds);
    void forget(Action& task);
    void closeGaps();

    static inline uint32_t frame = 0;
    const Own own;
    std::vector<Action*> order;
    bool gaps = false;
    Action* stepping = nullptr;
    // Keeps an action that was stopped by its own step until that returns.
    Ref<Action> stopped;
};

} // namespace engine

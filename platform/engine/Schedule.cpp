/*
 * Runs tasks from a list of bare pointers, while the nodes own the tasks themselves. Stopping a
 * task only empties its slot, so the loop in step() keeps its positions, and the gaps close after
 * the loop.
 */
#include "platform/engine/Schedule.h"

#include <algorithm>

namespace engine {

namespace {

// A popup that had to load its pictures would otherwise start half open.
constexpr float longestFirstStep = 1.0f / 30;

} // namespace

// Both are never destroyed, because nodes that other singletons hold may end later.
Schedule& Schedule::actions() {
    static auto& schedule = *new Schedule(&Node::Tasks::actions);
    return schedule;
}

Schedule& Schedule::timers() {
    static auto& schedule = *new Schedule(&Node::Tasks::timers);
    return schedule;
}

void Schedule::start(Node& node, const Ref<Action>& task) {
    // The reference may lie in the very list from which stop() erases the task.
    const Ref<Action> held = task;
    if (held->runner) stop(*held);
    if (!node.tasks) node.tasks = std::make_unique<Node::Tasks>();
    (*node.tasks.*own).push_back(held);
    held->runner = &node;
    held->place = order.size();
    held->frameOfStart = frame;
    held->fresh = true;
    order.push_back(held.get());
}

// The task must be running, since its runner leads to the list that owns it.
void Schedule::stop(Action& task) {
    auto& tasks = *task.runner->tasks.*own;
    const auto found = std::find(tasks.begin(), tasks.end(), &task);
    const Ref<Action> held = std::move(*found);
    tasks.erase(found);
    forget(task);
}

void Schedule::stopAll(Node& node) {
    if (!node.tasks) return;
    const auto tasks = std::exchange(*node.tasks.*own, {});
    for (const auto& task : tasks) forget(*task);
}

void Schedule::forget(Action& task) {
    if (&task == stepping) stopped = &task;
    order[task.place] = nullptr;
    task.runner = nullptr;
    gaps = true;
}

void Schedule::step(float seconds) {
    // New ones join behind.
    const size_t count = order.size();
    for (size_t i = 0; i < count; ++i) {
        if (order[i] && runsOn(*order[i]->runner)) stepOne(*order[i], seconds);
    }
    if (gaps) closeGaps();
}

void Schedule::stepOne(Action& task, float seconds) {
    // The step may drop the node, so it is held until the end.
    const Ref<Node> node = task.runner;
    if (task.fresh) {
        // The first step waits until both the start and the node's entry lie in an earlier frame.
        if (task.frameOfStart == frame || node->frameOfEntry == frame) return;
        task.fresh = false;
        seconds = std::min(seconds, longestFirstStep);
    }
    stepping = &task;
    const float left = task.step(*node, seconds);
    stepping = nullptr;
    // A task stopped during its own step has already left the lists. Otherwise a result of 0 or
    // more means that it has finished.
    if (stopped) stopped = nullptr;
    else if (left >= 0) stop(task);
}

void Schedule::closeGaps() {
    gaps = false;
    size_t kept = 0;
    for (Action* task : order) {
        if (!task) continue;
        task->place = kept;
        order[kept++] = task;
    }
    order.resize(kept);
}

} // namespace engine

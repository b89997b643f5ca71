/*
 * Builds the actions that nodes run: changes over time, deeds done at once, and combinations of
 * these. The functions in actions hand out the objects, while the classes stay hidden here. What
 * ties them together is the result of step(): below 0 means still running, otherwise it is unused
 * time, which Sequence and Repeat pass on so that chains lose nothing between two parts. A step
 * may run game code that stops the action or takes the node away, so the combining classes ask
 * Schedule before they go on.
 */
#include "platform/engine/Action.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/Schedule.h"
#include "platform/engine/TimedAction.h"

namespace engine {

// Start values are read in the first step, not when the action is made, so a later part of a
// sequence begins where the earlier ones left the node. With a duration of 0.3 and steps of 0.2,
// the first applies 0.67 and returns -0.1, the second applies 1 and returns 0.1. A duration of 0
// goes straight to 1, without a division.
float TimedAction::step(Node& node, float seconds) {
    if (!begun) begin(node);
    begun = true;
    elapsed += seconds;
    const float left = elapsed - duration;
    apply(node, left >= 0 ? 1 : elapsed / duration);
    return left;
}

namespace {

// Some curves swing beyond their ends.
uint8_t mixByte(int from, int to, float fraction) {
    // Clamped before the cast, since a float outside the byte's range has no defined conversion.
    return uint8_t(std::clamp(mix(float(from), float(to), fraction), 0.0f, 255.0f));
}

// "By" adds to wherever the node is, so that two such actions, or a dragging finger, combine.
template <class Value>
struct Added {
    // The way is measured from start, and last is what this action left on the node. Any
    // difference from last was made by others and shifts the start: with start 10, last 14 and now
    // 17, start becomes 13, and a way of 5 gives 18.
    Value start{}, last{};
    // The new value, when the change has come as far as `way`.
    Value with(Value now, Value way) {
        start = start + (now - last);
        return start + way;
    }
};

template <class Way>
Ref<Action> moveAlong(float seconds, Way way) {
    return change(
        seconds,
        [](Node& node) {
            return Added<Point>{node.position(), node.position()};
        },
        [way](Node& node, Added<Point>& added, float fraction) {
            node.setPosition(added.with(node.position(), way(fraction)));
            added.last = node.position();
        });
}

void fadeBelow(const Node& node, uint8_t opacity, bool rising) {
    // A rising fade overwrites the opacities below, so a child that had 100 ends at 255 after a
    // fade in. A falling one takes the smaller value and can't brighten a child.
    for (const auto& child : node.children()) {
        child->setOpacity(rising ? opacity : std::min(child->opacity(), opacity));
        fadeBelow(*child, opacity, rising);
    }
}

// From a given opacity, or from the present one.
Ref<Action> fade(float seconds, int from, int to, actions::Reach reach) {
    return change(
        seconds, [from](Node& node) { return from < 0 ? node.opacity() : from; },
        [to, reach](Node& node, int start, float fraction) {
            const uint8_t opacity = mixByte(start, to, fraction);
            node.setOpacity(opacity);
            if (reach == actions::Reach::Subtree) fadeBelow(node, opacity, to > start);
        });
}

template <class Deed>
class Instant : public Action {
public:
    explicit Instant(Deed deed) : deed(std::move(deed)) {}
    // Returns the whole time, as a deed takes none; Repeat recognises such actions by that.
    float step(Node& node, float seconds) override {
        deed(node);
        return seconds;
    }
    void restart() override {}

private:
    const Deed deed;
};

template <class Deed>
Ref<Action> instant(Deed deed) {
    return make<Instant<Deed>>(std::move(deed));
}

class Sequence : public Action {
public:
    explicit Sequence(std::vector<Ref<Action>> steps) : steps(std::move(steps)) {}

    float step(Node& node, float seconds) override {
        // With steps of 0.3 and 0.5 seconds, a call with 0.4 ends the first and gives 0.1 to the
        // second. An empty or finished sequence returns the seconds untouched.
        while (current < steps.size()) {
            const float left = steps[current]->step(node, seconds);
            if (left < 0 || Schedule::wasStopped()) return -1;
            seconds = left;
            if (++current == steps.size()) break;
            // Rewound when its turn comes, because restart() rewinds the first step alone and the
            // others still stand at their end from the round before.
            steps[current]->restart();
            if (!Schedule::runsOn(node)) return -1;
        }
        return seconds;
    }
    void restart() override {
        current = 0;
        if (!steps.empty()) steps[0]->restart();
    }

private:
    const std::vector<Ref<Action>> steps;
    size_t current = 0;
};

class Together : public Action {
public:
    // The parameter has been moved from by now, so running copies the member, which must be
    // declared before it.
    explicit Together(std::vector<Ref<Action>> parts) : parts(std::move(parts)), running(this->parts) {}

    float step(Node& node, float seconds) override {
        // The part that ends last decides: parts of 0.2 and 0.3 seconds in a call with 0.4 leave
        // 0.2 and 0.1, so 0.1 is returned.
        float rest = seconds;
        for (size_t i = 0; i < running.size();) {
            const float left = running[i]->step(node, seconds);
            if (Schedule::wasStopped()) return -1;
            rest = std::min(rest, left);
            if (left < 0) ++i;
            else running.erase(running.begin() + i);
        }
        return running.empty() ? rest : -1;
    }
    void restart() override {
        running = parts;
        for (const auto& part : parts) part->restart();
    }

private:
    const std::vector<Ref<Action>> parts;
    std::vector<Ref<Action>> running;
};

class Repeat : public Action {
public:
    static constexpr int endless = -1;
    Repeat(const Ref<Action>& action, int times) : action(action), times(times) {}

    float step(Node& node, float seconds) override {
        // An action of 0.1 seconds, three times, in a call with 0.25 ends two rounds and gives
        // 0.05 to the third. A call with 0.1 then ends that one and returns 0.05.
        while (done != times) {
            const float left = action->step(node, seconds);
            if (left < 0 || Schedule::wasStopped()) return -1;
            ++done;
            action->restart();
            if (done == times) return left;
            // What takes no time runs once a frame, or this would never end.
            if (left >= seconds || !Schedule::runsOn(node)) return -1;
            // Keeps the count from overflowing in a repeat that has no end.
            if (times == endless) done = 0;
            seconds = left;
        }
        return seconds;
    }
    void restart() override {
        done = 0;
        action->restart();
    }

private:
    const Ref<Action> action;
    const int times;
    int done = 0;
};

// Runs on its own clock and borrows begin() and apply() from the inner action, whose step() is not
// called.
class Eased : public TimedAction {
public:
    Eased(Ease ease, const Ref<TimedAction>& action, float rate)
        : TimedAction(action->duration), curve(ease), action(action), rate(rate) {}
    void begin(Node& node) override { action->begin(node); }
    void apply(Node& node, float fraction) override { action->apply(node, eased(curve, fraction, rate)); }

private:
    const Ease curve;
    const Ref<TimedAction> action;
    const float rate;
};

std::vector<Ref<Action>> withoutGaps(std::vector<Ref<Action>> actions) {
    // repeat(), forever() and ease() give null for a null action. The step loops use their
    // pointers unchecked, so such entries must go here.
    std::erase(actions, nullptr);
    return actions;
}

} // namespace

namespace actions {

Ref<Action> wait(float seconds) {
    return change(
        seconds, [](Node&) { return 0; }, [](Node&, int, float) {});
}

Ref<Action> call(const Callback& callback, const Ref<Object>& object) {
    return instant([=](Node& node) { callback(object ? object.get() : &node); });
}

Ref<Action> show() {
    return instant([](Node& node) { node.setVisible(true); });
}

Ref<Action> hide() {
    return instant([](Node& node) { node.setVisible(false); });
}

Ref<Action> removeSelf(bool cleanUp) {
    return instant([=](Node& node) { node.removeFromParent(cleanUp); });
}

Ref<Action> moveBy(float seconds, Point offset) {
    return moveAlong(seconds, [=](float fraction) { return offset * fraction; });
}

Ref<Action> jumpBy(float seconds, Point offset, float height, int jumps) {
    return moveAlong(seconds, [=](float fraction) {
        // Goes from 0 to 1 within one hop, and the lift is a parabola over it. With 2 jumps and a
        // height of 40, fraction 0.25 gives 0.5 and a lift of 40; fraction 1 gives 0, so the node
        // lands on the offset.
        const float jump = fraction * jumps - std::floor(fraction * jumps);
        return offset * fraction + Point{0, 4 * height * jump * (1 - jump)};
    });
}

Ref<Action> moveTo(float seconds, Point position) {
    return change(
        seconds, [](Node& node) { return node.position(); },
        [=](Node& node, Point start, float fraction) { node.setPosition(mix(start, position, fraction)); });
}

Ref<Action> scaleTo(float seconds, float scale) { return scaleTo(seconds, scale, scale); }

Ref<Action> scaleTo(float seconds, float x, float y) {
    return change(
        seconds,
        [](Node& node) {
            return Point{node.scaleX(), node.scaleY()};
        },
        [=](Node& node, Point start, float fraction) {
            const Point scale = mix(start, {x, y}, fraction);
            node.setScale(scale.x, scale.y);
        });
}

Ref<Action> rotateBy(float seconds, float degrees) {
    return change(
        seconds,
        [](Node& node) {
            return Added<float>{node.rotation(), node.rotation()};
        },
        [=](Node& node, Added<float>& added, float fraction) {
            // The old last is still compared inside with() and replaced after it.
            added.last = added.with(node.rotation(), degrees * fraction);
            node.setRotation(added.last);
        });
}

Ref<Action> rotateTo(float seconds, float degrees) {
    // The remainder keeps its sign: 730 starts from 10 and -370 from -10, which look the same on
    // the screen.
    return change(
        seconds, [](Node& node) { return std::fmod(node.rotation(), 360.0f); },
        [=](Node& node, float start, float fraction) { node.setRotation(mix(start, degrees, fraction)); });
}

Ref<Action> fadeTo(float seconds, int opacity, Reach reach) { return fade(seconds, -1, opacity, reach); }
Ref<Action> fadeIn(float seconds, Reach reach) { return fade(seconds, 0, 255, reach); }
Ref<Action> fadeOut(float seconds, Reach reach) { return fade(seconds, 255, 0, reach); }

Ref<Action> tintTo(float seconds, Color color) {
    return change(
        seconds, [](Node& node) { return node.color(); },
        [=](Node& node, Color start, float fraction) {
            node.setColor({mixByte(start.red, color.red, fraction), mixByte(start.green, color.green, fraction),
                           mixByte(start.blue, color.blue, fraction)});
        });
}

Ref<Action> sequence(std::vector<Ref<Action>> steps) { return make<Sequence>(withoutGaps(std::move(steps))); }
Ref<Action> together(std::vector<Ref<Action>> parts) { return make<Together>(withoutGaps(std::move(parts))); }

Ref<Action> repeat(const Ref<Action>& action, int times) {
    // A negative count becomes 0, as -1 would be taken for endless.
    return action ? make<Repeat>(action, std::max(times, 0)) : nullptr;
}

Ref<Action> forever(const Ref<Action>& action) { return action ? make<Repeat>(action, Repeat::endless) : nullptr; }

Ref<Action> ease(Ease ease, const Ref<Action>& action, float rate) {
    // The cast gives null for a null action and for untimed ones such as Sequence; both come back
    // unchanged. An eased action is timed itself and can be eased again, with the outer curve
    // applied first.
    const Ref<TimedAction> timed = dynamic_cast<TimedAction*>(action.get());
    return timed ? Ref<Action>(make<Eased>(ease, timed, rate)) : action;
}

} // namespace actions

} // namespace engine

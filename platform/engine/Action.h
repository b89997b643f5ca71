#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Callback.h"
#include "platform/engine/Geometry.h"

namespace engine {

class Animation;
class Node;

// Something that a node does over time. An action started in one frame takes its first step in the next, and
// running actions step in the order in which they were started, across all nodes. One action object runs on
// one node at a time.
class Action : public Object {
public:
    // Takes the node so many seconds further and returns the time left over: below 0 while the action still runs.
    virtual float step(Node& node, float seconds) = 0;
    // Back to the start, for repeats; the next step reads the start values anew.
    virtual void restart() = 0;

private:
    friend class Schedule;
    Node* runner = nullptr;
    size_t place = 0;
    uint32_t frameOfStart = 0;
    bool fresh = true;
};

// The curves that timed actions can follow; the rate counts for the first two only.
enum class Ease : uint8_t {
    Out,
    InOut,
    ExponentialIn,
    ExponentialOut,
    SineIn,
    SineOut,
    BackIn,
    BackOut,
    BackInOut,
    BounceOut,
};
float eased(Ease ease, float fraction, float rate = 2);

// What a screen writes:
//
//     panel->run(sequence({moveTo(0.3f, rest), call({this, &Market::onShown})}));
namespace actions {

Ref<Action> wait(float seconds);
// The function gets the object, or the node when there is none.
Ref<Action> call(const Callback& callback, const Ref<Object>& object = nullptr);
Ref<Action> show();
Ref<Action> hide();
Ref<Action> removeSelf(bool cleanUp = true);

Ref<Action> moveBy(float seconds, Point offset);
Ref<Action> moveTo(float seconds, Point position);
Ref<Action> scaleTo(float seconds, float scale);
Ref<Action> scaleTo(float seconds, float x, float y);
Ref<Action> rotateBy(float seconds, float degrees);
// From the present angle modulo 360 straight to the target, without a shortest way.
Ref<Action> rotateTo(float seconds, float degrees);
Ref<Action> jumpBy(float seconds, Point offset, float height, int jumps);

// A fade changes the node alone, or all below it too. What is fainter there than a node that fades away waits until
// the fade has come down to its own opacity.
enum class Reach : uint8_t { Node, Subtree };
Ref<Action> fadeTo(float seconds, int opacity, Reach reach = Reach::Node);
Ref<Action> fadeIn(float seconds, Reach reach = Reach::Node);
Ref<Action> fadeOut(float seconds, Reach reach = Reach::Node);
Ref<Action> tintTo(float seconds, Color color);

// For sprites: the last frame stays.
Ref<Action> playFrames(const Ref<Animation>& animation);

Ref<Action> sequence(std::vector<Ref<Action>> steps);
Ref<Action> together(std::vector<Ref<Action>> parts);
Ref<Action> repeat(const Ref<Action>& action, int times);
Ref<Action> forever(const Ref<Action>& action);
// A single timed action along a curve; sequences and the like run as they are.
Ref<Action> ease(Ease ease, const Ref<Action>& action, float rate = 2);

} // namespace actions

} // namespace engine

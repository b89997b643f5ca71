#pragma once

#include <memory>
#include <vector>

#include "platform/engine/Node.h"
#include "platform/engine/Touch.h"

namespace engine {

// The fingers on the screen, and which nodes hold them. When a finger goes down, the visible tree is asked who
// wants it; nobody has to register.
class Touches {
public:
    static Touches& singleton();

    void down(Node& scene, int number, Point point);
    void move(int number, Point point);
    void up(int number, Point point);
    void cancel(int number);
    void cancelAll();
    // The mouse's wheel asks the same nodes in the same order.
    void turnWheel(Node& scene, Point mouse, float steps);
    // For a node that switches touch off or leaves the stage: it hears "cancelled" once for each finger that it
    // holds, then nothing.
    void letGo(Node& node);
    // To one of its holders alone: the others hear "cancelled".
    void give(const Touch& touch, Node& node);

private:
    struct Finger {
        Touch touch;
        // On stage and with touch on, or they would have let go.
        std::vector<Node*> holders;
        bool lifted = false;
    };
    using Holding = std::shared_ptr<Finger>;
    Holding find(int number) const;
    void lift(const Holding& finger, void (Node::*farewell)(Touch&));

    // What they call may lift any of them.
    std::vector<Holding> fingers;
};

} // namespace engine

/*
 * Offers each new finger to the nodes of a scene in order of priority and remembers which of them
 * claimed it; later moves and the end of the touch go to these holders only. Any callback may
 * change the tree, lift the finger or let go of it. The loops therefore walk over copies, keep a
 * node referenced while it is called, and look at the current state again before they go on.
 */
#include "platform/engine/Touches.h"

#include <algorithm>
#include <limits>

namespace engine {

namespace {

struct Handler {
    Weak<Node> node;
    int priority;
};

// Back to front, as the tree is drawn. Nobody is asked later than what he stands on.
void collect(Node& node, int latest, std::vector<Handler>& handlers) {
    if (!node.isVisible()) return;
    // The smaller number is asked first: below a parent with priority -5, a child with priority 0
    // is also asked at -5.
    if (node.isTouchEnabled()) latest = std::min(latest, node.touchPriority());
    const auto& children = node.children();
    size_t next = 0;
    // Children with a negative z lie behind their parent, so they go before it in the list. This
    // relies on children() being sorted by z.
    for (; next < children.size() && children[next]->z() < 0; ++next) collect(*children[next], latest, handlers);
    if (node.isTouchEnabled()) handlers.push_back({&node, latest});
    for (; next < children.size(); ++next) collect(*children[next], latest, handlers);
}

bool takesTouch(const Node& node) { return node.isOnStage() && node.isTouchEnabled(); }

std::vector<Handler> inOrderOfAsking(Node& scene) {
    std::vector<Handler> handlers;
    collect(scene, std::numeric_limits<int>::max(), handlers);
    // Reversing puts the front nodes first, and the stable sort keeps them so among equal
    // priorities.
    std::reverse(handlers.begin(), handlers.end());
    std::stable_sort(handlers.begin(), handlers.end(),
                     [](const Handler& a, const Handler& b) { return a.priority < b.priority; });
    return handlers;
}

// None, once what others did has hidden it or taken it away.
Ref<Node> whoeverStillTakesTouch(const Handler& handler) {
    const Ref<Node> node = handler.node.lock();
    return node && takesTouch(*node) && node->isVisibleInTree() ? node : nullptr;
}

} // namespace

// Never destroyed, because nodes that other singletons hold may end later.
Touches& Touches::singleton() {
    static auto& touches = *new Touches;
    return touches;
}

Touches::Holding Touches::find(int number) const {
    for (const auto& finger : fingers) {
        if (finger->touch.finger == number) return finger;
    }
    return nullptr;
}

void Touches::down(Node& scene, int number, Point point) {
    // A finger that is still down under this number is ended first, so that find() has one match
    // at most.
    cancel(number);
    const auto finger = std::make_shared<Finger>(Finger{Touch(number, point), {}});
    fingers.push_back(finger);

    Ref<Node> swallower;
    for (const Handler& handler : inOrderOfAsking(scene)) {
        const Ref<Node> node = whoeverStillTakesTouch(handler);
        if (!node) continue;
        // Once a node has swallowed the touch, only those that carry it are still asked, and by
        // the other method.
        if (swallower && !node->carries(swallower.get())) continue;
        const bool claimed = swallower ? node->touchBeganInside(finger->touch) : node->touchBegan(finger->touch);
        if (claimed) {
            // The node's own callback may have disabled it or lifted the finger. Its claim is then
            // cancelled at once, as no later event would reach it.
            if (takesTouch(*node) && !finger->lifted) finger->holders.push_back(node.get());
            else node->touchCancelled(finger->touch);
        }
        if (finger->lifted) return;
        if (claimed && !swallower && node->touchSwallows()) swallower = node;
    }
}

void Touches::move(int number, Point point) {
    const Holding finger = find(number);
    if (!finger) return;
    finger->touch.moveTo(point);
    const auto holders = finger->holders;
    for (Node* holder : holders) {
        // One that let go meanwhile may be gone altogether.
        if (std::find(finger->holders.begin(), finger->holders.end(), holder) == finger->holders.end()) continue;
        // Keeps the node alive through the call, even if it lets go of the touch itself.
        const Ref<Node> node = holder;
        node->touchMoved(finger->touch);
    }
}

void Touches::up(int number, Point point) {
    const Holding finger = find(number);
    if (!finger) return;
    finger->touch.moveTo(point);
    lift(finger, &Node::touchEnded);
}

void Touches::cancel(int number) {
    if (const Holding finger = find(number)) lift(finger, &Node::touchCancelled);
}

// The copied pointer keeps the finger alive while lift() erases its entry from the list.
void Touches::cancelAll() {
    while (!fingers.empty()) lift(Holding(fingers.back()), &Node::touchCancelled);
}

void Touches::lift(const Holding& finger, void (Node::*farewell)(Touch&)) {
    // Set before any farewell, so that a down() still asking nodes for this finger adds no more
    // holders and stops.
    finger->lifted = true;
    while (!finger->holders.empty()) {
        const Ref<Node> node = finger->holders.front();
        // Taken out before the call, so that letGo() from within it does not send a second
        // farewell.
        finger->holders.erase(finger->holders.begin());
        (node.get()->*farewell)(finger->touch);
    }
    std::erase(fingers, finger);
}

void Touches::turnWheel(Node& scene, Point mouse, float steps) {
    // The first node that accepts the wheel ends the search.
    for (const Handler& handler : inOrderOfAsking(scene)) {
        const Ref<Node> node = whoeverStillTakesTouch(handler);
        if (node && node->wheelTurned(mouse, steps)) return;
    }
}

void Touches::letGo(Node& node) {
    if (fingers.empty()) return;
    // A copy, as touchCancelled() may start or end other fingers.
    const auto present = fingers;
    for (const auto& finger : present) {
        if (std::erase(finger->holders, &node) > 0) node.touchCancelled(finger->touch);
    }
}

void Touches::give(const Touch& touch, Node& node) {
    const Holding finger = find(touch.finger);
    if (!finger) return;
    // The copied pointers are only compared, never followed: a node is used only after it has been
    // found among the current holders again.
    for (const Node* holder : std::vector(finger->holders)) {
        // What the others do may end the next one.
        const auto place = std::ranges::find(finger->holders, holder);
        if (holder == &node || place == finger->holders.end()) continue;
        const Ref<Node> other = *place;
        finger->holders.erase(place);
        other->touchCancelled(finger->touch);
    }
}

} // namespace engine

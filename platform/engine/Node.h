#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "platform/engine/Callback.h"
#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"

namespace engine {

class Action;
class Renderer;
class TimedCall;
class Touch;
struct Blend;
struct SubtreeStyle;

// Everything on the screen is a tree of nodes: each has its place in its parent, its look, its children, and
// the actions, timers and touches that it handles. Nodes belong to the main thread.
class Node : public Object {
public:
    Node();
    ~Node() override;

    // --- Place, in node units ---
    // Where the anchor point lies, from the lower-left corner of the parent's content box.
    virtual void setPosition(Point position);
    Point position() const { return place; }
    void setPositionInPixels(Point position) { setPosition(position / pixelsPerUnit); }
    Point positionInPixels() const { return place * pixelsPerUnit; }
    virtual void setContentSize(Size size);
    Size contentSize() const { return size; }
    Size contentSizeInPixels() const { return size * pixelsPerUnit; }
    // A fraction of the content size, also outside 0 to 1.
    void setAnchor(Point fraction);
    Point anchor() const { return anchorFraction; }
    // Layers switch this off: they are placed by their lower-left corner, and the anchor is only the centre of
    // scaling and turning.
    void setPlacedByAnchor(bool on);
    void setScale(float scale) { setScale(scale, scale); }
    // Negative mirrors.
    void setScale(float x, float y);
    float scaleX() const { return stretchX; }
    float scaleY() const { return stretchY; }
    // Degrees, clockwise.
    void setRotation(float degrees);
    float rotation() const { return turned; }
    // Adds up down the tree; nearer is larger. Only nodes whose sum is not 0 write depth.
    void setDepth(float depth) { ownDepth = depth; }
    float depth() const { return ownDepth; }

    // The content box in the parent's space.
    Rect boundingBox() const;
    const Transform& toParent() const;
    Transform toScreen() const;
    Point toScreenSpace(Point inNode) const { return toScreen()(inNode); }
    // Far outside for a node that is scaled to nothing.
    Point toNodeSpace(Point onScreen) const;

    // --- Look: a node's own, never its children's ---
    virtual void setVisible(bool on) { shown = on; }
    bool isVisible() const { return shown; }
    // This node and all above it.
    bool isVisibleInTree() const;
    virtual void setOpacity(uint8_t opacity) { alpha = opacity; }
    uint8_t opacity() const { return alpha; }
    virtual void setColor(Color color) { tint = color; }
    Color color() const { return tint; }

    // Nothing of the subtree is drawn outside the box, and no button takes a touch there. It lies in the node's
    // own space, or in its parent's for what moves inside a fixed window.
    enum class ClipSpace : uint8_t { Own, Parent };
    void setClipBox(const Rect& box, ClipSpace space = ClipSpace::Own);
    void clearClipBox();
    // The part of the screen, in node units, that the clip boxes of this node and those above it leave.
    std::optional<Rect> clipOnScreen() const;
    // The point lies on the content box, and no clip box hides that place.
    bool isUnder(Point onScreen) const;

    // Change how the whole subtree is drawn; a node with a blend of its own keeps it.
    void setSubtreeAlphaTest(bool on);
    void setSubtreeDepthWrites(bool on);
    void setSubtreeBlend(const Blend& blend);

    // --- Tree ---
    // -1 until set. Signed 64 bits, because it also carries ids of the server.
    void setTag(int64_t tag) { label = tag; }
    int64_t tag() const { return label; }
    // Adding a node that has a parent moves it; adding nothing does nothing.
    void addChild(const Ref<Node>& child) { addChild(child, child ? child->z() : 0); }
    void addChild(const Ref<Node>& child, int z, int64_t tag);
    virtual void addChild(const Ref<Node>& child, int z);
    // With clean-up the actions and timers of the whole subtree end, without they wait for its return.
    virtual void removeChild(Node* child, bool cleanUp = true);
    void removeFromParent(bool cleanUp = true);
    void removeAllChildren(bool cleanUp = true);
    Node* parent() const { return above; }
    const std::vector<Ref<Node>>& children() const { return below; }
    Node* childByTag(int64_t tag) const;
    // The other one stands somewhere on this node, or is it.
    bool carries(const Node* other) const;
    // Children draw in ascending z, the negative ones before the node's own picture. Setting it, even to the
    // same value, moves the node to the front of its equals.
    void setZ(int z);
    int z() const { return order; }

    // --- On stage ---
    bool isOnStage() const { return staged; }
    // Strictly paired, parents first. An override calls the base.
    virtual void onEnter();
    virtual void onExit();

    // --- Actions and timers; they run while the node is on stage ---
    void run(const Ref<Action>& action);
    // Nothing, when the node does not run it any more.
    void stop(const Ref<Action>& action);
    void stopActions();
    bool hasActions() const;
    // Every frame with an interval of 0, else every so many seconds. Scheduling again changes the interval. The
    // function gets the time passed: schedule({this, &Clock::tick}, 1).
    void schedule(const Callback& timer, float interval = 0);
    void scheduleOnce(const Callback& timer, float delay);
    void unschedule(const Callback& timer);
    // Calls update() every frame.
    void scheduleUpdate();
    void unscheduleUpdate();
    virtual void update(float seconds) { (void)seconds; }

    // --- Touch ---
    // The lower priority is asked first; among equals, the node drawn later. What stands on a node that takes
    // touches is asked before it, whatever its own number. Whoever claims a finger in touchBegan() gets its further
    // calls; swallowing keeps it from the rest.
    void setTouchEnabled(bool on);
    bool isTouchEnabled() const { return touchable; }
    void setTouchPriority(int priority) { touchOrder = priority; }
    int touchPriority() const { return touchOrder; }
    void setTouchSwallows(bool on) { swallows = on; }
    bool touchSwallows() const { return swallows; }
    virtual bool touchBegan(Touch& touch) { return (void)touch, false; }
    // Something on this node has swallowed the finger. A list claims it all the same, so that a drag may begin on a
    // button.
    virtual bool touchBeganInside(Touch& touch) { return (void)touch, false; }
    virtual void touchMoved(Touch& touch) { (void)touch; }
    virtual void touchEnded(Touch& touch) { (void)touch; }
    virtual void touchCancelled(Touch& touch) { (void)touch; }
    // The mouse's wheel, in its steps; above 0 it turns away from the player, towards the beginning. True keeps it
    // from what lies beneath.
    virtual bool wheelTurned(Point mouse, float steps) { return (void)mouse, (void)steps, false; }
    // From now on the finger is this node's alone; for the others it counts as cancelled.
    void takeTouch(const Touch& touch);

    // --- Drawing ---
    // The whole subtree: sets the place, then draws the children behind, draw(), and the children in front.
    virtual void visit(Renderer& renderer);
    // The node's own picture.
    virtual void draw(Renderer& renderer) { (void)renderer; }

private:
    friend class Director;
    friend class Schedule;
    // What the node does over time; most nodes have none.
    struct Tasks {
        std::vector<Ref<Action>> actions, timers;
    };
    void enterStage();
    void leaveStage();
    void endTasks();
    void insertInOrder(const Ref<Node>& child);
    SubtreeStyle& ownStyle();
    TimedCall* timer(const Callback& callback) const;
    void startTimer(const Callback& callback, float interval, bool once);

    // Moving is cheap: only turning, scaling and the like compute the matrix anew.
    mutable Transform placed;
    mutable bool moved = true, reshaped = true;
    bool byAnchor = true, shown = true, staged = false;
    bool touchable = false, swallows = true;
    uint8_t alpha = 255;
    Color tint = white;
    Point place, anchorFraction;
    Size size;
    float stretchX = 1, stretchY = 1, turned = 0, ownDepth = 0;
    int order = 0, touchOrder = 0;
    int64_t label = -1;
    uint32_t frameOfEntry = 0;
    Node* above = nullptr;
    std::vector<Ref<Node>> below;
    std::unique_ptr<SubtreeStyle> style;
    std::unique_ptr<Tasks> tasks;
};

} // namespace engine

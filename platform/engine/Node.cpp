/*
 * Keeps the tree of nodes and carries place, stage and drawing through it. Parents own their
 * children through handles; a child points back with a plain pointer, cleared on removal and by
 * the parent's destructor. Setters only mark the matrix as stale, and toParent() computes it when
 * asked. Children stay sorted by z, which visit() relies on. Hooks may change the tree while nodes
 * enter or leave the stage, so those walks copy the child list and check each child again.
 */
#include "platform/engine/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "platform/engine/Renderer.h"
#include "platform/engine/Schedule.h"
#include "platform/engine/TimedCall.h"
#include "platform/engine/Touches.h"

namespace engine {

namespace {

constexpr Point nowhere{-1e9f, -1e9f};

} // namespace

Node::Node() = default;

Node::~Node() {
    // A child may outlive its parent through another handle and must not point to it any more.
    for (const auto& child : below) child->above = nullptr;
    Schedule::actions().stopAll(*this);
    Schedule::timers().stopAll(*this);
}

// --- Place ---

void Node::setPosition(Point position) {
    place = position;
    moved = true;
}

void Node::setContentSize(Size newSize) {
    size = newSize;
    moved = true;
}

void Node::setAnchor(Point fraction) {
    anchorFraction = fraction;
    moved = true;
}

void Node::setPlacedByAnchor(bool on) {
    byAnchor = on;
    moved = true;
}

void Node::setScale(float x, float y) {
    stretchX = x;
    stretchY = y;
    moved = reshaped = true;
}

void Node::setRotation(float degrees) {
    turned = degrees;
    moved = reshaped = true;
}

// Turning and scaling renew the four factors and the offset, moving only the offset, which puts
// the anchor point on its place. With size 100 by 40, anchor (0.5, 0.5), scale 2 and position
// (200, 100), the pivot is (50, 20) and the offset (100, 60). A node not placed by its anchor gets
// (150, 80).
const Transform& Node::toParent() const {
    if (reshaped) {
        // Negative, because rotation counts clockwise and the sine and cosine anticlockwise.
        const float angle = std::fmod(turned, 360.0f) * -std::numbers::pi_v<float> / 180;
        const float cosine = turned == 0 ? 1 : std::cos(angle), sine = turned == 0 ? 0 : std::sin(angle);
        placed.a = cosine * stretchX;
        placed.b = sine * stretchX;
        placed.c = -sine * stretchY;
        placed.d = cosine * stretchY;
        reshaped = false;
    }
    if (moved) {
        const Point pivot{anchorFraction.x * size.width, anchorFraction.y * size.height};
        const Point stands = byAnchor ? place : place + pivot;
        placed.x0 = stands.x - placed.a * pivot.x - placed.c * pivot.y;
        placed.y0 = stands.y - placed.b * pivot.x - placed.d * pivot.y;
        moved = false;
    }
    return placed;
}

Rect Node::boundingBox() const { return toParent().boundsOf(size.box()); }

Transform Node::toScreen() const {
    Transform whole = toParent();
    for (const Node* node = above; node; node = node->above) whole = node->toParent() * whole;
    return whole;
}

Point Node::toNodeSpace(Point onScreen) const {
    const Transform whole = toScreen();
    return whole.canInvert() ? whole.inverted()(onScreen) : nowhere;
}

// --- Look ---

bool Node::isVisibleInTree() const {
    const Node* node = this;
    while (node && node->shown) node = node->above;
    // Null means that the walk passed the root without meeting a hidden node.
    return !node;
}

SubtreeStyle& Node::ownStyle() {
    if (!style) style = std::make_unique<SubtreeStyle>();
    return *style;
}

void Node::setClipBox(const Rect& box, ClipSpace space) {
    ownStyle().clip = box;
    ownStyle().clipInParent = space == ClipSpace::Parent;
}

void Node::clearClipBox() {
    if (style) style->clip.reset();
}

std::optional<Rect> Node::clipOnScreen() const {
    std::optional<Rect> rest;
    for (const Node* node = this; node; node = node->above) {
        if (!node->style || !node->style->clip) continue;
        // A box in the parent's space is taken as it is when there is no parent.
        const Node* space = node->style->clipInParent ? node->above : node;
        const Rect box = space ? space->toScreen().boundsOf(*node->style->clip) : *node->style->clip;
        rest = rest ? rest->intersection(box) : box;
    }
    return rest;
}

bool Node::isUnder(Point onScreen) const {
    if (!size.box().contains(toNodeSpace(onScreen))) return false;
    const auto clip = clipOnScreen();
    return !clip || clip->contains(onScreen);
}

void Node::setSubtreeAlphaTest(bool on) { ownStyle().alphaTest = on; }
void Node::setSubtreeDepthWrites(bool on) { ownStyle().depthWrites = on; }
void Node::setSubtreeBlend(const Blend& blend) { ownStyle().blend = blend; }

// --- Tree ---

void Node::addChild(const Ref<Node>& child, int z, int64_t tag) {
    if (child) child->label = tag;
    addChild(child, z);
}

void Node::addChild(const Ref<Node>& given, int z) {
    // Leaving its old place may drop the handle that was passed.
    const Ref<Node> child = given;
    // A node cannot go under itself or its own descendants, which would close a ring.
    if (!child || child->carries(this)) return;
    // Without clean-up, so actions and timers survive the move.
    if (child->above) child->above->removeChild(child.get(), false);
    // Its leave hook found another place for it.
    if (child->above) return;
    child->order = z;
    child->above = this;
    insertInOrder(child);
    // Last, so that the hooks see the child in its place.
    if (staged) child->enterStage();
}

void Node::insertInOrder(const Ref<Node>& child) {
    // Goes after its equals: a new 0 in 0, 0, 1 lands before the 1.
    const auto behind = std::upper_bound(below.begin(), below.end(), child->order,
                                         [](int z, const auto& other) { return z < other->order; });
    below.insert(behind, child);
}

void Node::removeChild(Node* child, bool cleanUp) {
    if (!child || child->above != this) return;
    // Keeps the child alive when the list drops its handle. It leaves the stage first, so onExit()
    // can still reach its parent.
    const Ref<Node> held = child;
    child->leaveStage();
    // The hooks may have moved it already, or brought it back.
    if (child->above == this && !child->staged) {
        // What came last mostly goes first.
        below.erase(std::find(below.rbegin(), below.rend(), child).base() - 1);
        child->above = nullptr;
    }
    if (cleanUp && !child->above) child->endTasks();
}

void Node::removeFromParent(bool cleanUp) {
    if (above) above->removeChild(this, cleanUp);
}

void Node::removeAllChildren(bool cleanUp) {
    const auto children = below;
    // Works from a copy, as hooks may change the list; removeChild() skips a child that has
    // already left.
    for (size_t i = children.size(); i-- > 0;) removeChild(children[i].get(), cleanUp);
}

Node* Node::childByTag(int64_t tag) const {
    for (const auto& child : below) {
        if (child->label == tag) return child.get();
    }
    return nullptr;
}

bool Node::carries(const Node* other) const {
    while (other && other != this) other = other->above;
    return other;
}

void Node::setZ(int z) {
    order = z;
    if (!above) return;
    auto& equals = above->below;
    const auto here = std::find(equals.begin(), equals.end(), this);
    // The list may hold the only handle, so this one bridges the gap between erasing and
    // inserting.
    const Ref<Node> held = *here;
    equals.erase(here);
    above->insertInOrder(held);
}

// --- On stage ---

void Node::onEnter() {}
void Node::onExit() {}

void Node::enterStage() {
    if (staged) return;
    // Set before the hook, so a child added in onEnter() enters through addChild(); the walk below
    // then finds it staged and does not enter it twice.
    staged = true;
    frameOfEntry = Schedule::currentFrame();
    onEnter();
    if (below.empty()) return;
    const auto children = below;
    for (const auto& child : children) {
        if (staged && child->above == this) child->enterStage();
    }
}

void Node::leaveStage() {
    if (staged && touchable) Touches::singleton().letGo(*this);
    if (!staged) return;
    staged = false;
    onExit();
    if (below.empty()) return;
    const auto children = below;
    for (const auto& child : children) {
        // A hook may have brought this node back or moved the child; the child is then left alone.
        if (!staged && child->above == this) child->leaveStage();
    }
}

// --- Actions and timers ---

void Node::run(const Ref<Action>& action) {
    if (!action) return;
    Schedule::actions().start(*this, action);
    action->restart();
}

void Node::stop(const Ref<Action>& action) {
    // An action that this node does not run is left alone.
    if (tasks && std::ranges::count(tasks->actions, action)) Schedule::actions().stop(*action);
}

void Node::stopActions() { Schedule::actions().stopAll(*this); }
bool Node::hasActions() const { return tasks && !tasks->actions.empty(); }

void Node::endTasks() {
    if (tasks) {
        Schedule::actions().stopAll(*this);
        Schedule::timers().stopAll(*this);
    }
    for (size_t i = 0; i < below.size(); ++i) below[i]->endTasks();
}

TimedCall* Node::timer(const Callback& callback) const {
    if (!tasks) return nullptr;
    for (const auto& task : tasks->timers) {
        // The cast is unchecked, so only a TimedCall may be started as a timer.
        const auto timer = static_cast<TimedCall*>(task.get());
        if (timer->calls(callback)) return timer;
    }
    return nullptr;
}

void Node::startTimer(const Callback& callback, float interval, bool once) {
    if (!callback) return;
    // One timer per callback: a second call changes the running one, even from repeating to once.
    if (TimedCall* running = timer(callback)) running->change(interval, once);
    else Schedule::timers().start(*this, make<TimedCall>(callback, interval, once));
}

void Node::schedule(const Callback& callback, float interval) { startTimer(callback, interval, false); }
void Node::scheduleOnce(const Callback& callback, float delay) { startTimer(callback, delay, true); }

void Node::unschedule(const Callback& callback) {
    if (TimedCall* running = timer(callback)) Schedule::timers().stop(*running);
}

void Node::scheduleUpdate() { schedule({this, &Node::update}); }
void Node::unscheduleUpdate() { unschedule({this, &Node::update}); }

// --- Touch ---

void Node::setTouchEnabled(bool on) {
    touchable = on;
    // Off stage there is nothing to let go, as leaveStage() did it.
    if (!on && staged) Touches::singleton().letGo(*this);
}

void Node::takeTouch(const Touch& touch) { Touches::singleton().give(touch, *this); }

// --- Drawing ---

void Node::visit(Renderer& renderer) {
    if (!shown) return;
    renderer.enter(toParent(), ownDepth, style.get());
    // One index serves both loops, since the children are sorted: with z -1, 0 and 2, the first
    // draws -1, then comes the node itself, then 0 and 2.
    size_t next = 0;
    for (; next < below.size() && below[next]->order < 0; ++next) below[next]->visit(renderer);
    draw(renderer);
    for (; next < below.size(); ++next) below[next]->visit(renderer);
    renderer.leave();
}

} // namespace engine

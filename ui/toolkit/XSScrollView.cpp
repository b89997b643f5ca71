/*
 * Moves one container node behind a clipped view, by finger, glide, wheel, zoom or animated
 * travel. Drags, glides, zooms and immediate jumps go through place, which calls onScrolled at
 * once; animated travel moves the container by itself, so onFrame reports it while it runs. The
 * limits of an offset come from within, with or without the bounce. A lifted finger leaves a speed
 * to glide on, and relocateContainer brings back what stands outside the limits.
 */
#include "ui/toolkit/XSScrollView.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/Touch.h"

using engine::Point;
using engine::Size;
using engine::Touch;

namespace {

constexpr size_t mostFingers = 3;
// A finger that taps may tremble so far, in node units.
constexpr float tapReach = 5;
// How far the content can be dragged past its ends, as a part of the view.
constexpr float bounceReach = 0.3f;
constexpr float travelTime = 0.35f;
constexpr float friction = 0.95f, slowest = 1;
// How far a step of the wheel moves the content, in node units.
constexpr float wheelStep = 50;

} // namespace

XSScrollView::XSScrollView(Size viewSize) {
    // The base's addChild, since the override here would put the container into itself.
    Layer::addChild(container, 0);
    setTouchSwallows(false);
    setContentSize(viewSize);
    setClipsToBounds(true);
}

// --- Moving ---

Point XSScrollView::within(Point offset, bool withBounce) const {
    // What the content leaves free: below 0 when it is larger than the view. Shorter content stays at the top left.
    const Size view = getViewSize(), content = getContainerSize() * getZoomScale();
    const Size room{view.width - content.width, view.height - content.height};
    const float acrossReach = withBounce && room.width < 0 ? view.width * bounceReach : 0;
    const float uprightReach = withBounce && room.height < 0 ? view.height * bounceReach : 0;
    // A view 300 high on content 500 high has a room of -200, so y runs from -200 to 0, and with
    // the bounce from -290 to 90. Content 100 high has a room of 200, and y is held at 200, which
    // puts it at the top.
    return {std::clamp(offset.x, std::min(room.width, 0.0f) - acrossReach, acrossReach),
            std::clamp(offset.y, room.height - uprightReach, std::max(room.height, 0.0f) + uprightReach)};
}

void XSScrollView::place(Point offset) {
    container->setPosition(offset);
    onScrolled();
}

void XSScrollView::onScrolled() {
    if (const auto delegate = scrollDelegate.lock()) delegate->scrollViewDidScroll(this);
}

void XSScrollView::setContentOffsetAnimated(Point offset, bool animated) {
    removeAnim();
    // With bounces on, an immediate offset is taken as it is, even past the ends.
    if (!animated) return place(bounces ? offset : within(offset, false));
    using namespace engine::actions;
    destination = offset;
    travel =
        sequence({ease(engine::Ease::Out, moveTo(travelTime, offset)), call({this, &XSScrollView::onArrived})});
    container->run(travel);
    schedule({this, &XSScrollView::onFrame});
}

void XSScrollView::onArrived() {
    travel = nullptr;
    onScrolled();
}

void XSScrollView::removeAnim() {
    gliding = false;
    container->stop(std::exchange(travel, nullptr));
}

void XSScrollView::resizeContainer(Size size, Point shift) {
    if (size == getContainerSize()) return;
    setContainerSize(size);
    container->stop(std::exchange(travel, nullptr));
    // Only a finger or a glide brings the content back from past its ends later, so without one it
    // may not be left there.
    const bool moves = gliding || !fingers.empty();
    place(within(getContentOffset() + shift, moves && bounces));
}

void XSScrollView::relocateContainer() {
    const Point home = within(getContentOffset(), false);
    if (home != getContentOffset()) setContentOffsetAnimated(home, true);
}

void XSScrollView::onFrame(float) {
    // The speed is what the last frame's drag moved, so a finger that rests for a frame before it
    // lifts throws nothing.
    if (!fingers.empty()) speed = std::exchange(stepped, {});
    else if (gliding) glide();
    else if (travel) onScrolled();
    else unschedule({this, &XSScrollView::onFrame});
}

void XSScrollView::glide() {
    const Point from = getContentOffset(), to = within(from + speed, bounces);
    const bool atEnd = to != from + speed;
    // The next speed comes from the way really moved: 20 becomes 19, then 18.05, until neither
    // axis exceeds 1.
    speed = (to - from) * friction;
    place(to);
    // Who was told may have stopped it.
    if (!gliding || (!atEnd && std::max(std::abs(speed.x), std::abs(speed.y)) > slowest)) return;
    gliding = false;
    relocateContainer();
}

// --- Fingers ---

bool XSScrollView::hold(Touch& touch, bool taps) {
    if (fingers.size() == mostFingers || !isUnder(touch.location())) return false;
    // A finger that stops a gliding list means no row, and neither do two.
    mayTap = taps && !gliding && fingers.empty();
    dragged = false;
    // This clears gliding, so mayTap has to be worked out before it.
    removeAnim();
    fingers.push_back(&touch);
    grab();
    schedule({this, &XSScrollView::onFrame});
    return true;
}

// Measures afresh whenever a finger comes or goes while others stay, so that the content does not
// jump from one finger to the next.
void XSScrollView::grab() {
    speed = stepped = {};
    start = last = toNodeSpace(fingers[0]->location());
    if (fingers.size() != 2) return;
    last = (last + toNodeSpace(fingers[1]->location())) / 2;
    // Fingers 100 apart at scale 2 give a spread of 50; drawn apart to 150, they ask for scale 3.
    spread = fingerDistance() / getZoomScale();
}

float XSScrollView::fingerDistance() const {
    return (toNodeSpace(fingers[0]->location()) - toNodeSpace(fingers[1]->location())).length();
}

void XSScrollView::touchMoved(Touch& touch) {
    if (fingers.size() == 1) drag(touch);
    else if (fingers.size() == 2 && spread > 0) setZoomScale(fingerDistance() / spread);
}

void XSScrollView::drag(const Touch& touch) {
    const auto along = [this](Point way) {
        return Point{direction == XSScrollViewDirectionVertical ? 0 : way.x,
                     direction == XSScrollViewDirectionHorizontal ? 0 : way.y};
    };
    const Point now = toNodeSpace(touch.location()), step = along(now - last);
    // Kept up outside the view too, so that the content does not leap when the finger comes back.
    last = now;
    if (!dragged && along(now - start).length() >= tapReach) {
        dragged = true;
        takeTouch(touch);
    }
    if (!isUnder(touch.location())) return;
    const Point from = getContentOffset(), to = within(from + step, bounces);
    // Counts what the content moved, not the finger: a drag held at the limit gives no speed.
    stepped += to - from;
    place(to);
}

void XSScrollView::touchEnded(Touch& touch) { lift(touch, dragged); }
void XSScrollView::touchCancelled(Touch& touch) { lift(touch, false); }

void XSScrollView::lift(Touch& touch, bool throws) {
    std::erase(fingers, &touch);
    if (!fingers.empty()) return grab();
    // The frame under way may have seen only a part of the finger's move.
    if (stepped.length() > speed.length()) speed = stepped;
    gliding = throws;
    if (!gliding) relocateContainer();
}

// --- The wheel ---

// A list that has nothing more to show leaves it to what carries the list.
bool XSScrollView::wheelTurned(Point mouse, float steps) {
    if (!isUnder(mouse)) return false;
    const bool isAcross = direction == XSScrollViewDirectionHorizontal;
    const Size view = getViewSize(), content = getContainerSize() * getZoomScale();
    if (isAcross ? content.width <= view.width : content.height <= view.height) return false;
    if (!fingers.empty()) return true;
    const float way = steps * wheelStep;
    // Steps that follow quickly add up from where the running move ends: two of them go 100 units,
    // not 50 from wherever the first has come.
    const Point from = travel ? destination : getContentOffset();
    const Point to = within(from + (isAcross ? Point{way, 0} : Point{0, -way}), false);
    if (to != from) setContentOffsetAnimated(to, true);
    return true;
}

// --- Zoom ---

void XSScrollView::setZoomLimits(float minimum, float maximum) {
    minimumScale = minimum;
    maximumScale = maximum;
}

void XSScrollView::setZoomScale(float scale) {
    const float before = getZoomScale(), now = std::clamp(scale, minimumScale, maximumScale);
    if (now == before) return;
    const Size view = getViewSize();
    const Point middle = fingers.size() == 2 ? last : Point{view.width, view.height} / 2;
    // Keeps the content under the middle in place: with the middle at 100, an offset of -50 and
    // the scale going from 1 to 2, the offset becomes 100 - 150 * 2 = -200, and content point 150
    // still shows at 100.
    const Point offset = middle - (middle - getContentOffset()) * (now / before);
    container->setScale(now);
    if (const auto delegate = scrollDelegate.lock()) delegate->scrollViewDidZoom(this);
    place(within(offset, bounces));
}

/*
 * Moves a screen's target in and out and reports when that is done. show() and hide() lead to
 * start(), which runs a pop, slide or swing and sets a timer of the same length; without a style
 * or a living target it finishes at once. Either way finishMotion() puts the target back and then
 * calls onShown(), or hides the screen and calls onHidden(). Managed layers get touches once the
 * screen has fully come, and lose them as soon as it begins to go.
 */
#include "ui/toolkit/ViewLayer.h"

#include <utility>

#include "platform/engine/TextInput.h"

using engine::Ease;
using engine::Node;
using engine::Point;
using engine::Ref;

namespace {

constexpr float duration = 0.4f;
// Pops start and end at this scale instead of zero.
constexpr float tiny = 0.01f;

// Up, right, down, left: in the order of the sliding and of the swinging styles.
constexpr Point ways[] = {{0, 1}, {1.5f, 0}, {0, -1}, {-1.5f, 0}};
// Subtracted from a style to get its index in ways, so the four styles of a kind must stay
// consecutive and in that order.
constexpr int32_t firstSlide = _ShowStyleSlideUp, firstSwing = _ShowStyleSwingUp;

// How far the target slides, in node units, and along which curve.
struct Slide {
    float distance;
    Ease curve;
};
// First the slide, then the swing: slide() picks the entry with a bool.
constexpr Slide slidesIn[] = {{200, Ease::ExponentialOut}, {160, Ease::BackOut}};
constexpr Slide slidesOut[] = {{320, Ease::ExponentialOut}, {240, Ease::BackIn}};

// Else what the player types would go on into a field that he doesn't see.
void closeKeyboardOn(const Node& screen) {
    const auto field = engine::TextInputClient::current();
    if (screen.carries(dynamic_cast<const Node*>(field))) field->closeKeyboard();
}

} // namespace

void ViewLayer::setTargetShowHideStyle(Node* node, _ShowStyle show, _HideStyle hide) {
    target = node;
    showStyle = show;
    hideStyle = hide;
}

void ViewLayer::setTargetShowStyleReverseHide(Node* node, _ShowStyle show, bool reverse) {
    // Takes the hide style of the same number, so both enums must list their styles alike. Without
    // reverse the present hide style stays.
    setTargetShowHideStyle(node, show, reverse ? _HideStyle(show) : hideStyle);
}

void ViewLayer::show() { showWithStyle(showStyle); }
void ViewLayer::hide() { hideWithStyle(hideStyle); }

void ViewLayer::showWithStyle(_ShowStyle style) {
    // A second call doesn't restart a running motion, but a show during a hide turns it around.
    if (isShowing()) return;
    setVisible(true);
    setTouchEnabled(true);
    start(Motion::Showing, style);
}

void ViewLayer::hideWithStyle(_HideStyle style) {
    if (isHiding() || !isVisible()) return;
    for (const auto& layer : managed) layer->setTouchEnabled(false);
    closeKeyboardOn(*this);
    start(Motion::Hiding, style);
}

void ViewLayer::start(Motion next, int32_t style) {
    // Must come before rest is read: it puts a target caught halfway back in its place, which
    // would otherwise drift with each interrupted motion.
    stopMotion();
    motion = next;
    const engine::Ref<Node> moving = target.lock();
    // Hide styles arrive here as plain numbers too, so this one comparison serves both ways.
    if (style == _ShowStyleNone || !moving) return finishMotion();
    rest = moving->position();
    pops = style == _ShowStylePopUp;
    moves = pops ? pop(*moving) : slide(*moving, style);
    moving->run(moves);
    // The timer ends the motion, not the action itself.
    scheduleOnce({this, &ViewLayer::finishMotion}, duration);
}

engine::Ref<engine::Action> ViewLayer::pop(Node& moving) const {
    moving.setScale(isShowing() ? tiny : 1);
    return isShowing() ? engine::actions::ease(Ease::BackOut, engine::actions::scaleTo(duration, 1))
                       : engine::actions::ease(Ease::BackIn, engine::actions::scaleTo(duration, tiny));
}

engine::Ref<engine::Action> ViewLayer::slide(Node& moving, int32_t style) const {
    const bool swings = style >= firstSwing;
    const Slide& way = (isShowing() ? slidesIn : slidesOut)[swings];
    // Sliding up gives a step of {0, 200} on the way in: the target starts 200 below its place and
    // rises to it. On the way out the step is {0, 320} and it sinks by that much, back where it
    // came from.
    const Point step = ways[style - (swings ? firstSwing : firstSlide)] * way.distance;
    if (isShowing()) moving.setPosition(rest - step);
    return engine::actions::ease(way.curve, engine::actions::moveTo(duration, isShowing() ? rest : rest - step));
}

// The target stands where it belongs again, so that the next motion starts from there.
void ViewLayer::stopMotion() {
    unschedule({this, &ViewLayer::finishMotion});
    motion = Motion::None;
    // Emptied here, so that a second call finds nothing to undo.
    const engine::Ref<engine::Action> ended = std::move(moves);
    const engine::Ref<Node> moved = ended ? target.lock() : nullptr;
    if (!moved) return;
    moved->stop(ended);
    if (pops) moved->setScale(1);
    else moved->setPosition(rest);
}

void ViewLayer::finishMotion() {
    // Remembered because stopMotion() resets it. The state is clear before onShown() or onHidden()
    // run, so these may start another motion.
    const Motion ended = motion;
    stopMotion();
    if (ended == Motion::Showing) {
        for (const auto& layer : managed) layer->setTouchEnabled(true);
        onShown();
    } else if (ended == Motion::Hiding) {
        setVisible(false);
        setTouchEnabled(false);
        onHidden();
    }
}

void ViewLayer::addManagedLayerWithTouchEnabled(const engine::Ref<Node>& layer, bool enabled) {
    if (!layer) return;
    managed.push_back(layer);
    layer->setTouchEnabled(enabled);
}

void ViewLayer::removeManagedLayerWithTouchEnabled(Node* layer) {
    // Only forgets the layer; its touches stay as they are.
    std::erase_if(managed, [layer](const auto& other) { return other == layer; });
}

// Nothing moves off the stage, and most screens never return. One that does finds its show or hide done.
void ViewLayer::onEnter() {
    Layer::onEnter();
    // The flag is cleared before the motion is finished, so it can't finish twice.
    if (std::exchange(cutShort, false)) finishMotion();
}

void ViewLayer::onExit() {
    // The motion itself stays pending, so that onEnter() knows whether it was a show or a hide.
    cutShort = motion != Motion::None;
    Layer::onExit();
}

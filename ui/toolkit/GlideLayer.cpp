/*
 * A slider that turns a knob's place into a whole number and back. setNum() and setCurrentNum() go
 * from number to place and tell nobody; a drag goes from place to number, and the two buttons step
 * by one, and both of these report to the delegate. All of them meet in moveKnob(), which keeps
 * the filled part ending at the knob.
 */
#include "ui/toolkit/GlideLayer.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/Touch.h"
#include "ui/toolkit/Place.h"

GlideLayer::GlideLayer(int touchPriority) {
    setTouchPriority(touchPriority);
    setTouchEnabled(true);
    setAnchor({0.5f, 0.5f});
    bar = placePicture(this, "slider-bar.png", {});
    filled = placePicture(this, "slider-bar-filled.png", {});
    const auto menu = placeMenu(this, touchPriority);
    minus = placeButton(menu, "decrease-button.png", {}, {this, &GlideLayer::onDecrease});
    plus = placeButton(menu, "increase-button.png", {}, {this, &GlideLayer::onIncrease});
    knob = placePicture(this, "slider.png", {});

    // The size must be set before setNum() at the end, because moveKnob() computes the knob's
    // place from it.
    const engine::Size size{bar->contentSize().width, knob->contentSize().height};
    setContentSize(size);
    const float middle = size.height / 2;
    bar->setPosition({size.width / 2, middle});
    filled->setAnchor({0, 0.5f});
    filled->setPosition({0, middle});
    const float distance = (knob->contentSize().width + plus->contentSize().width) / 2;
    minus->setPosition({-distance, middle});
    plus->setPosition({size.width + distance, middle});
    setNum(0, 0);
}

void GlideLayer::setNum(int least, int most) {
    // The old number is kept if it fits the new range, otherwise it moves to the nearer end.
    minimum = least;
    maximum = std::max(least, most);
    setCurrentNum(current);
    showState();
}

void GlideLayer::setCurrentNum(int value) {
    current = std::clamp(value, minimum, maximum);
    // The range is cut into equal steps and the knob stands at the upper end of its own. On a bar
    // 200 wide with numbers 1 to 4, 1 stands at 50 and 4 at 200; a single number stands at the far
    // end.
    moveKnob(contentSize().width * float(int64_t{current} - minimum + 1) / float(steps()));
}

void GlideLayer::moveKnob(float place) {
    knob->setPosition({place, contentSize().height / 2});
    engine::Rect part = filled->part();
    part.width = place * engine::pixelsPerUnit;
    filled->setPart(part);
}

void GlideLayer::showState() {
    const bool hasChoice = steps() > 1;
    minus->setEnabled(hasChoice);
    plus->setEnabled(hasChoice);
    filled->setVisible(hasChoice);
    bar->setPicture(hasChoice ? "slider-bar.png" : "slider-bar-disabled.png");
    knob->setPicture(!hasChoice ? "slider-disabled.png" : held ? "slider-pressed.png" : "slider.png");
}

// Takes 64 bits so that a step beyond the largest or smallest int is clamped instead of
// overflowing.
void GlideLayer::choose(int64_t value) {
    setCurrentNum(int(std::clamp<int64_t>(value, minimum, maximum)));
    report();
}

void GlideLayer::report() {
    if (const auto listener = delegate.lock()) listener->onValueChanged(this, current);
}

bool GlideLayer::touchBegan(engine::Touch& touch) {
    const engine::Point finger = toNodeSpace(touch.location());
    const float reach = knob->contentSize().width / 2;
    // Half a knob wider at both ends, since the knob overhangs the bar when it stands there.
    const engine::Rect area{-reach, 0, contentSize().width + 2 * reach, contentSize().height};
    if (held || steps() == 1 || !area.contains(finger)) return false;
    // Keeping this distance stops the knob from jumping to the finger when it is gripped off its
    // middle.
    grip = knob->position().x - finger.x;
    held = true;
    showState();
    return true;
}

void GlideLayer::letGo() {
    held = false;
    showState();
}

void GlideLayer::touchMoved(engine::Touch& touch) {
    const float width = contentSize().width;
    const float place = std::clamp(toNodeSpace(touch.location()).x + grip, 0.0f, width);
    // A trembling finger on the knob changes nothing: each number reaches up to the knob's place for it.
    const double share = place / width;
    // With 1 to 4 on a width of 200, place 120 gives 2.4 steps, rounded up to 3, so the number is
    // 3. The 0.001 keeps place 100, exactly 2 steps, from becoming 3 through rounding. Place 0
    // would give 0 and is clamped to 1.
    const auto chosen = minimum + int64_t(std::ceil(share * double(steps()) - 0.001)) - 1;
    current = int(std::clamp<int64_t>(chosen, minimum, maximum));
    moveKnob(place);
    report();
}

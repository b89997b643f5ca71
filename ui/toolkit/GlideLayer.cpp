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
    const auto menu = placeMenu(this, touchPriority - 5);
    knob = placePicture(this, "slider.png", {});

    const engine::Size size{bar->contentSize().width, knob->contentSize().height};
    setContentSize(size);
    bar->setPosition({size.width / 2, size.height / 2});
    const auto button = [&](std::string_view picture, float side, const engine::Callback& onPress) {
        const auto item = placeButton(menu, picture, {}, onPress);
        const float distance = (size.width + knob->contentSize().width + item->contentSize().width) / 2;
        item->setPosition({size.width / 2 + side * distance, size.height / 2});
    };
    button("decrease-button.png", -1, {this, &GlideLayer::onDecrease});
    button("increase-button.png", 1, {this, &GlideLayer::onIncrease});
    setCurrentNum(0);
}

void GlideLayer::setNum(int least, int most) {
    minimum = least;
    maximum = std::max(least, most);
    setCurrentNum(current);
}

void GlideLayer::setCurrentNum(int value) {
    current = std::clamp(value, minimum, maximum);
    const float share = float(int64_t{current} - minimum + 1) / float(steps());
    knob->setPosition({contentSize().width * share, contentSize().height / 2});
}

void GlideLayer::choose(int64_t value) {
    setCurrentNum(int(std::clamp<int64_t>(value, minimum, maximum)));
    report();
}

void GlideLayer::report() {
    if (const auto listener = delegate.lock()) listener->onValueChanged(this, current);
}

bool GlideLayer::touchBegan(engine::Touch& touch) {
    const engine::Point finger = toNodeSpace(touch.location());
    grip = knob->position().x - finger.x;
    const float reach = knob->contentSize().width / 2;
    return engine::Rect{-reach, 0, contentSize().width + 2 * reach, contentSize().height}.contains(finger);
}

void GlideLayer::touchMoved(engine::Touch& touch) {
    const float width = contentSize().width;
    const float place = std::clamp(toNodeSpace(touch.location()).x + grip, 0.0f, width);
    // A trembling finger on the knob changes nothing: each number reaches up to the knob's place for it.
    const double share = place / width;
    const auto chosen = minimum + int64_t(std::ceil(share * double(steps()) - 0.001)) - 1;
    current = int(std::clamp<int64_t>(chosen, minimum, maximum));
    knob->setPosition({place, contentSize().height / 2});
    report();
}

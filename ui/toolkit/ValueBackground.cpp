#include "ui/toolkit/ValueBackground.h"

#include <algorithm>
#include <cmath>

#include "ui/toolkit/Place.h"

engine::Ref<ValueBackground> ValueBackground::valueBarWithWidth(float width) {
    return engine::make<ValueBackground>(width);
}

ValueBackground::ValueBackground(float width) {
    const auto piece = [this](const char* name, float x) {
        const auto picture = placePicture(this, name, {x, 0});
        picture->setAnchor({0, 0});
        return picture;
    };
    const auto left = piece("value-bar-left.png", 0);
    const engine::Size cap = left->contentSizeInPixels();
    // It is the same all along, so one stretched picture does.
    const auto middle = piece("value-bar-middle.png", cap.width);
    const float step = std::max(1.0f, middle->contentSizeInPixels().width);
    const auto right = piece("value-bar-right.png", 0);
    const float ends = cap.width + right->contentSizeInPixels().width;
    const float steps = std::max(1.0f, std::ceil((width - ends) / step));
    middle->setScale(steps, 1);
    right->setPositionInPixels({cap.width + steps * step, 0});
    setContentSize(engine::Size{ends + steps * step, cap.height} / engine::pixelsPerUnit);
}

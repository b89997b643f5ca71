/*
 * Builds a bar from two end caps and a middle piece stretched between them, then sets its own size
 * to match. Measures are in pixels until the last step.
 */
#include "ui/toolkit/ValueBackground.h"

#include <algorithm>

#include "ui/toolkit/Place.h"

engine::Ref<ValueBackground> ValueBackground::valueBarWithWidth(float width) {
    return engine::make<ValueBackground>(width);
}

ValueBackground::ValueBackground(float width) {
    const auto left = placePicture(this, "value-bar-left.png", {0, 0});
    const auto middle = placePicture(this, "value-bar-middle.png", {0, 0});
    const auto right = placePicture(this, "value-bar-right.png", {0, 0});
    // Lower left anchors let the pieces be laid end to end by their widths.
    for (const auto& piece : {left, middle, right}) piece->setAnchor({0, 0});
    const engine::Size cap = left->contentSizeInPixels();
    const float ends = cap.width + right->contentSizeInPixels().width, piece = middle->contentSizeInPixels().width;
    // The middle is the same all along, so that one stretched piece does.
    const float between = std::max(piece, width - ends);
    middle->setPositionInPixels({cap.width, 0});
    // With caps of 10, a middle of 4 and a width of 100, between is 80 and the scale 20. A width
    // of 15 keeps the middle at 4, and the bar becomes 24 wide. An empty middle picture must not
    // be divided by.
    middle->setScale(piece > 0 ? between / piece : 1, 1);
    right->setPositionInPixels({cap.width + between, 0});
    setContentSize(engine::Size{ends + between, cap.height} / engine::pixelsPerUnit);
}

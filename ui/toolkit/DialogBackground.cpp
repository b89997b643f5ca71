#include "ui/toolkit/DialogBackground.h"

#include <cmath>

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

namespace {

// Neighbouring pieces share a row of pixels, so that no gap shows when the frame is scaled.
constexpr float overlap = 1;

} // namespace

engine::Ref<DialogBackground> DialogBackground::dialogWithHeight(float height) {
    return engine::make<DialogBackground>(height);
}

DialogBackground::DialogBackground(float height) {
    const auto piece = [this](const char* name, float y) {
        const auto picture = placePicture(this, name, {0, y});
        picture->setAnchor({0, 0});
        return picture;
    };
    const auto bottom = piece("dialog-bottom.png", 0), top = piece("dialog-top.png", 0);
    const engine::Size ends = bottom->contentSizeInPixels();
    const float topHeight = top->contentSizeInPixels().height - overlap;
    float y = ends.height - overlap, step = 0;
    do {
        step = piece("dialog-middle.png", y)->contentSizeInPixels().height - overlap;
        y += step;
    } while (step > 0 && y + topHeight < height);
    top->setPositionInPixels({0, y});
    // In front of the middle pieces.
    bottom->setZ(0);
    top->setZ(0);

    const engine::Size size{ends.width, y + topHeight}, screen = BWRenderSize();
    setContentSize(size / engine::pixelsPerUnit);
    // At whole pixels, to stay sharp.
    setPositionInPixels(
        {std::floor((screen.width - size.width) / 2), std::floor((screen.height - size.height) / 2)});
}

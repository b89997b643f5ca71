#pragma once

#include <array>

#include "platform/engine/Layer.h"
#include "platform/engine/Sprite.h"

// A framed field of parchment: behind rows, labels and pictures. Highlighted it marks what is chosen.
class FrameBackground : public engine::Layer {
public:
    // The size is in pixels; a frame is never smaller than its four corners.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight);
    // All of it darkened by a colour.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight,
                                                               engine::Color tint);
    FrameBackground(engine::Size size, bool highlight, engine::Color tint);

    void setHighlight(bool on);
    bool isHighlight() const { return highlight; }

private:
    void showLook();
    void arrange(engine::Size size);

    std::array<engine::Ref<engine::Sprite>, 9> pieces;
    bool highlight;
};

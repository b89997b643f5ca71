#pragma once

#include <array>

#include "platform/engine/Layer.h"
#include "platform/engine/Sprite.h"

// A framed field of parchment: behind rows, labels and pictures. Highlighted it marks what is chosen. A dark one
// carries cream letters over anything.
class FrameBackground : public engine::Layer {
public:
    // The size is in pixels; a frame is never smaller than its four corners.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight);
    // All of it darkened by a colour.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight,
                                                               engine::Color tint);
    static engine::Ref<FrameBackground> dark(engine::Size size);

    void setSize(engine::Size size);
    void setHighlight(bool on);
    bool isHighlight() const { return look == Look::Highlight; }
    void setOpacity(uint8_t opacity) override;

private:
    enum class Look : uint8_t { Plain, Highlight, Dark };
    FrameBackground(engine::Size size, Look look, engine::Color tint);
    void showLook();

    std::array<engine::Ref<engine::Sprite>, 9> pieces;
    Look look;
};

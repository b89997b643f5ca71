#pragma once

#include <array>
#include <optional>

#include "platform/engine/Layer.h"
#include "platform/engine/Sprite.h"

// A framed field of parchment: behind rows, labels and pictures. Highlighted it marks what is chosen.
class FrameBackground : public engine::Layer {
public:
    // At least of that size, in pixels; its content size tells what it has become.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight);
    // All of it in one colour.
    static engine::Ref<FrameBackground> frameWithSizeHighlight(engine::Size size, bool highlight, engine::Color tint);
    FrameBackground(engine::Size size, bool highlight, std::optional<engine::Color> tint);

    void setHighlight(bool on);
    bool isHighlight() const { return highlight; }

private:
    void showLook();
    void arrange(engine::Size size);

    std::array<engine::Ref<engine::Sprite>, 8> pieces;
    engine::Ref<engine::Layer> ground;
    const std::optional<engine::Color> tint;
    bool highlight;
};

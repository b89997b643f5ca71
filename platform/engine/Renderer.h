#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

#include "platform/engine/Geometry.h"

namespace engine {

class Texture;

// OpenGL's factors, as numbers, so that screens need no GL header.
struct Blend {
    uint32_t source = 1;           // GL_ONE
    uint32_t destination = 0x0303; // GL_ONE_MINUS_SRC_ALPHA
    bool operator==(const Blend&) const = default;

    static constexpr uint32_t zero = 0, one = 1, sourceAlpha = 0x0302, oneMinusSourceAlpha = 0x0303,
                              destinationAlpha = 0x0304, oneMinusDestinationAlpha = 0x0305,
                              destinationColor = 0x0306, oneMinusDestinationColor = 0x0307;
};

// What a node changes for its whole subtree.
struct SubtreeStyle {
    std::optional<Rect> clip;
    bool clipInParent = false;
    std::optional<bool> alphaTest, depthWrites;
    std::optional<Blend> blend;
};

// What a picture is drawn with.
struct Paint {
    const Texture* texture = nullptr; // none: plain colour
    Color color = white;
    uint8_t opacity = 255;
    std::optional<Blend> blend; // none: what the subtree says
    // The colour is added to the texture's where the texture shows, instead of multiplied with it.
    bool additive = false;
};

// Draws the frame through one batch, which merges neighbouring quads of the same texture and state. Nodes give
// places in their own node units; the renderer knows the node's transform, depth, clip and style.
class Renderer {
public:
    Renderer();
    ~Renderer();

    // --- For the director ---
    void beginFrame(int windowWidth, int windowHeight);
    void endFrame();
    // Drawing calls of the last frame.
    int drawCalls() const;

    // --- For Node::visit ---
    // The node's place below the present one, and back.
    void enter(const Transform& toParent, float depth, const SubtreeStyle* style);
    void leave();

    // --- For Node::draw ---
    // A part of the texture, in its pixels from the top left, on a rectangle of the node.
    void drawPicture(const Paint& paint, const Rect& part, const Rect& area);
    void fill(const Rect& area, Color color, uint8_t opacity = 255);
    // Lines from point to point, with a width in pixels.
    void drawLines(std::span<const Point> points, float width, Color color, uint8_t opacity = 255);
    // Free quads for particles: four corners each, left bottom, right bottom, left top, right top, in the
    // space of the node.
    struct Corner {
        Point place;
        uint8_t red, green, blue, alpha;
    };
    void drawQuads(const Paint& paint, const Rect& part, std::span<const Corner> corners);

private:
    struct Batch;
    std::unique_ptr<Batch> batch;
};

} // namespace engine

/*
 * Builds a frame from nine sprites, in one of three looks. A sprite and its entry in the table of
 * parts share an index, and through it the sprite gets its picture, its corner and the ways it
 * stretches. A change of look swaps the pictures, while a change of size moves and scales the
 * sprites.
 */
#include "ui/toolkit/FrameBackground.h"

#include <algorithm>
#include <string>

using engine::Size;

namespace {

// The frame is cut into nine: the corners keep their size, the rest is stretched between them.
struct Piece {
    const char* name;
    // From 0 to 1 along each axis. It serves as the sprite's anchor and, where the piece isn't
    // stretched, as its place in the whole.
    engine::Point corner;
    // Stretched in width, and in height. Along such an axis the piece begins where the near corner
    // ends.
    bool across = false, upright = false;
};
constexpr Piece parts[] = {
    {"frame-left-down", {0, 0}},         {"frame-right-down", {1, 0}},         {"frame-right-top", {1, 1}},
    {"frame-left-top", {0, 1}},          {"frame-down", {0, 0}, true, false},  {"frame-top", {0, 1}, true, false},
    {"frame-left", {0, 0}, false, true}, {"frame-right", {1, 0}, false, true}, {"frame-middle", {0, 0}, true, true},
};
// Places in the table above, so they must follow its order. These two corners lie opposite each
// other and give the border on all four sides.
constexpr size_t leftDown = 0, rightTop = 2;

} // namespace

engine::Ref<FrameBackground> FrameBackground::frameWithSizeHighlight(Size size, bool highlight) {
    return frameWithSizeHighlight(size, highlight, engine::white);
}

engine::Ref<FrameBackground> FrameBackground::frameWithSizeHighlight(Size size, bool highlight,
                                                                     engine::Color tint) {
    const Look look = highlight ? Look::Highlight : Look::Plain;
    return engine::Ref<FrameBackground>::adopt(new FrameBackground(size, look, tint));
}

engine::Ref<FrameBackground> FrameBackground::dark(Size size) {
    return engine::Ref<FrameBackground>::adopt(new FrameBackground(size, Look::Dark, engine::white));
}

FrameBackground::FrameBackground(Size size, Look look, engine::Color tint) : look(look) {
    for (auto& piece : pieces) {
        piece = engine::make<engine::Sprite>();
        piece->setColor(tint);
        addChild(piece);
    }
    showLook();
    // Comes after showLook(), because it measures the pictures.
    setSize(size);
}

void FrameBackground::setHighlight(bool on) {
    if (on == isHighlight()) return;
    look = on ? Look::Highlight : Look::Plain;
    // The pieces keep their place and scale from the last setSize(), so the pictures of both looks
    // need the same sizes.
    showLook();
}

void FrameBackground::setOpacity(uint8_t opacity) {
    Layer::setOpacity(opacity);
    for (const auto& piece : pieces) piece->setOpacity(opacity);
}

void FrameBackground::showLook() {
    const char* end = look == Look::Highlight ? "-hl.png" : look == Look::Dark ? "-dark.png" : ".png";
    for (size_t i = 0; i < pieces.size(); ++i) pieces[i]->setPicture(std::string(parts[i].name) + end);
}

void FrameBackground::setSize(Size size) {
    const Size near = pieces[leftDown]->contentSizeInPixels(), far = pieces[rightTop]->contentSizeInPixels();
    // What the corners leave free, but never less than nothing. With corners 20 wide, a width of
    // 100 leaves 60; a width of 30 leaves 0, and the whole becomes 40 wide, more than was asked
    // for.
    const Size between{std::max(0.0f, size.width - near.width - far.width),
                       std::max(0.0f, size.height - near.height - far.height)};
    const Size whole{near.width + between.width + far.width, near.height + between.height + far.height};
    for (size_t i = 0; i < pieces.size(); ++i) {
        const Piece& part = parts[i];
        const Size own = pieces[i]->contentSizeInPixels();
        pieces[i]->setAnchor(part.corner);
        // The right side, for example, has the corner {1, 0} and is upright: its right edge lies
        // at the whole width, and its foot on top of the lower corner.
        pieces[i]->setPositionInPixels({part.across ? near.width : part.corner.x * whole.width,
                                        part.upright ? near.height : part.corner.y * whole.height});
        // A piece 8 wide that has to fill 60 is scaled by 7.5. One without a width or height keeps
        // 1, which avoids a division by zero.
        pieces[i]->setScale(part.across && own.width > 0 ? between.width / own.width : 1,
                            part.upright && own.height > 0 ? between.height / own.height : 1);
    }
    setContentSize(whole / engine::pixelsPerUnit);
}

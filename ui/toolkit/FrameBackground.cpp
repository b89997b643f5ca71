#include "ui/toolkit/FrameBackground.h"

#include <algorithm>
#include <cmath>
#include <string>

#include "ui/toolkit/Place.h"

namespace {

constexpr engine::Color plainGround{249, 244, 209}, highlightGround{253, 251, 236};
constexpr float border = 4;
constexpr int groundZ = -10;

// The four corners, then the four sides: plain lines, of which one stretched picture fills the whole length.
struct Piece {
    const char* name;
    engine::Point corner;
    bool across = false, upright = false;
};
constexpr Piece parts[] = {
    {"frame-left-down", {0, 0}},  {"frame-right-down", {1, 0}},  {"frame-right-top", {1, 1}},
    {"frame-left-top", {0, 1}},   {"frame-down", {0, 0}, true},  {"frame-top", {0, 1}, true},
    {"frame-left", {0, 0}, false, true}, {"frame-right", {1, 0}, false, true},
};
constexpr size_t leftDown = 0, leftTop = 3, rightDown = 1, down = 4, left = 6;

// How many pieces it takes to fill what the corners leave.
float piecesFor(float length, float piece) { return piece > 0 ? std::max(0.0f, std::ceil(length / piece)) : 0; }

} // namespace

engine::Ref<FrameBackground> FrameBackground::frameWithSizeHighlight(engine::Size size, bool highlight) {
    return engine::make<FrameBackground>(size, highlight, std::nullopt);
}

engine::Ref<FrameBackground> FrameBackground::frameWithSizeHighlight(engine::Size size, bool highlight,
                                                                     engine::Color tint) {
    return engine::make<FrameBackground>(size, highlight, tint);
}

FrameBackground::FrameBackground(engine::Size size, bool highlight, std::optional<engine::Color> tint)
    : ground(engine::make<engine::ColorLayer>()), tint(tint), highlight(highlight) {
    addChild(ground, groundZ);
    for (auto& piece : pieces) {
        piece = engine::make<engine::Sprite>();
        piece->setColor(tint.value_or(engine::white));
        addChild(piece);
    }
    showLook();
    arrange(size);
}

void FrameBackground::setHighlight(bool on) {
    if (on == highlight) return;
    highlight = on;
    showLook();
}

void FrameBackground::showLook() {
    for (size_t i = 0; i < pieces.size(); ++i)
        pieces[i]->setPicture(std::string(parts[i].name) + (highlight ? "-hl.png" : ".png"));
    ground->setColor(tint.value_or(highlight ? highlightGround : plainGround));
}

void FrameBackground::arrange(engine::Size size) {
    const auto sizeOf = [this](size_t piece) { return pieces[piece]->contentSizeInPixels(); };
    const engine::Size corner = sizeOf(leftDown), edge{sizeOf(down).width, sizeOf(left).height};
    const engine::Size corners{corner.width + sizeOf(rightDown).width, corner.height + sizeOf(leftTop).height};
    const float across = piecesFor(size.width - corners.width, edge.width);
    const float upright = piecesFor(size.height - corners.height, edge.height);
    const engine::Size whole{corners.width + across * edge.width, corners.height + upright * edge.height};

    for (size_t i = 0; i < pieces.size(); ++i) {
        const Piece& part = parts[i];
        pieces[i]->setAnchor(part.corner);
        pieces[i]->setPositionInPixels({part.corner.x * whole.width + (part.across ? corner.width : 0),
                                        part.corner.y * whole.height + (part.upright ? corner.height : 0)});
        pieces[i]->setScale(part.across ? across : 1, part.upright ? upright : 1);
    }
    ground->setPositionInPixels({border, border});
    ground->setContentSize(engine::Size{whole.width - 2 * border, whole.height - 2 * border} / engine::pixelsPerUnit);
    setContentSize(whole / engine::pixelsPerUnit);
}

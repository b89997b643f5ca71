/*
 * Puts the frame together in its constructor: the parchment ground first, then the side pictures
 * from a table, each set by its place and anchor.
 */
#include "ui/toolkit/WindowBackground.h"

#include "ui/toolkit/Place.h"

namespace {

constexpr engine::Color parchment{226, 217, 188};

// Each side hangs on one of its corners.
struct Side {
    const char* picture;
    // The anchor {1, 0} puts a picture's lower right corner on its place.
    engine::Point place, anchor;
};
constexpr Side sides[] = {
    {"view-left.png", {2, 0}, {0, 0}},
    {"view-right.png", {960, 0}, {1, 0}},
    {"view-top.png", {90, 640}, {0, 1}},
    {"view-bottom.png", {90, 0}, {0, 0}},
};

} // namespace

engine::Ref<WindowBackground> WindowBackground::window() { return engine::make<WindowBackground>(); }

WindowBackground::WindowBackground() {
    const auto ground = engine::make<engine::ColorLayer>(parchment, 255, engine::Size{460, 300});
    ground->setPosition({10, 10});
    addChild(ground);
    for (const Side& side : sides) placePicture(this, side.picture, side.place)->setAnchor(side.anchor);
}

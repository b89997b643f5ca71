/*
 * Stacks a fleet's node from the hull upwards: the sprite and its wake stand in the middle of a
 * square touch area, and lines of text and pictures follow above the masts. The constructor sets
 * the height where the first line begins, and the add methods take their strips from nextLine, so
 * the order of the calls is the order from bottom to top.
 */
#include "ui/sea/SeaShip.h"

#include "foundation/Global.h"
#include "platform/engine/Particles.h"
#include "ui/sea/SeaName.h"
#include "ui/sea/SeaPlace.h"
#include "ui/toolkit/Honour.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Stars.h"

namespace {

// From the middle of her hull to her flags.
constexpr float mastHeight = 98;

} // namespace

SeaShip::SeaShip(int32_t imageID, float reach, const engine::Callback& onTap)
    : MenuItem(onTap), sprite(engine::make<ShipSprite>(imageID)) {
    setContentSize(engine::Size{reach, reach} / engine::pixelsPerUnit);
    top = reach / 2 + mastHeight;
    placeNode(this, sprite, {reach / 2, reach / 2});
    if (const auto wake = engine::Particles::create(StringWithFormat("ps-ship-%d.plist", imageID))) {
        wake->setGrouped(true);
        placeNode(this, wake, {reach / 2, reach / 2});
    }
}

void SeaShip::sailTo(engine::Point place, _Direction heading, float mapHeight) {
    placeOnSea(*this, place, mapHeight);
    sprite->setHeading(heading);
}

// With a reach of 100 the first strip begins at 50 + 98 = 148, so a line of 22 has its middle at
// 159 and the next one begins at 170. Callers that have nothing to show must not call this, or a
// gap stays.
engine::Point SeaShip::nextLine(float height) {
    top += height;
    return {contentSizeInPixels().width / 2, top - height / 2};
}

void SeaShip::addStars(int64_t level) {
    if (level > 0) placeNode(this, engine::make<Stars>(int32_t(level), Stars::Places::Earned), nextLine(18));
}

void SeaShip::addHonour(const std::string& title) {
    constexpr float room = 240;
    if (!title.empty()) placeNode(this, engine::make<Honour>(title, inks::cream, room), nextLine(24));
}

void SeaShip::addName(const std::string& name, engine::Color color) {
    placeSeaName(this, name, nextLine(22), color);
}

void SeaShip::addCaptain(const std::string& name, bool vip) {
    const engine::Point line = nextLine(22);
    const float half = placeCaptainName(this, name, line) / 2;
    if (vip) placePicture(this, "vip-ship-title.png", line - engine::Point{half + 24, 0});
}

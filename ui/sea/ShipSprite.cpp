/*
 * Shows the sail animation that belongs to a picture number and remembers the number, so that show
 * does its loading only when the number changes. Both show and setHeading end on frame 0.
 */
#include "ui/sea/ShipSprite.h"

#include "foundation/Global.h"
#include "ui/sea/SeaPlace.h"

namespace {

constexpr const char* sail = "sail";

} // namespace

ShipSprite::ShipSprite(int32_t imageID) {
    setScale(seaScale * g_scale);
    show(imageID);
}

std::string ShipSprite::pictureFile(int32_t imageID) { return StringWithFormat("ship-%d-sail.png", imageID); }

void ShipSprite::show(int32_t imageID) {
    if (imageID == shownID) return;
    shownID = imageID;
    // The old animation is let go before its frames are cleared. For 0 or less it ends there, with
    // no texture.
    setAnimation("");
    animations.clear();
    setTexture(nullptr);
    if (imageID <= 0) return;
    const std::string name = StringWithFormat("ship-%d-sail", imageID);
    engine::SpriteFrames::load(name + ".plist");
    animations.addAnimationFromFile(name + ".amt.plist", sail);
    setAnimation(sail);
    setAppointSpriteFrame(sail, 0);
}

void ShipSprite::setHeading(_Direction heading) {
    if (heading == direction()) return;
    setDirection(heading);
    if (shownID > 0) setAppointSpriteFrame(sail, 0);
}

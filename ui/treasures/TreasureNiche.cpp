/*
 * Draws a treasure as a button with a frame, a picture and a tick, and gives the places for such
 * buttons on the shelves. show() looks the treasure up and keeps its id as the tag, which the
 * press handlers read to learn what was touched. Without a callback of its own a niche explains
 * its treasure.
 */
#include "ui/treasures/TreasureNiche.h"

#include <array>

#include "controller/TreasureCommands.h"
#include "ui/items/GoodsAttributesLayer.h"
#include "ui/toolkit/CurrentLayer.h"

using engine::Point;

namespace {

// In the order of the Light enum, whose values are the indexes here.
constexpr std::array frames{"treasure-icon-frame.png", "treasure-icon-frameGray.png", "treasure-icon-frameAd.png"};
constexpr Point thingPlace{70, 62}, tickPlace{114, 24}, platePlace{70, -11};
constexpr float thingSize = 82, plateWidth = 52;
constexpr uint8_t faint = 110;

} // namespace

TreasureNiche::TreasureNiche(Light light, const engine::Callback& onPress)
    : Button(frames[light], onPress), thing(placePicture(this, "", thingPlace, 1)),
      tick(placePicture(this, "treasure-selected.png", tickPlace, 3)) {
    tick->setVisible(false);
    if (!onPress) setCallback({this, &TreasureNiche::explain});
}

void TreasureNiche::show(uint32_t treasureID) {
    const _GameTreasure treasure = treasureDesk().gameTreasureWithID(treasureID);
    setTag(treasure.id);
    setEnabled(treasure.id != 0);
    if (treasure.id) return showPicture(treasure.icon);
    // Showing a known treasure afterwards doesn't bring the former frame back.
    setPicture(frames[Dark]);
    thing->setPicture("treasure-unknown.png");
}

void TreasureNiche::showPicture(std::string_view picture) {
    thing->setPicture(picture);
    // The width is read from the new picture, so it must be set first. One 164 wide is scaled by
    // 0.5 to fill 82.
    thing->setScale(thingSize / thing->contentSizeInPixels().width);
}

void TreasureNiche::setShort(bool on) { thing->setOpacity(on ? faint : 255); }

void TreasureNiche::setNumber(const std::string& text) {
    // Nothing from an earlier call is removed, so a niche should get its number once.
    placePicture(this, "quantity-bar.png", platePlace, 1);
    placeRichText(this, text, platePlace, plateWidth, fonts::small, inks::cream, Align::Center, 2);
}

void TreasureNiche::explain() {
    GoodsAttributesLayer::ShowTTF(currentLayer(), treasureDesk().gameTreasureWithID(uint32_t(tag())));
}

engine::Ref<TreasureNiche> placeNiche(const engine::Ref<engine::Menu>& menu, Point place,
                                      TreasureNiche::Light light, const engine::Callback& onPress) {
    const auto niche = engine::make<TreasureNiche>(light, onPress);
    niche->setPositionInPixels(place);
    menu->addChild(niche);
    return niche;
}

// --- The shelves ---

Point placeOnShelf(size_t index) { return {250 + 156 * float(index % 4), 304 - 150 * float(index / 4)}; }

void placeShelves(engine::Node* screen) {
    // Each shelf lies 77 below the middle of its row, 227 under 304 and 77 under 154, so these
    // heights and those in placeOnShelf must change together.
    for (const float y : {227, 77}) placePicture(screen, "treasure-shelf.png", {480, y}, -1);
}

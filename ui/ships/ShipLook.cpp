/*
 * Turns a ship's data into what screens display: picture names, value texts, name colours and star
 * markup, all without any state of its own.
 */
#include "ui/ships/ShipLook.h"

#include "controller/ShipCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

std::string signOf(ShipNumber number) {
    // Two lookups: _ShipSpeed is 2, so STRING_2112 is read first, and its text is the key for the
    // second.
    return BWLocalizedStringNeedPrefix(BWLocalizedString(StringWithFormat("STRING_211%d", number)));
}

std::string numberOf(const _GameBoat& ship, ShipNumber number) {
    const _AppendAttrib& has = ship.attributes;
    // One gun gives STRING_2015. Guns leave here, so the 0 below merely keeps the later entry in
    // its place.
    if (number == _ShipGuns) return BWLocalizedString(StringWithFormat("STRING_201%d", ship.guns + 4));
    const int64_t values[] = {has.attack, has.defense, has.speed,  has.range, has.durable,
                              has.burden, has.sailor,  has.supply, 0,         ship.socketNum};
    return StringWithFormat("%d", values[number]);
}

std::string shipPicture(int32_t imageID) { return StringWithFormat("ship-%d.png", imageID); }

engine::Ref<engine::Sprite> placeShip(engine::Node* parent, int32_t imageID, engine::Point place, float scale,
                                      int z) {
    const auto ship = placePicture(parent, shipPicture(imageID), place, z);
    ship->setScale(scale);
    return ship;
}

engine::Color nameColor(int64_t stars, int32_t usual) {
    // Up to three stars keep the usual colour; five and more share the last line.
    if (stars < 4) return BWForegroundColor(usual);
    // Cream stands on wood or on a ribbon, where dark letters can't be read.
    const bool isOnDark = usual == inks::cream;
    if (stars == 4) return isOnDark ? engine::Color{150, 210, 255} : engine::Color{10, 10, 255};
    return isOnDark ? BWForegroundColor(inks::gold) : engine::black;
}

std::string starsText(int64_t stars) {
    std::string text;
    for (int64_t i = 0; i < stars; ++i) text += "<sprite=gui-star.png\nscale=0.5>";
    return text;
}

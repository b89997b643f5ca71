#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Sprite.h"

struct _GameBoat;
struct _GameShip;

// How screens show a ship and her numbers.

// What a ship has, by its place in the rows of her screens.
enum ShipNumber : int32_t {
    _ShipAttack,
    _ShipDefence,
    _ShipSpeed,
    _ShipRange,
    _ShipHull,
    _ShipLoad,
    _ShipSailors,
    _ShipSupply,
    _ShipGuns,
    _ShipPlacesForParts,
    numberOfShipNumbers,
};
// Its sign; and what this ship has of it, in words for her guns.
std::string signOf(ShipNumber number);
std::string numberOf(const _GameBoat& ship, ShipNumber number);

std::string shipPicture(int32_t imageID);
// She stands with her middle there.
engine::Ref<engine::Sprite> placeShip(engine::Node* parent, int32_t imageID, engine::Point place, float scale,
                                      int z = 0);
// Built up to four stars her name is blue, with five it is black.
engine::Color nameColor(int64_t stars, int32_t usual);
// So many stars in a marked-up text.
std::string starsText(int64_t stars);

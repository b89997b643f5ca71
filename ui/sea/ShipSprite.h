#pragma once

#include "ui/toolkit/EntitySprite.h"

// A ship under sail, as she is seen at sea, in battle and on a card. Her middle on the water stands at her point:
//
//     ship->show(controller->gameBoatWithID(typeID).imageID);
//     ship->setHeading(_DirectionLeft);
//     placeOnSea(*ship, place, mapHeight);
class ShipSprite : public EntitySprite {
public:
    explicit ShipSprite(int32_t imageID = 0);
    // By the number of her picture; nothing for 0.
    void show(int32_t imageID);
    // All ships turn in steps of 45 degrees. She looks there at once.
    void setHeading(_Direction heading);
    int32_t imageID() const { return shownID; }
    // To be read ahead.
    static std::string pictureFile(int32_t imageID);

private:
    int32_t shownID = 0;
};

#pragma once

#include <array>

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"

struct _GameBoat;

// What a ship is built of: six materials.
class ShipStuffBar : public engine::Layer {
public:
    // Red where the player's hold has too little, when that is asked.
    explicit ShipStuffBar(bool checksHold);

    void updateShipStuff(const _GameBoat& ship);
    // It has all been used.
    void setNull();

private:
    const bool checksHold;
    std::array<engine::Ref<engine::Label>, 6> values;
};

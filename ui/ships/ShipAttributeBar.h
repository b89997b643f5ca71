#pragma once

#include <array>

#include "platform/engine/Label.h"
#include "platform/engine/Layer.h"
#include "ui/ships/ShipLook.h"

struct _GameBoat;

// A ship's ten numbers, each behind its sign.
class ShipAttributeBar : public engine::Layer {
public:
    // With a background and a title, or on what is there.
    explicit ShipAttributeBar(bool withBackground);

    void updateShipAttribute(const _GameBoat& ship);
    // Green where the other ship has more than nothing, red where less.
    void updateColorWithAttribute(const _GameBoat& change);

private:
    std::array<engine::Ref<engine::Label>, numberOfShipNumbers> values;
};

#pragma once

#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"

struct _GameShip;

// The ship that a window is about: her picture, her name on a ribbon, and her stars.
class LargeShip : public engine::Node {
public:
    // The ribbon hangs there, the ship lies below it.
    LargeShip(engine::Point ribbon, engine::Point ship, engine::Point stars);
    void show(const _GameShip& ship);
    void showNone();

private:
    const engine::Point shipPlace, starPlace;
    engine::Ref<engine::Label> name;
    engine::Ref<engine::Node> picture, stars;
};

#pragma once

#include <cstdint>

#include "platform/engine/Label.h"
#include "ui/sea/ShipBars.h"

struct _GameFightShip;
enum _CampType : int32_t;

// Who a ship in battle is, and what she has left: above her, and for the enemy's ships also in the corner of the
// screen.
class ShipPanel : public engine::Node {
public:
    ShipPanel(_CampType camp, int32_t slot, const _GameFightShip& ship);
    void show(const _GameFightShip& ship);
    // A skill hides her for so many seconds; at 0 it is over. The skill is told once.
    void countDown(int32_t skillID, float seconds);

private:
    const engine::Ref<ShipBars> bars;
    const engine::Ref<engine::Sprite> skill;
    const engine::Ref<engine::BitmapLabel> clock;
};

#pragma once

#include "ui/sea/ShipBars.h"
#include "ui/toolkit/Button.h"

struct _GameFightShip;

// One of the player's ships in the bar below: what she has left, and the way to give her an order. Its tag is her slot.
class ShipCard : public Button {
public:
    ShipCard(int32_t slot, const _GameFightShip& ship, const engine::Callback& onChosen);

    void show(const _GameFightShip& ship, bool leads);
    void mark(bool on) { frame->setVisible(on); }

private:
    const engine::Ref<engine::Sprite> frame;
    const engine::Ref<ShipBars> bars;
    const engine::Ref<engine::Sprite> flag, wreck;
    const engine::Ref<engine::BitmapLabel> number;
};

#pragma once

#include "ui/ships/Offers.h"
#include "ui/ships/ShipStuffBar.h"

// Blueprints: what the ship will be, and what she is built of.
class BuyPaperLayer : public Offers {
public:
    BuyPaperLayer();

private:
    int32_t count() const override;
    void placeOn(engine::Layer* page, int32_t index) const override;
    Offer showOffer(int32_t index) override;
    void ask(int32_t index) override;
    void onConfirmBuy();

    const engine::Ref<ShipStuffBar> materials = engine::make<ShipStuffBar>(false);
};

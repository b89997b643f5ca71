#pragma once

#include "ui/ships/Offers.h"
#include "ui/ships/ShipStuffBar.h"

// Blueprints for gold, with what the ship can do and what she is built of.
class StoreBuyPaperLayer : public Offers {
public:
    StoreBuyPaperLayer();

private:
    int32_t count() const override;
    void placeOn(engine::Layer* page, int32_t index) const override;
    Offer showOffer(int32_t index) override;
    void ask(int32_t index) override;

    const engine::Ref<ShipStuffBar> materials = engine::make<ShipStuffBar>(false);
};

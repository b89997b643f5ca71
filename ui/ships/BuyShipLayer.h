/*
 * Declares the shop for finished ships, which adds to the offers a line counting the ships he
 * owns.
 */
#pragma once

#include "ui/ships/Offers.h"

// The ships that the yard has ready.
class BuyShipLayer : public Offers {
public:
    BuyShipLayer();
    void updateFromBoat() override;

private:
    int32_t count() const override;
    void placeOn(engine::Layer* page, int32_t index) const override;
    Offer showOffer(int32_t index) override;
    void ask(int32_t index) override;
    void onConfirmBuy();

    engine::Ref<engine::Label> fleet;
};

#pragma once

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

struct SaleItem;

// Two things that cost less for a while. Touched, one is bought after a question.
class HotSaleLayer : public Listening<ViewLayer> {
public:
    HotSaleLayer();

    void onEnter() override;
    void onExit() override;
    void eventHotSaleDataLoadFinish() override;

private:
    void LoodSaleGoods();
    void placeOffer(const engine::Ref<engine::Menu>& menu, const SaleItem& offer, float x);
    void onTryBuy(Button* offer);

    engine::Ref<engine::Layer> content;
    Delivery offers;
};

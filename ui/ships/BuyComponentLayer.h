#pragma once

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The parts that the yard sells, four on a page.
class BuyComponentLayer : public Listening<ViewLayer> {
public:
    BuyComponentLayer();
    void updateFromPlayer(const _GamePlayer& player) override;

private:
    engine::Ref<engine::Layer> makePage(int32_t first);
    void placeCard(engine::Layer* page, int32_t index, engine::Point corner);
    void onShowPage(int page);
    void onBuyClick(engine::Object* button);
    void onPageSelect(int index);
    void onConfirmBuy();

    engine::Ref<CoinBar> purse;
    engine::Ref<engine::Label> page;
    engine::Ref<PagedScrollLayer> pager;
    int32_t wanted = 0;
};

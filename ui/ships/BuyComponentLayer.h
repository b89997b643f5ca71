/*
 * Declares the parts shop as a set of offer cards, adding a purse that follows the player's coins.
 */
#pragma once

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/OfferCards.h"

// The parts that the yard sells.
class BuyComponentLayer : public OfferCards {
public:
    BuyComponentLayer();
    void updateFromPlayer(const _GamePlayer& player) override;

private:
    int32_t count() const override;
    Card cardOf(int32_t index) const override;
    void fill(engine::Node* card, int32_t index) const override;
    void ask(int32_t index) override;
    void onConfirmBuy();

    engine::Ref<CoinBar> purse;
    // The card last asked about, read when he confirms.
    int32_t wanted = 0;
};

/*
 * Declares a level that ends by time or loss of crew, with counters that init() resets and load()
 * and deliver() raise.
 */
#pragma once

#include "battle/Challenge.h"

// A shuttle with goods that hunters want, until the summer.
class Challenge_15 : public Challenge {
public:
    Challenge_15();

    void init() override;
    int64_t calculateScore() override;
    bool onReachCity(uint32_t cityID) override;
    void onAddDay() override;
    // One delivered unit is enough to win.
    void onTimeup() override { finish(goodsDelivered > 0); }
    bool onNoSailor() override;
    int32_t totalOfGoodsDelivery() override { return goodsDelivered; }

private:
    void load();
    void deliver();

    int32_t goodsDelivered = 0, deliveries = 0, pickups = 0;
};

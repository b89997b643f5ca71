#pragma once

#include <functional>

#include "ui/toolkit/Waiting.h"

// What a screen shows may have to come from the server first. The player waits for it for half a minute; then he is told
// that nobody answers, and the screen stays without it:
//
//     Delivery offers;
//     ...
//     if (game()->isNeedDownloadShopGoods()) offers.order([] { game()->downloadShopGoods(); });
//     ...
//     void Store::eventRespondShopGoods(const engine::Value&) { if (offers.arrive()) showOffers(); }
class Delivery {
public:
    // Asks for it once, however often it is called meanwhile.
    void order(const std::function<void()>& ask);
    // It is there. False when nobody waited for it any more.
    bool arrive();
    // The screen has left the stage.
    void forget() { waiting.end(); }
    bool isUnderWay() const { return waiting.isOn(); }

private:
    void onSilence();

    Waiting waiting{Waiting::Wheel};
};

#pragma once

#include <cstdint>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"

struct QuotationResult;

// In port, somebody sells news of the markets: something comes into fashion in some port, and the player hears where. A few
// times a day it costs coins, else gold.
class RefreshInforLayer : public Popup {
public:
    // The callback comes when the player is done.
    explicit RefreshInforLayer(const engine::Callback& onEnd);

protected:
    void onClose() override { onEnd(); }

private:
    void updateInfo();
    void updateCoolingTime();
    void onCoinRefreshClick();
    void onGoldRefreshClick();
    void tell(const QuotationResult& news);

    const engine::Callback onEnd;
    engine::Ref<engine::Label> status, left, coins, gold;
    engine::Ref<Button> forCoins;
};

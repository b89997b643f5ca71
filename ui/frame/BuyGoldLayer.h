#pragma once

#include <cstdint>

#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Waiting.h"

// The dialog in which the player buys gold for real money. While the store answers, for a minute at most, nothing else
// can be pressed. Gold that comes later is his all the same.
class BuyGoldLayer : public Listening<ViewLayer> {
public:
    // Whoever opens it also closes it: the callback belongs to its close button.
    explicit BuyGoldLayer(const engine::Callback& onClose);

    // The purchase is over, however it went.
    static void RequestionReturn();

    void onExit() override;
    void update(float seconds) override;
    void updateFromPlayer(const _GamePlayer& player) override;

private:
    void placePack(const engine::Ref<engine::Menu>& menu, int32_t number);
    void onBuyGoldClick(Button* pack);

    const engine::Ref<engine::Texture> pictures;
    const engine::Ref<GoldBar> purse;
    engine::Ref<engine::Label> secondsLeft;
    Waiting purchase{Waiting::Wheel | Waiting::Shade | Waiting::Veil, this, 90};
};

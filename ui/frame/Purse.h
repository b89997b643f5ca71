#pragma once

#include <optional>

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/ReputationBar.h"

// What the player has, along a window's lower edge, beside the way to more gold.
class Purse : public Listening<engine::Layer> {
public:
    // Where each counter and the button stand; a window for gold and reputation shows no coins.
    struct Places {
        std::optional<engine::Point> coins;
        engine::Point gold, reputation, button;
    };
    explicit Purse(const Places& places);

    void updateFromPlayer(const _GamePlayer& player) override;

private:
    void onBuyGoldClick();

    engine::Ref<CoinBar> coins;
    const engine::Ref<GoldBar> gold;
    const engine::Ref<ReputationBar> reputation;
};

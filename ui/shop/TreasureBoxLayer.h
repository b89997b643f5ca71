#pragma once

#include "model/Award.h"
#include "ui/shop/AwardCard.h"
#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"

// The lucky chest in the store: what it may hold, for gold at any time, and once a day for free.
class TreasureBoxLayer : public Listening<ViewLayer> {
public:
    TreasureBoxLayer();

    void onEnter() override;
    void onExit() override;
    void eventTreasureBoxLoadFinish() override;

private:
    void drawItems();
    void placeThing(const engine::Ref<engine::Menu>& menu, const _GameAward& thing, int32_t number);
    void onPropertyClicked(Button* thing);
    void onCoinRepClicked();

    // 0 he can; 1 gold short; 2 the bag is too full.
    static int32_t tryToOpen(int64_t price);
    void onOpenConfrim();
    void onOpenfree();
    int32_t open(bool free);

    const Sheets pictures{"gui-shop"};
    engine::Ref<Button> free;
    const engine::Ref<AwardCard> card = engine::make<AwardCard>();
    Delivery contents;
};

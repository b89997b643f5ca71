#pragma once

#include <vector>

#include "controller/BattleCommands.h"
#include "ui/frame/BuyGoldLayer.h"
#include "ui/toolkit/Button.h"
#include "ui/toolkit/ItemSlot.h"
#include "ui/toolkit/ViewLayer.h"

// What a battle has brought, and cost: the player's ships, his officer, and one after the other what was found. Whoever
// has lost may have his fleet restored for gold.
class BattleEndLayer : public ViewLayer {
public:
    // The player goes on: to sea, or to the port to which he was towed.
    explicit BattleEndLayer(const engine::Callback& onQuit);

private:
    void placeTitle();
    void placeFleet();
    void placeLosses();
    void placeOfficer();
    void tellExtras();

    void showTitleEnd();
    void addReceive();
    void reveal(const NPCDrop& drop);
    void checkOnEffectEnd();

    void offerRevival();
    void onSureReviveClick();
    void openStore();
    void onGoldStoreReturn();

    const engine::Callback onQuit;
    const _BattleResult result;
    const bool hasWon, hasLost;
    engine::Ref<Button> close;
    engine::Ref<BuyGoldLayer> store;
    engine::Ref<engine::BitmapLabel> experience;
    std::vector<engine::Ref<ItemSlot>> trays;
    // How many drops are revealed, and how often the present one has changed its picture.
    size_t revealed = 0;
    int32_t rolls = 0;
};

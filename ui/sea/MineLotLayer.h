#pragma once

#include <cstdint>

#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"
#include "ui/toolkit/Sheets.h"

// The door to the mine islands: what they yield, how many battles the captain may still fight for them today, and the way
// in.
class MineLotLayer : public Popup {
public:
    MineLotLayer();

    void updateMineByID(uint32_t cityID);
    // He may have bought battles.
    void updateFromPlayer(const _GamePlayer&) override { showBattles(); }

protected:
    void onClose() override;

private:
    void showBattles();
    void onBuyClick();
    void onEnterClick();

    const Sheets pictures{"gui-mainelot"};
    uint32_t city = 0;
    engine::Ref<engine::Label> name, battles;
    engine::Ref<RichLabel> description;
    engine::Ref<engine::Node> yield;
    engine::Ref<Button> buy;
    engine::Ref<engine::Label> price;
};

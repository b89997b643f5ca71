#pragma once

#include <cstdint>

#include "ui/toolkit/Popup.h"
#include "ui/treasures/TreasureNiche.h"

// Offers other captains a swap for a treasure that the player lacks. He chooses what he gives in a second dialog.
class FirstSwapTreasureLayer : public Popup {
public:
    explicit FirstSwapTreasureLayer(uint32_t wanted);

    void onHidden() override { removeFromParent(); }

private:
    void onSelectTreasureClick();
    void SetSelectID(int treasureID);
    void onRequestAddNewTreasureSwap();
    bool hasRoomForSwap() const;

    const uint32_t wanted;
    uint32_t given = 0;
    engine::Ref<TreasureNiche> slot;
    engine::Ref<Button> offer;
};

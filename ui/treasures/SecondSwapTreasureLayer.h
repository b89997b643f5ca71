#pragma once

#include <array>
#include <cstdint>

#include "ui/toolkit/Popup.h"
#include "ui/treasures/TreasureNiche.h"

// Which of two treasures the player gives for the one that he wants. He can choose only what he has.
class SecondSwapTreasureLayer : public Popup {
public:
    // The callback gets the treasure's id.
    SecondSwapTreasureLayer(uint32_t wanted, const engine::Callback& onChosen);

    void onHidden() override { removeFromParent(); }

private:
    void onSelected(TreasureNiche* niche);
    void onSetMySwapID();

    const engine::Callback onChosen;
    std::array<engine::Ref<TreasureNiche>, 2> candidates;
    engine::Ref<Button> confirm;
};

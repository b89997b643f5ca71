#pragma once

#include "model/TreasureSwapMgr.h"
#include "ui/treasures/TreasureNiche.h"

// An offer on the swap board: what is given, what is wanted, and whose it is. Another captain's can be taken, the
// player's own taken back.
class SwapBoardCell : public XSTableViewCell {
public:
    static constexpr engine::Size size{543, 206};

    SwapBoardCell();
    // The row of the treasure in the list of all on offer, or -1 for the player's own offers.
    void show(const Treasure_Swap_WaitSwap_tag& offer, int32_t treasureRow);

private:
    void onSwapClicked();
    void onSureCancelSwap();
    bool isOwn() const;

    Treasure_Swap_WaitSwap_tag offer;
    int32_t treasureRow = -1;
    const engine::Ref<engine::Label> owner;
    const engine::Ref<engine::Menu> menu;
    const engine::Ref<Button> button;
    engine::Ref<TreasureNiche> offered, wanted;
};

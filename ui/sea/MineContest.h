#pragma once

#include <cstdint>

#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

// The captain wants a mine island: the server is asked whose it is, then whether he may fight for it.
class MineContest : public Listening<engine::Node> {
public:
    MineContest();

    // He has touched the island of that tag.
    void onMineIconClicked(engine::MenuItem* island);
    // He fights for the one that he has touched, if he may.
    void onOccupyIslandClicked();

    // Why he may not, by the codes of GameController::onOccupyPreDeal.
    void refuse(int32_t code);

    void eventMineOccupyQuaryResult(int32_t island) override;
    void eventMineOccupyChallengeResult(int32_t island) override;
    void eventMineGrabResult(int32_t island) override;

private:
    void ask();
    void onSilence();
    void onOccupyIslandNo();
    void onBuyBattleTimes();
    // Somebody else was faster, or its holder is protected now.
    void onChanged(int32_t island, const char* key);

    int32_t chosen = -1;
    Waiting answer;
};

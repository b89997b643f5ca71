#pragma once

#include <cstdint>

#include "platform/engine/Menu.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

class MineLotInforLayer;

// The captain wants a mine island: the server is asked whose it is, then whether he may fight for it.
class MineContest : public Listening<engine::Node> {
public:
    MineContest();
    ~MineContest() override;

    // He has touched the island of that tag.
    void onMineIconClicked(engine::MenuItem* island);
    // He fights for the one that he has touched, or grabs from it, if he may.
    void onOccupyIslandClicked();
    void onGrabIslandClicked();

    void eventMineOccupyQuaryResult(int32_t island) override;
    void eventMineOccupyChallengeResult(int32_t island) override;
    void eventMineGrabResult(int32_t island) override;

private:
    void ask();
    void onSilence();
    void onOccupyIslandNo();
    void showIsland();
    // Somebody else was faster, or its holder is protected now.
    void onChanged(int32_t island, const char* key);

    int32_t chosen = -1;
    Waiting answer;
    engine::Ref<MineLotInforLayer> card;
};

#pragma once

#include <cstdint>

#include "ui/treasures/TreasurePages.h"

class TreasureNiche;
struct _GameTreasureReward;

// What the captain gets for sets of three treasures. For one that he lacks he may swap another one with other captains.
class TreasureRewardLayer : public TreasurePages {
public:
    TreasureRewardLayer();

    void show() override;
    void UpdateTreasureExchange() override { refresh(); }

private:
    std::vector<engine::Ref<engine::Layer>> makePages() override;
    void placeReward(const engine::Ref<engine::Menu>& menu, const _GameTreasureReward& reward, float y);

    void onShortClick(TreasureNiche* niche);
    void onSuretoSwap();
    void onRightGoodsClick(TreasureNiche* niche);
    void onRewardClicked(Button* button);
    void onSureExchange();

    uint32_t wanted = 0;
    int32_t chosen = -1;
};

#pragma once

#include <string>
#include <vector>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

struct VipLevelData;

// The table of those who buy gold: the player's level, how far the next one is, and what each brings.
class VipView : public Listening<ViewLayer> {
public:
    // The callback belongs to its close button.
    explicit VipView(const engine::Callback& onClose);

    // On his way there.
    static void readPicturesAhead();
    void updateFromPlayer(const _GamePlayer& player) override;

private:
    void placePages();
    static engine::Ref<engine::Layer> makePage(int32_t level);
    void refreshVipLayer();
    void onBuyGoldClick();
    void onGetVipClick();

    engine::Ref<engine::Sprite> star, bar;
    engine::Ref<engine::Label> level, progress, missing;
    engine::Ref<Button> recharge, rise;
};

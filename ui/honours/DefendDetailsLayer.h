#pragma once

#include <array>

#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Sheets.h"
#include "ui/toolkit/Waiting.h"

class HeroLeaderboardLayer;

// The defence of the harbours, where all captains fight one enemy: when it is, what each place earns, a cheer for gold that makes
// the ships stronger, the heroes of the last time, and the way into the fight.
class DefendDetailsLayer : public Listening<ViewLayer> {
public:
    // The callback closes it.
    DefendDetailsLayer(int32_t activity, const engine::Callback& onClose);

    void updateFromPlayer(const _GamePlayer& player) override;
    void eventProtectActivityInfor() override { updateActivity(); }
    void onUpdateWorldBossData() override;

private:
    void placeTexts();
    void placeAwards();
    void placeButtons(const engine::Callback& onClose);
    void updateActivity();

    void onBuyGoldClick();
    void onInspireClick();
    void onSureInspireClick();
    void onHeroLeaderboardClick();
    void onHeroLeaderboardClose();
    void onBeginFightClick();

    const Sheets pictures{"gui-defend"};
    const int32_t activity;
    engine::Ref<GoldBar> gold;
    engine::Ref<engine::Label> title, time, caption, cost;
    engine::Ref<RichLabel> effect, intro;
    std::array<engine::Ref<RichLabel>, 6> awards;
    engine::Ref<engine::Sprite> coin;
    engine::Ref<Button> inspire, fight;
    engine::Ref<HeroLeaderboardLayer> heroes;
    // Fresh news of the boss, before he sails.
    Waiting answer{Waiting::Wheel};
};

#pragma once

#include <array>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Popup.h"

// The pub's lottery: a number from 1 to 32 for a few coins or a little gold. One is drawn every day, and its owners win.
class LotteryView : public Listening<ViewLayer> {
public:
    // Whoever opens it takes it away again.
    explicit LotteryView(const engine::Callback& onClose);

    void updateFromLottery() override;

private:
    enum Payment : int32_t { Gold = 1, Coins };

    void placeBalls();
    void placeNumbers();

    void onLotteryBallClicked(Button* ball);
    void onCoinClicked() { payment = Coins; }
    void onGoldClicked() { payment = Gold; }
    void onSelectPayConfirm();
    void onSelectPayGoldConfirm();
    void onIntroClicked();

    std::array<engine::Ref<Button>, 32> balls;
    engine::Ref<engine::Sprite> ring;
    engine::Ref<engine::Label> last, held;
    // The box that asks for both wants an answer.
    int32_t chosen = 0;
    Payment payment = Coins;
};

// How it is played. It leaves when it is closed.
class LotteryIntro : public Popup {
public:
    LotteryIntro();
    void onHidden() override { removeFromParent(); }
};

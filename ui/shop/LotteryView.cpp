/*
 * Draws 32 numbered balls and sells the player one of them. A press on a ball keeps its number in
 * chosen and opens a box; the box's callbacks set payment, and its confirmation compares the price
 * with the purse before PackSend gets the number. Nothing is marked as bought at that point: the
 * marks and numbers change only in updateFromLottery(), which reads the Lottery singleton.
 */
#include "ui/shop/LotteryView.h"

#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/Lookup.h"
#include "online/Lottery.h"
#include "online/PackSend.h"
#include "ui/frame/GoldStore.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Point;

namespace {

constexpr int lotteryPriority = -188, introZ = 100;
constexpr const char *ball = "lottery-xingyunqiu.png", *chosenBall = "lottery-red.png";

// Eight to a row, rows going down. The division is on whole numbers, before the cast: index 9
// gives column 1 and row 1, so {230, 390}.
Point placeOfBall(size_t index) { return {130 + 100 * float(index % 8), 490 - 100 * float(index / 8)}; }

} // namespace

LotteryView::LotteryView(const engine::Callback& onClose) {
    setTouchPriority(lotteryPriority);
    setTouchEnabled(true);
    hear({ListenerKind::Lottery});

    addChild(WindowBackground::window());
    placePicture(this, "lottery-dikuang.png", {480, 340});
    placePicture(this, "lottery-title-en.png", {480, 572});
    placeBalls();
    placeNumbers();
    const auto menu = placeMenu(this);
    placeButton(menu, "close.png", {905, 570}, onClose);
    placeButton(menu, "lottery-introanniu.png", {811, 85}, {this, &LotteryView::onIntroClicked},
                BWLocalizedString("STRING_0089"));
}

void LotteryView::placeBalls() {
    const auto menu = placeMenu(this);
    for (size_t i = 0; i < balls.size(); ++i) {
        balls[i] = placeButton(menu, ball, placeOfBall(i), {this, &LotteryView::onLotteryBallClicked});
        // The tag is the number itself, from 1 to 32, so it can be compared with boughtNumber and
        // sent as it is.
        balls[i]->setTag(int64_t(i) + 1);
        // The number is a child of the view and not of the ball, so it stays when the ball's
        // picture changes.
        placeText(this, StringWithFormat("%d", i + 1), placeOfBall(i), fonts::large, inks::dark, Align::Center, 0,
                  1);
    }
    ring = placePicture(this, "lottery-selectFrame.png", {}, 1);
}

void LotteryView::placeNumbers() {
    const auto number = [this](const char* caption, Point captionPlace, Point place) {
        placeText(this, BWLocalizedString(caption), captionPlace, fonts::large, inks::bronze, Align::Left, 220);
        placePicture(this, ball, place)->setScale(0.9f);
        return placeText(this, "", place, fonts::normal, inks::dark, Align::Center, 0, 1);
    };
    last = number("STRING_8110", {80, 92}, {270, 92});
    // This caption stands 14 above its number to leave room for the small red line beneath it.
    held = number("STRING_8111", {350, 106}, {660, 92});
    placeText(this, BWLocalizedString("STRING_8112"), {350, 74}, fonts::small, inks::red, Align::Left, 260);
}

void LotteryView::updateFromLottery() {
    const Lottery& lottery = *Lottery::singleton();
    last->setText(StringWithFormat("%d", lottery.lastNumber));
    held->setText(StringWithFormat("%d", lottery.boughtNumber));
    for (const auto& each : balls) each->setPicture(each->tag() == lottery.boughtNumber ? chosenBall : ball);
    // Numbers start at 1 and the array at 0: number 9 is balls[8]. A number that has no ball gives
    // null, and then the ring is hidden.
    const Button* mine = elementAt(balls, lottery.boughtNumber - 1);
    ring->setVisible(mine);
    if (mine) ring->setPosition(mine->position());
}

// --- To buy a number ---

void LotteryView::onLotteryBallClicked(Button* touched) {
    chosen = int32_t(touched->tag());
    MessageBox::showLotteryMsg(StringWithFormat(BWLocalizedString("STRING_8114"), chosen),
                               {this, &LotteryView::onSelectPayConfirm}, nullptr,
                               {this, &LotteryView::onCoinClicked}, {this, &LotteryView::onGoldClicked});
}

void LotteryView::onSelectPayConfirm() {
    const _GamePlayer purse = playerDesk().gamePlayer();
    // Coins are sent at once, while gold asks a second time. Both tests are for less than the
    // price, so a purse with just enough passes.
    if (payment == Coins) {
        if (purse.coins < Lottery::coins) return FloatMessage::showContent(BWLocalizedString("STRING_05002"));
        return PackSend::singleton()->sendNumLuck(Coins, chosen);
    }
    if (purse.gold < Lottery::gold) return GoldStore::offer(BWLocalizedString("STRING_6019"));
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_8107"), chosen, Lottery::gold),
                                  {this, &LotteryView::onSelectPayGoldConfirm});
}

void LotteryView::onSelectPayGoldConfirm() { PackSend::singleton()->sendNumLuck(Gold, chosen); }

// --- The rules ---

void LotteryView::onIntroClicked() {
    // A new one for each press, as it removes itself from the view once hidden.
    const auto intro = engine::make<LotteryIntro>();
    addChild(intro, introZ);
    intro->show();
}

LotteryIntro::LotteryIntro() : Popup("lottery-introbg.png", {722, 582}) {
    placeText(this, BWLocalizedString("STRING_0089"), {480, 560}, fonts::large, inks::umber);
    placeRichText(this, BWLocalizedString("STRING_8113"), {480, 510}, 450, fonts::large, inks::umber, {0.5f, 1});
}

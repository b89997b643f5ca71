/*
 * Shows six packs of gold and waits on the store after one is touched. A touch begins the wait and
 * sends the pack's index with an order text through InAppPurchaseJNI; the static RequestionReturn
 * finds the dialog again through a weak reference and ends the wait. While it runs, update writes
 * the seconds that are left, and leaving the dialog ends it too.
 */
#include "ui/frame/BuyGoldLayer.h"

#include "controller/GameClock.h"
#include "controller/Notify.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// The store knows them by their places in this list.
constexpr struct {
    int32_t gold;
    float price;
} packs[] = {{50, 4.99f}, {110, 9.99f}, {238, 19.99f}, {655, 49.99f}, {1430, 99.99f}, {2280, 149.99f}};

constexpr float patience = 60;
constexpr int overShade = 100;

// Set by the constructor for RequestionReturn, which is static and gets no dialog. Being weak, it
// keeps none alive.
engine::Weak<BuyGoldLayer> open;

// Who buys, and when.
std::string orderText() {
    const std::tm now = BWLocalTime(gameClock().getServerTime());
    return StringWithFormat("%qi_%d%02d%02d%d%02d", playerDesk().getPlayerRoleID(), now.tm_year, now.tm_mon,
                            now.tm_mday, now.tm_hour, now.tm_min);
}

} // namespace

BuyGoldLayer::BuyGoldLayer(const engine::Callback& onClose)
    : pictures(engine::SpriteFrames::load("gui-shop.plist")), purse(engine::make<GoldBar>(GoldBar::Big)) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleNone);
    hear({ListenerKind::Player});

    addChild(WindowBackground::window());
    placePicture(this, "gold-title-bar.png", {46, 530})->setAnchor(Align::LowerLeft);
    placeText(this, BWLocalizedString("STRING_1011"), {126, 558}, fonts::large, inks::dark, Align::Left, 320);
    placeNode(this, purse, {678, 550});
    const auto menu = placeMenu(this);
    placeButton(menu, "close.png", {908, 586}, onClose);
    for (int32_t i = 0; i < int32_t(std::size(packs)); ++i) placePack(menu, i);
    secondsLeft = placeText(this, "", {480, 297}, fonts::large, inks::cream, Align::Center, 0, overShade);
    open = this;
    scheduleUpdate();
}

void BuyGoldLayer::placePack(const engine::Ref<engine::Menu>& menu, int32_t number) {
    // Three to a row: number 4 is in column 1 of row 1 and so stands at {483, 174}.
    const engine::Point place{210 + 273 * float(number % 3), 420 - 246 * float(number / 3)};
    const auto pack = placeButton(menu, "buy-gold-bg.png", place, {this, &BuyGoldLayer::onBuyGoldClick});
    pack->setTag(number);
    placePicture(pack.get(), "gold-icon.png", {52, 190}, 1);
    placeText(pack.get(), FormatNumber(packs[number].gold), {100, 195}, fonts::large, inks::dark, Align::Left, 96,
              1);
    placePicture(pack.get(), StringWithFormat("gold-num-icon-%d.png", number + 1), {105, 120}, 1);
    placeText(pack.get(), StringWithFormat("%.2f", packs[number].price), {105, 32}, fonts::raisedLarge, inks::cream,
              Align::Center, 180, 1);
}

void BuyGoldLayer::updateFromPlayer(const _GamePlayer& player) { purse->updateGolds(player.gold); }

void BuyGoldLayer::onBuyGoldClick(Button* pack) {
    // Begun before the store is called, so that an answer arriving within that call still finds a
    // wait to end.
    purchase.begin(patience);
    InAppPurchaseJNI(int32_t(pack->tag()), orderText());
}

void BuyGoldLayer::update(float) {
    // The cast drops the fraction: 9.7 seconds read 09. Without a wait the text is emptied, not
    // hidden.
    secondsLeft->setText(purchase.isOn() ? StringWithFormat("%02d", int32_t(purchase.secondsLeft())) : "");
}

void BuyGoldLayer::RequestionReturn() {
    // An answer that comes after the dialog is gone finds no one and changes nothing here.
    if (const auto dialog = open.lock()) dialog->purchase.end();
}

void BuyGoldLayer::onExit() {
    purchase.end();
    Listening::onExit();
    // The screens below show what he has now.
    notify(ListenerKind::Player);
}

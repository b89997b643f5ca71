/*
 * Builds a pop-up with a helper's name, description, price and status, and buttons to buy or
 * leave. It neither buys nor closes by itself: each button only calls back, and the opener takes
 * the layer away. buffID tells the opener which helper was meant when onBuy comes.
 */
#include "ui/city/BuffDetailLayer.h"

#include "controller/ShopCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

namespace {
// By what he is paid in: gold, reputation, coins.
constexpr const char* prices[] = {"STRING_05104", "STRING_05105", "STRING_05106"};
}

BuffDetailLayer::BuffDetailLayer(const _GameBuff& buff, const engine::Callback& onBuy,
                                 const engine::Callback& onCancel)
    : buffID(buff.id) {
    setTouchPriority(dialogPriority);
    // Starts hidden; the opener calls show().
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    addChild(DialogBackground::dialogWithHeight(370));
    placeText(this, buff.name, {480, 464}, fonts::large, inks::brown, Align::Center, 380);
    placeRichText(this, buff.description, {480, 406}, 380, fonts::normal, inks::dark, Align::Center);
    // payment picks the text: 1 gives STRING_05105. A value outside 0 to 2 gets no price line,
    // which also keeps the index within the table.
    if (buff.payment >= 0 && buff.payment < 3)
        placeRichText(this, StringWithFormat(BWLocalizedString(prices[buff.payment]), FormatNumber(buff.price)),
                      {480, 344}, 380, fonts::normal, inks::dark, Align::Center);
    placeText(this, BWLocalizedString("STRING_05103"), {480, 304}, fonts::small, inks::umber, Align::Center, 380);
    placeText(this, buff.status, {480, 268}, fonts::small, inks::dark, Align::Center, 380);
    const auto menu = placeMenu(this);
    placeButton(menu, "common-button-bg-2.png", {380, 206}, onBuy, BWLocalizedString("STRING_2001"));
    placeButton(menu, "common-button-bg-2.png", {580, 206}, onCancel, BWLocalizedString("STRING_0003"));
    placeButton(menu, "close.png", {706, 479}, onCancel);
}

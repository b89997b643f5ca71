/*
 * Runs a small trading screen: two stalls of wares, a list, a slider for the amount and a button.
 * Whatever changes the choice ends in showWare, which sets the slider's range and then calls
 * showSum; moving the slider calls showSum alone. A trade goes from onTrade through a question to
 * trade, which lowers the stock and calls showWare again.
 */
#include "tests/gallery/Market.h"

#include "controller/GameListener.h"
#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Ref;

void WareRow::show(const Ware& ware) {
    icon->setPicture(ware.icon);
    // The scale is worked out after setPicture, from the height of the new picture: one 104 high
    // is shown at 0.5, so all icons come out 52 high.
    icon->setScale(52 / icon->contentSizeInPixels().height);
    name->setText(ware.name);
    seller->setText(ware.seller);
    price->setText(FormatNumber(ware.price));
    stock->setText(StringWithFormat("%d left", ware.stock));
}

Market::Market(const std::vector<Ware>& port, const std::vector<Ware>& hold) : stalls{port, hold} {
    setTouchPriority(-148);
    setTargetShowHideStyle(this, _ShowStyleSwingDown, _HideStyleSlideUp);
    hear({ListenerKind::Player});

    addChild(WindowBackground::window());
    placeText(this, "Harbour market", {480, 550}, fonts::large, inks::brown);
    purse = placeNode(this, engine::make<CoinBar>(1, 160), {698, 470});
    list = placeList(this, this, {80, 155, 400, 288});

    placeFrame(this, {510, 150, 380, 298}, true);
    picture = placePicture(this, "", {700, 350});
    name = placeText(this, "", {700, 254}, fonts::normal, inks::dark, Align::Center, 340);
    sum = placeRichText(this, "", {700, 206}, 340, fonts::normal, inks::dark, Align::Center);

    slider = placeSlider(this, this, {280, 102});
    const auto menu = placeMenu(this);
    placeTabs(menu, "common-button-bg-1.png", {140, 486}, {140, 0}, {this, &Market::openStall}, {"Buy", "Sell"});
    button = placeButton(menu, "common-button-bg-2.png", {700, 102}, {this, &Market::onTrade});
    placeButton(menu, "close.png", {908, 586}, {this, &Market::hide});
    // This comes last, since it uses the list, the slider, the button and the labels made above.
    openStall(0);
}

void Market::updateFromPlayer(const _GamePlayer& player) { purse->updateCoins(player.coins, true); }

Ref<XSTableViewCell> Market::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<WareRow>();
    row->show(wares()[index]);
    return row;
}

void Market::openStall(int number) {
    // Must be set before reloadData, because the list reads its rows through wares(), which
    // follows this index.
    open = size_t(number);
    button->setCaption(open == 0 ? "Buy" : "Sell");
    list->reloadData();
    list->select(0);
    showWare();
}

// An empty one, when there is none.
Ware Market::chosen() {
    const auto row = list->selectedRow();
    return row ? wares()[*row] : Ware();
}

void Market::showWare() {
    const Ware ware = chosen();
    picture->setPicture(ware.icon);
    name->setText(ware.name);
    // The slider starts at half the stock, rounded up: for 9 left it runs from 1 to 9 and stands
    // at 5. With nothing left the range is 0 to 0 and the button is disabled.
    slider->setNum(std::min(1, ware.stock), ware.stock);
    slider->setCurrentNum((ware.stock + 1) / 2);
    button->setEnabled(ware.stock > 0);
    showSum();
}

void Market::showSum() {
    // The product is taken in 64 bits, as a large count times a large price could overflow an int.
    // For 126 at 84 it is 10584.
    const int count = slider->getCurrentNum();
    sum->setText(StringWithFormat("%d for <sprite=coin-icon-small.png>%s", count,
                                  FormatNumber(int64_t{count} * chosen().price)));
}

void Market::onTrade() {
    MessageBox::showConfirmCancel(name->text() + ": " + sum->text() + "?", {this, &Market::trade});
}

void Market::trade() {
    // Row and amount are read only now, when the player has confirmed. The slider's range ends at
    // the stock, which therefore doesn't fall below 0.
    if (const auto row = list->selectedRow()) wares()[*row].stock -= slider->getCurrentNum();
    list->refresh();
    showWare();
}

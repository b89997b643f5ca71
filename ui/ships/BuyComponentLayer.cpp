#include "ui/ships/BuyComponentLayer.h"

#include "controller/GameController.h"
#include "controller/PartCommands.h"
#include "foundation/Global.h"
#include "script/ScriptMgr.h"
#include "ui/ships/PartNumbers.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/TRMessageBox.h"

namespace {

constexpr int32_t cardsOnPage = 4;
constexpr engine::Size window{800, 440};
constexpr engine::Color yellow{255, 255, 0};

GameController* game() { return GameController::singleton(); }

} // namespace

BuyComponentLayer::BuyComponentLayer() {
    setVisible(false);
    hear({ListenerKind::Player});
    purse = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {706, 46});
    page = placeText(this, "", {480, 62}, 1, 2);
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < game()->numOfPartOnSale(); i += cardsOnPage) pages.push_back(makePage(i));
    if (pages.empty()) return;
    pager = placePager(this, pages, {80, 84, window.width, window.height}, game()->numOfPartOnSale(), 20);
    pager->setPageShownCallback({this, &BuyComponentLayer::onShowPage});
    pager->setItemDoubleTapCallback({this, &BuyComponentLayer::onPageSelect});
    pager->addArrowTo(false, this, 50, {72, 310});
    pager->addArrowTo(true, this, 50, {888, 310});
    onShowPage(1);
}

engine::Ref<engine::Layer> BuyComponentLayer::makePage(int32_t first) {
    const auto layer = engine::make<engine::Layer>();
    layer->setContentSize(engine::Size{window.width / 2, window.height / 2} / engine::pixelsPerUnit);
    const int32_t last = std::min(first + cardsOnPage, game()->numOfPartOnSale());
    for (int32_t i = first; i < last; ++i) {
        const int32_t slot = i - first;
        placeCard(layer.get(), i, {slot % 2 == 0 ? 40.f : 420.f, slot < 2 ? 236.f : 24.f});
    }
    return layer;
}

void BuyComponentLayer::placeCard(engine::Layer* on, int32_t index, engine::Point corner) {
    const _GamePart part = game()->gamePartOnSaleAtIndex(index);
    const auto card = placeNode(on, engine::make<engine::Node>(), corner);
    placePicture(card.get(), "ItemBackground.png", {170, 92});
    placePicture(card.get(), StringWithFormat("component-icon-%u.png", part.id), {78, 120}, 1);
    placePicture(card.get(), "coin-icon-small.png", {28, 44}, 1);
    placeText(card.get(), FormatNumber(part.price), {48, 44}, 0, 0, Align::Left, 90, 1);
    placeText(card.get(), part.name, {145, 160}, 1, 10, Align::Left, 184, 1);
    placeText(card.get(),
              BWLocalizedString("STRING_2019") + StringWithFormat(" %d/%d", part.curDurable, part.maxDurable),
              {145, 134}, 0, 10, Align::Left, 184, 1)
        ->setColor(yellow);
    // In two columns on the parchment.
    const std::vector<PartNumber> adds = partNumbers(part.append);
    for (size_t i = 0; i < adds.size(); ++i) {
        const engine::Point place{156 + 90 * float(i / 4), 108 - 16 * float(i % 4)};
        const auto line = placeText(card.get(), adds[i].name + StringWithFormat(" %+d", adds[i].value), place, 0,
                                    partColor(adds[i].value), Align::Left, 104, 1);
        line->setScale(0.8f * line->scaleX());
    }
    const auto menu = placeMenu(card.get(), engine::Menu::defaultPriority, 2);
    const auto buy = placeButton(menu, "common-button-bg-1.png", {262, 24}, {this, &BuyComponentLayer::onBuyClick},
                                 BWLocalizedString("STRING_2001"));
    buy->setScale(0.7f);
    buy->setTag(index);
}

void BuyComponentLayer::updateFromPlayer(const _GamePlayer& player) { purse->updateCoins(player.coins, true); }

void BuyComponentLayer::onShowPage(int number) {
    page->setText(StringWithFormat("%d/%d", number, pager->getPageCount()));
}

void BuyComponentLayer::onBuyClick(engine::Object* pressed) {
    if (const auto* button = dynamic_cast<const Button*>(pressed)) onPageSelect(int(button->tag()));
}

void BuyComponentLayer::onPageSelect(int index) {
    if (index >= game()->numOfPartOnSale()) return;
    wanted = index;
    const _GamePart part = game()->gamePartOnSaleAtIndex(index);
    MessageBox::showConfirmCancel(
        StringWithFormat(BWLocalizedString("STRING_2307"), part.name, FormatNumber(part.price)),
        {this, &BuyComponentLayer::onConfirmBuy});
}

void BuyComponentLayer::onConfirmBuy() {
    switch (game()->buyPartAtIndex(wanted)) {
    case 0: return ScriptMgr::singleton()->onBuyPart();
    case -1: return (void)MessageBox::showOK(BWLocalizedString("STRING_2308"));
    case -2:
        return (void)TRMessageBox::showOK(StringWithFormat(BWLocalizedString("STRING_2322"), game()->maxOfParts()));
    default: return;
    }
}

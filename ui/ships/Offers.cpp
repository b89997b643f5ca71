/*
 * Keeps the frame of a tab that sells ships page by page, while the derived class says how many
 * there are, draws them and asks before the sale. Opening the tab, turning a page and news of the
 * player all lead to showPage, which fills in the offer of the current page. The button and a
 * double tap both end in ask.
 */
#include "ui/ships/Offers.h"

#include "controller/PlayerCommands.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"

Offers::Offers(int64_t _GamePlayer::*money) : attributes(engine::make<ShipAttributeBar>(true)), money(money) {
    setVisible(false);
    hear({ListenerKind::Player});
    placeNode(this, attributes, {520, 190});
    // The member pointer tells the two shops apart: when coins are paid, the tab gets a purse of
    // its own and the page number stands at x 480 instead of 292.
    const bool inYard = money == &_GamePlayer::coins;
    if (inYard) purse = placeNode(this, engine::make<CoinBar>(CoinBar::Big), {706, 56});
    buy = placeButton(placeMenu(this, engine::Menu::defaultPriority, 30), "common-button-bg-2.png", {690, 138},
                      {this, &Offers::onBuyClick}, BWLocalizedString("STRING_2001"));
    page = placeText(this, "", {inYard ? 480.f : 292.f, 62}, fonts::normal, inks::brown);
}

// Calls count and placeOn, which are pure virtual here, so it must run from the derived
// constructor and not from this one. With nothing to sell no pager is made, chosen gives -1, and
// showPage and onBuyClick do nothing.
void Offers::placePages(const engine::Rect& window, engine::Point left, engine::Point right) {
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < count(); ++i) {
        pages.push_back(engine::make<engine::Layer>());
        placeOn(pages.back().get(), i);
    }
    buy->setEnabled(!pages.empty());
    if (pages.empty()) return;
    pager = placePager(this, pages, window, 0, 20);
    pager->setPageShownCallback({this, &Offers::showPage});
    pager->setDoubleTapCallback({this, &Offers::onBuyClick});
    pager->addArrowTo(false, this, 50, left);
    pager->addArrowTo(true, this, 50, right);
}

void Offers::show() {
    ViewLayer::show();
    showPage();
}

void Offers::updateFromPlayer(const _GamePlayer& player) {
    if (purse) purse->updateCoins(player.coins, true);
    showPage();
}

void Offers::showPage() {
    if (chosen() < 0) return;
    const Offer offer = showOffer(chosen());
    // This class does not make name and price; the derived one must have placed them before a page
    // is shown.
    name->setText(offer.name);
    price->updateValue(offer.price, false);
    price->setLabelColor(playerDesk().gamePlayer().*money < offer.price ? signals::red
                                                                        : BWForegroundColor(inks::leather));
    page->setText(StringWithFormat("%d/%d", pager->getCurrentPage(), pager->getPageCount()));
}

void Offers::onBuyClick() {
    if (chosen() >= 0) ask(chosen());
}

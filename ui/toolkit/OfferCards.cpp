/*
 * Lays out offers as cards, four to a page, and hands the pages to a pager. The derived class
 * supplies the count, the cards and the question, so placeCards() has to wait until these can
 * answer. The buy button and a double tap both end in ask() with the offer's index.
 */
#include "ui/toolkit/OfferCards.h"

#include "foundation/Global.h"

namespace {

constexpr int32_t cardsOnPage = 4;
constexpr engine::Size window{800, 440};

} // namespace

OfferCards::OfferCards(std::string_view money, engine::Point pageNumber) : money(money) {
    setVisible(false);
    page = placeText(this, "", pageNumber, fonts::normal, inks::brown);
}

void OfferCards::placeCards() {
    std::vector<engine::Ref<engine::Layer>> pages;
    for (int32_t i = 0; i < count(); ++i) {
        if (i % cardsOnPage == 0) {
            pages.push_back(engine::make<engine::Layer>());
            // The pager reads the size of one item from this, not of the page: half by half makes
            // its grid 2 by 2, like the cards' slots.
            pages.back()->setContentSize(engine::Size{window.width / 2, window.height / 2} / engine::pixelsPerUnit);
        }
        placeCard(pages.back().get(), i);
    }
    if (pages.empty()) return;
    pager = placePager(this, pages, {80, 84, window.width, window.height}, count(), 20);
    pager->setPageShownCallback({this, &OfferCards::onShowPage});
    pager->setItemDoubleTapCallback({this, &OfferCards::onPageSelect});
    pager->addArrowTo(false, this, 50, {72, 310});
    pager->addArrowTo(true, this, 50, {888, 310});
    // The pager's constructor reports no page, so the first number is written here.
    onShowPage(1);
}

void OfferCards::placeCard(engine::Layer* on, int32_t index) {
    // Slots 0 and 1 stand above, 2 and 3 below: index 6 is slot 2, at {40, 24} on the second page.
    const int32_t slot = index % cardsOnPage;
    const auto card =
        placeNode(on, engine::make<engine::Node>(), {slot % 2 == 0 ? 40.f : 420.f, slot < 2 ? 236.f : 24.f});
    const Card offer = cardOf(index);
    placePicture(card.get(), "ItemBackground.png", {170, 92});
    placePicture(card.get(), offer.icon, {78, 120}, 1);
    placePicture(card.get(), money, {28, 44}, 1);
    placeText(card.get(), FormatNumber(offer.price), {48, 44}, fonts::small, inks::cream, Align::Left, 90, 1);
    placeText(card.get(), offer.name, {145, 160}, fonts::normal, inks::yellow, Align::Left, 184, 1);
    fill(card.get(), index);
    const auto menu = placeMenu(card.get(), engine::Menu::defaultPriority, 2);
    const auto buy = placeButton(menu, "common-button-bg-1.png", {262, 24}, {this, &OfferCards::onBuyClick},
                                 BWLocalizedString("STRING_2001"));
    buy->setScale(0.7f);
    buy->setTag(index);
}

void OfferCards::onShowPage(int number) { page->setText(StringWithFormat("%d/%d", number, pager->getPageCount())); }

void OfferCards::onPageSelect(int index) {
    // The pager keeps the count it was made with, so the index is checked against the present one.
    if (index < count()) ask(index);
}

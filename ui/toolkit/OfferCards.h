#pragma once

#include <string>

#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// A tab of a store that shows four cards on a page: each has a picture, a name, a price, and a button that buys it after a
// question; two quick taps on the card do the same. What is sold, and what else stands on a card, is up to the class.
class OfferCards : public Listening<ViewLayer> {
protected:
    struct Card {
        std::string icon, name;
        int64_t price = 0;
    };
    // What is paid with, and where the page's number stands.
    OfferCards(std::string_view money, engine::Point pageNumber);
    // Call it once there is something to sell.
    void placeCards();
    virtual int32_t count() const = 0;
    virtual Card cardOf(int32_t index) const = 0;
    // The parchment begins at (145, 20) and is 184 wide.
    virtual void fill(engine::Node* card, int32_t index) const = 0;
    virtual void ask(int32_t index) = 0;

private:
    void placeCard(engine::Layer* page, int32_t index);
    void onShowPage(int number);
    void onBuyClick(Button* button) { ask(int32_t(button->tag())); }
    void onPageSelect(int index);

    const std::string money;
    engine::Ref<engine::Label> page;
    engine::Ref<PagedScrollLayer> pager;
};

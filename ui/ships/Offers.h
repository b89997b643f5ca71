#pragma once

#include "ui/ships/ShipAttributeBar.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// A tab of the yard's store that shows one thing on a page: its name, its price, what it can do, and the button that buys
// it after a question. What is sold is up to the class.
class Offers : public Listening<ViewLayer> {
public:
    Offers();

    void show() override;
    void updateFromPlayer(const _GamePlayer& player) override;

protected:
    struct Offer {
        std::string name;
        int64_t price = 0;
    };
    // Call it once, at the end of the constructor.
    void placePages(const engine::Rect& window, engine::Point left, engine::Point right);
    virtual int32_t count() const = 0;
    virtual void placeOn(engine::Layer* page, int32_t index) const = 0;
    // Shows the rest of it.
    virtual Offer showOffer(int32_t index) = 0;
    virtual void ask(int32_t index) = 0;

    int32_t chosen() const { return pager ? pager->getCurrentPage() - 1 : -1; }
    void showPage();

    engine::Ref<engine::Label> name;
    engine::Ref<CoinBar> price, purse;
    const engine::Ref<ShipAttributeBar> attributes;

private:
    void onBuyClick();

    engine::Ref<engine::Label> page;
    engine::Ref<Button> buy;
    engine::Ref<PagedScrollLayer> pager;
};

#pragma once

#include "controller/PlayerCommands.h"
#include "ui/ships/ShipAttributeBar.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// A tab of a store that shows one ship on a page: her name, her price, what she can do, and the button that buys her after
// a question. What is sold is up to the class.
class Offers : public Listening<ViewLayer> {
public:
    // The yard is paid in coins and shows them; in the store for gold the window does.
    explicit Offers(int64_t _GamePlayer::*money = &_GamePlayer::coins);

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
    engine::Ref<ValueBar> price;
    const engine::Ref<ShipAttributeBar> attributes;

private:
    void onBuyClick();

    int64_t _GamePlayer::*const money;
    engine::Ref<CoinBar> purse;
    engine::Ref<engine::Label> page;
    engine::Ref<Button> buy;
    engine::Ref<PagedScrollLayer> pager;
};

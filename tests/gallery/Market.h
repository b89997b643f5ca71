/*
 * Declares a ware, the row that shows it in a list, and a trading screen built from such rows. The
 * screen is its own data source and delegate for the list and the slider, so their calls come
 * straight back to it. The wares lie in two stalls, and the index of the open one decides what the
 * list, the labels and a trade refer to.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ViewLayer.h"

// What captains sell in a port.
struct Ware {
    std::string icon, name, seller;
    int stock = 0, price = 0;
};

// The parts are placed once, as the row is constructed, and show() only changes what they display.
// Name and seller run from 74 to 284; price and stock end at 384 and are 90 wide, so they start at
// 294 at the earliest and the columns don't meet.
class WareRow : public XSTableViewCell {
public:
    void show(const Ware& ware);

private:
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {38, 36});
    const engine::Ref<engine::Label> name =
        placeText(this, "", {74, 48}, fonts::normal, inks::dark, Align::Left, 210);
    const engine::Ref<engine::Label> seller = placeWords(this, "", {74, 21}, 210, sizes::tiny);
    const engine::Ref<engine::Label> price =
        placeText(this, "", {384, 48}, fonts::normal, inks::dark, Align::Right, 90);
    const engine::Ref<engine::Label> stock =
        placeText(this, "", {384, 21}, fonts::small, inks::leather, Align::Right, 90);
};

// A whole small screen, the one of docs/screens.md: the player chooses a ware and how much of it, and is asked before
// he buys or sells.
class Market : public Listening<ViewLayer>,
               public XSTableViewDataSource,
               public XSTableViewDelegate,
               public GlideDelegate {
public:
    Market(const std::vector<Ware>& port, const std::vector<Ware>& hold);

    void updateFromPlayer(const _GamePlayer& player) override;
    // The places in WareRow are meant for a cell of this size, 400 by 72.
    engine::Size cellSizeForTable(XSTableView*) override { return {400, 72}; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(wares().size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView*, XSTableViewCell*) override { showWare(); }
    void onValueChanged(GlideLayer*, int) override { showSum(); }

private:
    void openStall(int number);
    void showWare();
    void showSum();
    void onTrade();
    void trade();
    // Gives the stall itself and not a copy, so that trade() can lower a stock in place.
    std::vector<Ware>& wares() { return stalls[open]; }
    Ware chosen();

    // Where he buys, and where he sells.
    std::array<std::vector<Ware>, 2> stalls;
    // An index into the stalls, so 0 or 1; openStall takes it from the number of the tab.
    size_t open = 0;
    engine::Ref<XSTableView> list;
    engine::Ref<GlideLayer> slider;
    engine::Ref<CoinBar> purse;
    engine::Ref<engine::Sprite> picture;
    engine::Ref<engine::Label> name, sum;
    engine::Ref<Button> button;
};

#pragma once

#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/HowMany.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

struct _GameHoldGoods;
struct _GameMarketGoods;

// A ware in one of the two lists.
class TradeRow : public XSTableViewCell {
public:
    TradeRow();
    void show(const _GameMarketGoods& ware);
    void show(const _GameHoldGoods& ware);

private:
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Label> name, extra, kind, trend, word, profit, price, count;
    engine::Ref<engine::Sprite> profitCoin;
};

// The trade book of a market: what it sells, and what lies in the player's hold. He touches a ware to choose it, and
// once more to trade.
class TradelistLayer : public Listening<ViewLayer>, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    TradelistLayer();

    bool setHighlight(std::string_view key);
    void onShown() override;

    void updateFromMarketGoods() override { market->refresh(); }
    void updateExistMarketGoods() override { market->refresh(); }
    void updateFromHoldGoods() override;
    void updateFromPlayer(const _GamePlayer& player) override;

    engine::Size cellSizeForTable(XSTableView*) override { return {350, 126}; }
    uint32_t numberOfCellsInTableView(XSTableView* table) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouchedAgain(XSTableView* table, XSTableViewCell* cell) override;

private:
    // A dialog in which he trades one ware.
    struct Deal {
        engine::Ref<HowMany> dialog;
        engine::Ref<engine::Sprite> picture;
        engine::Ref<engine::Label> name, price, profit, quantity, total;
    };
    Deal placeDeal(const char* caption, void (TradelistLayer::*onConfirm)(), void (TradelistLayer::*follow)());
    void showWare(const Deal& deal, const struct _GameGoods& ware) const;
    void askToBuy(int32_t row);
    void askToSell(int32_t row);
    void followBuying();
    void followSelling();
    void buy();
    void sell();
    void onClose();

    engine::Ref<XSTableView> market, hold;
    engine::Ref<engine::Label> load, hint;
    engine::Ref<CoinBar> purse;
    engine::Ref<Button> close;
    Deal buying, selling;
    // The place of the ware in its list.
    int32_t traded = 0;
};

#pragma once

#include "ui/toolkit/Delivery.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Place.h"

// The treasures that other captains offer.
class TreasureSource : public XSTableViewDataSource {
public:
    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
};

// The offers of one of them, or the player's own.
class SwapBoardDataSource : public XSTableViewDataSource {
public:
    static constexpr int32_t own = -1;
    int32_t row = own;

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
};

// The swap board: at the left the treasures on offer, at the right who wants what for the chosen one. Until one is
// chosen, and when it is touched again, the player's own offers are there.
class TreasureExchangeLayer : public Listening<ViewLayer>, public XSTableViewDelegate {
public:
    TreasureExchangeLayer();

    void show() override;
    void onHidden() override { letters.forget(); }
    void dealwithTreasureLeftList() override;
    void dealwithSwapTreasureList() override { onOffers(); }
    void dealwithMyTreasureSwapList() override { onOffers(); }
    void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override;
    void tableCellTouchedAgain(XSTableView* table, XSTableViewCell* cell) override;

private:
    void choose(int32_t row);
    void askForOffers();
    bool areForAnother() const;
    void onOffers();
    void showOffers();

    TreasureSource treasures;
    SwapBoardDataSource offers;
    engine::Ref<XSTableView> left, right;
    engine::Ref<engine::Label> hint;
    Delivery letters;
};

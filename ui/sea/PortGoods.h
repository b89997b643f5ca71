#pragma once

#include <cstdint>
#include <vector>

#include "controller/CityCommands.h"
#include "ui/toolkit/XSTableView.h"

// The two lists on the card of a port.

// What its market sells, and how dear it is there.
class MarketGoodsList : public XSTableViewDataSource {
public:
    static constexpr engine::Size rowSize{272, 116};
    void setCityId(uint32_t id) { city = id; }

    engine::Size cellSizeForTable(XSTableView*) override { return rowSize; }
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    uint32_t city = 0;
};

// What is in fashion there, for how many days, and which ports sell it.
class HotGoodsList : public XSTableViewDataSource {
public:
    static constexpr float width = 140;
    void setCityId(uint32_t id);
    bool isEmpty() const { return goods.empty(); }

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(goods.size()); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;

private:
    std::vector<_GameCity::HotGoods> goods;
    // Of the goods that the most ports sell.
    int32_t sellers = 0;
};

#pragma once

#include "ui/toolkit/Place.h"

// The three sail funds: gold that goes to sea and comes back with more. A captain buys one, once.
class SailFundLayer : public ViewLayer, public XSTableViewDataSource {
public:
    SailFundLayer();

    engine::Size cellSizeForTable(XSTableView* table) override;
    uint32_t numberOfCellsInTableView(XSTableView* table) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
};

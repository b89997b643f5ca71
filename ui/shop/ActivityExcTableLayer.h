/*
 * Declares a layer that is source and delegate of its own table, so the table turns to it for rows
 * as well as for touches.
 */
#pragma once

#include "ui/shop/AwardCard.h"
#include "ui/toolkit/Place.h"

// Things for things. A touch on a row explains what it brings.
class ActivityExcTableLayer : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    ActivityExcTableLayer();

    engine::Size cellSizeForTable(XSTableView* table) override;
    uint32_t numberOfCellsInTableView(XSTableView* table) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* row) override;
    // The same row can be explained again after the card was closed.
    void tableCellTouchedAgain(XSTableView* table, XSTableViewCell* row) override { tableCellTouched(table, row); }

private:
    // One card serves all rows and is filled anew at each touch.
    const engine::Ref<AwardCard> card = engine::make<AwardCard>();
};

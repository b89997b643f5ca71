#pragma once

#include <functional>

#include "ui/toolkit/Place.h"

// A list that opens at its button: he takes a row, or touches beside it, and it closes.
//
//     open(engine::make<DropList>(DropList::Look{...}, 5, makeRow, engine::Callback{this, &Book::onCategory}));
class DropList : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // All in layout points.
    struct Look {
        // Under the list; an empty name shows none.
        const char* panel;
        engine::Point middle;
        engine::Rect box;
        engine::Size row;
    };
    // What a row shows, around its middle.
    using MakeRow = std::function<engine::Ref<engine::Node>(uint32_t row)>;
    // The callback gets the row.
    DropList(const Look& look, int32_t rows, MakeRow makeRow, const engine::Callback& onChoice);

    bool touchBegan(engine::Touch& touch) override;

    engine::Size cellSizeForTable(XSTableView*) override { return look.row; }
    uint32_t numberOfCellsInTableView(XSTableView*) override { return uint32_t(rows); }
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override;

private:
    const Look look;
    const int32_t rows;
    const MakeRow makeRow;
    const engine::Callback onChoice;
    engine::Ref<engine::Sprite> panel;
};

#pragma once

#include <cstdint>

#include "ui/toolkit/Place.h"

// The list of the seas that opens over the chart. Those that he may not look at yet are locked; the one where he is has a
// sail.
class SeaList : public ViewLayer, public XSTableViewDataSource, public XSTableViewDelegate {
public:
    // The callback gets the sea's row.
    explicit SeaList(const engine::Callback& onChoice);

    // Beside it, the chart can be seen and its buttons pressed.
    bool touchBegan(engine::Touch& touch) override;

    engine::Size cellSizeForTable(XSTableView*) override;
    uint32_t numberOfCellsInTableView(XSTableView*) override;
    engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) override;
    void tableCellTouched(XSTableView* table, XSTableViewCell* cell) override;
    void tableCellTouchedAgain(XSTableView* table, XSTableViewCell* cell) override {
        tableCellTouched(table, cell);
    }

private:
    const engine::Callback onChoice;
    int32_t row;
    engine::Ref<XSTableView> list;
};

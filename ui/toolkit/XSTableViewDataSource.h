#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"
#include "platform/engine/Object.h"

class XSTableView;
class XSTableViewCell;

// What a table shows.
class XSTableViewDataSource {
public:
    virtual ~XSTableViewDataSource() = default;
    // Of every cell, in layout points.
    virtual engine::Size cellSizeForTable(XSTableView* table) = 0;
    virtual uint32_t numberOfCellsInTableView(XSTableView* table) = 0;
    // Takes a cell with table->takeCell<MyCell>() and fills it with the row's data.
    virtual engine::Ref<XSTableViewCell> tableCellAtIndex(XSTableView* table, uint32_t index) = 0;
};

#pragma once

#include <deque>
#include <map>

#include "ui/toolkit/XSScrollView.h"
#include "ui/toolkit/XSTableViewCell.h"
#include "ui/toolkit/XSTableViewDataSource.h"
#include "ui/toolkit/XSTableViewDelegate.h"

class FrameBackground;

enum XSTableViewVerticalFillOrder : int32_t {
    XSTableViewFillTopDown,
    XSTableViewFillBottomUp,
};

// A list of any length: only the rows in sight exist. A tap selects a row and frames it.
//
//     list = XSTableView::viewWithDataSourceSize(&goods, {190, 240});
//     list->setPositionInPixels({60, 80});
//     list->setTableDelegate(this);
//     list->setTouchPriority(-158); // below the screen's
//     addChild(list);
//     addManagedLayerWithTouchEnabled(list, true);
//     list->reloadData();
class XSTableView : public XSScrollView {
public:
    static engine::Ref<XSTableView> viewWithDataSourceSize(XSTableViewDataSource* source, engine::Size viewSize);
    XSTableView(XSTableViewDataSource* source, engine::Size viewSize);

    void setTableDelegate(XSTableViewDelegate* delegate);
    // Whether a tapped row gets a frame. It is selected in any case.
    void setCellHighlight(bool on) { cellHighlight = on; }
    XSTableViewVerticalFillOrder getVerticalFillOrder() const { return fillOrder; }
    void setVerticalFillOrder(XSTableViewVerticalFillOrder order);

    // Asks for all rows anew, selects none and goes back to the first.
    void reloadData();
    // Asks for this row anew, when it is in sight; the others stay as they are.
    void updateCellAtIndex(uint32_t index);
    // None when the row is out of sight.
    XSTableViewCell* cellAtIndex(uint32_t index) const;
    bool isSelected(uint32_t index) const { return index == selected; }

    // For the data source: a cell that went out of sight, or a new one.
    template <class Cell>
    engine::Ref<Cell> takeCell() {
        const auto free = dequeueCell();
        const auto cell = dynamic_cast<Cell*>(free.get());
        return cell ? engine::Ref<Cell>(cell) : engine::make<Cell>();
    }
    // The one that waits longest, or none.
    engine::Ref<XSTableViewCell> dequeueCell();

    void touchEnded(engine::Touch& touch) override;

protected:
    void onScrolled() override;

private:
    bool isHorizontal() const { return direction == XSScrollViewDirectionHorizontal; }
    float lengthOf(engine::Size size) const { return isHorizontal() ? size.width : size.height; }
    // The lower-left corner of a row in the container, and how many rows lie between the first edge and a point.
    engine::Point placeOf(uint32_t index) const;
    float rowsBefore(engine::Point point) const;

    void showRowsInSight();
    void addCell(uint32_t index);
    void recycle(uint32_t index);
    void tap(XSTableViewCell& cell);
    void frame(const XSTableViewCell& cell);

    const Delegate<XSTableViewDataSource> dataSource;
    Delegate<XSTableViewDelegate> tableDelegate;
    XSTableViewVerticalFillOrder fillOrder = XSTableViewFillTopDown;
    engine::Size cellSize;
    // By row.
    std::map<uint32_t, engine::Ref<XSTableViewCell>> shown;
    std::deque<engine::Ref<XSTableViewCell>> freeCells;
    uint32_t selected = XSTableViewCell::invalidIndex;
    bool cellHighlight = true;
    engine::Ref<FrameBackground> highlight;
};

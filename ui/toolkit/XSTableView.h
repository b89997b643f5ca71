#pragma once

#include <deque>
#include <map>
#include <optional>

#include "ui/toolkit/XSScrollView.h"
#include "ui/toolkit/XSTableViewCell.h"
#include "ui/toolkit/XSTableViewDataSource.h"
#include "ui/toolkit/XSTableViewDelegate.h"

class FrameBackground;

enum XSTableViewVerticalFillOrder : int32_t {
    XSTableViewFillTopDown,
    XSTableViewFillBottomUp,
};

// A list of any length: only the rows in sight exist. A tap selects a row and frames it. Screens make theirs with
// placeList().
class XSTableView : public XSScrollView {
public:
    // The size is in node units.
    static engine::Ref<XSTableView> viewWithDataSourceSize(XSTableViewDataSource* source, engine::Size viewSize);
    XSTableView(XSTableViewDataSource* source, engine::Size viewSize);

    void setTableDelegate(XSTableViewDelegate* delegate);
    // Whether a row gets a frame: a pale one while a finger is on it, a bright one when it is selected. Switch it off
    // where rows do nothing, or show by themselves which one is chosen.
    void setCellHighlight(bool on) { cellHighlight = on; }
    // Where the first row is.
    void setVerticalFillOrder(XSTableViewVerticalFillOrder order);

    // Asks for all rows anew, selects none and goes back to the first: for a list that shows something else.
    void reloadData();
    // Asks for the rows anew and stays where it is; the selected row stays so, while there is such a row.
    void refresh();
    // Asks for this row anew, when it is in sight; the others stay as they are.
    void updateCellAtIndex(uint32_t index);
    // None when the row is out of sight.
    XSTableViewCell* cellAtIndex(uint32_t index) const;
    // None, until the player taps a row. What the screen selects itself is not reported.
    std::optional<uint32_t> selectedRow() const { return selected; }
    void select(std::optional<uint32_t> row);

    // For the data source: a cell that went out of sight, or a new one.
    template <class Cell>
    engine::Ref<Cell> takeCell() {
        const auto free = dequeueCell();
        const auto cell = dynamic_cast<Cell*>(free.get());
        return cell ? engine::Ref<Cell>(cell) : engine::make<Cell>();
    }
    // The one that waits longest, or none.
    engine::Ref<XSTableViewCell> dequeueCell();

    bool touchBegan(engine::Touch& touch) override;
    void touchMoved(engine::Touch& touch) override;
    void touchEnded(engine::Touch& touch) override;
    void touchCancelled(engine::Touch& touch) override;

protected:
    void onScrolled() override;

private:
    bool isHorizontal() const { return direction == XSScrollViewDirectionHorizontal; }
    float lengthOf(engine::Size size) const { return isHorizontal() ? size.width : size.height; }
    // The lower-left corner of a row in the container, and how many rows lie between the first edge and a point.
    engine::Point placeOf(uint32_t index) const;
    float rowsBefore(engine::Point point) const;

    uint32_t countRows();
    // Asks how large a row is; answers with the size of all.
    engine::Size measure();
    void showRowsInSight();
    void addCell(uint32_t index);
    void recycle(uint32_t index);
    // The row that a finger on it means, if it means one.
    XSTableViewCell* tappedCell(const engine::Touch& touch) const;
    void showPress(const engine::Touch& touch);
    void tap(XSTableViewCell& cell);
    engine::Ref<FrameBackground> makeFrame(int z, engine::Color tint);
    void frameRow(FrameBackground& frame, std::optional<uint32_t> row);

    const Delegate<XSTableViewDataSource> dataSource;
    Delegate<XSTableViewDelegate> tableDelegate;
    XSTableViewVerticalFillOrder fillOrder = XSTableViewFillTopDown;
    engine::Size cellSize;
    // By row.
    std::map<uint32_t, engine::Ref<XSTableViewCell>> shown;
    std::deque<engine::Ref<XSTableViewCell>> freeCells;
    std::optional<uint32_t> selected;
    bool cellHighlight = true;
    // Around the selected row, and around the one under the finger.
    const engine::Ref<FrameBackground> highlight, press;
};

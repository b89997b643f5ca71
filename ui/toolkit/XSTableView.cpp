/*
 * Shows a long list with cells for the rows in sight only. Each move of the container reaches
 * onScrolled, which recycles the cells that left the view and asks the data source for the rows
 * that came into it. Row numbers and points are turned into each other by placeOf and rowsBefore,
 * which must agree on direction and fill order. Touches go through the scroll view's handling, and
 * a finger that stays a tap selects its row and tells the delegate.
 */
#include "ui/toolkit/XSTableView.h"

#include <algorithm>
#include <cmath>

#include "foundation/Lookup.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Touch.h"
#include "ui/toolkit/FrameBackground.h"

using engine::Point;
using engine::Ref;
using engine::Size;

namespace {

// Both lie beneath children of z 0 or more, the press frame over the selection.
constexpr int selectedZ = -2, pressedZ = -1;
// A row under the finger looks pressed into the list.
constexpr engine::Color pressTint{238, 222, 180};

} // namespace

engine::Ref<XSTableView> XSTableView::viewWithDataSourceSize(XSTableViewDataSource* source, Size viewSize) {
    return engine::make<XSTableView>(source, viewSize);
}

XSTableView::XSTableView(XSTableViewDataSource* source, Size viewSize)
    : XSScrollView(viewSize), dataSource(source), highlight(makeFrame(selectedZ, engine::white)),
      press(makeFrame(pressedZ, pressTint)) {
    setDirection(XSScrollViewDirectionVertical);
}

Ref<FrameBackground> XSTableView::makeFrame(int z, engine::Color tint) {
    const auto frame = FrameBackground::frameWithSizeHighlight({}, true, tint);
    frame->setVisible(false);
    container->addChild(frame, z);
    return frame;
}

void XSTableView::setTableDelegate(XSTableViewDelegate* delegate) {
    tableDelegate = delegate;
    // The table's delegate hears of scrolling as well, and takes the place of a scroll delegate
    // set before.
    setScrollDelegate(delegate);
}

void XSTableView::setVerticalFillOrder(XSTableViewVerticalFillOrder order) {
    if (order == fillOrder) return;
    fillOrder = order;
    if (!shown.empty()) reloadData();
}

// --- Rows ---

uint32_t XSTableView::countRows() {
    const auto source = dataSource.lock();
    return source ? source->numberOfCellsInTableView(this) : 0;
}

// Stores the size of one row, turned from pixels into node units, and returns that of all: 10 rows
// 50 high make 500. Without a source both are zero, and no row is shown.
Size XSTableView::measure() {
    const auto source = dataSource.lock();
    cellSize = source ? source->cellSizeForTable(this) / engine::pixelsPerUnit : Size{};
    const float rows = float(countRows());
    return isHorizontal() ? Size{cellSize.width * rows, cellSize.height}
                          : Size{cellSize.width, cellSize.height * rows};
}

void XSTableView::reloadData() {
    while (!shown.empty()) recycle(shown.begin()->first);
    setContainerSize(measure());
    select({});
    // A view 300 high on rows 500 high has a room of -200, which brings the top row into sight;
    // filled from the bottom, the offset is 0 instead. Setting the offset also fills the emptied
    // view again.
    const float room = getViewSize().height - getContainerSize().height;
    setContentOffset({0, fillOrder == XSTableViewFillTopDown ? room : std::max(room, 0.0f)});
}

void XSTableView::refresh() {
    const Size before = getContainerSize(), now = measure();
    // Rows that hang from the top stay where they are when the list grows below.
    const bool hangs = !isHorizontal() && fillOrder == XSTableViewFillTopDown;
    // When a list grows from 500 to 600, the shift is -100: an offset of -200 becomes -300, and
    // the top edge stays at 300 in the view.
    resizeContainer(now, {0, hangs ? (before.height - now.height) * getZoomScale() : 0});
    // A copy, because updating a row takes it out of the map and puts it back.
    const auto present = shown;
    for (const auto& [index, cell] : present) updateCellAtIndex(index);
    select(selected);
}

void XSTableView::onScrolled() {
    // Rows come first, so that the delegate finds the cells that fit the new offset.
    showRowsInSight();
    XSScrollView::onScrolled();
}

void XSTableView::showRowsInSight() {
    // Without a length, rowsBefore would divide by zero.
    if (lengthOf(cellSize) <= 0) return;
    const Size view = getViewSize() / getZoomScale();
    const Point corner = getContentOffset() / -getZoomScale();
    const float first = rowsBefore(corner), last = rowsBefore(corner + Point{view.width, view.height});
    const auto count = int64_t(countRows());
    // Takes the smaller edge first, as rows filled from the top count against y. With 10 rows 50
    // high, a view of 300 and an offset of -180, the edges lie at 6.4 and 0.4 rows, so rows 0 to 6
    // are shown.
    const int64_t from = std::max<int64_t>(0, int64_t(std::floor(std::min(first, last))));
    const int64_t to = std::min(count, int64_t(std::ceil(std::max(first, last))));

    std::vector<uint32_t> gone;
    for (const auto& [index, cell] : shown) {
        if (index < from || index >= to) gone.push_back(index);
    }
    // Recycled before new rows are added, so that the source can use these cells at once.
    for (const uint32_t index : gone) recycle(index);
    for (int64_t index = from; index < to; ++index) {
        if (!shown.contains(uint32_t(index))) addCell(uint32_t(index));
    }
}

Point XSTableView::placeOf(uint32_t index) const {
    const float distance = float(index) * lengthOf(cellSize);
    if (isHorizontal()) return {distance, 0};
    if (fillOrder == XSTableViewFillBottomUp) return {0, distance};
    // Row 2 of 10, each 50 high, stands at 500 - 100 - 50 = 350.
    return {0, getContainerSize().height - distance - cellSize.height};
}

float XSTableView::rowsBefore(Point point) const {
    if (isHorizontal()) return point.x / cellSize.width;
    return (fillOrder == XSTableViewFillTopDown ? getContainerSize().height - point.y : point.y) / cellSize.height;
}

void XSTableView::addCell(uint32_t index) {
    const auto source = dataSource.lock();
    const Ref<XSTableViewCell> cell = source ? source->tableCellAtIndex(this, index) : nullptr;
    // A row without a cell stays out of the map, so the next scroll asks for it again.
    if (!cell) return;
    cell->setObjectID(index);
    cell->setContentSize(cellSize);
    cell->setAnchor({0, 0});
    cell->setPosition(placeOf(index));
    // A cell that updateCellAtIndex offers again is still in the container.
    if (cell->parent() != container.get()) container->addChild(cell);
    shown[index] = cell;
}

// The row must be in the map. The cell is held by a reference of its own before its entry goes.
void XSTableView::recycle(uint32_t index) {
    const auto place = shown.find(index);
    const Ref<XSTableViewCell> cell = place->second;
    shown.erase(place);
    cell->reset();
    // What moves on the cell goes on when it returns.
    cell->removeFromParent(false);
    freeCells.push_back(cell);
}

void XSTableView::updateCellAtIndex(uint32_t index) {
    const Ref<XSTableViewCell> cell = cellAtIndex(index);
    if (!cell) return;
    // The row mostly keeps its cell, and so a finger may stay on its button.
    shown.erase(index);
    cell->reset();
    // At the front, so that the source's next dequeueCell gets this very cell.
    freeCells.push_front(cell);
    addCell(index);
    if (cellAtIndex(index) != cell.get()) cell->removeFromParent(false);
}

XSTableViewCell* XSTableView::cellAtIndex(uint32_t index) const { return lookUp(shown, index); }

Ref<XSTableViewCell> XSTableView::dequeueCell() {
    if (freeCells.empty()) return nullptr;
    const auto cell = freeCells.front();
    freeCells.pop_front();
    return cell;
}

// --- Taps ---

void XSTableView::select(std::optional<uint32_t> row) {
    // A row past the end selects none, which also drops a selection that refresh finds gone.
    selected = row && *row < countRows() ? row : std::nullopt;
    frameRow(*highlight, selected);
}

XSTableViewCell* XSTableView::tappedCell(const engine::Touch& touch) const {
    if (!isTap() || !isUnder(touch.location())) return nullptr;
    const float row = std::floor(rowsBefore(container->toNodeSpace(touch.location())));
    // Above or before the first row the number is negative and must not be cast to unsigned; past
    // the last one the lookup finds nothing.
    return row < 0 ? nullptr : cellAtIndex(uint32_t(row));
}

void XSTableView::showPress(const engine::Touch& touch) {
    const XSTableViewCell* cell = tappedCell(touch);
    // Once the finger drags there is no tapped cell, and the frame goes.
    frameRow(*press, cell ? std::optional(cell->objectID()) : std::nullopt);
}

void XSTableView::frameRow(FrameBackground& frame, std::optional<uint32_t> row) {
    frame.setVisible(row && cellHighlight);
    if (!row) return;
    frame.setSize(cellSize * engine::pixelsPerUnit);
    frame.setPosition(placeOf(*row));
}

bool XSTableView::touchBegan(engine::Touch& touch) {
    // The scroll view has to register the finger first, or isTap could not hold.
    const bool claimed = XSScrollView::touchBegan(touch);
    showPress(touch);
    return claimed;
}

void XSTableView::touchMoved(engine::Touch& touch) {
    XSScrollView::touchMoved(touch);
    showPress(touch);
}

void XSTableView::touchEnded(engine::Touch& touch) {
    // Looked up before the scroll view lets go of the finger, since isTap needs it. The reference
    // keeps the cell alive through the tap, even if the delegate reloads the list.
    const Ref<XSTableViewCell> cell = tappedCell(touch);
    XSScrollView::touchEnded(touch);
    frameRow(*press, {});
    if (cell) tap(*cell);
}

void XSTableView::touchCancelled(engine::Touch& touch) {
    XSScrollView::touchCancelled(touch);
    frameRow(*press, {});
}

void XSTableView::tap(XSTableViewCell& cell) {
    SoundManager::singleton()->SoundPlay("sd-tuchbutton-00.wav");
    // Compared before select overwrites the old row.
    const bool again = selected == cell.objectID();
    select(cell.objectID());
    const auto delegate = tableDelegate.lock();
    if (!delegate) return;
    if (again) delegate->tableCellTouchedAgain(this, &cell);
    else delegate->tableCellTouched(this, &cell);
}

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

engine::Ref<XSTableView> XSTableView::viewWithDataSourceSize(XSTableViewDataSource* source, Size viewSize) {
    return engine::make<XSTableView>(source, viewSize);
}

XSTableView::XSTableView(XSTableViewDataSource* source, Size viewSize)
    : XSScrollView(viewSize), dataSource(source) {
    setDirection(XSScrollViewDirectionVertical);
}

void XSTableView::setTableDelegate(XSTableViewDelegate* delegate) {
    tableDelegate = delegate;
    setScrollDelegate(delegate);
}

void XSTableView::setVerticalFillOrder(XSTableViewVerticalFillOrder order) {
    if (order == fillOrder) return;
    fillOrder = order;
    if (!shown.empty()) reloadData();
}

// --- Rows ---

void XSTableView::reloadData() {
    while (!shown.empty()) recycle(shown.begin()->first);
    selected = XSTableViewCell::invalidIndex;
    if (highlight) highlight->setVisible(false);
    const auto source = dataSource.lock();
    if (!source) return;
    cellSize = source->cellSizeForTable(this);
    const float rows = float(source->numberOfCellsInTableView(this));
    setContainerSize(isHorizontal() ? Size{cellSize.width * rows, cellSize.height}
                                    : Size{cellSize.width, cellSize.height * rows});
    const float room = getViewSize().height - getContainerSize().height;
    setContentOffset({0, fillOrder == XSTableViewFillTopDown ? room : std::max(room, 0.0f)});
}

void XSTableView::onScrolled() {
    showRowsInSight();
    XSScrollView::onScrolled();
}

void XSTableView::showRowsInSight() {
    const auto source = dataSource.lock();
    if (!source || lengthOf(cellSize) <= 0) return;
    const Size view = getViewSize() / getZoomScale();
    const Point corner = getContentOffset() / -getZoomScale();
    const float first = rowsBefore(corner), last = rowsBefore(corner + Point{view.width, view.height});
    const auto count = int64_t(source->numberOfCellsInTableView(this));
    const int64_t from = std::max<int64_t>(0, int64_t(std::floor(std::min(first, last))));
    const int64_t to = std::min(count, int64_t(std::ceil(std::max(first, last))));

    std::vector<uint32_t> gone;
    for (const auto& [index, cell] : shown)
        if (index < from || index >= to) gone.push_back(index);
    for (const uint32_t index : gone) recycle(index);
    for (int64_t index = from; index < to; ++index)
        if (!shown.contains(uint32_t(index))) addCell(uint32_t(index));
}

Point XSTableView::placeOf(uint32_t index) const {
    const float distance = float(index) * lengthOf(cellSize);
    if (isHorizontal()) return {distance, 0};
    if (fillOrder == XSTableViewFillBottomUp) return {0, distance};
    return {0, getContainerSize().height - distance - cellSize.height};
}

float XSTableView::rowsBefore(Point point) const {
    if (isHorizontal()) return point.x / cellSize.width;
    return (fillOrder == XSTableViewFillTopDown ? getContainerSize().height - point.y : point.y) / cellSize.height;
}

void XSTableView::addCell(uint32_t index) {
    const auto source = dataSource.lock();
    const Ref<XSTableViewCell> cell = source ? source->tableCellAtIndex(this, index) : nullptr;
    if (!cell) return;
    cell->setObjectID(index);
    cell->setAnchor({0, 0});
    cell->setPosition(placeOf(index));
    container->addChild(cell);
    shown[index] = cell;
}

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
    if (!shown.contains(index)) return;
    recycle(index);
    addCell(index);
}

XSTableViewCell* XSTableView::cellAtIndex(uint32_t index) const { return lookUp(shown, index); }

Ref<XSTableViewCell> XSTableView::dequeueCell() {
    if (freeCells.empty()) return nullptr;
    const auto cell = freeCells.front();
    freeCells.pop_front();
    return cell;
}

// --- Taps ---

void XSTableView::touchEnded(engine::Touch& touch) {
    const bool taps = !shown.empty() && isTap() && isUnder(touch.location());
    const float row = taps ? std::floor(rowsBefore(container->toNodeSpace(touch.location()))) : -1;
    XSScrollView::touchEnded(touch);
    if (row < 0) return;
    if (const Ref<XSTableViewCell> cell = cellAtIndex(uint32_t(row))) tap(*cell);
}

void XSTableView::tap(XSTableViewCell& cell) {
    SoundManager::singleton()->SoundPlay("sd-tuchbutton-00.wav");
    const bool again = isSelected(cell.objectID());
    selected = cell.objectID();
    if (cellHighlight) frame(cell);
    const auto delegate = tableDelegate.lock();
    if (!delegate) return;
    if (again) delegate->tableCellTouchedAgain(this, &cell);
    else delegate->tableCellTouched(this, &cell);
}

void XSTableView::frame(const XSTableViewCell& cell) {
    if (!highlight) {
        highlight = FrameBackground::frameWithSizeHighlight(cellSize * engine::pixelsPerUnit, true);
        container->addChild(highlight, -1);
    }
    highlight->setPosition(cell.position());
    highlight->setVisible(true);
}

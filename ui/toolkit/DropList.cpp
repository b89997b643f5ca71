/*
 * Shows a list over its panel, and closes it when a row is touched or a touch falls beside both.
 * The table asks for its cells one by one, and makeRow builds what each of them shows.
 */
#include "ui/toolkit/DropList.h"

#include "platform/engine/Touch.h"

using engine::Point;
using engine::Ref;

DropList::DropList(const Look& look, int32_t rows, MakeRow makeRow, const engine::Callback& onChoice)
    : look(look), rows(rows), makeRow(std::move(makeRow)), onChoice(onChoice),
      panel(placePicture(this, look.panel, look.middle)) {
    setVisible(false);
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStyleSlideDown, _HideStyleNone);
    placeListWithoutFrame(this, this, look.box);
}

Ref<XSTableViewCell> DropList::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<XSTableViewCell>();
    // The cell may have served another row before, whose content must not stay under the new one.
    cell->removeAllChildren();
    placeNode(cell.get(), makeRow(index), {look.row.width / 2, look.row.height / 2});
    return cell;
}

void DropList::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    // Closes first, so that whatever onChoice opens comes after it.
    hide();
    onChoice(int(cell->objectID()));
}

bool DropList::touchBegan(engine::Touch& touch) {
    // The box is in layout points, so the touch is converted from node units before the two are
    // compared.
    const Point finger = toNodeSpace(touch.location()) * engine::pixelsPerUnit;
    if (!panel->isUnder(touch.location()) && !look.box.contains(finger)) hide();
    return true;
}

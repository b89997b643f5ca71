/*
 * Shows the seas as a table of strips and reports the row that the player picks. Rows are the
 * list's own numbers, and AreaMap translates between them and map IDs. The member row is the
 * chosen sea, which a touch can change; the sea where the ship is gets asked for anew whenever a
 * cell is shown. A touch on an open sea stores the row, refreshes the cells and then calls
 * onChoice.
 */
#include "ui/sea/SeaList.h"

#include "controller/SeaCommands.h"
#include "foundation/Global.h"
#include "platform/engine/Touch.h"
#include "ui/sea/AreaMap.h"
#include "ui/toolkit/FloatMessage.h"

using engine::Point;

namespace {

constexpr engine::Rect panel{66, 98, 330, 480};
constexpr engine::Size rowSize{260, 80};

int32_t rowOfCurrentSea() { return AreaMap::convertMapToListMap(seaDesk().getCurMapID()); }

// Its frame is as high as it has middle pieces.
void placePanel(engine::Node* parent) {
    // The middle pieces start at 40 and have to stop below 480 - 56 = 424. Twelve pieces of 32
    // fill that exactly, so another panel height should differ by a multiple of 32.
    constexpr float piece = 32, foot = 40, head = 56;
    const auto put = [parent](const char* name, float y) {
        placePicture(parent, name, {panel.x, panel.y + y})->setAnchor(Align::LowerLeft);
    };
    put("convey_dialog_bottom.png", 0);
    for (float y = foot; y < panel.height - head; y += piece) put("convey_dialog_center.png", y);
    put("convey_dialog_top.png", panel.height - head);
}

// A sea's name on its strip.
class MapCell : public XSTableViewCell {
public:
    // Makes the parts once, without a state. A cell can serve another row later, so show has to
    // set everything that differs between rows, in both directions.
    MapCell() {
        const Point middle{rowSize.width / 2, rowSize.height / 2};
        bar = placePicture(this, "task-name-bar.png", middle);
        name = placeText(this, "", {62, middle.y}, fonts::normal, inks::dark, Align::Left, 180);
        shade = placePicture(this, "gui-task-disable.png", middle);
        lock = placePicture(this, "unlock_icon.png", {34, middle.y});
        sail = placePicture(this, "now_map_icon.png", {34, middle.y});
    }

    void show(int32_t row, bool isChosen) {
        bar->setPicture(isChosen ? "task-name-bar-select.png" : "task-name-bar.png");
        // The number is not padded: row 0 reads STRING_CONVEY_0005 and row 5 reads
        // STRING_CONVEY_00010.
        name->setText(BWLocalizedString(StringWithFormat("STRING_CONVEY_000%d", row + 5)));
        name->setColor(BWForegroundColor(isChosen ? inks::cream : inks::dark));
        const bool isLocked = !AreaMap::isCheckAreaButtonOpen(AreaMap::convertListMapToMap(row));
        shade->setVisible(isLocked);
        lock->setVisible(isLocked);
        // Follows the ship, not the choice, so the sail and the bright strip can be on different
        // rows.
        sail->setVisible(row == rowOfCurrentSea());
    }

private:
    engine::Ref<engine::Sprite> bar, shade, lock, sail;
    engine::Ref<engine::Label> name;
};

} // namespace

SeaList::SeaList(const engine::Callback& onChoice) : onChoice(onChoice), row(rowOfCurrentSea()) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    placePanel(this);
    placeText(this, BWLocalizedString("STRING_CONVEY_00013"), {panel.x + 142, panel.y + 450}, fonts::raisedNormal,
              inks::cream);
    placePicture(this, "line-v.png", {panel.x + 280, panel.y + 230});
    list = placeListWithoutFrame(this, this, {panel.x + 12, panel.y + 34, rowSize.width, 400});
    // The strip's own picture shows the choice instead.
    list->setCellHighlight(false);
    placeButton(placeMenu(this), "close-2.png", {panel.x + 303, panel.y + 448}, {this, &SeaList::hide});
}

bool SeaList::touchBegan(engine::Touch& touch) {
    // Takes only touches on the panel; those beside it go on to what lies below.
    return panel.contains(toNodeSpace(touch.location()) * engine::pixelsPerUnit);
}

engine::Size SeaList::cellSizeForTable(XSTableView*) { return rowSize; }
uint32_t SeaList::numberOfCellsInTableView(XSTableView*) { return numberOfMapLists; }

engine::Ref<XSTableViewCell> SeaList::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto cell = table->takeCell<MapCell>();
    cell->show(int32_t(index), int32_t(index) == row);
    return cell;
}

void SeaList::tableCellTouched(XSTableView*, XSTableViewCell* cell) {
    const int32_t touched = int32_t(cell->objectID());
    // A locked sea only brings a message: the choice stays and onChoice is not called.
    if (!AreaMap::isCheckAreaButtonOpen(AreaMap::convertListMapToMap(touched)))
        return FloatMessage::showContent(BWLocalizedString("STRING_CONVEY_00014"));
    // Set before the refresh, because tableCellAtIndex compares each index with it.
    row = touched;
    list->refresh();
    onChoice(row);
}

/*
 * Supplies the table of the captain's own officers, one row for each that adjutantDesk counts. A
 * row is drawn from the officer at its index, so rows follow the order of the desk. The tick marks
 * the taken officer and the highlight the row selected in the table; these are separate and can
 * fall on different rows.
 */
#include "ui/officers/AdjutantCommission.h"

#include <array>

#include "controller/AdjutantCommands.h"
#include "foundation/Global.h"
#include "ui/officers/Officer.h"

namespace {

class OfficerRow : public XSTableViewCell {
public:
    OfficerRow() {
        constexpr engine::Point places[] = {{134, 58}, {304, 58}, {134, 26}};
        // Captions STRING_2050 to STRING_2052 get their numbers 106 to the right, just past a
        // caption's room of 100. The order must match the values in show: military, trade,
        // explore.
        for (size_t i = 0; i < numbers.size(); ++i) {
            placeText(this, BWLocalizedString(StringWithFormat("STRING_205%d", i)), places[i], fonts::small,
                      inks::dark, Align::Left, 100);
            numbers[i] = placeText(this, "", places[i] + engine::Point{106, 0}, fonts::small, inks::leather,
                                   Align::Left, 60);
        }
    }
    // Writes everything that differs between officers, so a cell can pass from one to another.
    void show(const _GameAdjutant& officer, bool taken, bool touched) {
        frame->setHighlight(touched);
        icon->setPicture(officerIcon(officer.id));
        name->setText(officer.name);
        name->setColor(officer.color);
        level->setText(BWLocalizedString("STRING_2058") + StringWithFormat(" %d", officer.level));
        const int64_t values[] = {officer.military, officer.trade, officer.explore};
        for (size_t i = 0; i < numbers.size(); ++i) numbers[i]->setText(StringWithFormat("%d", values[i]));
        tick->setVisible(taken);
        showQuality(flag, officer.quality);
    }

private:
    // These initializers run in the order of declaration, before the constructor's body. The frame
    // gets -1 to lie behind the rest, while icon, tick and flag get higher values to lie above the
    // bar.
    const engine::Ref<FrameBackground> frame = placeFrame(this, {2, 2, 480, 130}, false, -1);
    const engine::Ref<engine::Sprite> bar = placePicture(this, "icon-bar-2.png", {66, 68});
    const engine::Ref<engine::Sprite> icon = placePicture(this, "", {66, 72}, 1);
    const engine::Ref<engine::Label> name =
        placeText(this, "", {134, 98}, fonts::normal, inks::brown, Align::Left, 190);
    const engine::Ref<engine::Label> level =
        placeText(this, "", {334, 98}, fonts::small, inks::leather, Align::Left, 70);
    const engine::Ref<engine::Sprite> tick = placePicture(this, "selected-icon.png", {452, 98}, 2);
    const engine::Ref<engine::Sprite> flag = placePicture(this, "", {452, 40}, 2);
    std::array<engine::Ref<engine::Label>, 3> numbers;
};

} // namespace

uint32_t AdjutantCommission::numberOfCellsInTableView(XSTableView*) {
    return uint32_t(adjutantDesk().numOfMyAdjutant());
}

engine::Ref<XSTableViewCell> AdjutantCommission::tableCellAtIndex(XSTableView* table, uint32_t index) {
    const auto row = table->takeCell<OfficerRow>();
    row->show(adjutantDesk().gameAdjutantAtIndex(int32_t(index)), int32_t(index) == taken,
              table->selectedRow() == index);
    return row;
}

/*
 * Builds a drop list with a row for each defence that activityDesk counts; a row is a name bar
 * with the activity's name on it.
 */
#include "ui/honours/DefendList.h"

#include "controller/ActivityCommands.h"
#include "ui/toolkit/Sheets.h"

engine::Ref<DropList> defendList(const engine::Callback& onChoice) {
    constexpr DropList::Look look{"", {617, 120}, {470, 50, 294, 140}, {294, 70}};
    const Sheets pictures{"gui-task"};
    // The row number doubles as the desk's index, so rows must keep the desk's order for the
    // chosen number to mean the same activity.
    const auto makeRow = [](uint32_t row) {
        const auto strip = engine::make<engine::Node>();
        placePicture(strip.get(), "task-name-bar.png", {});
        placeWords(strip.get(), activityDesk().getDefendActivityByIndex(int32_t(row)).name, {}, 220, sizes::small,
                   inks::dark, Align::Center);
        return strip;
    };
    return engine::make<DropList>(look, activityDesk().numOfDefendActivity(), makeRow, onChoice);
}

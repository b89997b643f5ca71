/*
 * Builds the dialog hidden, with its texts and its close button, and leaves the list to the first
 * show(). Each show() counts the rows anew and lets the player see either the hint or the text
 * from whenEmpty().
 */
#include "ui/toolkit/Chooser.h"

#include "foundation/Global.h"

Chooser::Chooser(const engine::Callback& onChoice) : onChoice(onChoice) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStyleSwingRight, _HideStyleSwingLeft);
    placePicture(this, "item-bg.png", {320, 320});
    placeText(this, BWLocalizedString("STRING_2049"), {220, 572}, fonts::normal, inks::brown, Align::Center, 300);
    hint = placeText(this, BWLocalizedString("STRING_2035"), {320, 90}, fonts::normal, inks::brown, Align::Center,
                     480);
    nothing = placeRichText(this, "", {320, 350}, 400, fonts::normal, inks::brown, Align::Center);
    placeButton(placeMenu(this, engine::Menu::defaultPriority, 10), "bar-close.png", {570, 576},
                {this, &Chooser::hide});
}

// The rows are those of the class that has been built on top of it, so there are none until then.
void Chooser::show() {
    if (list) {
        // Later openings keep the list and only fetch the rows again, which may have changed
        // meanwhile.
        list->reloadData();
    } else {
        list = placeListWithoutFrame(this, this, {74, 130, 492, 404});
        list->setCellHighlight(false);
    }
    const bool isEmpty = numberOfCellsInTableView(list.get()) == 0;
    hint->setVisible(!isEmpty);
    // The empty text clears what an earlier opening without rows has left there.
    nothing->setText(isEmpty ? BWLocalizedString(whenEmpty()) : "");
    ViewLayer::show();
}

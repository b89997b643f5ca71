/*
 * A dialog that asks for a number with a slider and passes each change to the screen's follow
 * function. ask() sets the range before the start value, which is clamped to it.
 */
#include "ui/toolkit/HowMany.h"

#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

HowMany::HowMany(const std::string& caption, const engine::Callback& onConfirm, std::function<void(int)> follow)
    : onConfirm(onConfirm), follow(std::move(follow)) {
    setTouchPriority(dialogPriority);
    setVisible(false);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    addChild(DialogBackground::dialogWithHeight(450));
    slider = placeSlider(this, this, {480, 268});
    const auto menu = placeMenu(this);
    confirm = placeButton(menu, "common-button-bg-2.png", {380, 180}, {this, &HowMany::onConfirmed}, caption);
    placeButton(menu, "common-button-bg-2.png", {580, 180}, {this, &HowMany::hide},
                BWLocalizedString("STRING_0003"));
    placeButton(menu, "close.png", {706, 519}, {this, &HowMany::hide});
}

void HowMany::ask(int minimum, int maximum, int start) {
    slider->setNum(minimum, maximum);
    slider->setCurrentNum(start);
    // Comes before follow(), which may disable the button again for the start value. follow() is
    // called by hand because setCurrentNum() reports nothing.
    setPossible(true);
    follow(slider->getCurrentNum());
    show();
}

void HowMany::onConfirmed() {
    // A second tap finds it leaving.
    if (isHiding() || !isVisible()) return;
    // Hidden before the callback, so that a callback which asks anew isn't hidden again.
    hide();
    onConfirm();
}

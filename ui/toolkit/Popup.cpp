/*
 * Builds a card either in a dialog's frame or on a picture of its own. Both constructors end in
 * begin(), which hides the card, sets its touch priority and its show and hide styles, and adds
 * the close button.
 */
#include "ui/toolkit/Popup.h"

#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

namespace {

constexpr int backgroundZ = -1;
constexpr engine::Point middle{480, 320};

} // namespace

Popup::Popup(float height) : menu(placeMenu(this)) {
    addChild(DialogBackground::dialogWithHeight(height), backgroundZ);
    // The button follows the frame's height: 380 puts it at y 484.
    begin({706, 294 + height / 2});
}

Popup::Popup(std::string_view background, engine::Point closeButton) : menu(placeMenu(this)) {
    placePicture(this, background, middle, backgroundZ);
    begin(closeButton);
}

void Popup::begin(engine::Point closeButton) {
    setVisible(false);
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStylePopOut);
    placeButton(menu, "close.png", closeButton, {this, &Popup::onClose});
}

/*
 * Shows a dialog with a title and a text that has the app's version formatted into it; closing is
 * left to onClose, as the layer does nothing itself to go away.
 */
#include "ui/launch/AboveLayer.h"

#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

AboveLayer::AboveLayer(const engine::Callback& onClose) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStyleNone);
    addChild(DialogBackground::dialogWithHeight(480));
    placeText(this, BWLocalizedString("STRING_8010"), {480, 520}, fonts::large, inks::brown);
    placeRichText(this, StringWithFormat(BWLocalizedString("STRING_8016"), BWAppVersion()), {276, 478}, 408,
                  fonts::normal, inks::umber);
    placeButton(placeMenu(this), "close.png", {706, 534}, onClose);
}

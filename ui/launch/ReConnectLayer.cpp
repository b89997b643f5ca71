/*
 * Puts the whole dialog together in its constructor and gives the press of its single button
 * straight to the caller's callback. It neither asks the harbour nor closes itself; both are left
 * to whoever made it.
 */
#include "ui/launch/ReConnectLayer.h"

#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

ReConnectLayer::ReConnectLayer(const engine::Callback& onOnceAgain) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStylePopOut);
    addChild(DialogBackground::dialogWithHeight(420));
    placeText(this, BWLocalizedString("STRING_20963"), {480, 488}, fonts::large, inks::brown, Align::Center, 420);
    placeRichText(this, BWLocalizedString("STRING_209631"), {480, 345}, 400, fonts::normal, inks::red,
                  Align::Center);
    placeButton(placeMenu(this), "common-button-bg-2.png", {480, 185}, onOnceAgain,
                BWLocalizedString("STRING_20964"));
}

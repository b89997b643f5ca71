/*
 * Puts a question with two buttons before the player and hands either answer to the container. It
 * keeps no answer and doesn't remove itself; LaunchContainer takes it down in closeDownload.
 */
#include "ui/launch/DownLoadRecordLayer.h"

#include "foundation/Global.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

// The container is kept as a bare pointer, so it has to outlive this dialog.
DownLoadRecordLayer::DownLoadRecordLayer(LaunchContainer* container) : container(container) {
    setTouchPriority(dialogPriority);
    setBackKeyEnabled(true);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStylePopOut);
    addChild(DialogBackground::dialogWithHeight(420));
    placeText(this, BWLocalizedString("STRING_2094"), {480, 488}, fonts::large, inks::bronze, Align::Center, 420);
    placePicture(this, "social_facebookicon.png", {480, 420});
    placeRichText(this, BWLocalizedString("STRING_2095"), {480, 305}, 410, fonts::normal, inks::red, Align::Center);
    const auto menu = placeMenu(this);
    placeButton(menu, "common-button-bg-2.png", {385, 180}, {container, &LaunchContainer::onDownLoadClicked},
                BWLocalizedString("STRING_2092"));
    placeButton(menu, "common-button-bg-2.png", {575, 180}, {container, &LaunchContainer::onRecordClosed},
                BWLocalizedString("SHARE_1002"));
}

// The back key counts as the second button, so nothing is downloaded.
void DownLoadRecordLayer::onBackKey() { container->onRecordClosed(); }

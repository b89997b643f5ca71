/*
 * Puts a round button on the layer's menu. A click is first recorded with TrackMgr and then passed
 * to ShareMgr, which does the sharing.
 */
#include "ui/frame/ShareBar.h"

#include "foundation/Global.h"
#include "foundation/ShareMgr.h"
#include "foundation/TrackMgr.h"
#include "ui/frame/RoundButton.h"

ShareBar::ShareBar(int touchPriority) {
    placeRoundButton(placeMenu(this, touchPriority), "share-button.png", {80, 600}, {this, &ShareBar::onShareClick},
                     BWLocalizedString("STRING_0006"));
}

void ShareBar::onShareClick() {
    TrackMgr::singleton()->addTrackAction(_TrackShare);
    ShareMgr::singleton()->shareToForeignSNS();
}

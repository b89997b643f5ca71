/*
 * Holds the launch screen and swaps it for the views opened from there, one at a time. It also
 * fetches the record bound to the social account: onSelectDownloadRecordClicked opens the dialog,
 * onDownLoadClicked sets wantsRecord and starts the binding, and the three binding events act only
 * while that flag is set. hideLaunchWithNext clears the flag before the launch screen goes, so
 * eventAfterBindPlatform can rely on launch.
 */
#include "ui/launch/LaunchContainer.h"

#include <algorithm>
#include <iterator>

#include "controller/RecordCommands.h"
#include "controller/SocialCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/FacebookController.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/ShareMgr.h"
#include "foundation/TrackMgr.h"
#include "model/GameModel.h"
#include "platform/engine/Value.h"
#include "ui/honours/LeaderBoardView.h"
#include "ui/launch/DownLoadRecordLayer.h"
#include "ui/launch/LaunchLayer.h"
#include "ui/launch/SysSetting.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Veil.h"
#include "ui/treasures/ShowroomLayer.h"

using engine::Layer;
using engine::Ref;

namespace {

// The veil at 20 covers the launch screen but not the dialog or view at 50.
constexpr int launchZ = 10, shadeZ = 20, viewZ = 50;

// His treasures
Ref<Layer> showroom(LaunchContainer* container) {
    const auto room =
        engine::make<ShowroomLayer>(engine::Callback{container, &LaunchContainer::hideViewWithLaunch});
    room->addShareUI();
    return room;
}

// What opens from the launch screen.
constexpr struct {
    // What hideLaunchWithNext has to be called with. Another name finds no row, and nothing takes
    // the launch screen's place.
    std::string_view name;
    Ref<Layer> (*build)(LaunchContainer* container);
} views[] = {
    {"showroom", showroom},
    {"setting", [](LaunchContainer* container) -> Ref<Layer> { return engine::make<SysSetting>(container); }},
    // The most famous captains
    {"leaderboard",
     [](LaunchContainer* container) -> Ref<Layer> {
         return engine::make<LeaderBoardView>(engine::Callback{container, &LaunchContainer::hideViewWithLaunch});
     }},
};

} // namespace

LaunchContainer::LaunchContainer() {
    hear({ObserverKind::UpDownRecord, ObserverKind::Social});
    showLaunch();
}

void LaunchContainer::showLaunch() { addChild(launch = engine::make<LaunchLayer>(this), launchZ); }

bool LaunchContainer::isReady() { return GameModel::singleton()->holdsOwnGame(); }

// --- To another screen, and back ---

void LaunchContainer::hideLaunchWithNext(std::string_view name) {
    wantsRecord = false;
    launch->removeFromParent();
    // The reference goes before the clean up, since a screen still held would keep its pictures in
    // use.
    launch = nullptr;
    BWRemoveUnusedSpriteTexture();
    const auto row = std::ranges::find_if(views, [name](const auto& each) { return each.name == name; });
    if (row == std::end(views)) return;
    // Taken from the table, whose literals last as long as the program; the caller's text may not.
    viewName = row->name;
    addChild(view = row->build(this), viewZ);
}

void LaunchContainer::hideViewWithLaunch() {
    // Without an open view the launch screen is already there, and a second one mustn't be added.
    // onSelectDownloadRecordClicked counts on this.
    if (!view) return;
    view->removeFromParent();
    view = nullptr;
    BWRemoveUnusedSpriteTexture();
    showLaunch();
}

// viewName keeps its old value after a view has closed, so view is asked first.
Layer* LaunchContainer::findViewByString(std::string_view name) const {
    return view && viewName == name ? view.get() : nullptr;
}

// --- The launch screen's buttons ---

void LaunchContainer::onStroyClicked() {
    // Checked first, because the menu with both the play and the account button gets locked below,
    // and nothing here unlocks it.
    if (!isReady()) return;
    // Once is enough.
    launch->childByTag(wayInTag)->setTouchEnabled(false);
    BWPostMessage(messageEnterGame, StringObjectWithFormat("0"));
    PlaydeckHideBannerJNI();
}

// Doesn't ask isReady as the other buttons do, so the user can be changed before a game is loaded.
void LaunchContainer::onPlaydeckChangeUser() { PlaydeckChangeUserJNI(); }

void LaunchContainer::onGoogleplayGameClicked() {
    if (isReady()) launch->showGooglePlayGameDialog();
}

void LaunchContainer::onGoogleplayGameSelectClicked(engine::Node* item) {
    if (isReady()) openGoogleGameLoeaderboardJNI(int32_t(item->tag()));
}

void LaunchContainer::onFeedbackClicked() {
    if (isReady()) ShareMgr::singleton()->showFeedback();
}

void LaunchContainer::onShowroomClicked() {
    if (!isReady()) return;
    TrackMgr::singleton()->addTrackAction(_TrackExhibit);
    hideLaunchWithNext("showroom");
}

void LaunchContainer::onTopClicked() {
    if (!isReady()) return;
    TrackMgr::singleton()->addTrackAction(_TrackLeaderboard);
    hideLaunchWithNext("leaderboard");
}

void LaunchContainer::onSetClicked() {
    if (isReady()) hideLaunchWithNext("setting");
}

// --- The record of the social account ---

void LaunchContainer::onSelectDownloadRecordClicked() {
    if (!isReady()) return;
    if (!getAndroidNetworkState()) return (void)MessageBox::showOK(BWLocalizedString("STRING_2096"));
    // Brings the launch screen back if a view is open, since eventAfterBindPlatform needs it.
    hideViewWithLaunch();
    if (!download) addChild(download = engine::make<DownLoadRecordLayer>(this), viewZ);
    download->show();
    Veil::singleton()->showBackVeilWithParent(this, shadeZ);
}

// The platform asks him who he is. It may be another one than before.
void LaunchContainer::onDownLoadClicked() {
    TrackMgr::singleton()->addTrackAction(_TrackSave);
    wantsRecord = true;
    FacebookController::singleton()->LogoutFacebook();
    FacebookController::singleton()->BeginBindPlatform();
}

void LaunchContainer::onRecordClosed() {
    wantsRecord = false;
    closeDownload();
}

void LaunchContainer::closeDownload() {
    // Dialog and veil come and go together, so without a dialog there is no veil to lift.
    if (!download) return;
    download->removeFromParent();
    download = nullptr;
    Veil::singleton()->hideBackVeil(this);
}

void LaunchContainer::dealwithLoginFacebook() {
    if (wantsRecord) FacebookController::singleton()->RequestForDownloadSave();
}

void LaunchContainer::eventAfterBindPlatform() {
    if (!wantsRecord) return;
    // Only the dialog goes. onRecordClosed would also drop wantsRecord, and dealwithBackFacebookID
    // would then not ask for the record.
    closeDownload();
    launch->eventBeginLoadRecord();
}

// Only now the harbour can be told whose record it is.
void LaunchContainer::dealwithBackFacebookID() {
    if (!wantsRecord) return;
    // One wish brings one download; a later binding passes by here without effect.
    wantsRecord = false;
    recordDesk().downLoadAllRecordWithPlat();
}

// --- The harbour tells whether it has a record of his ---

void LaunchContainer::eventRespondDownCheckHaveRecord(const engine::Value& reply) {
    // 1 covers the game on board without a question, 0 does so after his consent, and another
    // result does nothing.
    constexpr int32_t asks = 0, agreed = 1;
    const int32_t result = reply["result"].toInt();
    if (result == agreed) onCoverLocal();
    if (result == asks)
        MessageBox::showConfirmCancel(BWLocalizedString("STRING_2100"), {this, &LaunchContainer::onCoverLocal});
}

void LaunchContainer::eventRespondUpCheckHaveRecord(const engine::Value& reply) {
    if (reply["result"].toInt() != 0) return;
    const std::string when = BWTimeString(reply["timestamp"].toInt64());
    MessageBox::showConfirmCancel(StringWithFormat(BWLocalizedString("STRING_2101"), when), nullptr);
}

void LaunchContainer::onCoverLocal() {
    socialDesk().logout();
    socialDesk().login();
}

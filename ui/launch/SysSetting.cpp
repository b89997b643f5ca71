/*
 * Lays out the settings window: a column of switches made from a table, the account beside it, and
 * buttons for the rest. A click on the account only starts a binding; the answers come later
 * through eventBindSocailIdReq and dealwithBackFacebookID, and showAccount then redraws caption
 * and name. Leaving the account and resetting the game each ask first and do their work in the
 * callback of that question.
 */
#include "ui/launch/SysSetting.h"

#include "controller/GameNotices.h"
#include "controller/GameRecord.h"
#include "controller/LoadProgress.h"
#include "controller/PlayerCommands.h"
#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "controller/SocialCommands.h"
#include "foundation/FacebookController.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/SoundManager.h"
#include "online/PackSend.h"
#include "online/SocialInfo.h"
#include "platform/engine/SpriteFrame.h"
#include "ui/launch/AboveLayer.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/launch/SettingSwitch.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

constexpr int settingPriority = -138, aboutZ = 100;
constexpr int32_t nicknameWidth = 10;

// What a switch changes, beside what the whole game reads.
constexpr struct {
    // An empty icon leaves the row without one. The switch calls apply without a check, so a row
    // with nothing more to do needs an empty function, not null.
    const char *icon, *label;
    bool* setting;
    void (*apply)(bool on);
} rows[] = {
    {"music-icon.png", "LAUNCH_MUSIC", &Settings::IsOpenMusic,
     [](bool on) { SoundManager::singleton()->MusicSetEnabled(on); }},
    {"sound-icon.png", "LAUNCH_SOUND", &Settings::IsOpenSound,
     [](bool on) { SoundManager::singleton()->SoundSetEnabled(on); }},
    {"", "STRING_8036", &Settings::IsOpenEffect, [](bool) {}},
    {"", "STRING_8017", &Settings::IsOpenLocalNotice, setNotificationOnOffJNI},
};

} // namespace

SysSetting::SysSetting(LaunchContainer* container) : sheet(engine::SpriteFrames::load("gui-setting.plist")) {
    setTouchPriority(settingPriority);
    setTouchEnabled(true);
    hear({ObserverKind::Social});

    addChild(WindowBackground::window());
    placePicture(this, "setting-icon.png", {412, 548});
    placeText(this, BWLocalizedString("STRING_8011"), {450, 550}, fonts::large, inks::brown, Align::Left);
    addSwitches();
    placeFrame(this, {480, 80, 400, 410}, true);
    const auto menu = placeMenu(this);
    addAccount(menu, container);
    placeButton(menu, "button-bg-3.png", {146, 546}, {this, &SysSetting::onAboveClick},
                BWLocalizedString("STRING_8010"));
    placeButton(menu, "button-bg-4.png", {250, 112}, {this, &SysSetting::onResetGameClick},
                BWLocalizedString("STRING_8015"));
    placeButton(menu, "close.png", {908, 586}, {container, &LaunchContainer::hideViewWithLaunch})->setClickSound(1);
}

void SysSetting::addSwitches() {
    // The rows go down in steps of 76: 440, 364, 288 and 212. A fifth would lie at 136.
    float y = 440;
    for (const auto& [icon, label, setting, apply] : rows) {
        if (*icon) placePicture(this, icon, {94, y});
        placeText(this, BWLocalizedString(label), {130, y}, fonts::normal, inks::brown, Align::Left, 180);
        placeNode(this, engine::make<SettingSwitch>(setting, apply), {380, y});
        y -= 76;
    }
}

// --- His account among friends ---

void SysSetting::addAccount(const engine::Ref<engine::Menu>& menu, LaunchContainer* container) {
    placeText(this, BWLocalizedString("STRING_8033"), {680, 450}, fonts::large, inks::brown, Align::Center, 360);
    placePicture(this, "social_facebookicon.png", {546, 380});
    nickname = placeWords(this, "", {596, 380}, 130, sizes::normal, inks::bronze);
    account = placeButton(menu, "common-button-bg-1.png", {800, 380}, {this, &SysSetting::onFacebookClick});
    // The platform's own name wins. While it has none, the kept nickname stands in, and that is
    // loaded only when there is none in memory.
    if (facebookNickName.empty()) facebookNickName = LoadProgress::singleton()->LoadRoleNicknameFromPilst();
    const std::string& known = SocialInfo::singleton()->getPlatformName();
    showAccount(FacebookController::singleton()->IsBindPlatform(), known.empty() ? facebookNickName : known);

    placeButton(menu, "button-bg-4.png", {680, 280}, {container, &LaunchContainer::onSelectDownloadRecordClicked},
                BWLocalizedString("STRING_2094"));
}

// Unbound, the name is emptied whatever the caller passes. Both widgets must exist by now, so
// addAccount makes them before it calls this.
void SysSetting::showAccount(bool bound, const std::string& name) {
    account->setCaption(BWLocalizedString(bound ? "STRING_8034" : "STRING_8035"));
    nickname->setText(bound ? getStringWithLength(name, nicknameWidth) : "");
}

void SysSetting::onEnter() {
    Listening::onEnter();
    // While an account is bound, each entry asks for it anew, so the name that the constructor
    // wrote from memory may be replaced a little later.
    if (FacebookController::singleton()->IsBindPlatform()) dealwithLoginFacebook();
}

void SysSetting::onFacebookClick() {
    if (FacebookController::singleton()->IsBindPlatform()) {
        MessageBox::showConfirmCancel(BWLocalizedString("STRING_8072"), {this, &SysSetting::onCancleBingClick});
    } else {
        // This only begins the binding. Caption and name stay as they are until an answer comes.
        FacebookController::singleton()->BeginBindPlatform();
    }
}

// Takes away what came with the account: the login, the shown name, the binding and the friends
// with their game data. Anything else kept for a bound account has to be cleared here too, or it
// would outlive the logout.
void SysSetting::onCancleBingClick() {
    FacebookController::singleton()->LogoutFacebook();
    showAccount(false, "");
    socialDesk().clearPlatBindInfo();
    SocialInfo::singleton()->ClearFriends();
    SocialInfo::singleton()->ClearFriendsGameData();
}

void SysSetting::dealwithLoginFacebook() { FacebookController::singleton()->RequestMyPlatform(); }

// The name is saved as well as shown, so that addAccount has something to show next time, even
// before the platform gives a name.
void SysSetting::dealwithBackFacebookID() {
    showAccount(true, facebookNickName);
    SaveProgress::singleton()->saveRoleNicknametoPilst(facebookNickName);
}

// Success does not touch the window: it sends the id and passes the news on, and the name is
// written in dealwithBackFacebookID. A refusal undoes the login and the binding, and tells the
// player.
void SysSetting::eventBindSocailIdReq(bool bound) {
    if (bound) {
        PackSend::singleton()->sendFacebookID();
        return notices().NoticeBackFacebookID();
    }
    FacebookController::singleton()->LogoutFacebook();
    showAccount(false, "");
    MessageBox::showOK(BWLocalizedString("STRING_8037"));
    socialDesk().clearPlatBindInfo();
}

// --- A fresh start ---

void SysSetting::onResetGameClick() {
    MessageBox::showConfirmCancel(BWLocalizedString("STRING_1013"), {this, &SysSetting::onConfirmReset});
}

void SysSetting::onConfirmReset() {
    // The reset must come before the save, or the old progress would be written again. The player
    // gets the message only when the save returns 0.
    recordDesk().resetGameProgress();
    if (GameRecord::singleton()->saveAllGameRecord(playerDesk().getPlayerRoleID()) == 0)
        FloatMessage::showContent(BWLocalizedString("STRING_80151"));
}

// --- About the game ---

void SysSetting::onAboveClick() {
    // The pointer also marks that the page is open, so a second click adds no second page.
    // onAboveCloseClick must clear it, or the button would do nothing from then on.
    if (about) return;
    addChild(about = engine::make<AboveLayer>(engine::Callback{this, &SysSetting::onAboveCloseClick}), aboutZ);
    about->show();
}

void SysSetting::onAboveCloseClick() {
    if (about) about->removeFromParent();
    about = nullptr;
}

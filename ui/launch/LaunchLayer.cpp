/*
 * Runs the launch screen as a small machine of states: who the player is, whether this version may
 * play, and the fetching of his record. Events from outside move it on, and enter sets the state
 * and brings strip, waiting signs and reconnect dialog in line with it. Asking and Fetching share
 * one countdown, which startCount resets and enter doesn't, so a fresh count needs startCount
 * before enter. A count that runs out while there is a network ends in Silence, from which
 * onOnceAgainClicked leads back to Asking.
 */
#include "ui/launch/LaunchLayer.h"

#include <algorithm>
#include <iterator>

#include "controller/RecordCommands.h"
#include "controller/SaveProgress.h"
#include "foundation/BSDAsyncSocket.h"
#include "foundation/GameApplication.h"
#include "foundation/Global.h"
#include "foundation/JavaCalls.h"
#include "foundation/ServerConfig.h"
#include "foundation/SoundManager.h"
#include "model/GameModel.h"
#include "online/MohoMgr.h"
#include "online/PackSend.h"
#include "platform/engine/Log.h"
#include "platform/engine/SpriteFrame.h"
#include "platform/engine/Touch.h"
#include "platform/engine/Value.h"
#include "ui/frame/NoNetBar.h"
#include "ui/launch/LaunchContainer.h"
#include "ui/launch/MorningSea.h"
#include "ui/launch/ReConnectLayer.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/MessageBox.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"

namespace {

// The strip lies above the shade so that the count can be read while the screen waits, and dialogs
// lie above both.
constexpr int menuZ = 10, shadeZ = 20, stripZ = 30, dialogZ = 50;
// How long an answer may take, and the second at which the harbour is asked.
constexpr int32_t patience = 30, asksAt = 29;
// A player may take his time on the platform's own pages.
constexpr float accountSeconds = 600;

constexpr struct {
    const char* picture;
    void (LaunchContainer::*onPress)();
} leftButtons[] = {
    {"googleplay-button.png", &LaunchContainer::onGoogleplayGameClicked},
    {"feedback-button.png", &LaunchContainer::onFeedbackClicked},
    {"achievement-button.png", &LaunchContainer::onShowroomClicked},
    {"leaderboard-button.png", &LaunchContainer::onTopClicked},
    {"setting-button.png", &LaunchContainer::onSetClicked},
};

// The row's number becomes the button's tag and goes to the phone as the board, so changing the
// order changes which board opens.
constexpr struct {
    const char *name, *icon;
} boardsOfPhone[] = {
    {"Wealth", "coin-icon.png"},
    {"Kill", "ranke_fleet_power.png"},
    {"Power", "function-button-2.png"},
};

} // namespace

LaunchLayer::LaunchLayer(LaunchContainer* container)
    : container(container),
      sheets{engine::SpriteFrames::load("gui-launch.plist"), engine::SpriteFrames::load("login-anm.plist")},
      answer(Waiting::Wheel | Waiting::Shade | Waiting::Veil, this, shadeZ), secondsLeft(patience) {
    using enum ObserverKind;
    hear({WaitPlaydeckLoginComplete, PlaydeckLoginComplete, Countdown, NeedUpdate, BeginLoadRecord,
          LoadRecordCountdown, FinishLoadRecord, StopProcess, RectifyGold});
    setTouchEnabled(true);
    setBackKeyEnabled(true);
    addChild(engine::make<MorningSea>());
    addLeftMenus();
    addrightMenus();
    addStrip();
    placeText(this, BWAppVersion(), {20, 590}, fonts::small, inks::cream, Align::Left, 0, menuZ);
    addChild(offline = engine::make<NoNetBar>(), menuZ);
    update(0);
    scheduleUpdate();
}

void LaunchLayer::update(float) { offline->setVisible(!getAndroidNetworkState()); }

std::vector<std::string> LaunchLayer::pictures() {
    std::vector<std::string> names = MorningSea::pictures();
    names.insert(names.end(), {"gui-launch.png", "login-anm.png"});
    return names;
}

// --- What stands there ---

void LaunchLayer::addLeftMenus() {
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, menuZ);
    engine::Point place{86, 404};
    for (const auto& [picture, onPress] : leftButtons) {
        placeButton(menu, picture, place, {container, onPress});
        place.y -= 82;
    }
}

void LaunchLayer::addrightMenus() {
    const auto menu = placeMenu(this, engine::Menu::defaultPriority, menuZ);
    menu->setTag(LaunchContainer::wayInTag);
    placeButton(menu, BWLocalizedStringNeedPrefix("play-button.png"), {792, 275},
                {container, &LaunchContainer::onStroyClicked});
    placeButton(menu, "account.png", {821, 190}, {container, &LaunchContainer::onPlaydeckChangeUser});
}

void LaunchLayer::addStrip() {
    constexpr engine::Size size{480, 30};
    strip = placeNode(
        this, engine::make<engine::ColorLayer>(engine::Color{30, 30, 30}, 100, size / engine::pixelsPerUnit),
        {480 - size.width / 2, 320 - size.height / 2}, stripZ);
    strip->setVisible(false);
    stripText = placeWords(strip.get(), "", {size.width / 2, size.height / 2}, size.width - 20, sizes::tiny,
                           inks::cream, Align::Center);
}

// --- Its states ---

void LaunchLayer::onEnter() {
    Listening::onEnter();
    // A missing network counts as connected, so a player whose game is loaded isn't held up
    // offline. With a network but no line, or without his own game, it goes to Asking; if all is
    // there, no state is entered.
    const bool isConnected = recordDesk().isConnectedToServer() || !getAndroidNetworkState();
    if (PackSend::singleton()->getUDID().empty()) enter(State::Account);
    // The line may still be there, but his game isn't when his record can't be read.
    else if (!isConnected || !GameModel::singleton()->holdsOwnGame()) enter(State::Asking);
}

// The state is set first, since showCount reads it for its text. Silence opens the reconnect
// dialog unless it is already open, and another state takes the dialog and its veil away together.
void LaunchLayer::enter(State next) {
    state = next;
    if (next == State::Account) account.begin(accountSeconds);
    else account.end();

    const bool counts = next == State::Asking || next == State::Fetching;
    strip->setVisible(counts);
    if (!counts) answer.end();

    if (next == State::Silence && !reconnect) {
        reconnect = engine::make<ReConnectLayer>(engine::Callback{this, &LaunchLayer::onOnceAgainClicked});
        addChild(reconnect, dialogZ);
        reconnect->show();
        Veil::singleton()->showBackVeilWithParent(this, shadeZ);
    } else if (next != State::Silence && reconnect) {
        reconnect->removeFromParent();
        reconnect = nullptr;
        Veil::singleton()->hideBackVeil(this);
    }
    if (counts) showCount();
}

void LaunchLayer::startCount() {
    secondsLeft = patience;
    elapsed = 0;
}

// True once for each second counted. From 30 it goes down to 0 and then starts at 30 again, which
// happens when the state is kept at 0 for lack of a network.
bool LaunchLayer::count(float dt) {
    elapsed += dt;
    if (elapsed <= 1) return false;
    elapsed = 0;
    secondsLeft = secondsLeft == 0 ? patience : secondsLeft - 1;
    showCount();
    return true;
}

void LaunchLayer::showCount() {
    stripText->setText(
        StringWithFormat(BWLocalizedString(state == State::Asking ? "STRING_20961" : "STRING_20962"), secondsLeft));
    // As long as the count runs.
    answer.begin(patience);
}

// --- Who is he? ---

void LaunchLayer::eventWaitPlaydeckLoginComplete() { enter(State::Account); }

void LaunchLayer::eventPlaydeckLoginComplete(bool succeeded) {
    if (!succeeded) return GameApplication::leave();
    // A late login mustn't throw back a count that is running or a record being fetched.
    if (state != State::Account) return;
    startCount();
    enter(State::Asking);
}

// --- May this version play? The login follows by itself ---

void LaunchLayer::eventConnectCountdown(float dt) {
    // The state is checked before count, which changes the shared seconds; otherwise both
    // countdown events would move them.
    if (state != State::Asking || !count(dt)) return;
    // A fresh count asks at 29. Without a network it reaches 0, goes back to 30 and asks again in
    // the next round.
    if (secondsLeft == asksAt) recordDesk().sendAppVersion();
    if (secondsLeft > 0 || !getAndroidNetworkState()) return;
    BSDAsyncSocket::singleton()->onDisconnect();
    enter(State::Silence);
}

void LaunchLayer::eventDealNeedUpdate(const _updataInfo& update) {
    constexpr int32_t offered = 1, required = 2;
    enter(State::Update);
    // Kept because exitGameAndUpdate runs later, from the message box, and gets no argument.
    updateAddress = update.address;
    const engine::Callback onUpdate{this, &LaunchLayer::exitGameAndUpdate};
    if (update.upgrade == offered) {
        MessageBox::showFree(BWLocalizedString("STRING_20965-1"), BWLocalizedString("STRING_20966"),
                             BWLocalizedString("STRING_20966-1"), onUpdate, {this, &LaunchLayer::onLaterUpdate});
    } else if (update.upgrade == required) {
        ServerConfig::singleton()->clearHostInfo();
        SaveProgress::singleton()->saveServerListToPlist();
        MessageBox::showOK(BWLocalizedString("STRING_20965"), onUpdate, nullptr, BWLocalizedString("STRING_20966"));
    }
}

void LaunchLayer::exitGameAndUpdate() {
    engine::log("The new version is at %s", updateAddress.c_str());
    AndroidOpenURLJNI(updateAddress);
    GameApplication::leave();
}

void LaunchLayer::onLaterUpdate() {
    // No startCount here: the count stood still in Update and goes on where it was. With 27 left
    // the next tick shows 26, so the version isn't asked again.
    enter(State::Asking);
    recordDesk().beginLoadRecord();
}

// --- His record ---

void LaunchLayer::eventBeginLoadRecord() {
    // The fetch gets its own 30 seconds, whatever the question before it used up. LaunchContainer
    // also calls this directly for the record of the social account.
    startCount();
    enter(State::Fetching);
}

void LaunchLayer::eventLoadRecordCountdown(float dt) {
    if (state == State::Fetching && count(dt) && secondsLeft == 0 && getAndroidNetworkState())
        enter(State::Silence);
}

// After a failure the count is held to 29 at most: 12 stays 12, 30 becomes 29. The next tick is
// then already past the second at which the version is asked, until the count starts over.
void LaunchLayer::eventFinishLoadRecord(bool loaded) {
    FloatMessage::showContent(BWLocalizedString(loaded ? "STRING_209632" : "STRING_209633"));
    if (loaded) {
        enter(State::Rest);
        MohoMgr::singleton()->requestMohoData();
        return;
    }
    // It has been asked just now, and would only say the same again.
    secondsLeft = std::min(secondsLeft, asksAt);
    enter(State::Asking);
}

void LaunchLayer::eventStopProcess() { enter(State::Rest); }

void LaunchLayer::eventRectifyGold(const engine::Value& text) {
    if (!text.text().empty()) MessageBox::showOK(text.text());
}

void LaunchLayer::onOnceAgainClicked() {
    // What was still queued for the silent line goes first, so the new round begins with its own
    // question.
    BSDAsyncSocket::singleton()->clearSendBuffer();
    startCount();
    enter(State::Asking);
}

// --- The phone's leaderboards ---

void LaunchLayer::showGooglePlayGameDialog() {
    engine::SpriteFrames::load("gui-ranke.plist");
    const auto dialog = engine::make<ViewLayer>();
    dialog->setTouchPriority(dialogPriority);
    dialog->setTouchEnabled(true);
    dialog->addChild(DialogBackground::dialogWithHeight(320));
    placeText(dialog.get(), "GoogleGame Leaderboard", {480, 440}, fonts::large, inks::brown);
    const auto menu = placeMenu(dialog.get());
    placeButton(menu, "close.png", {706, 454}, {this, &LaunchLayer::closeGooglePlayGameDialog});
    for (int number = 0; number < int(std::size(boardsOfPhone)); ++number) {
        // The buttons stand at 356, 480 and 604. The minus 1 centres a row of three, so another
        // number of boards needs another shift.
        const auto item = placeButton(menu, "icon-bar-2.png", {480 + 124 * float(number - 1), 305},
                                      {container, &LaunchContainer::onGoogleplayGameSelectClicked});
        item->setTag(number);
        const auto icon = placePicture(item.get(), boardsOfPhone[number].icon, {52, 62});
        // Shrinks but doesn't enlarge: 80 wide gives 0.75, 40 wide gives 1.
        icon->setScale(60 / std::max(60.0f, icon->contentSizeInPixels().width));
        placeText(item.get(), boardsOfPhone[number].name, {52, 16}, fonts::small, inks::cream, Align::Center, 88);
    }
    addChild(boards = dialog, dialogZ);
}

void LaunchLayer::closeGooglePlayGameDialog() {
    if (boards) boards->removeFromParent();
    boards = nullptr;
}

// --- Keys and fingers ---

void LaunchLayer::onBackKey() {
    engine::log("key back in LaunchLayer");
    // With the boards open the key closes them, and only a further press calls for the exit.
    if (boards) return closeGooglePlayGameDialog();
    ExitGameJNI();
}

// Old sailors put down three fingers, one after the other, and hear the bell.
bool LaunchLayer::touchBegan(engine::Touch& touch) {
    constexpr int fingers = 3;
    // A finger past the third starts the row over and doesn't claim the touch.
    if (touch.finger >= fingers) return nextFinger = 0, false;
    // A finger out of turn is passed over, and the row so far is kept.
    if (touch.finger != nextFinger) return true;
    // From 0 it goes to 1, 2 and back to 0, which marks the third finger and begins the next row
    // at once.
    nextFinger = (nextFinger + 1) % fingers;
    if (nextFinger == 0) SoundManager::singleton()->SoundPlay("sd-tone-00.wav");
    return true;
}

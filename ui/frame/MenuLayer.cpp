/*
 * Lays out a hidden layer with three buttons and switches the sailing off while it is open. The
 * constructor places the buttons once; show() then gives the last of them its caption and draws
 * the veil behind the menu. Two buttons end in close(), which takes veil and menu away together,
 * while the help opens on top and leaves the menu standing.
 */
#include "ui/frame/MenuLayer.h"

#include "controller/ChallengeCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Value.h"
#include "ui/frame/GameView.h"
#include "ui/frame/HelpView.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/Veil.h"

namespace {

constexpr int menuPriority = -198;
constexpr int itemsZ = 10, helpZ = 100;

// A level counts before the sea: whoever is at sea within a level reads the text for leaving the
// level.
const char* wayOut() {
    if (challengeDesk().isInChallenge()) return "STRING_0012";
    return seaDesk().isAtSea() ? "STRING_0014" : "STRING_0009";
}

} // namespace

MenuLayer::MenuLayer() {
    setTouchPriority(menuPriority);
    setVisible(false);
    const auto items = placeMenu(this, engine::Menu::defaultPriority, itemsZ);
    setTargetShowHideStyle(items.get(), _ShowStyleSlideDown, _HideStyleSlideUp);
    const auto place = [&](float y, void (MenuLayer::*onPress)()) {
        return placeButton(items, "common-button-bg-3.png", {480, y}, {this, onPress});
    };
    place(432, &MenuLayer::onResume)->setCaption(BWLocalizedString("STRING_0007"), fonts::raisedLarge);
    place(336, &MenuLayer::onHelp)->setCaption(BWLocalizedString("STRING_0008"), fonts::raisedLarge);
    leave = place(240, &MenuLayer::onLeave);
}

void MenuLayer::show() {
    // The constructor leaves this caption empty, because the player may be somewhere else at each
    // opening.
    leave->setCaption(BWLocalizedString(wayOut()), fonts::raisedLarge);
    ViewLayer::show();
    Veil::singleton()->showBackVeilWithParent(this, 0);
    GameView::singleton()->setSailingActive(false, holds::shared);
}

void MenuLayer::close() {
    Veil::singleton()->hideBackVeil(this);
    hide();
}

void MenuLayer::onResume() {
    GameView::singleton()->setSailingActive(true, holds::shared);
    close();
}

void MenuLayer::onHelp() {
    // Made at the first press and kept, so later presses show the same view again.
    if (!help) addChild(help = engine::make<HelpView>(), helpZ);
    help->show();
}

void MenuLayer::onLeave() {
    close();
    // An id of 0 means that no level is being played. Level 12 is posted as the text "12".
    const auto level = challengeDesk().getCurrentChallenge();
    if (level.id) BWPostMessage(messageExitChallenge, StringObjectWithFormat("%u", level.id));
    else BWPostMessage(messageExitGame);
}

/*
 * Puts up the chat window with its row of tabs and holds one page at a time. Each choice of a tab
 * takes the old page off the window, makes a new one and shows it, so a page keeps nothing of its
 * own from one visit to the next. The world page gets a callback with which it can send the player
 * over to the private tab.
 */
#include "ui/social/ChatSystemLayer.h"

#include "foundation/Global.h"
#include "ui/social/ChatPage.h"
#include "ui/social/PlatformFriends.h"
#include "ui/toolkit/WindowBackground.h"

namespace {

// The values are the places of the tabs, in the same order as the labels given to placeTabs.
// Change both together.
enum Tab : int32_t { World, Private, Help, News, Friends };

engine::Ref<ViewLayer> helpPage() {
    const auto page = engine::make<ViewLayer>();
    placePicture(page.get(), "chat-bg.png", {35, 30})->setAnchor(Align::LowerLeft);
    placeRichText(page.get(), BWLocalizedString("STRING_CHAT_0017"), {480, 320}, 600, fonts::normal, inks::dark,
                  Align::Center);
    return page;
}

} // namespace

ChatSystemLayer::ChatSystemLayer(const engine::Callback& onClose) {
    setTouchPriority(-148);
    setTargetShowHideStyle(this, _ShowStyleSwingUp, _HideStyleNone);
    addChild(WindowBackground::window(), -1);
    const auto menu = placeMenu(this);
    tabs = placeTabs(menu, "chat-table-button.png", {130, 558}, {158, 0},
                     {this, &ChatSystemLayer::showSubLayerWithIndex},
                     {BWLocalizedString("STRING_CHAT_0001"), BWLocalizedString("STRING_CHAT_0002"),
                      BWLocalizedString("STRING_CHAT_0003"), BWLocalizedString("STRING_CHAT_0004"),
                      BWLocalizedString("STRING_1003")});
    placeButton(menu, "close.png", {908, 586}, onClose);
    showSubLayerWithIndex(World);
}

void ChatSystemLayer::showSubLayerWithIndex(int32_t index) {
    if (page) page->removeFromParent();
    switch (index) {
    case World:
        page = engine::make<WorldChatLayer>(engine::Callback{this, &ChatSystemLayer::openPrivateChat});
        break;
    case Private: page = engine::make<PrivateChatLayer>(); break;
    case Help: page = helpPage(); break;
    // News and Friends share this page; News only opens it in another state, further down.
    default: page = engine::make<PlatformFriends>();
    }
    // What opens on a page covers the tabs; the page itself leaves them to the player.
    page->setTouchSwallows(false);
    addChild(page, 1);
    page->show();
    // The cast holds because News takes the default branch above, which makes a PlatformFriends.
    // It has to stay so if News ever gets a case of its own.
    if (index == News) static_cast<PlatformFriends&>(*page).onSysMsgClicked();
}

// Goes by way of the tabs, so that the marked tab and the page change together.
void ChatSystemLayer::openPrivateChat() { tabs->choose(Private); }

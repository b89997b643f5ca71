/*
 * Turns the touches of one finger into button presses. Menu looks up the item under the finger
 * anew at each step, and press() hands the pressed look from one item to the next; lifting the
 * finger on an item activates it, which plays a sound and calls back. MenuItem keeps its pictures
 * as children and chooses the visible one again after a change of state. ToggleItem has whole
 * buttons as children and steps through them itself, without calling their callbacks.
 */
#include "platform/engine/Menu.h"

#include <algorithm>

#include "platform/engine/Application.h"
#include "platform/engine/Director.h"
#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"
#include "platform/engine/Touch.h"

namespace engine {

namespace {

constexpr const char* clickSounds[] = {"sd-tuchbutton-00.wav", "sd-tuchbutton-01.wav"};

bool takesTouch(const MenuItem& item) { return item.isVisibleInTree() && item.isEnabled(); }

bool hasCaptionUnder(const MenuItem& item, Point onScreen) {
    return std::ranges::any_of(item.children(), [onScreen](const Ref<Node>& child) {
        return dynamic_cast<const Label*>(child.get()) && child->isVisible() && child->isUnder(onScreen);
    });
}

} // namespace

// --- Menu ---

Menu::Menu() {
    setTouchPriority(defaultPriority);
    setTouchEnabled(true);
}

Menu::Menu(std::vector<Ref<MenuItem>> items) : Menu() {
    for (const auto& item : items) addChild(item);
}

// Goes from the child drawn last to the first, so the topmost item wins. A box that holds the
// point beats any caption, even one found before on an item further in front.
MenuItem* Menu::itemAt(Point onScreen) const {
    MenuItem* captioned = nullptr;
    for (size_t i = children().size(); i-- > 0;) {
        const auto item = dynamic_cast<MenuItem*>(children()[i].get());
        if (!item || !takesTouch(*item)) continue;
        if (item->isUnder(onScreen)) return item;
        if (!captioned && hasCaptionUnder(*item, onScreen)) captioned = item;
    }
    return captioned;
}

void Menu::press(MenuItem* item) {
    const Ref<MenuItem> before = pressed.lock();
    if (before == item) return;
    pressed = item;
    if (before) before->unselect();
    if (item) item->select();
}

bool Menu::touchBegan(Touch& touch) {
    // A second finger is refused until the first is lifted or cancelled, and goes on to other
    // handlers.
    MenuItem* item = busy ? nullptr : itemAt(touch.location());
    if (!item) return false;
    busy = true;
    press(item);
    return true;
}

void Menu::touchMoved(Touch& touch) { press(itemAt(touch.location())); }

void Menu::touchEnded(Touch& touch) {
    // The handle keeps the item alive even if its callback removes it. The menu resets its own
    // state before that call and does not use it afterwards.
    const Ref<MenuItem> item = itemAt(touch.location());
    busy = false;
    press(nullptr);
    if (item) item->activate();
}

void Menu::touchCancelled(Touch&) {
    busy = false;
    press(nullptr);
}

// --- MenuItem ---

MenuItem::MenuItem(const Ref<Node>& normal, const Ref<Node>& selected, const Ref<Node>& disabled,
                   const Callback& callback)
    : pressed(callback) {
    setAnchor({0.5f, 0.5f});
    replace(this->normal, normal);
    replace(this->selected, selected);
    replace(this->disabled, disabled);
}

Ref<MenuItem> MenuItem::create(std::string_view normal, std::string_view selected, std::string_view disabled,
                               const Callback& callback) {
    const auto picture = [](std::string_view name) { return name.empty() ? nullptr : Sprite::create(name); };
    return make<MenuItem>(picture(normal), picture(selected), picture(disabled), callback);
}

void MenuItem::setNormal(const Ref<Node>& picture) { replace(normal, picture); }

void MenuItem::replace(Ref<Node>& old, const Ref<Node>& picture) {
    if (old == picture) return;
    if (old) removeChild(old.get());
    old = picture;
    if (picture) {
        picture->setAnchor({0, 0});
        // A white button leaves its pictures their own colour, an opaque one their own opacity.
        if (color() != white) picture->setColor(color());
        if (opacity() != 255) picture->setOpacity(opacity());
        // Captions and icons stay in front of it.
        const auto carried = children();
        addChild(picture, 0);
        // Each child moves behind its equals in the list, so their order stays: A, B, new becomes
        // B, new, A and then new, A, B. setZ() reorders the list, hence the copy.
        for (const auto& child : carried) {
            if (child->z() == 0) child->setZ(0);
        }
    }
    if (normal && !sized) Node::setContentSize(normal->contentSize());
    showLook();
}

void MenuItem::showLook() {
    // The selected picture also stands in for a missing one at rest. Without either, an enabled
    // button shows none, even if it has a disabled picture.
    const auto& look = !enabled && disabled ? disabled : (chosen && selected) || !normal ? selected : normal;
    for (const auto& picture : {normal, selected, disabled}) {
        if (picture) picture->setVisible(picture == look);
    }
}

void MenuItem::setEnabled(bool on) {
    enabled = on;
    showLook();
}

void MenuItem::select() {
    chosen = true;
    showLook();
}

void MenuItem::unselect() {
    chosen = false;
    showLook();
}

void MenuItem::activate() {
    if (!enabled) return;
    Application* game = Director::singleton().application();
    if (game && sound >= 0 && sound < int(std::size(clickSounds))) game->playClickSound(clickSounds[sound]);
    pressed(this);
}

void MenuItem::setContentSize(Size size) {
    sized = true;
    Node::setContentSize(size);
}

void MenuItem::setOpacity(uint8_t opacity) {
    Node::setOpacity(opacity);
    for (const auto& picture : {normal, selected, disabled}) {
        if (picture) picture->setOpacity(opacity);
    }
}

void MenuItem::setColor(Color color) {
    Node::setColor(color);
    for (const auto& picture : {normal, selected, disabled}) {
        if (picture) picture->setColor(color);
    }
}

// --- ToggleItem ---

ToggleItem::ToggleItem(std::vector<Ref<MenuItem>> items, const Callback& callback)
    : MenuItem(callback), states(std::move(items)) {
    for (const auto& item : states) addChild(item);
    setState(0);
}

void ToggleItem::setState(int state) {
    // Out of range is ignored, which also covers a toggle without states.
    if (state < 0 || state >= int(states.size())) return;
    shownState = state;
    for (const auto& item : states) item->setVisible(item == states[state]);
    const Size size = states[state]->contentSize();
    setContentSize(size);
    // Items have their anchor in the centre by default, so one of 100 by 40 stands at (50, 20) and
    // fills the toggle.
    states[state]->setPosition({size.width / 2, size.height / 2});
}

void ToggleItem::activate() {
    if (!isEnabled()) return;
    // Steps before the callback runs, which therefore reads the new state. With three states, 2
    // goes to 3 % 3 = 0.
    if (!states.empty()) setState((shownState + 1) % int(states.size()));
    MenuItem::activate();
}

void ToggleItem::setEnabled(bool on) {
    MenuItem::setEnabled(on);
    for (const auto& item : states) item->setEnabled(on);
}

void ToggleItem::select() {
    MenuItem::select();
    // The hidden states too, so that the next one shown has the right look.
    for (const auto& item : states) item->select();
}

void ToggleItem::unselect() {
    MenuItem::unselect();
    for (const auto& item : states) item->unselect();
}

void ToggleItem::setOpacity(uint8_t opacity) {
    Node::setOpacity(opacity);
    for (const auto& item : states) item->setOpacity(opacity);
}

void ToggleItem::setColor(Color color) {
    Node::setColor(color);
    for (const auto& item : states) item->setColor(color);
}

} // namespace engine

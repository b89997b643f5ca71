#pragma once

#include <string_view>
#include <vector>

#include "platform/engine/Layer.h"

namespace engine {

class MenuItem;

// Serves one finger at a time: the topmost visible and enabled item under it looks pressed while the finger is
// on it, and is called when the finger lifts there. Captions that hang over an item's edge belong to it, where no other
// item lies. A touch on no item goes on to the next handler.
class Menu : public Layer {
public:
    static constexpr int defaultPriority = -128;

    Menu();
    explicit Menu(std::vector<Ref<MenuItem>> items);

    bool touchBegan(Touch& touch) override;
    void touchMoved(Touch& touch) override;
    void touchEnded(Touch& touch) override;
    void touchCancelled(Touch& touch) override;

private:
    MenuItem* itemAt(Point onScreen) const;
    void press(MenuItem* item);

    Weak<MenuItem> pressed;
    bool busy = false;
};

// A button. It has one picture at rest, one while it is pressed or selected, and one while it is disabled; each is
// optional and fills the button from its lower-left corner. The button is as large as its picture at rest, unless a
// size is set. Its colour and opacity go to these pictures only, not to captions and icons on it.
class MenuItem : public Node {
public:
    MenuItem(const Ref<Node>& normal, const Ref<Node>& selected, const Ref<Node>& disabled,
             const Callback& callback);
    explicit MenuItem(const Callback& callback) : MenuItem(nullptr, nullptr, nullptr, callback) {}
    // Pictures by name; an empty name is no picture.
    static Ref<MenuItem> create(std::string_view normal, std::string_view selected, std::string_view disabled,
                                const Callback& callback);

    void setCallback(const Callback& callback) { pressed = callback; }
    void setNormal(const Ref<Node>& picture);

    // A disabled button without a picture for that keeps its look: the current tab is disabled and selected.
    virtual void setEnabled(bool on);
    bool isEnabled() const { return enabled; }
    // Change the look only.
    virtual void select();
    virtual void unselect();
    bool isSelected() const { return chosen; }
    // What a finger does: calls back with the item.
    virtual void activate();

    // 0 "sd-tuchbutton-00.wav", 1 "sd-tuchbutton-01.wav", below 0 none.
    void setClickSound(int style) { sound = style; }

    void setContentSize(Size size) override;
    void setOpacity(uint8_t opacity) override;
    void setColor(Color color) override;

private:
    void replace(Ref<Node>& old, const Ref<Node>& picture);
    void showLook();

    Ref<Node> normal, selected, disabled;
    Callback pressed;
    bool enabled = true, chosen = false, sized = false;
    int sound = 0;
};

// A button that shows one of several items and goes on to the next when pressed.
class ToggleItem : public MenuItem {
public:
    ToggleItem(std::vector<Ref<MenuItem>> states, const Callback& callback);
    void setState(int state);
    int state() const { return shownState; }
    void activate() override;
    void setEnabled(bool on) override;
    void select() override;
    void unselect() override;
    void setOpacity(uint8_t opacity) override;
    void setColor(Color color) override;

private:
    std::vector<Ref<MenuItem>> states;
    int shownState = 0;
};

} // namespace engine

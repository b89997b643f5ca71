#pragma once

#include <vector>

#include "ui/toolkit/Button.h"

// A group of buttons of which one is chosen: the pages of a window, the kinds in a list. Screens make theirs with
// placeTabs(). It stands in the menu beside its buttons.
class Tabs : public engine::Node {
public:
    Tabs(std::vector<engine::Ref<Button>> buttons, const engine::Callback& onChoice);

    // As if the player pressed it: it looks chosen, and the callback gets its number.
    void choose(int32_t number);
    int32_t chosen() const { return current; }
    // For what stands on it, or highlights it.
    Button* button(int32_t number) const { return buttons[size_t(number)].get(); }

private:
    void onPress(Button* button);
    void showChoice();

    const std::vector<engine::Ref<Button>> buttons;
    const engine::Callback onChoice;
    int32_t current = 0;
};

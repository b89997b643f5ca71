/*
 * Keeps one number as the choice and repaints the buttons from it; presses and choose() take the
 * same path.
 */
#include "ui/toolkit/Tabs.h"

#include <algorithm>

Tabs::Tabs(std::vector<engine::Ref<Button>> all, const engine::Callback& onChoice)
    : buttons(std::move(all)), onChoice(onChoice) {
    for (const auto& button : buttons) button->setCallback({this, &Tabs::onPress});
    // The first button looks chosen from the start, without a callback.
    showChoice();
}

void Tabs::showChoice() {
    for (size_t i = 0; i < buttons.size(); ++i) buttons[i]->setChosen(int32_t(i) == current);
}

void Tabs::choose(int32_t number) {
    current = number;
    // Repainted before the callback, which thus finds the new choice in place.
    showChoice();
    onChoice(current);
}

void Tabs::onPress(Button* button) {
    // A button's number is its position in the list.
    choose(int32_t(std::ranges::find(buttons, button, &engine::Ref<Button>::get) - buttons.begin()));
}

#pragma once

#include "foundation/Device.h"
#include "ui/frame/GameView.h"

// The screen that was ordered comes into view. Where does the player find himself?
inline GameView::Screen arrive() {
    // No port keeps whom no harbour answers.
    g_NetworkState = true;
    const auto view = GameView::singleton();
    while (view->isSwitching()) view->update(0.2f);
    return view->getShown();
}

#pragma once

#include "ui/frame/GameView.h"

// The screen that was ordered comes into view. Where does the player find himself?
inline GameView::Screen arrive() {
    const auto view = GameView::singleton();
    while (view->isSwitching()) view->update(0.2f);
    return view->getShown();
}

#pragma once

#include "ui/frame/GameView.h"

// What everything that opens at sea does with the player's ship. All share one reason to hold her, so that whatever closes
// last lets her sail on.
inline void holdShip() { GameView::singleton()->setSailingActive(false, 1); }
inline void sailOn() { GameView::singleton()->ActiveWorldLayer(); }

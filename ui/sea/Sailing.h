#pragma once

#include "ui/frame/GameView.h"

// What everything that opens at sea does with the player's ship. All share one hold on her.
inline void holdShip() { GameView::singleton()->setSailingActive(false, holds::shared); }
inline void sailOn() { GameView::singleton()->ActiveWorldLayer(); }

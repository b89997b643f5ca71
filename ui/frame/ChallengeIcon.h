#pragma once

#include "platform/engine/Layer.h"

// The sign of the level that is being played. Touched, it tells what has to be done, and offers to give the level up.
class ChallengeIcon : public engine::Layer {
public:
    ChallengeIcon();

private:
    void onChanllengIconClick();
    void onChanllengCancelClick();
    void onChanllengExitClick();

    // Behind a dig or a battle the ship lies still anyway, and has to stay so.
    bool holdsShip = false;
};

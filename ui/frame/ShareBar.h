#pragma once

#include "platform/engine/Layer.h"

// The button with which the player tells his friends of the game.
class ShareBar : public engine::Layer {
public:
    explicit ShareBar(int touchPriority);

private:
    void onShareClick();
};

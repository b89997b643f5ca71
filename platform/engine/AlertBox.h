#pragma once

#include <string>

#include "platform/engine/Layer.h"

namespace engine {

// A title and a text over whatever is on the screen, until the player taps or goes back.
class AlertBox : public Layer {
public:
    AlertBox(const std::string& title, const std::string& text);

    bool touchBegan(Touch&) override { return true; }
    void touchEnded(Touch&) override { removeFromParent(); }
    bool wheelTurned(Point, float) override { return true; }
    void onBackKey() override { removeFromParent(); }
};

} // namespace engine

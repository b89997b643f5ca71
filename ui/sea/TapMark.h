#pragma once

#include "platform/engine/Sprite.h"

// The anchor that shows for a moment where the player has sent his ship.
class TapMark : public engine::Sprite {
public:
    TapMark();
    void showAt(engine::Point place);

private:
    engine::Ref<engine::Animation> rings;
};

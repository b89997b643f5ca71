#pragma once

#include "foundation/Global.h"
#include "platform/engine/Geometry.h"

// The player's fleet on the sea map, in map units.
class MyPlayer {
public:
    // He stays where he was put: nothing steers him yet.
    void update(float) {}

    engine::Point position{1080, 2070};
    _Direction direction = _DirectionUp;
};

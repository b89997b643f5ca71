#pragma once

#include <vector>

#include "platform/engine/Geometry.h"

class SceneMapLayer;

// Before a battle the view rests on the places that matter in a level, and glides from one to the next.
class CameraSweep {
public:
    explicit CameraSweep(SceneMapLayer& sea);
    // True as soon as everything has been seen.
    bool advance(float seconds);
    // There is more to see than the battlefield.
    bool hasSights() const { return shows; }

private:
    SceneMapLayer& sea;
    engine::Point place;
    // The next one last.
    std::vector<engine::Point> ahead;
    float rest;
    bool shows;
};

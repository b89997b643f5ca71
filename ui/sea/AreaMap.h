#pragma once

#include <cstdint>
#include <vector>

#include "platform/engine/Geometry.h"
#include "world/MapConvey.h"

// The chart of a sea area, on which the player also draws the way that his ship shall take.
class AreaMap {
public:
    // The sea's row in the list of seas; the first one for a map that is none of them.
    static _MapList convertMapToListMap(uint32_t mapID);

    // The way that the player has drawn, in node units.
    static inline std::vector<engine::Point> route;
};

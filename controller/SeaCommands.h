#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"

// The seas, and who sails there.
class SeaCommands {
public:
    // 0 before a map is loaded.
    uint32_t getCurMapID() const;
    // In map units.
    engine::Size getCurMapSize() const;
    // Among the mine islands.
    bool isLotMap() const { return getCurMapID() == 3; }
};

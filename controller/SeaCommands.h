#pragma once

#include <cstdint>

// The seas, and who sails there.
class SeaCommands {
public:
    // 0 before a map is loaded.
    uint32_t getCurMapID() const;
    // Among the mine islands.
    bool isLotMap() const { return getCurMapID() == 3; }
};

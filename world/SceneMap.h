#pragma once

#include <cstdint>

// The sea map on which the player sails: 1 to 9 are the sea areas, 3 is also that of the mine islands.
class SceneMap {
public:
    uint32_t getMapID() const { return mapID; }
    void loadByMapID(uint32_t id) { mapID = id; }

private:
    uint32_t mapID = 0;
};

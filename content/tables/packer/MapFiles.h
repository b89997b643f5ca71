#pragma once

#include <string>
#include <vector>

#include "content/tables/packer/SeaPlan.h"
#include "platform/engine/Value.h"

// The grid that tells the game's ships where land is, row by row from the bottom. A tile is blocked when its middle
// lies on land.
class MapTiles {
public:
    explicit MapTiles(const SeaPlan& sea);

    bool isBlocked(int column, int row) const;
    // So many tiles up and to the right of this point.
    void block(engine::Point corner, int size);
    // The file that the game reads.
    std::string packed() const;

    const int columns, rows;

private:
    std::string tiles;
};

// How large a sea is, where its ways lead, and what stands on its shores.
engine::Value packedMap(const SeaPlan& sea, const std::vector<SeaPlan>& seas);

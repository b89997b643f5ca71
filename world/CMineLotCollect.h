#pragma once

#include <cstdint>
#include <vector>

// Where the hundred mine islands lie on their map, and which picture each one shows.
class CMineLotCollect {
public:
    struct Lot {
        // The lower left corner, in map units.
        int32_t x = 0, y = 0;
        // 0 is no island.
        int32_t picture = 0;
    };

    static CMineLotCollect* singleton();
    // Reads the places from the package.
    CMineLotCollect();

    int32_t getCount() const { return int32_t(lots.size()); }
    // All 0 outside the list.
    Lot getpostion(int32_t index) const;

    // Of a mine port.
    static int32_t getGradeByCityID(uint32_t cityID);
    // What its islands yield; 0 for no material.
    static uint32_t getMineMaterailID(uint32_t cityID);

private:
    std::vector<Lot> lots;
};

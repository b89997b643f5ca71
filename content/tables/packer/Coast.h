#pragma once

#include <cstdint>
#include <vector>

#include "content/tables/packer/SeaPlan.h"

// How far it is to the coast of a sea. Measured once for the whole sea and some way beyond its edges, so that all who
// draw a part of it agree.
class Coast {
public:
    // How far beyond the edges, in map units.
    static constexpr int margin = 160;

    explicit Coast(const SeaPlan& sea);

    // To the nearest point where land meets water, in map units; below 0 at sea. Exact to 4 units from -140 to 120;
    // farther away only the side counts.
    float distance(engine::Point point) const;

private:
    // The knots of a net over the sea, from its lower left. Each knows the way to the nearest point of the coast.
    // There are millions of them, so they are small.
    static constexpr int step = 8;
    struct Knot {
        int16_t x, y;
        bool land;
    };

    engine::Point placeOf(int column, int row) const;
    Knot& at(int column, int row) { return knots[size_t(row) * columns + column]; }
    const Knot& at(int column, int row) const { return knots[size_t(row) * columns + column]; }
    engine::Point coastOf(int column, int row) const;
    void offer(int column, int row, engine::Point coast);
    void findCoast(int row, const std::vector<float>& lower, const std::vector<float>& upper);
    void spread();

    int columns, rows;
    std::vector<Knot> knots;
    std::vector<int> ring;
};

#pragma once

#include <cstdint>
#include <vector>

#include "content/tables/packer/SeaPlan.h"

// How far it is to the coast of a sea. Measured once for the whole sea and some way beyond its edges, so that all who
// draw a part of it agree.
//
// A net lies over the sea, and each of its knots knows the way to the nearest point of the coast. It is cut into
// patches, as large as a square of the plan and with their corners in the middles of four squares: a coast runs only
// where these differ. Patches far from every coast have no knots.
class Coast {
public:
    // How far beyond the edges, in map units.
    static constexpr int margin = 3 * SeaPlan::square / 2;

    explicit Coast(const SeaPlan& sea);

    // To the nearest point where land meets water, in map units; below 0 at sea. Exact to 4 units from -140 to 120;
    // farther away only the side counts.
    float distance(engine::Point point) const;

private:
    static constexpr int step = 8;
    static constexpr int patchSize = SeaPlan::square / step;
    struct Knot {
        int16_t x, y;
        bool land;
    };
    struct Patch {
        bool land;
        std::vector<Knot> knots;
    };

    void findCoast(const SeaPlan& sea, int left, int bottom);
    void findCoastBetween(int column, int row, const float (&shapes)[4]);
    void spread();

    static engine::Point placeOf(int column, int row);
    size_t patchOf(int column, int row) const;
    Knot& at(int column, int row);
    Knot at(int column, int row) const;
    void offer(int column, int row, engine::Point coast);

    int columns, rows;
    std::vector<Patch> patches;
    // Knots that have just heard of a nearer coast.
    struct KnotPlace {
        int column, row;
    };
    std::vector<KnotPlace> ring;
};

#pragma once

#include <functional>
#include <vector>

#include "content/pictures/packer/Easel.h"
#include "platform/engine/Geometry.h"

// Paints water and land. One number decides for each point: its distance to the coast, below 0 at sea. Chance bends
// the layers, and belongs to the place on the whole map; so two parts that are painted apart fit together.
class SeaGround {
public:
    // A part of the sea: its lower left corner, its size in pixels, and how many map units a pixel has.
    struct Part {
        engine::Point corner;
        int width, height;
        float unit = 1;
    };
    // How far below its edge a part looks, because what lies there rises into it.
    static constexpr int below = 24;
    // How much of the land is sand and how much is snow, each above 0.5 where it is.
    struct Cover {
        float sand, snow;
    };

    // The distances row by row from the lowest, which lies "below" pixels under the part's edge. They count in the
    // layers' own pixels. With a period, open water meets itself after so many.
    SeaGround(const Part& part, const std::vector<float>& distances,
              const std::function<Cover(engine::Point)>& cover, int period = 0);
    // Water that meets itself on all sides, as wide as this.
    static SeaGround openWater(int size);

    // The picture, and how much of the ripple remains on it: white all of it.
    Surface colour, ripple;
};

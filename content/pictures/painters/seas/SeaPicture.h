#pragma once

#include <map>

#include "content/pictures/packer/Easel.h"
#include "content/pictures/painters/seas/SeaGround.h"
#include "content/tables/packer/Landscape.h"

// Paints parts of one sea with all that stands on its land, and the whole sea as a chart.
class SeaPicture {
public:
    SeaPicture(const SeaPlan& sea, Easel& easel);

    // As large as the part, one pixel for each map unit.
    SeaGround paint(engine::Point corner, int width, int height);
    // The whole sea on a small sheet, with a rim around it.
    Surface chart() const;

private:
    std::vector<float> distances(engine::Point corner, int width, int height) const;
    SeaGround::Cover cover(engine::Point point) const;
    void paintQuays(SeaGround& ground, engine::Point corner);
    void paintThings(SeaGround& ground, engine::Point corner);
    // Draws with a pen whose origin is the lower left corner and whose y runs down; on the ripple, too, which stops
    // there.
    template <class Draw>
    static void onBoth(SeaGround& ground, Draw draw);
    cairo_surface_t* stamp(const Scenery& scenery);

    const SeaPlan& sea;
    const Coast coast;
    const Landscape landscape;
    Easel& easel;
    std::map<const Scenery*, Surface> stamps;
};

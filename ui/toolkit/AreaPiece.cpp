/*
 * Cuts a window of 100 x 60 pixels around a spot out of a chart and shows it doubled, with a mark.
 */
#include "ui/toolkit/AreaPiece.h"

#include <algorithm>

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

using engine::Point;
using engine::Rect;
using engine::Size;

void placeAreaPiece(engine::Node* parent, uint32_t area, Point spot, Point place) {
    constexpr Size piece{100, 60};
    const auto chart = placePicture(parent, StringWithFormat("area-map-%u.jpg", area), place);
    const Size whole = chart->contentSizeInPixels();
    // A smaller chart stays whole and unmarked; the test also keeps the upper bounds of clamp from
    // falling below 0.
    if (whole.width < piece.width || whole.height < piece.height) return;
    const Point mark{spot.x * whole.width, spot.y * whole.height};
    // Near an edge the window stops and the mark leaves its middle. On a chart of 300 x 200 the
    // spot (0.5, 0.1) is (150, 20), so the cut starts at (100, 0). The mark goes to (50, 40),
    // since its y counts from below.
    const Rect cut{std::clamp(mark.x - piece.width / 2, 0.0f, whole.width - piece.width),
                   std::clamp(mark.y - piece.height / 2, 0.0f, whole.height - piece.height), piece.width,
                   piece.height};
    chart->setPart(cut);
    chart->setAnchor(Align::LowerLeft);
    chart->setScale(2 * g_scale);
    placePicture(chart.get(), "area-map-mark.png", {mark.x - cut.x, piece.height - (mark.y - cut.y)}, 1)
        ->setScale(0.5f);
}

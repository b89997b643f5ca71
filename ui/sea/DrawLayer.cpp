/*
 * Lets a finger draw the ship's way with a pen and records it in AreaMap::route. The order is lay,
 * take, draw for each move, then finish. The pen moves in layout points, while the route is kept
 * in engine units, hence the divisions by pixelsPerUnit.
 */
#include "ui/sea/DrawLayer.h"

#include "foundation/Lettering.h"
#include "ui/sea/AreaMap.h"
#include "ui/sea/ChartPlace.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

constexpr Point besideShip{6, 6};
// Where a finger finds it, from the nib.
constexpr engine::Rect feather{10, 30, 100, 100};

} // namespace

DrawLayer::DrawLayer() : pen(placePicture(this, "quill-pen.png", {})) {
    pen->setAnchor(Align::LowerLeft);
    pen->setVisible(false);
}

void DrawLayer::lay(Point ship) {
    clear();
    pen->setPositionInPixels(ship + besideShip);
    pen->setVisible(true);
}

void DrawLayer::clear() {
    AreaMap::route.clear();
    drawing = false;
    pen->setVisible(false);
}

void DrawLayer::take(Point finger, Point ship) {
    drawing = feather.contains(finger - pen->positionInPixels());
    if (!drawing) return;
    pen->setPositionInPixels(ship);
    // Keeps the nib where it was under the finger: ship 200 and finger 230 give -30, so a finger
    // at 240 puts the nib at 210.
    grip = ship - finger;
    AreaMap::route = {ship / engine::pixelsPerUnit};
}

void DrawLayer::draw(Point finger) {
    const Point nib = finger + grip;
    pen->setPositionInPixels(nib);
    // Outside the sea the pen still follows the finger, but no point is added.
    if (ChartPlace::sea.contains(nib)) AreaMap::route.push_back(nib / engine::pixelsPerUnit);
}

bool DrawLayer::finish() {
    drawing = false;
    // The ship's own place, put in by take, is one point and makes no way yet.
    return AreaMap::route.size() > 1;
}

void DrawLayer::draw(engine::Renderer& renderer) {
    if (AreaMap::route.size() > 1) renderer.drawLines(AreaMap::route, 5, signals::red);
}

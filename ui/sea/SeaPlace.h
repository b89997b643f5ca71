#pragma once

#include "platform/engine/Node.h"

// Where things of the sea map stand on the layer that carries them. Map units are layout points.

// Its pictures have two thirds of their size.
inline constexpr float seaScale = 1.5f;

// What lies further south is drawn over what lies north of it, whatever came onto the layer first.
inline float depthOnSea(float y, float mapHeight) { return -50 - (mapHeight > 0 ? y / mapHeight : 0) * 10; }

inline void placeOnSea(engine::Node& thing, engine::Point place, float mapHeight) {
    thing.setPositionInPixels(place);
    thing.setDepth(depthOnSea(place.y, mapHeight));
}

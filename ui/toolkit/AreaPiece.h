#pragma once

#include <cstdint>

#include "platform/engine/Geometry.h"

namespace engine {
class Node;
}

// A piece of a sea's chart, with a mark where a treasure lies: 200 x 120 layout points from that place. The spot is a
// share of the chart, from its upper left.
void placeAreaPiece(engine::Node* parent, uint32_t area, engine::Point spot, engine::Point place);

#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Node.h"

// The title that a captain wears, around the node's place. Those of the three best are golden and have a laurel.
class Honour : public engine::Node {
public:
    // The colour of all other titles, one of the inks; the room in layout points.
    Honour(const std::string& title, int32_t color, float room);
};

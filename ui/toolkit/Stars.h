#pragma once

#include <cstdint>

#include "platform/engine/Node.h"
#include "ui/toolkit/Sheets.h"

// How far a ship has been built up, in up to five small stars around the node's place.
class Stars : public engine::Node {
public:
    // Where there is room, the stars that she can still earn show as well.
    enum class Places : uint8_t { Earned, All };
    Stars(int32_t level, Places places);

private:
    // Ships at sea have them, too.
    const Sheets pictures{"gui-stren"};
};

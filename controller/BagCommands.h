#pragma once

#include <cstdint>
#include <string>

#include "platform/engine/Geometry.h"

struct _GameProp {
    uint32_t id = 0;
    bool notForSale = false;
    // A _PropertyType.
    int32_t kind = 0;
    std::string name, description, icon, produceArea;
    int64_t salePrice = 0;
    // Of a stack.
    int64_t count = 0;

    // Of a treasure map: where the treasure lies, what the player is told, and what he needs to dig it up.
    uint32_t mapID = 0, treasureID = 0;
    engine::Point position, search;
    int64_t requiredExplore = 0;
};

// The player's bag, and the props that it can hold.
class BagCommands {
public:
    // Whether the player has it or not.
    _GameProp gamePropertyWithID(uint32_t id) const;
};

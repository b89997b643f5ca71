#pragma once

#include <array>
#include <cstdint>

#include "platform/engine/Sprite.h"

// What a ship has left of her crew and her hull, as two bars around the node's place.
class ShipBars : public engine::Node {
public:
    // Above a ship in battle; on her button below; on the card of a fleet; the hull alone, after a battle.
    enum class Look : uint8_t { Panel, Button, Card, Hull };
    explicit ShipBars(Look look);

    void setCrew(int64_t sailors, int64_t most) { fill(bars[0], sailors, most); }
    void setHull(int64_t hull, int64_t whole) { fill(bars[1], hull, whole); }

private:
    static void fill(const engine::Ref<engine::Sprite>& bar, int64_t value, int64_t most);

    std::array<engine::Ref<engine::Sprite>, 2> bars;
};

#pragma once

#include <cstdint>
#include <vector>

#include "foundation/Global.h"
#include "platform/engine/Node.h"
#include "platform/engine/Renderer.h"

// Where a ship's guns reach: a piece of a ring on each armed side. It is strong at the ship and fades outwards, and a
// bright rim shows how far they carry.
class FanNode : public engine::Node {
public:
    // Seen from the ship.
    enum Side : uint8_t { Ahead = 1, Astern = 2, Left = 4, Right = 8 };
    // The half angle is in degrees, 180 at most. The radii are pixels.
    FanNode(uint8_t sides, int32_t halfAngle, float innerRadius, float outerRadius);

    void setDirection(_Direction heading);
    void draw(engine::Renderer& renderer) override;

private:
    const uint8_t sides;
    const int32_t halfAngle;
    const float inner, outer;
    // A quad for every five degrees, and a line along each rim.
    std::vector<engine::Renderer::Corner> corners;
    std::vector<std::vector<engine::Point>> rims;
};

#pragma once

#include <array>

#include "foundation/Global.h"
#include "platform/engine/Sprite.h"

// A ring of eight arrows around a ship's ghost: how she shall head when she is there. The chosen one is golden.
class HeadingKeys : public engine::Node {
public:
    HeadingKeys();
    void choose(_Direction heading);
    // A finger there, as seen from the ring's middle, means one of the arrows.
    bool isOnArrow(engine::Point place) const;
    void draw(engine::Renderer& renderer) override;

private:
    std::array<engine::Ref<engine::Sprite>, 8> keys, chosen;
};

#pragma once

#include <array>

#include "platform/engine/Renderer.h"
#include "platform/engine/SpriteFrame.h"

namespace engine {

class Value;

// How a cloud of particles behaves: what every one of them is made by. Lengths are in pixels, angles in degrees.
struct ParticleRecipe {
    using Shade = std::array<float, 4>; // red, green, blue and opacity, 0 to 1

    float limit = 0, duration = -1; // in seconds; -1 is endless
    float life = 0, lifeVariance = 0, angle = 0, angleVariance = 0, speed = 0, speedVariance = 0;
    float startSize = 0, startSizeVariance = 0, finishSize = 0, finishSizeVariance = 0;
    Point positionVariance, gravity;
    Shade start{}, startVariance{}, finish{};
    Blend blend;
    Ref<SpriteFrame> picture;
};

// A recipe that was read once from a list file and is shared by all clouds made from it.
class ParticleDefinition : public Object {
public:
    explicit ParticleDefinition(const Value& list);
    const ParticleRecipe recipe;
};

} // namespace engine

#pragma once

#include <string>
#include <vector>

#include "platform/engine/Layer.h"

// The picture behind the way into the game: a ship on the morning sea, under the game's name. Clouds drift, the sun
// shines, and the water glitters.
class MorningSea : public engine::Layer {
public:
    MorningSea();
    static std::vector<std::string> pictures();

    void update(float seconds) override;

private:
    void addLights();

    // From the back to the front.
    std::vector<engine::Ref<engine::Node>> layers;
    float time = 0;
};

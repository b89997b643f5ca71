#pragma once

#include <cstdint>

#include "platform/engine/Layer.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/Listening.h"
#include "ui/toolkit/Waiting.h"

class Ports;

// The captain has found a port that stood on no chart: a flash, a banner, and the question whether he will go ashore.
class Discovery : public Listening<engine::Layer> {
public:
    explicit Discovery(Ports* ports);
    void eventDiscoverCity(uint32_t cityID) override;

private:
    void onDiscoverCityBegin();
    void onDiscoverCityEnd();
    void enterPort();

    const engine::Weak<Ports> ports;
    uint32_t city = 0;
    engine::Ref<engine::Node> banner, glow;
    Waiting veil{Waiting::Veil};
};

#pragma once

#include "controller/IntervalTimer.h"
#include "platform/engine/Layer.h"
#include "platform/engine/Particles.h"

// Rain over the Amber Gulf, and snow in winter on all other seas, for a while from time to time.
class Weather : public engine::Layer {
public:
    Weather();
    void advance(float seconds, const engine::Rect& view);

private:
    void change();

    IntervalTimer timer;
    engine::Ref<engine::Particles> sky;
};

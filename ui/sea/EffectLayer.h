#pragma once

#include "platform/engine/Layer.h"
#include "ui/toolkit/Listening.h"

// Petals, sunbeams, leaves or snowflakes over the sea, when another season begins.
class EffectLayer : public Listening<engine::Layer> {
public:
    EffectLayer();
    void eventSeasonChanged(uint32_t season) override;

private:
    void addSunbeams();
    void onSeasonEnd();
};

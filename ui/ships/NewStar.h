#pragma once

#include "platform/engine/Layer.h"

// A ship has earned a star: the window darkens, and light bursts from its middle. It removes itself.
class NewStar : public engine::Layer {
public:
    NewStar();
};

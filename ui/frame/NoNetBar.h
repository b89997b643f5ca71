#pragma once

#include "platform/engine/Layer.h"

// Blinks while this device has no network.
class NoNetBar : public engine::Layer {
public:
    NoNetBar();
};

#pragma once

#include "platform/engine/Layer.h"

// The frame of a screen that fills the whole window, with parchment inside.
class WindowBackground : public engine::Layer {
public:
    static engine::Ref<WindowBackground> window();
    WindowBackground();
};

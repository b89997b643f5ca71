#pragma once

#include "platform/engine/Layer.h"

// The frame of a dialog, 520 pixels wide, in the middle of the screen.
class DialogBackground : public engine::Layer {
public:
    // At least so many pixels high.
    static engine::Ref<DialogBackground> dialogWithHeight(float height);
    explicit DialogBackground(float height);
};

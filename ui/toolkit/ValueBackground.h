#pragma once

#include "platform/engine/Layer.h"

// The sunken bar behind a number.
class ValueBackground : public engine::Layer {
public:
    // At least so many pixels wide.
    static engine::Ref<ValueBackground> valueBarWithWidth(float width);
    explicit ValueBackground(float width);
};

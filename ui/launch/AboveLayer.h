#pragma once

#include "ui/toolkit/ViewLayer.h"

// About the game: its name and version.
class AboveLayer : public ViewLayer {
public:
    explicit AboveLayer(const engine::Callback& onClose);
};

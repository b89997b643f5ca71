#pragma once

#include "ui/toolkit/ViewLayer.h"

// The harbour has not answered in time. The player sends his question once more.
class ReConnectLayer : public ViewLayer {
public:
    explicit ReConnectLayer(const engine::Callback& onOnceAgain);
};

#pragma once

#include <cstdint>

#include "ui/toolkit/ViewLayer.h"

struct _GameBuff;

// What a helper does, what he costs, and how long he stays.
class BuffDetailLayer : public ViewLayer {
public:
    BuffDetailLayer(const _GameBuff& buff, const engine::Callback& onBuy, const engine::Callback& onCancel);
    const int32_t buffID;
};

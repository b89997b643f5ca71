#pragma once

#include "foundation/Lettering.h"
#include "platform/engine/Particles.h"
#include "ui/toolkit/Place.h"

// A burst of light on the water where something has just been settled: yellow, or red for a loss.
inline void sparkle(engine::Node* sea, engine::Point place, bool isLoss = false) {
    const auto sparks = engine::Particles::create("ps-seaevent-end.plist");
    if (!sparks) return;
    sparks->setRemovesWhenFinished(true);
    sparks->setGrouped(true);
    sparks->setStartColor(isLoss ? signals::red : signals::yellow);
    sparks->setDepth(-30);
    placeNode(sea, sparks, place, 80);
}

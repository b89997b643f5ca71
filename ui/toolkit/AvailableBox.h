#pragma once

#include "ui/toolkit/CurrentLayer.h"

// Boxes stay on the layer on which they were made. This finds a hidden one of a kind on the current layer, or makes
// one, and puts it in front of all others of that z.
template <class Box>
engine::Ref<Box> availableBox(int z) {
    engine::Layer* layer = currentLayer();
    engine::Ref<Box> box;
    for (const auto& child : layer->children()) {
        const auto known = dynamic_cast<Box*>(child.get());
        if (known && !known->isVisible()) box = known;
    }
    if (!box) layer->addChild(box = engine::make<Box>());
    box->setZ(z);
    return box;
}

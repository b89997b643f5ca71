/*
 * Keeps one shared layer by a counted reference, and makes a fresh one when asked while there is
 * none.
 */
#include "ui/toolkit/CurrentLayer.h"

#include "platform/engine/Layer.h"

namespace {
engine::Ref<engine::Layer> current;
}

engine::Layer* currentLayer() {
    if (!current) current = engine::make<engine::Layer>();
    return current.get();
}
void setCurrentLayer(engine::Layer* layer) { current = engine::Ref<engine::Layer>(layer); }

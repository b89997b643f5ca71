#pragma once

namespace engine {
class Layer;
}

// The layer that carries every screen, dialog and notice. It belongs to the root view, which hands it down.
engine::Layer* currentLayer();
// With none, the next one who asks gets a fresh layer.
void setCurrentLayer(engine::Layer* layer);

/*
 * Keeps a layer's clip box in step with its content size, and lets a colour layer fill its own box
 * with one colour while its opacity is above 0.
 */
#include "platform/engine/Layer.h"

#include "platform/engine/Renderer.h"

namespace engine {

Layer::Layer() {
    Node::setContentSize(screenSize);
    setAnchor({0.5f, 0.5f});
    setPlacedByAnchor(false);
}

void Layer::setContentSize(Size size) {
    Node::setContentSize(size);
    // The clip box is a copy of the old size and must follow.
    if (clips) setClipsToBounds(true);
}

void Layer::setClipsToBounds(bool on) {
    clips = on;
    if (on) setClipBox(contentSize().box());
    else clearClipBox();
}

ColorLayer::ColorLayer(Color color, uint8_t opacity) : ColorLayer(color, opacity, screenSize) {}

ColorLayer::ColorLayer(Color color, uint8_t opacity, Size size) {
    Node::setColor(color);
    Node::setOpacity(opacity);
    Node::setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer) {
    if (opacity() > 0) renderer.fill(contentSize().box(), color(), opacity());
}

} // namespace engine

#include "platform/engine/Layer.h"

#include "platform/engine/Renderer.h"

namespace engine {

namespace {

constexpr Size screenSize{480, 320};

} // namespace

Layer::Layer() {
    Node::setContentSize(screenSize);
    setAnchor({0.5f, 0.5f});
    setPlacedByAnchor(false);
}

void Layer::setContentSize(Size size) {
    Node::setContentSize(size);
    if (clips) setClipsToBounds(true);
}

void Layer::setClipsToBounds(bool on) {
    clips = on;
    if (on) setClipBox({0, 0, contentSize().width, contentSize().height});
    else clearClipBox();
}

ColorLayer::ColorLayer(Color color, uint8_t opacity) : ColorLayer(color, opacity, screenSize) {}

ColorLayer::ColorLayer(Color color, uint8_t opacity, Size size) {
    Node::setColor(color);
    Node::setOpacity(opacity);
    Node::setContentSize(size);
}

void ColorLayer::draw(Renderer& renderer) {
    if (opacity() > 0) renderer.fill({0, 0, contentSize().width, contentSize().height}, color(), opacity());
}

} // namespace engine

/*
 * Lays out a centred box with a title and a text over a dimmed screen, all in the constructor. The
 * labels are made first, because the height of the box comes from theirs. The children are then
 * added from back to front: shade, border, paper, texts.
 */
#include "platform/engine/AlertBox.h"

#include <limits>

#include "platform/engine/Label.h"

namespace engine {

namespace {

constexpr float width = 300, margin = 16, gap = 8;
constexpr Color paper{24, 38, 58}, edge{196, 164, 98}, ink{240, 232, 214};

Ref<Node> rectangle(Color color, uint8_t opacity, Rect area) {
    const auto layer = make<ColorLayer>(color, opacity, Size{area.width, area.height});
    layer->setPosition({area.x, area.y});
    return layer;
}

} // namespace

AlertBox::AlertBox(const std::string& title, const std::string& text) {
    setTouchPriority(std::numeric_limits<int>::min());
    setTouchEnabled(true);
    setBackKeyEnabled(true);

    const Size column{width - 2 * margin, 0};
    const auto head = make<SystemLabel>(title, ".HelveticaNeueUI-Bold", 15, column, SystemLabel::Align::Center);
    const auto body = make<SystemLabel>(text, ".HelveticaNeueUI", 11, column, SystemLabel::Align::Center);
    head->setColor(edge);
    body->setColor(ink);

    const float height = head->contentSize().height + gap + body->contentSize().height + 2 * margin;
    const Size screen = contentSize();
    const Rect box{(screen.width - width) / 2, (screen.height - height) / 2, width, height};
    addChild(rectangle(black, 140, screen.box()));
    addChild(rectangle(edge, 255, {box.x - 1, box.y - 1, box.width + 2, box.height + 2}));
    addChild(rectangle(paper, 255, box));
    // The upper edge of the next label, with y going up. For labels 18 and 40 high the box is 18 +
    // 8 + 40 + 32 = 98 high; the title starts 82 above its bottom and the text 56, which leaves
    // the margin of 16 below.
    float top = box.y + box.height - margin;
    for (const auto& label : {head, body}) {
        label->setAnchor({0.5f, 1});
        label->setPosition({screen.width / 2, top});
        top -= label->contentSize().height + gap;
        addChild(label);
    }
}

} // namespace engine

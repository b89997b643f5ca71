#include "ui/toolkit/NpcDialog.h"

#include "foundation/Global.h"
#include "ui/toolkit/RichLabel.h"

NpcDialog::NpcDialog(const std::string& text, engine::Point point) {
    const auto label = RichLabel::labelWithSize({256, 100}, BWFontBMPName(1));
    label->setColor(BWForegroundColor(4));
    label->setAnchor({0, 0});
    label->setPosition({5, 4});
    label->setText(text);
    const engine::Size size = label->contentSize();
    const auto bubble = engine::make<engine::ColorLayer>(engine::Color{240, 240, 240}, 180,
                                                         engine::Size{size.width + 10, size.height + 10});
    bubble->setPosition(point);
    bubble->addChild(label);
    addChild(bubble);
}

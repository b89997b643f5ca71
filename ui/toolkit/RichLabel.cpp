/*
 * Turns the label's marked-up content into letters and child sprites by way of RichText. arrange()
 * discards the old ones and builds all anew from the content, box, font and colour.
 */
#include "ui/toolkit/RichLabel.h"

#include "ui/toolkit/RichText.h"

engine::Ref<RichLabel> RichLabel::labelWithSize(engine::Size box, std::string_view fontFile) {
    return engine::Ref<RichLabel>::adopt(new RichLabel(box, fontFile));
}

RichLabel::RichLabel(engine::Size box, std::string_view fontFile) : BitmapLabel("", fontFile), box(box) {}

void RichLabel::setBox(engine::Size newBox) {
    box = newBox;
    arrange();
}

void RichLabel::setColor(engine::Color color) {
    BitmapLabel::setColor(color);
    // Coloured passages and words drawn as pictures get their colour while the text is set, so a
    // new one means setting it again.
    if (!pictures.empty() || content.find('<') != content.npos) arrange();
}

void RichLabel::setOpacity(uint8_t opacity) {
    BitmapLabel::setOpacity(opacity);
    for (const auto& picture : pictures) picture->setOpacity(opacity);
}

void RichLabel::arrange() {
    for (const auto& picture : pictures) removeChild(picture.get());
    pictures.clear();
    letters.clear();
    if (!font()) return setContentSize({});

    RichText text(*font(), box.width * engine::pixelsPerUnit, color());
    text.add(content);
    setContentSize(text.finish() / engine::pixelsPerUnit);
    letters = std::move(text.letters);
    pictures = std::move(text.pictures);
    for (const auto& picture : pictures) addChild(picture);
    // The sprites are new and don't have the label's opacity yet.
    setOpacity(opacity());
}

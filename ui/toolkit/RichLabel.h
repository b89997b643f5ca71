#pragma once

#include "platform/engine/Label.h"
#include "platform/engine/Sprite.h"

// The text of dialogs, descriptions and mails: it wraps at words in a box of the given width, and tags in it change
// the colour and bring pictures. Its content size is what the text takes.
//
//     const auto label = RichLabel::labelWithSize({200, 0}, BWFontBMPName(fonts::normal));
//     label->setText("Pepper is <color=200,0,0>dear<color=default>: <sprite=coin-icon-small.png>84");
//
// A tag holds any of color (red, green, blue, or "default" for the label's own), sprite (a frame of a sheet), image
// (a picture file) and scale (of the picture), each on a line of its own: "<image=treasure-icon-1.png\nscale=0.5>".
class RichLabel : public engine::BitmapLabel {
public:
    // In node units. The height has no effect.
    static engine::Ref<RichLabel> labelWithSize(engine::Size box, std::string_view fontFile);
    void setBox(engine::Size box);

    // The passages that a tag colours keep their colour.
    void setColor(engine::Color color) override;
    // Of the pictures, too.
    void setOpacity(uint8_t opacity) override;

private:
    RichLabel(engine::Size box, std::string_view fontFile);
    void arrange() override;

    engine::Size box;
    std::vector<engine::Ref<engine::Sprite>> pictures;
};

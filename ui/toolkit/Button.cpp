/*
 * Draws a button from its state: a new picture or caption, a choice, a touch or a change of use
 * ends in showState(), which picks the face and then places and colours the caption. The menu item
 * underneath is enabled only while the button is usable and not chosen. The two flags are kept
 * apart, so that a button that is no longer chosen is as usable as it was before.
 */
#include "ui/toolkit/Button.h"

#include "foundation/Global.h"

namespace {

constexpr engine::Color greyCaption{205, 197, 177};
// What a caption leaves free at its sides, and how far the face rises over its shadow until it is pressed, in node
// units.
constexpr float margin = 8, rise = 1;

} // namespace

Button::Button(std::string_view picture, const engine::Callback& callback, const std::string& text)
    : MenuItem(callback), face(engine::make<engine::Sprite>()) {
    setPicture(picture);
    setNormal(face);
    if (!text.empty()) setCaption(text);
}

void Button::setPicture(std::string_view picture) {
    // What showState() adds its endings to: "close.png" is kept as "close" and may become
    // "close-pressed.png". Without a dot the whole name stays.
    name = picture.substr(0, picture.rfind('.'));
    if (!name.empty()) face->setPicture(picture);
    setContentSize(face->contentSize());
    showState();
}

void Button::setCaption(const std::string& text, int32_t font) {
    if (caption) removeChild(caption.get());
    caption = engine::make<engine::BitmapLabel>(text, BWFontBMPName(font));
    // Measured from the present size, so the picture or the size has to be set before the caption.
    caption->setRoom(contentSize().width - 2 * margin);
    addChild(caption, 1);
    showState();
}

void Button::setChosen(bool on) {
    chosen = on;
    // Hands in the old value again, only to have the menu item's state worked out from both flags.
    setEnabled(usable);
}

void Button::setEnabled(bool on) {
    usable = on;
    MenuItem::setEnabled(usable && !chosen);
    showState();
}

void Button::select() {
    MenuItem::select();
    showState();
}

void Button::unselect() {
    MenuItem::unselect();
    showState();
}

void Button::showState() {
    // The order decides when several hold: chosen goes before disabled, and disabled before
    // pressed.
    const char* state = chosen ? "-selected" : !usable ? "-disabled" : isSelected() ? "-pressed" : "";
    // Some pictures have one look only.
    const std::string look = name + state + ".png";
    if (!name.empty()) face->setPicture(engine::SpriteFrames::knows(look) ? look : name + ".png");
    if (!caption) return;
    const engine::Size size = contentSize();
    caption->setPosition({size.width / 2, size.height / 2 + (isSelected() ? 0 : rise)});
    caption->setColor(usable ? BWForegroundColor(inks::cream) : greyCaption);
    caption->setOpacity(usable ? 255 : 180);
}

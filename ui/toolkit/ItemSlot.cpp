/*
 * Builds a tray from layered pictures and texts, and shows or hides its parts according to whether
 * they have content. The constructor runs the same setters that screens call later, so an empty
 * name or count is handled alike.
 */
#include "ui/toolkit/ItemSlot.h"

#include "foundation/Global.h"
#include "ui/toolkit/Place.h"

namespace {

// Under the tray, so that neighbours don't touch.
constexpr float lineRoom = 136;

} // namespace

ItemSlot::ItemSlot(std::string_view picture)
    : icon((placePicture(this, "icon-bar.png", {}), placePicture(this, "", {}))),
      plate(placePicture(this, "quantity-bar.png", {22, -38})),
      count(placeText(this, "", {22, -38}, fonts::small, inks::cream, Align::Center, 52)),
      line(placeText(this, "", {0, -70}, fonts::small, inks::brown, Align::Center, lineRoom)) {
    setIcon(picture);
    setCount("");
}

void ItemSlot::setIcon(std::string_view picture) {
    // An empty name just hides the icon; its last picture stays set.
    icon->setVisible(!picture.empty());
    if (!picture.empty()) icon->setPicture(picture);
}

void ItemSlot::setCount(const std::string& text) {
    plate->setVisible(!text.empty());
    count->setText(text);
}

void ItemSlot::setLine(const std::string& text, int32_t color) { setLine(text, BWForegroundColor(color)); }

void ItemSlot::setLine(const std::string& text, engine::Color color) {
    line->setText(text);
    line->setColor(color);
}

/*
 * Lists named places as buttons beside a finger and reports the one pressed through the owner's
 * callback. Each updateList throws the old menu away and builds a new one, with place making each
 * button and giving it its entry's tag. That tag is how the callback and highlight tell the
 * buttons apart.
 */
#include "ui/sea/CityListLayer.h"

#include "platform/engine/Particles.h"
#include "ui/toolkit/Place.h"

using engine::Point;

namespace {

constexpr int listZ = 20;
constexpr float step = 80, beside = 150;

} // namespace

CityListLayer::CityListLayer(const engine::Callback& onChoice) : onChoice(onChoice) {
    setTouchPriority(dialogPriority);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStylePopOut);
    setVisible(false);
}

void CityListLayer::updateList(const std::vector<Entry>& entries, Point finger) {
    if (menu) menu->removeFromParent();
    menu = placeMenu(this, engine::Menu::defaultPriority, listZ);
    // It grows out of the finger.
    setAnchor({finger.x / 960, finger.y / 640});
    // The column goes to the side with more room: from the middle, 480, rightwards it stands 150
    // left of the finger, otherwise 150 right of it.
    const float x = finger.x >= 480 ? finger.x - beside : finger.x + beside;
    // Downwards from the finger; what finds no room there goes on above it.
    float lowest = finger.y + step, highest = finger.y;
    for (const Entry& entry : entries) {
        // With the finger at y 200 the entries get 200, 120, then 280 and 360. After 120 the next
        // would be 40, which is not above 80. Once highest has moved, the rest go upwards too.
        const bool hasRoom = highest == finger.y && lowest - step > step;
        const float y = hasRoom ? lowest -= step : highest += step;
        place(entry, {x, y});
    }
}

void CityListLayer::place(const Entry& entry, Point middle) {
    const auto button = placeButton(menu, "map-city-button.png", middle, onChoice);
    button->setTag(entry.tag);
    // A badge sits at x 26, so the name moves right and gets less width: it spans 44 to 156
    // instead of 12 to 158.
    const float room = entry.badge.empty() ? 146 : 112;
    // Some of them are captains' names.
    placeWords(button.get(), entry.name, {entry.badge.empty() ? 85.0f : 100.0f, 34}, room, sizes::small,
               inks::cream, Align::Center, 1);
    if (!entry.badge.empty()) placePicture(button.get(), entry.badge, {26, 34}, 1);
    if (!entry.isHot) return;
    placePicture(button.get(), "hot-bar.png", {142, 60}, 2);
    if (const auto glow = engine::Particles::create("ps-hot-goods.plist"))
        placeNode(button.get(), glow, {142, 60}, 1);
}

// Walks the menu's children, so updateList must have run before. A tag that no button has sets
// them all back to the plain picture.
void CityListLayer::highlight(int64_t tag) {
    for (const auto& child : menu->children())
        if (auto* button = dynamic_cast<Button*>(child.get()))
            button->setPicture(button->tag() == tag ? "map-city-button-hl.png" : "map-city-button.png");
}

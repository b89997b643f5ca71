/*
 * Builds what the houses share: the room in two halves, the way out, the greeting and the share
 * bar. A derived class calls placeThing for each thing to press; placed keeps its key, Function
 * and button, and both the unlock update and the highlight search walk that list.
 */
#include "ui/city/House.h"

#include <utility>

#include "controller/CityCommands.h"
#include "foundation/Global.h"
#include "ui/frame/ShareBar.h"
#include "ui/toolkit/NpcDialog.h"

namespace {
constexpr int housePriority = -138, barZ = 50, shareZ = 100;
}

std::string House::roomPicture(const char* kind, int32_t half) {
    // The half comes first, then the people's number: a market's upper half in district 2 is
    // market-bg-1-2.jpg.
    return StringWithFormat("%s-bg-%d-%d.jpg", kind, half, cityDesk().gameCity().district);
}

House::House(const char* kind, Sheets&& sheets, const char* greeting, engine::Point keeper,
             const engine::Callback& onLeave)
    : pictures(std::move(sheets)), things(placeMenu(this, engine::Menu::defaultPriority, barZ)) {
    setTouchPriority(housePriority);
    setTouchEnabled(true);
    hear({ListenerKind::Unlock});
    const _GameCity city = cityDesk().gameCity();
    placePicture(this, roomPicture(kind, 1), {480, 384});
    placePicture(this, roomPicture(kind, 2), {480, 64});
    way = engine::make<LeaveBar>(housePriority, onLeave);
    addChild(way, barZ);
    // Formatted twice: the people's number completes the key, then the city's name goes into the
    // words found under it.
    const std::string words = BWLocalizedString(StringWithFormat(greeting, city.district));
    addChild(engine::make<NpcDialog>(StringWithFormat(words, city.name), keeper / engine::pixelsPerUnit));
    addChild(engine::make<ShareBar>(housePriority), shareZ);
}

engine::Ref<Button> House::placeThing(const Thing& thing, const engine::Callback& onPress) {
    const auto button = placeButton(things, BWLocalizedString(thing.picture), {}, onPress);
    const engine::Size size = button->contentSizeInPixels();
    // The button is placed by its middle: one of 200 by 100 pixels with its corner at 570, 220
    // gets 670, 270.
    button->setPositionInPixels(thing.corner + engine::Point{size.width, size.height} / 2);
    placeText(button.get(), BWLocalizedString(thing.caption), thing.captionAt, fonts::raisedNormal, inks::cream,
              Align::Center, size.width - 40, 1);
    placed.push_back({thing.key, thing.opensWith, button});
    return button;
}

void House::updateFromUnlock() {
    for (const Placed& thing : placed) {
        // Function::count means no condition, so the thing keeps its visibility.
        if (thing.opensWith == Function::count) continue;
        thing.button->setVisible(FunctionMgr::singleton()->isOpen(thing.opensWith));
    }
}

bool House::setHighlight(std::string_view key) {
    for (const Placed& thing : placed) {
        if (thing.key != key) continue;
        BWSetSpriteHighlight(thing.button->sprite(), true);
        return true;
    }
    return way->setHighlight(key);
}

void House::stopHighlight(const engine::Ref<Button>& thing) { BWSetSpriteHighlight(thing->sprite(), false); }

#include "ui/frame/EmptyPlace.h"

#include "foundation/Global.h"
#include "ui/toolkit/DialogBackground.h"
#include "ui/toolkit/Place.h"

namespace {

// Above the screens of a port and of the sea, below the dialogs.
constexpr int emptyPriority = -148;

// The harbour of the start picture, at rest: names and middles from the back to the front.
constexpr struct {
    const char* picture;
    engine::Point place;
} harbour[] = {{"start-sky.jpg", {480, 320}},
               {"start-coast.png", {770, 351}},
               {"start-sea-far.png", {480, 220}},
               {"start-sea-middle.png", {480, 75}},
               {"start-sea-near.png", {480, 25}}};

} // namespace

EmptyPlace::EmptyPlace(const std::string& title, const std::string& caption, const engine::Callback& onButton) {
    setTouchPriority(emptyPriority);
    setTouchEnabled(true);
    for (const auto& piece : harbour) placePicture(this, piece.picture, piece.place);
    addChild(DialogBackground::dialogWithHeight(300));
    placeText(this, title, {480, 430}, 2, 2);
    placeText(this, BWLocalizedString("STRING_STILL_BUILT"), {480, 350}, 1, 3);
    placeButton(placeMenu(this), "common-button-bg-2.png", {480, 250}, onButton, caption);
}

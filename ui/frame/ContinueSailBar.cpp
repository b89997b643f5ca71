/*
 * Offers the recorded cities in a list and sends the chosen one off as messageAutoSailStart. The
 * button opens the list, which is filled anew each time, and its items call back into the bar with
 * their index as tag. The start and end of sailing by itself slide the button out and back, with
 * isAway guarding against a slide that is already done.
 */
#include "ui/frame/ContinueSailBar.h"

#include <utility>

#include "controller/SeaCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "platform/engine/Value.h"
#include "ui/frame/GameView.h"
#include "ui/frame/RoundButton.h"

using namespace engine::actions;
using engine::Point;

namespace {

constexpr int listZ = 20;
constexpr Point home{70, 180}, away{120, -120};

} // namespace

// --- The list ---

SailCityListLayer::SailCityListLayer(ContinueSailBar* owner)
    : owner(owner), pictures(engine::SpriteFrames::load("gui-map.plist")) {
    setTouchPriority(dialogPriority);
    setTouchEnabled(true);
    setTargetShowHideStyle(this, _ShowStylePopUp, _HideStylePopOut);
}

void SailCityListLayer::updateCityList() {
    // The old menu goes first, or its buttons would stay beneath the new ones.
    if (menu) menu->removeFromParent();
    menu = placeMenu(this, engine::Menu::defaultPriority, listZ);
    const int32_t count = seaDesk().numOfRecordCity();
    for (int32_t i = 0; i < count; ++i) {
        // One city stands at 242; three stand at 162, 242 and 322.
        const Point place{-150, count == 1 ? 242 : 162 + 80 * float(i)};
        const auto item =
            placeButton(menu, "map-city-button.png", place,
                        {owner.lock().get(), &ContinueSailBar::onCityItemClicked}, seaDesk().recordCityAtIndex(i));
        item->setTag(i);
    }
}

void SailCityListLayer::touchEnded(engine::Touch&) { hide(); }

// --- The button ---

ContinueSailBar::ContinueSailBar() {
    hear({ObserverKind::Sail});
    button = placeRoundButton(placeMenu(this), "continue-sail.png", home,
                              {this, &ContinueSailBar::onContinueSailClicked}, BWLocalizedString("STRING_1029"));
    button->setVisible(seaDesk().numOfRecordCity() > 0);
}

void ContinueSailBar::slideTo(Point place) {
    // A slide still under way would pull against the new one.
    button->stopActions();
    button->run(ease(engine::Ease::SineOut, moveTo(0.75f, place / engine::pixelsPerUnit)));
}

void ContinueSailBar::slideAway() {
    if (!std::exchange(isAway, true)) slideTo(away);
}

void ContinueSailBar::eventOnAutoSail() {
    button->setVisible(true);
    slideAway();
}

void ContinueSailBar::eventOnAutoSailOver() {
    // Returns only after a slide away, and only with a city to offer.
    if (!isAway || seaDesk().numOfRecordCity() == 0) return;
    isAway = false;
    button->setVisible(true);
    slideTo(home);
}

void ContinueSailBar::onContinueSailClicked() {
    if (!cities) addChild(cities = engine::make<SailCityListLayer>(this), listZ);
    cities->updateCityList();
    cities->show();
}

void ContinueSailBar::onCityItemClicked(Button* city) {
    // A second touch while the list is closing must not post another start.
    if (cities->isHiding()) return;
    cities->hide();
    BWPostMessage(messageAutoSailStart,
                  StringObjectWithFormat("%u", seaDesk().recordCityIDAtIndex(int32_t(city->tag()))));
}

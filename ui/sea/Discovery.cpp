/*
 * Celebrates a newly found port and then asks whether to enter it. With effects on, the flash
 * calls onDiscoverCityBegin, whose banner ends by calling onDiscoverCityEnd; with effects off,
 * eventDiscoverCity goes to the end at once. The city's id is kept in a field, as the later steps
 * are callbacks that get no argument.
 */
#include "ui/sea/Discovery.h"

#include "controller/CityCommands.h"
#include "foundation/EngineExtension.h"
#include "foundation/GameMessages.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "foundation/Settings.h"
#include "foundation/SoundManager.h"
#include "model/City.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "script/ScriptMgr.h"
#include "ui/sea/Ports.h"
#include "ui/sea/Sailing.h"
#include "ui/toolkit/FloatMessage.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/TRMessageBox.h"
#include "ui/toolkit/Veil.h"

using namespace engine::actions;

namespace {

// Longer than flash and banner take.
constexpr float longest = 12;

} // namespace

// The ports are held weakly and locked at each use, because they may be gone by the time the flash
// is over.
Discovery::Discovery(Ports* ports) : ports(ports) { hear({ObserverKind::Sail}); }

void Discovery::eventDiscoverCity(uint32_t cityID) {
    const _GameCity found = cityDesk().gameCityByID(cityID);
    city = cityID;
    FloatMessage::showContent(StringWithFormat(BWLocalizedString("STRING_1024"), found.name, found.reputation));
    if (Settings::IsOpenEffect) {
        // Begun here and ended in onDiscoverCityEnd, so it spans both flash and banner.
        veil.begin(longest);
        Veil::singleton()->brightVeilWithParentAndColor(this, 80, signals::yellow,
                                                        {this, &Discovery::onDiscoverCityBegin});
    } else {
        // The icon is otherwise shown by onDiscoverCityBegin, which is not called on this path.
        if (const auto known = ports.lock())
            if (engine::MenuItem* icon = known->iconOf(city)) icon->setVisible(true);
        onDiscoverCityEnd();
    }
    // A defence island lets the ship go on, a mine port leaves her as she is, and other ports hold
    // her. With effects off, onDiscoverCityEnd has already run when this is reached.
    if (found.type == defenceIsland) sailOn();
    else if (found.type != minePort) holdShip();
}

void Discovery::onDiscoverCityBegin() {
    SoundManager::singleton()->MusicStopAll();
    SoundManager::singleton()->SoundPlay("sd-newcity-00.wav");
    const auto known = ports.lock();
    if (engine::MenuItem* icon = known ? known->iconOf(city) : nullptr) {
        icon->setVisible(true);
        // Visible but fully transparent first, so that the fade has something to bring up.
        icon->setOpacity(0);
        icon->run(fadeIn(3));
        glow = engine::Particles::create("ps-newcity.plist");
        if (glow) {
            glow->setScale(0.6f * g_scale);
            placeNode(icon, glow, {57, 57}, 80);
        }
    }
    const auto picture = placePicture(this, "newcity.png", {480, 320}, 100);
    banner = picture;
    picture->setScale(1.5f * g_scale);
    picture->setOpacity(0);
    picture->run(scaleTo(5, g_scale));
    // The steps add up to 0.6 + 0.8 + 1.9 + 0.8 + 1 = 5.1 seconds, just past the 5 of the scaling,
    // and well within longest.
    picture->run(sequence({wait(0.6f), fadeIn(0.8f), wait(1.9f), fadeOut(0.8f), wait(1),
                           call({this, &Discovery::onDiscoverCityEnd})}));
}

void Discovery::onDiscoverCityEnd() {
    // The glow hangs on the port's icon, not on this layer, so it has to be taken off by itself.
    // With effects off both are null here.
    for (const auto& piece : {banner, glow})
        if (piece) piece->removeFromParent();
    banner = glow = nullptr;
    veil.end();
    SoundManager::singleton()->MusicContinuePlaying();
    // A script that takes the discovery over returns true, and then no question is asked.
    if (ScriptMgr::singleton()->onDiscoverCity(city)) return;
    const _GameCity found = cityDesk().gameCityByID(city);
    // Mine ports and defence islands are announced, but there is no question of entering them.
    if (found.type == minePort || found.type == defenceIsland) return;
    TRMessageBox::showFree(StringWithFormat(BWLocalizedString("STRING_1005"), found.name),
                           BWLocalizedString("STRING_1006"), BWLocalizedString("STRING_1007"),
                           {this, &Discovery::enterPort},
                           {GameView::singleton().get(), &GameView::ActiveWorldLayer});
}

void Discovery::enterPort() { BWPostMessage(messageArriveAtCity, StringObjectWithFormat("%u", city)); }

/*
 * Plays a short effect when the season changes and then clears itself. The layer stays hidden
 * between seasons; its children exist only while the effect runs, and onSeasonEnd removes them
 * all. Blending one to one adds their light to what lies beneath.
 */
#include "ui/sea/EffectLayer.h"

#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "platform/engine/Renderer.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;

EffectLayer::EffectLayer() {
    hear({ObserverKind::Time});
    setVisible(false);
    setSubtreeDepthWrites(false);
    setSubtreeBlend({engine::Blend::one, engine::Blend::one});
}

void EffectLayer::eventSeasonChanged(uint32_t season) {
    constexpr uint32_t summer = 2;
    constexpr float seconds = 7;
    // With effects off this still clears and hides the layer.
    if (!Settings::IsOpenEffect) return onSeasonEnd();
    if (const auto air = engine::Particles::create(StringWithFormat("ps-season-%u.plist", season)))
        placeNode(this, air, {480, 320}, 100);
    if (season == summer) addSunbeams();
    setVisible(true);
    run(sequence({wait(seconds), call({this, &EffectLayer::onSeasonEnd})}));
}

void EffectLayer::addSunbeams() {
    constexpr engine::Point upperRight{960, 640};
    for (int32_t i = 0; i < 4; ++i) {
        const auto beam = placePicture(this, StringWithFormat("shine-%d.png", i), upperRight, 100);
        beam->setAnchor({1, 1});
        beam->setScale(20 * g_scale);
        beam->setOpacity(0);
        // Each beam takes 4 seconds and starts one after the last, so the fourth ends at 3 + 4 =
        // 7, just when the layer is cleared. Change these times together with seconds.
        beam->run(sequence({wait(float(i)), fadeIn(1), wait(1), fadeOut(2)}));
    }
}

void EffectLayer::onSeasonEnd() {
    removeAllChildren();
    setVisible(false);
}

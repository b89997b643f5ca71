/*
 * Two action sequences run side by side from the constructor on: one scales the icon, the other
 * fades it in, holds it, fades it out and then calls finish(). The sparks wait for onEnter(),
 * because they go to the parent, which must be there by then.
 */
#include "ui/toolkit/BurstingIcon.h"

#include "foundation/Global.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"

using namespace engine::actions;

namespace {

constexpr engine::Point middle{240, 160};

} // namespace

BurstingIcon::BurstingIcon(std::string_view picture, float growing, float staying, const engine::Callback& onEnd,
                           const engine::Ref<engine::Object>& object)
    : ending(onEnd, object) {
    setPicture(picture);
    setPosition(middle);
    setScale(1.2f * g_scale);
    setOpacity(0);
    run(sequence(
        {scaleTo(growing, 1.8f * g_scale), scaleTo(staying, 1.85f * g_scale), scaleTo(growing, 5 * g_scale)}));
    // One second more than the fade sequence takes, so that finish() comes first: 0.2 to grow and
    // 0.45 to stay give 0.85, and the veil gets 1.85.
    veil.begin(2 * growing + staying + 1);
    run(sequence({fadeTo(growing, 192), wait(staying), fadeOut(growing), call({this, &BurstingIcon::finish})}));
}

void BurstingIcon::onEnter() {
    Sprite::onEnter();
    const auto sparks = engine::Particles::create("ps-cast-skill.plist");
    if (!sparks) return;
    sparks->setPosition(middle);
    sparks->setRemovesWhenFinished(true);
    parent()->addChild(sparks, z() - 1);
}

void BurstingIcon::finish() {
    // Leaving the parent may drop the last other reference, and ending is still needed afterwards.
    const engine::Ref<BurstingIcon> hold = this;
    veil.end();
    removeFromParent();
    ending.call();
}

/*
 * Plays a short ring animation at a tapped place, then fades and hides until the next tap.
 */
#include "ui/sea/TapMark.h"

#include "foundation/Global.h"
#include "platform/engine/Action.h"

using namespace engine::actions;

TapMark::TapMark() {
    engine::SpriteFrames::load("anchor.plist");
    std::vector<engine::Ref<engine::SpriteFrame>> frames;
    for (int32_t i = 0; i < 8; ++i)
        if (auto frame = engine::SpriteFrames::frame(StringWithFormat("anchor-%d.png", i))) frames.push_back(frame);
    if (!frames.empty()) setFrame(frames.front());
    rings = engine::make<engine::Animation>(frames, 1.0f / 12);
    setScale(g_scale);
    setDepth(-70);
    setVisible(false);
}

void TapMark::showAt(engine::Point place) {
    if (rings->frames.empty()) return;
    // A new tap may come in the middle of the last fade, so the old sequence is stopped and the
    // opacity restored first.
    stopActions();
    setPositionInPixels(place);
    setOpacity(255);
    setVisible(true);
    run(sequence({repeat(playFrames(rings), 4), fadeOut(0.4f), hide()}));
}

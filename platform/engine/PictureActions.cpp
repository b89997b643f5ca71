#include <algorithm>

#include "platform/engine/Sprite.h"
#include "platform/engine/TimedAction.h"

namespace engine::actions {

Ref<Action> playFrames(const Ref<Animation>& animation) {
    if (!animation || animation->frames.empty()) return wait(0);
    return change(
        animation->secondsPerFrame * animation->frames.size(), [](Node&) { return size_t{SIZE_MAX}; },
        [animation](Node& node, size_t& shown, float fraction) {
            const auto& frames = animation->frames;
            // The frame times add up to a hair less than the delay now and then.
            const float passed = std::max(fraction, 0.0f) * frames.size() + 0.001f;
            const size_t due = std::min(size_t(passed), frames.size() - 1);
            if (due == shown) return;
            shown = due;
            if (const auto sprite = dynamic_cast<Sprite*>(&node)) sprite->setFrame(frames[due]);
        });
}

} // namespace engine::actions

/*
 * Reads animation lists into a map by name and hands out whole animations or single frames for a
 * direction. getAppointFrame() goes through getAnimation(), so both share the fallback to
 * direction 0.
 */
#include "ui/toolkit/AnimationSet.h"

#include <algorithm>

#include "foundation/Lookup.h"
#include "platform/engine/Log.h"
#include "platform/engine/PropertyList.h"

namespace {

constexpr float usualRate = 10;

} // namespace

void AnimationSet::addAnimationFromFile(std::string_view file, std::string_view name) {
    const auto list = engine::PropertyList::read(file);
    // Returning before the map is touched keeps an earlier animation of that name.
    if (!list) return;
    const float listed = (*list)["FrameRate"].toFloat(), rate = listed > 0 ? listed : usualRate;
    auto& directions = animations[std::string(name)] = {};
    for (size_t i = 0; i < directions.size(); ++i) {
        std::vector<engine::Ref<engine::SpriteFrame>> frames;
        for (const engine::Value& frame : (*list)["Frames"][i].list()) {
            // Unknown frames are left out and the later ones move up, so an index in
            // getAppointFrame() counts only those found.
            if (auto known = engine::SpriteFrames::frame(frame.text())) frames.push_back(std::move(known));
        }
        if (!frames.empty()) directions[i] = engine::make<engine::Animation>(frames, 1 / rate);
    }
}

engine::Ref<engine::Animation> AnimationSet::getAnimation(std::string_view name, _Direction direction) const {
    const auto found = animations.find(name);
    if (found == animations.end()) {
        engine::log("找不到动画'%.*s'.", int(name.size()), name.data());
        return nullptr;
    }
    const auto& directions = found->second;
    // Directions out of range are clamped: -1 gives 0 and 8 gives 7. The result is still null when
    // direction 0 has no frames either.
    const auto& own = directions[size_t(std::clamp<int32_t>(direction, 0, int32_t(directions.size()) - 1))];
    return own ? own : directions[0];
}

engine::Ref<engine::SpriteFrame> AnimationSet::getAppointFrame(std::string_view name, _Direction direction,
                                                               int32_t index) const {
    const auto animation = getAnimation(name, direction);
    return animation ? elementAt(animation->frames, index) : nullptr;
}

#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

#include "foundation/Global.h"
#include "platform/engine/SpriteFrame.h"

// Named animations, each with its own frames for up to eight directions: a ship under sail, a turning coin. They
// come from animation lists (.amt.plist), whose frames lie on sheets that must be loaded before.
class AnimationSet {
public:
    // Replaces an animation of that name. Nothing, with a log line, when there is no such file.
    void addAnimationFromFile(std::string_view file, std::string_view name);
    // An animation without frames for a direction shows those of direction 0. None, with a log line, for an unknown
    // name.
    engine::Ref<engine::Animation> getAnimation(std::string_view name, _Direction direction) const;
    // None when there is no such frame.
    engine::Ref<engine::SpriteFrame> getAppointFrame(std::string_view name, _Direction direction,
                                                     int32_t index) const;
    void clear() { animations.clear(); }

private:
    std::map<std::string, std::array<engine::Ref<engine::Animation>, 8>, std::less<>> animations;
};

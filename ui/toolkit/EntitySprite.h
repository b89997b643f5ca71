#pragma once

#include "platform/engine/Action.h"
#include "platform/engine/Sprite.h"
#include "ui/toolkit/AnimationSet.h"

// A sprite that lives: a ship that turns, a coin that spins, a shot that bursts.
//
//     ship->animations.addAnimationFromFile("ship-1-sail.amt.plist", "sail");
//     ship->setAnimation("sail");
//     ship->setDirection(_DirectionLeft);
class EntitySprite : public engine::Sprite {
public:
    AnimationSet animations;

    // One that runs already goes on as it is; no name stops the present one. Without a loop the last frame stays,
    // or with showFrameAtEnd the frame of that index, and then the animation can start again.
    void setAnimation(std::string_view name, bool loop = true, bool showFrameAtEnd = false, int32_t frameIndex = 0);
    // Plays once, then hides the sprite.
    void setAnimationAutoHide(std::string_view name);
    // The present animation starts anew in the new direction.
    void setDirection(_Direction direction);
    _Direction direction() const { return heading; }
    // One frame of an animation, which doesn't run.
    void setAppointSpriteFrame(std::string_view name, int32_t index);

private:
    void play(std::string_view name);
    void onPlayed();

    std::string current;
    _Direction heading = _DirectionUp;
    bool loops = true;
    // What follows an animation that ends.
    enum class End : uint8_t { Stay, ShowFrame, Hide } end = End::Stay;
    int32_t endFrame = 0;
    engine::Ref<engine::Action> playing;
};

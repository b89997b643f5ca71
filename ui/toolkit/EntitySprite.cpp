/*
 * Plays one animation at a time, looked up by its name and the present heading. The setters note
 * whether it loops and what follows its end; play() then replaces the running action, and an
 * animation without a loop ends in onPlayed(), which acts on the note.
 */
#include "ui/toolkit/EntitySprite.h"

using namespace engine::actions;

void EntitySprite::setAnimation(std::string_view name, bool loop, bool showFrameAtEnd, int32_t frameIndex) {
    loops = loop;
    // The new loop flag is kept even so, and counts when setDirection() starts the animation
    // again.
    if (name == current) return;
    end = showFrameAtEnd ? End::ShowFrame : End::Stay;
    endFrame = frameIndex;
    play(name);
}

void EntitySprite::setAnimationAutoHide(std::string_view name) {
    loops = false;
    end = End::Hide;
    setVisible(true);
    play(name);
}

void EntitySprite::setDirection(_Direction direction) {
    if (direction == heading) return;
    heading = direction;
    if (current.empty()) return;
    setVisible(true);
    // A copy, since play() assigns to current and its argument is only a view.
    play(std::string(current));
}

void EntitySprite::setAppointSpriteFrame(std::string_view name, int32_t index) {
    setFrame(animations.getAppointFrame(name, heading, index));
}

void EntitySprite::play(std::string_view name) {
    if (playing) stop(playing);
    current = name;
    const auto animation = name.empty() ? nullptr : animations.getAnimation(name, heading);
    if (!animation) return void(playing = nullptr);
    playing = loops ? forever(playFrames(animation))
                    : sequence({playFrames(animation), call({this, &EntitySprite::onPlayed})});
    run(playing);
}

void EntitySprite::onPlayed() {
    if (end == End::Stay) return;
    if (end == End::ShowFrame) setAppointSpriteFrame(current, endFrame);
    else setVisible(false);
    // With the name gone, the same animation can be set again, and setDirection() only notes the
    // heading.
    current.clear();
}

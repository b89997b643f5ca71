/*
 * Plays the film "play" from an animation list on a sprite that stays hidden until flash(),
 * playOut() or burn() is called.
 */
#include "ui/battle/BattleEffect.h"

#include "ui/sea/SeaPlace.h"

namespace {

constexpr const char* film = "play";

} // namespace

BattleEffect::BattleEffect(std::string_view list) {
    animations.addAnimationFromFile(list, film);
    setScale(seaScale * g_scale);
    setVisible(false);
}

void BattleEffect::flash(_Direction heading) {
    setDirection(heading);
    setAnimationAutoHide(film);
}

void BattleEffect::playOut() {
    flash();
    const auto frames = animations.getAnimation(film, _DirectionUp);
    // Ten frames of 0.1 seconds wait one second; without a film the wait is 0.
    const float seconds = frames ? float(frames->frames.size()) * frames->secondsPerFrame : 0;
    run(engine::actions::sequence({engine::actions::wait(seconds), engine::actions::removeSelf()}));
}

void BattleEffect::burn() {
    setVisible(true);
    setAnimation(film);
}

#include "ui/battle/BattleEffect.h"

namespace {

// The films are drawn at two thirds of their size.
constexpr float enlarged = 1.5f;
constexpr const char* film = "play";

} // namespace

BattleEffect::BattleEffect(std::string_view list) {
    animations.addAnimationFromFile(list, film);
    setScale(enlarged * g_scale);
    setVisible(false);
}

void BattleEffect::flash(_Direction heading) {
    setDirection(heading);
    setAnimationAutoHide(film);
}

void BattleEffect::playOut() {
    flash();
    const auto frames = animations.getAnimation(film, _DirectionUp);
    const float seconds = frames ? float(frames->frames.size()) * frames->secondsPerFrame : 0;
    run(engine::actions::sequence({engine::actions::wait(seconds), engine::actions::removeSelf()}));
}

void BattleEffect::burn() {
    setVisible(true);
    setAnimation(film);
}

/*
 * Lets rain or snow come and go by a random timer while effects are switched on. Each time the
 * timer runs out, change either stops what is falling, for a pause of 30 to 60 seconds, or tries
 * to begin, and looks again after 10 to 20.
 */
#include "ui/sea/Weather.h"

#include "controller/GameClock.h"
#include "controller/SeaCommands.h"
#include "foundation/Settings.h"
#include "platform/engine/Random.h"

namespace {

constexpr uint32_t amberGulf = 1, winter = 4;

// Between the least and so much more.
float seconds(float least, float more) { return least + more * float(engine::random32() % 100001) * 0.00001f; }

bool snows() { return gameClock().gameDate().season == winter; }

} // namespace

Weather::Weather() : timer(seconds(10, 50)) {}

void Weather::advance(float passed, const engine::Rect& view) {
    if (!Settings::IsOpenEffect) return;
    if (sky) sky->setPositionInPixels(view.middle());
    if (timer.advance(passed)) change();
}

void Weather::change() {
    if (sky && sky->isActive()) {
        sky->stop();
        return timer.setInterval(seconds(30, 30));
    }
    timer.setInterval(seconds(10, 10));
    const bool rains = seaDesk().getCurMapID() == amberGulf;
    // Elsewhere than on the rainy map nothing begins outside winter.
    if (!rains && !snows()) return;
    if (sky) return sky->restart();
    sky = engine::Particles::create(rains ? "ps-xiayu.plist" : "ps-xiaxue.plist");
    addChild(sky);
}

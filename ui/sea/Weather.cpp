#include "ui/sea/Weather.h"

#include "controller/GameClock.h"
#include "controller/SeaCommands.h"
#include "foundation/Settings.h"
#include "platform/engine/Random.h"

namespace {

constexpr uint32_t amberGulf = 1, slateSea = 2, winter = 4;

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
    const uint32_t sea = seaDesk().getCurMapID();
    if (sky) {
        if (sea != slateSea || snows()) sky->restart();
    } else if (sea == amberGulf || snows()) {
        sky = engine::Particles::create(sea == amberGulf ? "ps-xiayu.plist" : "ps-xiaxue.plist");
        addChild(sky);
    }
    timer.setInterval(seconds(10, 10));
}

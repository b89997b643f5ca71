/*
 * Adds a gull and dolphins around the player's ship, both placed by her position and both only
 * while effects are switched on. The gull drives itself: each flight or pause is an action that
 * ends by calling fly again. The dolphins depend on calls to advance, which throws the dice and
 * lets one leap. That dolphin removes itself when its pictures have played, which makes room for
 * the next.
 */
#include "ui/sea/SeaAnimals.h"

#include <cmath>

#include "controller/PlayerCommands.h"
#include "controller/SeaCommands.h"
#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Settings.h"
#include "foundation/SoundManager.h"
#include "ui/sea/SeaPlace.h"

using namespace engine::actions;
using engine::Point;

namespace {

Point shipPlace() { return playerDesk().gamePlayer().position; }
// From 0 to 1, both included, in steps of 0.00001.
float fraction() { return float(engine::random32() % 100001) * 0.00001f; }

} // namespace

// --- The gull ---

Gull::Gull() {
    engine::SpriteFrames::load("obj-042.plist");
    animations.addAnimationFromFile("object-42.amt.plist", "play");
    setAppointSpriteFrame("play", 0);
    setAnimation("play");
    setScale(seaScale * g_scale);
    setDepth(-30);
    setVisible(false);
    waitAWhile();
}

void Gull::waitAWhile() { run(sequence({wait(5 * fraction()), call({this, &Gull::fly})})); }

// Chooses the next five seconds. Every way out has to start another action that calls fly, or the
// gull would never come back.
void Gull::fly() {
    constexpr float seconds = 5;
    const Point ship = shipPlace(), away = positionInPixels() - ship;
    Point way{-250, 0};
    // A hidden gull enters 500 to the right of the ship and flies 250 towards her. With effects
    // off it hides and keeps asking, so it returns once they are on.
    if (!isVisible() || !Settings::IsOpenEffect) {
        setVisible(Settings::IsOpenEffect);
        if (!isVisible()) return waitAWhile();
        setPositionInPixels(ship + Point{500, 0});
    } else if (std::abs(away.x) <= 500 && std::abs(away.y) <= 340) {
        way = BWOffsetByDirection(randomIntBetween(0, 7)) * 200;
    } else {
        // The ship has left it behind. Hidden, it enters from the right again after the pause.
        setVisible(false);
        return waitAWhile();
    }
    setDirection(BWDirectionByOffset(way.x, way.y));
    run(sequence({moveBy(seconds, way / engine::pixelsPerUnit), call({this, &Gull::fly})}));
}

// --- The dolphins ---

void Dolphins::advance() {
    // About once in a minute and a half.
    constexpr uint32_t chances = 50001, hits = 20;
    // A child still here is a dolphin in the middle of its leap. Otherwise about one call in 2500
    // succeeds, which is some 83 seconds at 30 calls a second.
    if (!Settings::IsOpenEffect || !children().empty() || engine::random32() % chances >= hits) return;
    const auto beside = [](float least, float more) {
        return (engine::random32() % 2 ? 1.0f : -1.0f) * (least + more * fraction());
    };
    // 64 to 96 to one side and 48 to 80 up or down, so never right on the ship. If that place is
    // not passable, the chance is lost.
    const Point place = shipPlace() + Point{beside(64, 32), beside(48, 32)};
    if (seaDesk().isPassable(place)) leap(place);
}

void Dolphins::leap(Point place) {
    const int32_t kind = randomIntBetween(47, 48);
    engine::SpriteFrames::load(StringWithFormat("obj-%03d.plist", kind));
    std::vector<engine::Ref<engine::SpriteFrame>> frames;
    for (int32_t i = 0; i < 8; ++i)
        if (auto frame = engine::SpriteFrames::frame(StringWithFormat("obj%03d-%d.png", kind, i)))
            frames.push_back(frame);
    if (frames.empty()) return;
    const auto dolphin = engine::make<engine::Sprite>(frames.front());
    dolphin->setScale(seaScale * g_scale);
    placeOnSea(*dolphin, place, seaDesk().getCurMapSize().height);
    // Eight pictures of 0.2 seconds take 1.6 seconds.
    dolphin->run(sequence({playFrames(engine::make<engine::Animation>(frames, 0.2f)), removeSelf()}));
    addChild(dolphin);
    SoundManager::singleton()->SoundPlay("sd-dolphin-00.wav");
}

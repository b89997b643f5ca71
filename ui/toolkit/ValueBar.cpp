/*
 * Shows a number in one of two builds, and lets the big one count towards a new value.
 * updateValue() records the target in last and the start in shown; beginCoinAnimation() derives
 * the step and schedules countOn(), which moves shown until it meets last and then unschedules
 * itself. The coin exists in the big build alone, so its presence decides whether counting is
 * possible.
 */
#include "ui/toolkit/ValueBar.h"

#include <cstdlib>

#include "foundation/Global.h"
#include "foundation/SoundManager.h"
#include "platform/engine/Particles.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ValueBackground.h"

using engine::make;
using engine::Point;

namespace {

// A count takes so many frames.
constexpr int64_t frames = 10;
// Free right of the number, in node units.
constexpr float margin = 5;

struct Burst {
    const char* file;
    float scale;
};
constexpr Burst bursts[] = {{"ps-get-effects-00.plist", 1}, {"ps-seaevent-end.plist", 1.2f}};

} // namespace

ValueBar::ValueBar(const Kind& kind, int32_t style, float width) : kind(kind) {
    setAnchor({0, 0});
    if (style == Big) buildBig();
    else buildSmall(width);
    // Needs the content size and label that both builds set, so it comes after them.
    label->setRoom(contentSize().width - label->position().x - margin);
}

void ValueBar::buildSmall(float width) {
    const auto ground = ValueBackground::valueBarWithWidth(width);
    ground->setPosition({16, 3});
    addChild(ground);
    // Added after the ground, which starts at 16, so the icon covers the bar's left end.
    placePicture(this, kind.icon, {0, 0})->setAnchor({0, 0});
    label = placeText(this, "", {44, 19}, fonts::small, inks::leather, Align::Left);
    setContentSize({16 + ground->contentSize().width, 17});
}

void ValueBar::buildBig() {
    const auto bar = placePicture(this, kind.bar, {0, 0});
    bar->setAnchor({0, 0});
    coin = make<EntitySprite>();
    coin->animations.addAnimationFromFile(kind.turning, "play");
    coin->setPosition({9.5f, 8});
    coin->setAppointSpriteFrame("play", 0);
    addChild(coin);
    label = placeText(this, "", {42, 16}, fonts::normal, inks::cream, Align::Left);
    setContentSize(bar->contentSize());
}

void ValueBar::updateValue(int64_t value, bool animate) {
    const bool counts = animate && !first && coin && value != last;
    // A new value during a count starts from the former target, not from the number just seen.
    shown = last;
    last = value;
    first = false;
    if (counts) return beginCoinAnimation();
    // A count still running would write over the value shown next.
    unschedule({this, &ValueBar::countOn});
    show(value);
}

void ValueBar::setValueNull() {
    // Otherwise the next countOn() would replace the dash with a number.
    unschedule({this, &ValueBar::countOn});
    label->setText("-");
}

void ValueBar::beginCoinAnimation() {
    const int64_t change = last - shown;
    // A change of 57 gives steps of 5; one of 7 would give 0 and never arrive, so it is taken in a
    // single step.
    step = change / frames ? change / frames : change;
    for (const Burst& burst : bursts) {
        const auto sparks = engine::Particles::create(burst.file);
        // The count goes on without sparks if their file gives none.
        if (!sparks) continue;
        sparks->setRemovesWhenFinished(true);
        sparks->setScale(burst.scale * g_scale);
        sparks->setPosition({16, 0});
        addChild(sparks);
    }
    coin->setAnimation("play", false, true, 0);
    SoundManager::singleton()->SoundPlay("sd-exchange-01.wav");
    schedule({this, &ValueBar::countOn});
}

void ValueBar::countOn(float) {
    // Compares sizes, so it works in both directions. The last step takes up the remainder: 57 in
    // steps of 5 leaves 2 after eleven calls, and the twelfth lands exactly.
    if (std::abs(last - shown) <= std::abs(step)) {
        shown = last;
        unschedule({this, &ValueBar::countOn});
    } else {
        shown += step;
    }
    show(shown);
}

void ValueBar::show(int64_t value) { label->setText(kind.grouped ? FormatNumber(value) : std::to_string(value)); }

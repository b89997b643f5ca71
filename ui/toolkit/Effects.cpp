#include "ui/toolkit/Effects.h"

#include <algorithm>

#include "foundation/Chance.h"
#include "foundation/Global.h"
#include "foundation/Lettering.h"
#include "platform/engine/Action.h"
#include "platform/engine/Particles.h"
#include "ui/toolkit/Place.h"

using namespace engine::actions;
using engine::Ease;
using engine::Point;

namespace {

// Where an award's icons fly, in layout points. No icon: the caller gives the file.
struct Route {
    _AwardType award;
    const char* icon;
    Point goal;
};
constexpr Route routes[] = {
    {_AwardTypeCoin, "coin-icon.png", {510, 640}},
    {_AwardTypeGold, "gold-icon.png", {710, 640}},
    {_AwardTypeReputation, "reputation-icon.png", {350, 640}},
    {_AwardTypeGoods, "", {900, 640}},
    {_AwardTypeSupply, "food-icon.png", {600, 0}},
    {_AwardTypeSailor, "sailor-icon.png", {720, 0}},
    {_AwardTypeProp, "", {0, 0}},
    {_AwardTypePart, "", {0, 0}},
    {_AwardTypeTreasure, "", {0, 0}},
    {_AwardTypeBox, "", {0, 0}},
};

// The amount begins beside the icons, and ends below the port's name and the notices: each under its own counter, where
// it has one, since coins and reputation may come at once.
constexpr Point amountBegin{560, 320}, amountEnd{540, 450};
// A green that is seen over houses, trees and the sea.
constexpr engine::Color gain{165, 245, 100};
constexpr Point middle{480, 320};
// From one icon to the next.
constexpr float interval = 0.08f;

} // namespace

Effects::Effects(_AwardType award, int32_t iconCount, int64_t amount, const std::string& iconFile,
                 const engine::Callback& onEnd, const engine::Ref<engine::Object>& object)
    : ending(onEnd, object) {
    const auto route = std::ranges::find(routes, award, &Route::award);
    if (route != std::end(routes)) addIcons(*route->icon ? route->icon : iconFile, iconCount, route->goal);
    const bool hasIcons = !children().empty();
    const bool hasCounter = route != std::end(routes) && route->goal.x > 0;
    addLabel(amount, {hasCounter ? route->goal.x : amountEnd.x, amountEnd.y});
    run(call({this, &Effects::burst}));
    if (!hasIcons) run(sequence({wait(2.5f), call({this, &Effects::finish})}));
}

void Effects::addLabel(int64_t amount, Point target) {
    const auto label = placeText(this, "+" + FormatNumber(amount), amountBegin, fonts::raisedLarge);
    label->setColor(gain);
    label->run(sequence({ease(Ease::BackOut, moveTo(0.5f, target / engine::pixelsPerUnit)), wait(1), fadeOut(1)}));
}

// They lie in a small heap, gather one after the other on their way, and fly on.
void Effects::addIcons(const std::string& picture, int32_t count, Point target) {
    const auto frame = picture.empty() ? nullptr : engine::SpriteFrames::picture(picture);
    const Point gathering = middle + (target - middle) / 4;
    for (int32_t i = 0; frame && i < count; ++i) {
        const auto icon = engine::make<engine::Sprite>(frame);
        const int32_t columns = randomIntBetween(1, 3);
        icon->setPositionInPixels(middle + Point{float(i % columns * randomIntBetween(3, 25)),
                                                 float(-(i / columns) * randomIntBetween(3, 15))} *
                                               2);
        const float toGathering = 0.15f + 0.02f * float(i);
        const int32_t underWay = std::min(count, 1 + int32_t((interval * float(i) + toGathering) / interval));
        icon->run(sequence({
            wait(interval * float(i)),
            ease(Ease::ExponentialOut, moveTo(toGathering, gathering / engine::pixelsPerUnit)),
            ease(Ease::ExponentialOut, moveTo(0.35f + 0.02f * float(underWay), target / engine::pixelsPerUnit)),
            i + 1 == count ? call({this, &Effects::finish}) : removeSelf(),
        }));
        addChild(icon);
    }
}

void Effects::burst() {
    const auto sparks = engine::Particles::create("ps-seaevent-end.plist");
    if (!sparks) return;
    sparks->setRemovesWhenFinished(true);
    sparks->setScale(1.7f * g_scale);
    sparks->setPositionInPixels({520, 260});
    addChild(sparks);
}

void Effects::finish() {
    const engine::Ref<Effects> hold = this;
    ending.call();
    removeFromParent();
}

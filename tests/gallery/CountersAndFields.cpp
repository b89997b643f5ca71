#include "foundation/Global.h"
#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/BWTextField.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Effects.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ReputationBar.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;
using engine::Size;

namespace {

void buildCounters(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto strip = engine::make<engine::ColorLayer>(engine::Color{76, 45, 23}, 255, Size{400, 30});
    placeNode(stage, strip, {80, 500});
    placeNode(stage, engine::make<CoinBar>(0, 100.0f), {100, 515})->updateCoins(1'234'567'890);
    placeNode(stage, engine::make<GoldBar>(0, 100.0f), {330, 515})->updateGolds(320);
    placeNode(stage, engine::make<ReputationBar>(0, 100.0f), {520, 515})->updateReputation(48'120);
    placeNode(stage, engine::make<CoinBar>(0, 100.0f), {690, 515})->setCoinNull();
    placeNode(stage, engine::make<CoinBar>(1, 110.0f), {100, 420})->updateCoins(12'500);
    placeNode(stage, engine::make<GoldBar>(1, 120.0f), {330, 420})->updateGolds(1'150);
    placeNode(stage, engine::make<ReputationBar>(1, 120.0f), {520, 420})->updateReputation(900);
    const auto dear = placeNode(stage, engine::make<CoinBar>(1, 120.0f), {690, 420});
    dear->updateCoins(9'999'999);
    dear->setCoinColor(BWForegroundColor(inks::darkRed));

    const auto slider = placeSlider(stage, nullptr, {300, 335});
    slider->setNum(1, 251);
    slider->setCurrentNum(157);
    placeSlider(stage, nullptr, {300, 265})->setNum(1, 0);
    engine::Director::singleton().touchDown(0, {170, 167});

    float y = 160;
    for (const char* text : {"", "Anne", "What a long name for such a small captain"}) {
        placeFrame(stage, {90, y - 5, 280, 50}, true);
        const auto field =
            BWTextField::textFieldWithPlaceHolder({128, 20}, "Your name", BWDefaultBoldFontName(), 14);
        field->setAnchor({0, 0});
        field->setColor(BWForegroundColor(inks::dark));
        field->setInput(text);
        placeNode(stage, field, {102, y});
        if (y < 60) field->openIME();
        y -= 58;
    }
    placeNode(stage, AdjutantSprite::spriteWithAdjutant(11418), {760, 190});
}

// What they look like while they count up.
void buildCounting(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto coins = placeNode(stage, engine::make<CoinBar>(0, 100.0f), {100, 515});
    coins->updateCoins(1'000);
    coins->updateCoins(251'000, true);
    stage->addChild(engine::make<Effects>(_AwardTypeCoin, 6, 250'000, ""), 50);
}

constexpr Exhibit exhibits[] = {
    {"counters", buildCounters, 30},
    {"counting", buildCounting, 7},
    {"counting-ends", buildCounting, 24},
};

} // namespace

const std::span<const Exhibit> countersAndFields = exhibits;

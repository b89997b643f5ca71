#include "foundation/Global.h"
#include "platform/engine/Director.h"
#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/AdjutantSprite.h"
#include "ui/toolkit/BWTextField.h"
#include "ui/toolkit/CoinBar.h"
#include "ui/toolkit/Effects.h"
#include "ui/toolkit/FrameBackground.h"
#include "ui/toolkit/GlideLayer.h"
#include "ui/toolkit/GoldBar.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/ReputationBar.h"
#include "ui/toolkit/RichLabel.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;
using engine::Size;

namespace {

template <class Piece>
engine::Ref<Piece> place(Layer* stage, const engine::Ref<Piece>& piece, Point point) {
    piece->setPositionInPixels(point);
    stage->addChild(piece);
    return piece;
}

void buildCounters(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto strip = engine::make<engine::ColorLayer>(engine::Color{76, 45, 23}, 255, Size{400, 30});
    place(stage, strip, {80, 500});
    place(stage, engine::make<CoinBar>(0, 100.0f), {100, 515})->updateCoins(1'234'567'890);
    place(stage, engine::make<GoldBar>(0, 100.0f), {330, 515})->updateGolds(320);
    place(stage, engine::make<ReputationBar>(0, 100.0f), {520, 515})->updateReputation(48'120);
    place(stage, engine::make<CoinBar>(0, 100.0f), {690, 515})->setCoinNull();
    place(stage, engine::make<CoinBar>(1, 110.0f), {100, 420})->updateCoins(12'500);
    place(stage, engine::make<GoldBar>(1, 120.0f), {330, 420})->updateGolds(1'150);
    place(stage, engine::make<ReputationBar>(1, 120.0f), {520, 420})->updateReputation(900);
    const auto dear = place(stage, engine::make<CoinBar>(1, 120.0f), {690, 420});
    dear->updateCoins(9'999'999);
    dear->setCoinColor(BWForegroundColor(6));

    const auto slider = place(stage, engine::make<GlideLayer>(-10), {300, 335});
    slider->setNum(1, 251);
    slider->setCurrentNum(157);
    const auto least = place(stage, engine::make<GlideLayer>(-10), {300, 265});
    least->setNum(1, 0);

    float y = 160;
    for (const char* text : {"", "Anne", "What a long name for such a small captain"}) {
        const auto frame = FrameBackground::frameWithSizeHighlight({280, 50}, true);
        place(stage, frame, {90, y - 5});
        const auto field =
            BWTextField::textFieldWithPlaceHolder({128, 20}, "Your name", BWDefaultBoldFontName(), 14);
        field->setAnchor({0, 0});
        field->setColor(BWForegroundColor(3));
        field->setInput(text);
        place(stage, field, {102, y});
        if (y < 60) field->openIME();
        y -= 58;
    }
    place(stage, AdjutantSprite::spriteWithAdjutant(11418), {760, 190});
}

// What they look like while they count up.
void buildCounting(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto coins = place(stage, engine::make<CoinBar>(0, 100.0f), {100, 515});
    coins->updateCoins(1'000);
    coins->updateCoins(251'000, true);
    stage->addChild(engine::make<Effects>(_AwardTypeCoin, 6, 250'000, ""), 50);
}

void buildTexts(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const struct {
        const char* text;
        int32_t font, color;
        Size box;
        Point place;
    } texts[] = {
        {"The sea is calm, the crew is happy, and the hold is full of <color=160,0,0>pepper<color=default>: "
         "<sprite=coin-icon-small.png>128,450 in Port Amber, if we don't sink before.",
         1,
         1,
         {180, 0},
         {90, 540}},
        {"Small letters tell what a thing does, and how long it's good for. Prices like 1,234,567 never break.",
         0,
         3,
         {180, 0},
         {500, 540}},
        {"<image=treasure-icon-1.png>\nA bell from the deep\n<color=0,125,0>Attack +12<color=default>, range +3",
         1,
         4,
         {180, 0},
         {90, 350}},
        {"<image=gui-achieve-icon-top01.png>King of the seas", 2, 6, {200, 0}, {500, 380}},
        {"Donaudampfschifffahrtsgesellschaftskapitänsmützenhersteller", 1, 3, {180, 0}, {500, 300}},
    };
    for (const auto& t : texts) {
        const auto label = RichLabel::labelWithSize(t.box, BWFontBMPName(t.font));
        label->setColor(BWForegroundColor(t.color));
        label->setAnchor({0, 1});
        label->setText(t.text);
        place(stage, label, t.place);
    }
}

// Names and letters in all scripts, in the system's font and in the game's own sentences.
void buildWords(Layer* stage) {
    stage->addChild(WindowBackground::window());
    constexpr const char* words[] = {
        "Анна Зимина", "Οδυσσέας", "שלום עולם",   "السلام عليكم، أيها القبطان",
        "鄭和下西洋",  "장보고",   "Nguyễn Trãi", "Kidd 🏴‍☠️ 😀🤣⚓",
    };
    float y = 570;
    for (const char* text : words) {
        y -= 46;
        const auto name = engine::make<engine::SystemLabel>(text, BWDefaultBoldFontName(), 12);
        name->setColor(BWForegroundColor(3));
        name->setAnchor({0, 0.5f});
        place(stage, name, {80, y});
        const auto sentence = RichLabel::labelWithSize({260, 0}, BWFontBMPName(1));
        sentence->setColor(BWForegroundColor(3));
        sentence->setAnchor({0, 0.5f});
        sentence->setText("<color=160,0,0>" + std::string(text) + "<color=default> has found a treasure map.");
        place(stage, sentence, {380, y});
    }
    const std::string letter = "קפטן יקר, הספינה Sea Star הגיעה לנמל עם 250 חביות פלפל, והצוות רוצה לשתות.";
    const auto mail = engine::make<engine::SystemLabel>(letter, BWDefaultFontName(), 12, Size{200, 0},
                                                        engine::SystemLabel::Align::Left);
    mail->setColor(BWForegroundColor(3));
    mail->setAnchor({0, 1});
    place(stage, mail, {80, 170});
    const auto rich = RichLabel::labelWithSize({200, 0}, BWFontBMPName(1));
    rich->setColor(BWForegroundColor(3));
    rich->setAnchor({0, 1});
    rich->setText("Анна: Дорогой капитан, ветер переменился, пора выходить в море!");
    place(stage, rich, {500, 170});
}

constexpr Exhibit exhibits[] = {
    {"counters", buildCounters, 30}, {"counting", buildCounting, 7}, {"counting-ends", buildCounting, 24},
    {"texts", buildTexts},           {"words", buildWords},
};

} // namespace

const std::span<const Exhibit> countersAndFields = exhibits;

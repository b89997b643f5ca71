#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;

namespace {

void buildTexts(Layer* stage) {
    stage->addChild(WindowBackground::window());
    constexpr struct {
        const char* text;
        int32_t font, color;
        Point place;
    } texts[] = {
        {"The sea is calm, the crew is happy, and the hold is full of <color=160,0,0>pepper<color=default>: "
         "<sprite=coin-icon-small.png>128,450 in Port Amber, if we don't sink before.",
         1,
         1,
         {90, 540}},
        {"Small letters tell what a thing does, and how long it's good for. Prices like 1,234,567 never break.",
         0,
         3,
         {500, 540}},
        {"<image=treasure-icon-1.png>\nA bell from the deep\n<color=0,125,0>Attack +12<color=default>, range +3",
         1,
         4,
         {90, 350}},
        {"<image=gui-achieve-icon-top01.png>King of the seas", 2, 6, {500, 380}},
        {"Donaudampfschifffahrtsgesellschaftskapitänsmützenhersteller", 1, 3, {500, 300}},
    };
    for (const auto& t : texts) placeRichText(stage, t.text, t.place, 360, t.font, t.color);
}

// Names and letters in all scripts, in the system's font and in the game's own sentences.
void buildWords(Layer* stage) {
    stage->addChild(WindowBackground::window());
    constexpr const char* names[] = {
        "Анна Зимина", "Οδυσσέας", "שלום עולם",   "القبطان سندباد",
        "鄭和下西洋",  "장보고",   "Nguyễn Trãi", "Kidd 🏴‍☠️ 😀🤣⚓",
    };
    float y = 570;
    for (const std::string name : names) {
        y -= 46;
        placeWords(stage, name, {80, y}, 280, 2, 3);
        placeRichText(stage, "<color=160,0,0>" + name + "<color=default> has found a treasure map.", {380, y}, 520,
                      1, 3, Align::Left);
    }
    placeLetter(stage, "קפטן יקר, הספינה Sea Star הגיעה לנמל עם 250 חביות פלפל, והצוות רוצה לשתות.", {80, 170}, 400,
                2, 3);
    placeRichText(stage, "Анна: Дорогой капитан, ветер переменился, пора выходить в море!", {500, 170}, 400, 1, 3);
}

// All that a text can look like, with its numbers; docs/screens.md shows this picture.
void buildFonts(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto heading = [stage](const char* text, float y) { placeText(stage, text, {72, y}, 0, 7, Align::Left); };
    const auto number = [stage](int which, Point place) {
        placeText(stage, std::to_string(which), place, 0, 7, Align::Right);
    };
    heading("Fonts: placeText, placeRichText", 570);
    constexpr Point fonts[] = {{90, 530}, {300, 530}, {510, 530}, {90, 478}, {300, 478}, {510, 478}, {760, 504}};
    for (int font = 0; font < int(std::size(fonts)); ++font) {
        number(font, fonts[font]);
        placeText(stage, font == 6 ? "-50" : "Set sail 1,250", fonts[font] + Point{10, 0}, font, font < 3 ? 3 : 0,
                  Align::Left);
    }
    heading("Sizes: placeWords, placeLetter", 420);
    constexpr Point sizes[] = {{90, 376}, {290, 376}, {620, 376}, {780, 376}};
    for (int size = 0; size < int(std::size(sizes)); ++size) {
        number(size, sizes[size]);
        placeWords(stage, "Anne 東方", sizes[size] + Point{10, 0}, 300, size, 3);
    }
    heading("Colours, on parchment and on wood", 318);
    for (int color = 0; color < 20; ++color) {
        const Point place{110 + float(color % 10) * 82, 272 - float(color / 10) * 114};
        placeFrame(stage, {place.x - 38, place.y - 24, 76, 48});
        placeNode(stage, engine::make<engine::ColorLayer>(engine::Color{76, 45, 23}, 255, engine::Size{38, 24}),
                  place - Point{38, 74});
        placeText(stage, std::to_string(color), place, 2, color);
        placeText(stage, std::to_string(color), place - Point{0, 50}, 2, color);
    }
}

constexpr Exhibit exhibits[] = {
    {"texts", buildTexts},
    {"words", buildWords},
    {"fonts-and-colours", buildFonts},
};

} // namespace

const std::span<const Exhibit> textsAndFonts = exhibits;

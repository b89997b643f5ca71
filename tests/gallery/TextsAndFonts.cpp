/*
 * Builds the pictures of written text: rich text with its tags, names in many scripts, and a table
 * of the fonts, sizes and inks. The texts are given straight to the place functions with a width
 * to wrap in, and nothing is measured or checked here. In the last picture the position of a name
 * in its array is also the number passed as font, size or ink, so the arrays must keep the order
 * of those constants.
 */
#include "tests/gallery/Exhibit.h"
#include "ui/toolkit/Place.h"
#include "ui/toolkit/WindowBackground.h"

using engine::Layer;
using engine::Point;

namespace {

void buildTexts(Layer* stage) {
    stage->addChild(WindowBackground::window());
    // Font and colour are plain numbers here, the same ones that buildFonts lists by name: font 0
    // is "small", and colour 3 is "dark".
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
    // All are wrapped at 360. The table has short words, a forced line break after a picture, and
    // one long word without a space to break at.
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
    // The loop variable is a std::string, so that the tags can be joined to it with +; two plain
    // character pointers could not be added.
    for (const std::string name : names) {
        // y falls before each use: the eight names stand from 524 down to 202, which leaves the
        // room around 170 for the two longer texts.
        y -= 46;
        placeWords(stage, name, {80, y}, 280, sizes::small, inks::dark);
        placeRichText(stage, "<color=160,0,0>" + name + "<color=default> has found a treasure map.", {380, y}, 520,
                      fonts::normal, inks::dark, Align::Left);
    }
    // The letter runs from right to left but holds a Latin name and a number, so both directions
    // meet in one paragraph.
    placeLetter(stage, "קפטן יקר, הספינה Sea Star הגיעה לנמל עם 250 חביות פלפל, והצוות רוצה לשתות.", {80, 170}, 400,
                sizes::small, inks::dark);
    placeRichText(stage, "Анна: Дорогой капитан, ветер переменился, пора выходить в море!", {500, 170}, 400,
                  fonts::normal, inks::dark);
}

// All that a text can look like, with the names of foundation/Lettering.h; docs/screens.md shows this picture.
void buildFonts(Layer* stage) {
    stage->addChild(WindowBackground::window());
    const auto heading = [stage](const char* text, float y) {
        placeText(stage, text, {72, y}, fonts::small, inks::bronze, Align::Left);
    };
    const auto called = [stage](const char* name, Point place) {
        // The name goes 27 below the place of its sample, so callers pass the sample's own place.
        placeText(stage, name, place - Point{0, 27}, fonts::small, inks::bronze, Align::Left);
    };
    heading("fonts: placeText, placeRichText", 572);
    constexpr struct {
        const char* name;
        Point place;
    } letters[] = {{"small", {72, 538}},       {"normal", {292, 538}},       {"large", {512, 538}},
                   {"raisedSmall", {72, 478}}, {"raisedNormal", {292, 478}}, {"raisedLarge", {512, 478}},
                   {"blow", {766, 508}}};
    // The index is the font itself. Whoever adds a font must put its name at the matching
    // position, or each later sample carries the wrong name.
    for (int font = 0; font < int(std::size(letters)); ++font) {
        placeText(stage, font == fonts::blow ? "-50" : "Set sail 1,250", letters[font].place, font,
                  font < fonts::raisedSmall ? inks::dark : inks::cream, Align::Left);
        // The blow sample's name is pushed down 12 more: its y is 508 - 12 - 27 = 469, where the
        // other names lie 27 under their samples.
        called(letters[font].name, letters[font].place - Point{0, font == fonts::blow ? 12.0f : 0.0f});
    }
    heading("sizes: placeWords, placeLetter", 420);
    constexpr struct {
        const char* name;
        float x;
    } words[] = {{"normal", 72}, {"large", 240}, {"small", 540}, {"tiny", 690}};
    // The size is the index again: 0 is "normal" and 3 is "tiny", which is not the order of the
    // fonts above.
    for (int size = 0; size < int(std::size(words)); ++size) {
        placeWords(stage, "Anne 東方", {words[size].x, 384}, 300, size, inks::dark);
        called(words[size].name, {words[size].x, 378});
    }
    heading("inks, on parchment and on wood", 322);
    constexpr const char* colors[] = {"cream",  "leather", "brown", "dark",   "umber", "darkGreen", "darkRed",
                                      "bronze", "green",   "red",   "yellow", "white", "straw",     "rust",
                                      "sky",    "wax",     "gold",  "moon",   "grey",  "olive"};
    for (int color = 0; color < int(std::size(colors)); ++color) {
        // Ten inks to a row, by remainder and whole division: ink 13, "rust", is in column 3 of
        // the second row, at {356, 162}.
        const Point place{110 + float(color % 10) * 82, 276 - float(color / 10) * 114};
        placeFrame(stage, {place.x - 38, place.y - 24, 76, 48});
        placeNode(stage, engine::make<engine::ColorLayer>(engine::Color{76, 45, 23}, 255, engine::Size{38, 24}),
                  place - Point{38, 74});
        // Each ink is written twice, once on the frame and once 50 lower on the brown layer. Both
        // backgrounds are added before, so they lie under the words.
        for (const float down : {0, 50})
            placeText(stage, colors[color], place - Point{0, down}, fonts::normal, color, Align::Center, 70);
    }
}

constexpr Exhibit exhibits[] = {
    {"texts", buildTexts},
    {"words", buildWords},
    {"fonts-and-colours", buildFonts},
};

} // namespace

const std::span<const Exhibit> textsAndFonts = exhibits;

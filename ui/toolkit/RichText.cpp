#include "ui/toolkit/RichText.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>

#include "foundation/CfgFileA.h"
#include "platform/engine/Files.h"
#include "platform/engine/Utf8.h"

using engine::Point;
using engine::Ref;
using engine::Sprite;
using engine::SystemText;

namespace {

constexpr char32_t nothingBefore = 0xFFFF;
// What is longer goes on as a new word; a longer tag ends there.
constexpr size_t longestWord = 64, longestTag = 511;
// Between a picture and the word that belongs to it, in pixels.
constexpr float gap = 4;
// Beyond that a picture is no part of a text.
constexpr float largestScale = 10;

// How much higher a line is than its font's size.
constexpr float lineToLetters = 1.2f;
// The game's sentences run from left to right, also around a name that runs the other way.
constexpr const char* leftToRight = "\u200E";

// Marks that never start a line, and those that never end one.
constexpr std::u32string_view closing = U".,;:!?)%'\"’”…-。，、；：！？）」』";
constexpr std::u32string_view opening = U"(\"'“‘„+-（「『";
bool isOneOf(std::u32string_view marks, char32_t character) { return marks.find(character) != marks.npos; }

bool isNumber(char32_t character) { return character >= '0' && character <= '9'; }
// Of the alphabets whose words have blanks between them.
bool isLetter(char32_t character) {
    return (character >= 'A' && character <= 'Z') || (character >= 'a' && character <= 'z') ||
           (character >= 0xC0 && character < 0x2000);
}
bool runOn(char32_t a, char32_t b) { return (isLetter(a) && isLetter(b)) || (isNumber(a) && isNumber(b)); }

// Marks inside a word or a number: don't, 128,450.
bool joins(char32_t before, char32_t mark, char32_t after) {
    return runOn(before, after) && (isLetter(before) ? mark == '\'' || mark == U'’' : mark == ',' || mark == '.');
}
// What stays together on a line: a run of letters or of digits with its marks, or one other character.
std::u32string takeWord(std::string_view& text) {
    std::u32string word(1, engine::takeCharacter(text));
    if (word.front() == ' ') return word;
    while (word.size() < longestWord && !text.empty()) {
        std::string_view rest = text;
        const char32_t next = engine::takeCharacter(rest), last = word.back();
        const bool joined = word.size() > 1 ? joins(word[word.size() - 2], last, next)
                                            : isOneOf(opening, last) && (isLetter(next) || isNumber(next));
        if (!runOn(last, next) && !joined && !isOneOf(closing, next)) break;
        word += next;
        text = rest;
    }
    return word;
}

// The text of the tag that starts here, up to ">" or to the end.
std::string_view takeTag(std::string_view& text) {
    const size_t end = std::min(text.find('>'), text.size());
    const std::string_view tag = text.substr(1, std::min(end - 1, longestTag));
    text.remove_prefix(std::min(end + 1, text.size()));
    return tag;
}

// Other players write names into these texts.
Ref<Sprite> pictureOf(const xs::CfgFileA& tag) {
    const std::string frame = tag.GetString("", "sprite"), file = tag.GetString("", "image");
    if (!engine::Files::staysInFolder(frame.empty() ? file : frame)) return nullptr;
    if (!frame.empty()) return Sprite::createFromFrame(frame);
    return file.empty() ? nullptr : Sprite::createFromFile(file);
}

float scaleOf(const xs::CfgFileA& tag) {
    const float scale = tag.GetFloat("", "scale", 1);
    return scale > 0 && scale <= largestScale ? scale : 1;
}

} // namespace

std::string withSmallPictures(std::string_view text, float tallest) {
    std::string small;
    while (!text.empty()) {
        if (text.front() != '<') {
            const size_t end = std::min(text.find('<'), text.size());
            small += text.substr(0, end);
            text.remove_prefix(end);
            continue;
        }
        xs::CfgFileA tag;
        const std::string_view body = takeTag(text);
        tag.LoadFromString(body);
        const auto picture = pictureOf(tag);
        const float height = picture ? picture->contentSizeInPixels().height : 0;
        if (height * scaleOf(tag) <= tallest) {
            small += '<' + std::string(body) + '>';
            continue;
        }
        const std::string frame = tag.GetString("", "sprite");
        small += '<' + (frame.empty() ? "image=" + tag.GetString("", "image") : "sprite=" + frame) +
                 "\nscale=" + std::to_string(tallest / height) + '>';
    }
    return small;
}

RichText::RichText(const engine::BitmapFont& font, float width, engine::Color ink)
    : font(font), width(width), ink(ink), color(ink) {
    startLine();
}

void RichText::startLine() {
    lines.push_back({letters.size(), pictures.size(), font.lineHeight()});
    x = 0;
    previous = nothingBefore;
}

void RichText::add(std::string_view text) {
    while (!text.empty()) {
        if (text.front() == '<') {
            const std::string_view tag = takeTag(text);
            followTag(tag, text);
        } else if (text.front() == '\n') {
            text.remove_prefix(1);
            startLine();
        } else {
            const std::string_view begin = text;
            const std::u32string word = takeWord(text);
            if (isForeign(word)) {
                text = begin;
                addForeignWords(text);
            } else {
                addWord(word);
            }
        }
    }
}

void RichText::followTag(std::string_view body, std::string_view rest) {
    xs::CfgFileA tag;
    tag.LoadFromString(body);
    const std::string name = tag.GetString("", "color");
    int red = 0, green = 0, blue = 0;
    if (name == "default") {
        color = ink;
    } else if (std::sscanf(name.c_str(), "%3d,%3d,%3d", &red, &green, &blue) == 3) {
        const auto part = [](int value) { return uint8_t(std::clamp(value, 0, 255)); };
        color = {part(red), part(green), part(blue)};
    }
    if (const auto picture = pictureOf(tag)) {
        // A coin stays with its price.
        const bool hasWord = !rest.empty() && std::string_view(" \n<").find(rest.front()) == std::string_view::npos;
        addPicture(picture, scaleOf(tag), hasWord ? gap + widthOf(takeWord(rest)) : 0);
    }
}

void RichText::addPicture(const Ref<Sprite>& picture, float scale, float follower) {
    const engine::Size size = picture->contentSizeInPixels() * scale;
    if (overflows(size.width + follower)) startLine();
    picture->setAnchor({0, 0});
    picture->setScale(scale);
    picture->setPositionInPixels({x, 0});
    pictures.push_back(picture);
    x += size.width;
    widest = std::max(widest, x);
    if (follower > 0) x += gap;
    lines.back().height = std::max(lines.back().height, size.height);
}

float RichText::widthOf(std::u32string_view word) const {
    float sum = 0;
    char32_t before = previous;
    for (const char32_t character : word) {
        const engine::Glyph* glyph = font.glyph(character);
        if (!glyph) continue;
        sum += font.kerning(before, character) + glyph->advance;
        before = character;
    }
    return sum;
}

void RichText::addWord(std::u32string_view word) {
    if (overflows(widthOf(word))) {
        // A blank at the end of a line takes no place in the next.
        if (word == U" ") return void(x = width);
        startLine();
    }
    const bool isWiderThanLine = widthOf(word) > width;
    for (const char32_t character : word) {
        const engine::Glyph* glyph = font.glyph(character);
        if (!glyph) continue;
        if (isWiderThanLine && overflows(glyph->advance)) startLine();
        x += font.kerning(previous, character);
        const Point place{x + glyph->offsetX, font.lineHeight() - glyph->offsetY - glyph->part.height};
        letters.push_back({glyph, place, color});
        x += glyph->advance;
        widest = std::max(widest, x);
        previous = character;
    }
}

bool RichText::isForeign(std::u32string_view word) const {
    return std::ranges::any_of(word, [&](char32_t character) {
        return character >= 0x80 && character != engine::brokenCharacter && !font.glyph(character);
    });
}

void RichText::addForeignWords(std::string_view& text) {
    // As many in one picture as the line takes: words from right to left keep their order.
    std::string words;
    for (std::string word = takeForeignWord(text); !word.empty(); word = takeForeignWord(text)) {
        const bool startsLine = x == 0 && words.empty();
        if (!startsLine && x + SystemText::width(words + word, foreignStyle()) > width) {
            addForeignPicture(std::exchange(words, ""));
            startLine();
            word.erase(0, word.find_first_not_of(' '));
        }
        words += word;
    }
    addForeignPicture(words);
}

// With the blanks before it; an empty text when the next word is none.
std::string RichText::takeForeignWord(std::string_view& text) const {
    std::string_view rest = text;
    while (rest.starts_with(' ')) rest.remove_prefix(1);
    if (rest.empty() || rest.front() == '<' || rest.front() == '\n' || !isForeign(takeWord(rest))) return "";
    const std::string word(text.substr(0, text.size() - rest.size()));
    text = rest;
    return word;
}

void RichText::addForeignPicture(const std::string& words) {
    const auto drawn = SystemText::picture(leftToRight + words, foreignStyle());
    if (!drawn) return;
    const auto picture = engine::make<Sprite>(drawn);
    picture->setAnchor({0, 1});
    picture->setPositionInPixels({x, font.lineHeight()});
    picture->setColor(color);
    // Only a word that is wider than the whole line.
    const float taken = picture->contentSizeInPixels().width;
    picture->setScale(std::min(1.0f, std::max(width - x, 1.0f) / taken));
    pictures.push_back(picture);
    x += taken * picture->scaleX();
    widest = std::max(widest, x);
    previous = nothingBefore;
}

SystemText::Style RichText::foreignStyle() const {
    return {.bold = true, .pixels = int(std::lround(font.lineHeight() / lineToLetters))};
}

engine::Size RichText::finish() {
    // Even sizes keep a centred text sharp.
    const auto even = [](float pixels) { return std::ceil(pixels / 2) * 2; };
    float height = 0;
    for (const Line& line : lines) height += line.height;
    const engine::Size size{even(widest), even(height)};

    float bottom = size.height;
    for (size_t i = 0; i < lines.size(); ++i) {
        bottom -= lines[i].height;
        const bool last = i + 1 == lines.size();
        const size_t endOfLetters = last ? letters.size() : lines[i + 1].firstLetter;
        const size_t endOfPictures = last ? pictures.size() : lines[i + 1].firstPicture;
        for (size_t k = lines[i].firstLetter; k < endOfLetters; ++k) letters[k].place.y += bottom;
        for (size_t k = lines[i].firstPicture; k < endOfPictures; ++k)
            pictures[k]->setPositionInPixels(pictures[k]->positionInPixels() + Point{0, bottom});
    }
    return size;
}

/*
 * Lays out and draws two kinds of text. BitmapLabel places one glyph after another in pixels and
 * keeps them as letters; SystemLabel has the whole text made into one picture. In both, a change
 * of text or room runs the layout again, which sets the content size and the squeeze that draw()
 * applies later.
 */
#include "platform/engine/Label.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/Utf8.h"

namespace engine {

namespace {

// A centred text stays sharp only when its middle lies between two pixels.
float even(float pixels) { return std::ceil(pixels / 2) * 2; }

// How small a line becomes before it is cut, and how many characters one can hold at most.
constexpr float smallest = 0.7f;
// Counts the empty beginning too, so at most 399 characters stand before the dots.
constexpr size_t longestLine = 400;

} // namespace

// --- Drawn characters ---

BitmapLabel::BitmapLabel(const std::string& text, std::string_view fontFile) : typeface(BitmapFont::get(fontFile)) {
    setAnchor({0.5f, 0.5f});
    content = text;
    // An override in a derived class is not reached from here; such a class has to arrange its
    // letters itself once it is constructed.
    BitmapLabel::arrange();
}

void BitmapLabel::setText(const std::string& text) {
    content = text;
    arrange();
}

void BitmapLabel::setRoom(float width) {
    room = width;
    arrange();
}

void BitmapLabel::setFont(std::string_view fontFile) {
    typeface = BitmapFont::get(fontFile);
    arrange();
}

void BitmapLabel::arrange() {
    letters.clear();
    // Without a font there are no letters and no size, but the text is kept for a later setFont().
    if (!typeface) return setContentSize({});
    const float lineHeight = typeface->lineHeight();
    const float height = lineHeight * (1 + std::count(content.begin(), content.end(), '\n'));
    float x = 0, widest = 0, top = even(height);
    // U+FFFF is no character in Unicode. It fills the place of the left neighbour at the start of
    // a line, so that kerning does not reach across a line feed.
    char32_t previous = 0xFFFF;
    for (std::string_view rest = content; !rest.empty();) {
        const char32_t character = takeCharacter(rest);
        if (character == '\n') {
            x = 0;
            top -= lineHeight;
            previous = 0xFFFF;
            continue;
        }
        const Glyph* glyph = typeface->glyph(character);
        // previous stays as it is, so the characters on both sides of a skipped one are kerned as
        // neighbours.
        if (!glyph) continue;
        x += typeface->kerning(previous, character);
        // offsetY counts down from the top of the line while y grows upwards, so the height of the
        // picture comes off as well to reach its lower edge.
        const Point place{x + glyph->offsetX, top - glyph->offsetY - glyph->part.height};
        letters.push_back({glyph, place, color(), opacity(), true});
        x += glyph->advance;
        widest = std::max(widest, x);
        previous = character;
    }
    const Size size = Size{even(widest), even(height)} / pixelsPerUnit;
    // A line of 101 pixels is rounded to 102, which is 51 units. In a room of 34 it is squeezed to
    // 2/3; a narrower text is not stretched.
    squeeze = room > 0 && size.width > room ? room / size.width : 1;
    setContentSize(size * squeeze);
}

void BitmapLabel::setColor(Color color) {
    Label::setColor(color);
    // Letters hold colours of their own, so the new one is written into each, over any that a
    // single letter was given.
    for (Letter& letter : letters) letter.color = color;
}

void BitmapLabel::setOpacity(uint8_t opacity) {
    Label::setOpacity(opacity);
    for (Letter& letter : letters) letter.opacity = opacity;
}

void BitmapLabel::draw(Renderer& renderer) {
    if (!typeface) return;
    for (const Letter& letter : letters) {
        if (!letter.visible || !letter.glyph) continue;
        const Rect& part = letter.glyph->part;
        // From pixels to node units and into the room in one factor, for places and sizes alike.
        const float scale = squeeze / pixelsPerUnit;
        const Point place = letter.place * scale;
        renderer.drawPicture({typeface->texture().get(), letter.color, letter.opacity, {}, additive}, part,
                             {place.x, place.y, part.width * scale, part.height * scale});
    }
}

// --- The system's fonts ---

SystemLabel::SystemLabel(const std::string& text, std::string_view fontName, float size)
    : SystemLabel(text, fontName, size, {}, Align::Left) {}

SystemLabel::SystemLabel(const std::string& text, std::string_view fontName, float size, Size box, Align align)
    : fontName(fontName), fontSize(size), box(box), align(align) {
    setAnchor({0.5f, 0.5f});
    SystemLabel::setText(text);
}

void SystemLabel::setText(const std::string& text) {
    content = text;
    const auto pixels = [](float units) {
        // Limited before rounding, so the result stays between 0 and 4096 pixels and fits an int.
        return int(std::lround(std::clamp(units, 0.0f, 2048.0f) * pixelsPerUnit));
    };
    const SystemText::Style style{SystemText::isBold(fontName), std::clamp(pixels(fontSize), 1, 512),
                                  pixels(box.width), pixels(box.height), align == Align::Center};
    // Has to come before lineInRoom(), which may lower it. Text without a room keeps its full
    // size.
    squeeze = 1;
    image = SystemText::picture(room > 0 ? lineInRoom(style) : text, style);
    // Without a picture the label still has the height of a line, so a layout around it does not
    // collapse.
    Size size =
        image ? image->contentInPixels() / pixelsPerUnit : Size{0, SystemText::lineHeight(style) / pixelsPerUnit};
    if (box.width > 0) size.width = box.width;
    if (box.height > 0) size.height = box.height;
    // The size of a box shrinks along with its text.
    setContentSize(size * squeeze);
}

void SystemLabel::setRoom(float width) {
    room = width;
    // The room decides between one line and wrapped text, so the picture has to be made anew.
    setText(std::string(content));
}

std::string SystemLabel::lineInRoom(const SystemText::Style& style) {
    std::string line = content;
    std::ranges::replace(line, '\n', ' ');
    const auto widthOf = [&](const std::string& text) { return SystemText::width(text, style) / pixelsPerUnit; };
    // In a room of 80, a line of 100 is drawn at 0.8 and fits. One of 200 would need 0.4, stops at
    // 0.7 with a width of 140, and is cut below.
    squeeze = std::clamp(room / widthOf(line), smallest, 1.0f);
    if (widthOf(line) * squeeze <= room) return line;

    std::vector<std::string> beginnings{""};
    // Collects the beginnings of the line, each one character longer than the last. What
    // takeCharacter() has left over tells where to cut, so no character is split.
    for (std::string_view rest = line; !rest.empty() && beginnings.size() < longestLine;) {
        takeCharacter(rest);
        beginnings.push_back(line.substr(0, line.size() - rest.size()));
    }
    // The longest one that leaves room for the dots.
    for (std::string& text : beginnings) text += "…";
    // Bisects, which takes about nine measurements for 400 beginnings. This counts on a longer
    // beginning being wider.
    const auto tooLong = std::ranges::partition_point(
        beginnings, [&](const std::string& text) { return widthOf(text) * squeeze <= room; });
    // When not even the dots alone fit, nothing is drawn.
    return tooLong == beginnings.begin() ? "" : *std::prev(tooLong);
}

void SystemLabel::draw(Renderer& renderer) {
    if (!image) return;
    const Size pixels = image->contentInPixels(), size = pixels / pixelsPerUnit * squeeze;
    // Drawn at its own size from the top of the label, not stretched to the box: a picture 25 high
    // in a box of 40 has its lower edge at 15.
    renderer.drawPicture({image.get(), color(), opacity(), {}, false}, pixels.box(),
                         {0, contentSize().height - size.height, size.width, size.height});
}

} // namespace engine

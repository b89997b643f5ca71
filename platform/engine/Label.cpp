#include "platform/engine/Label.h"

#include <algorithm>
#include <cmath>

#include "platform/engine/SystemText.h"
#include "platform/engine/Utf8.h"

namespace engine {

namespace {

// A centred text stays sharp only when its middle lies between two pixels.
float even(float pixels) { return std::ceil(pixels / 2) * 2; }

} // namespace

// --- Drawn characters ---

BitmapLabel::BitmapLabel(const std::string& text, std::string_view fontFile) : typeface(BitmapFont::get(fontFile)) {
    setAnchor({0.5f, 0.5f});
    content = text;
    BitmapLabel::arrange();
}

void BitmapLabel::setText(const std::string& text) {
    content = text;
    arrange();
}

void BitmapLabel::setFont(std::string_view fontFile) {
    typeface = BitmapFont::get(fontFile);
    arrange();
}

void BitmapLabel::arrange() {
    letters.clear();
    if (!typeface) return setContentSize({});
    const float lineHeight = typeface->lineHeight();
    const float height = lineHeight * (1 + std::count(content.begin(), content.end(), '\n'));
    float x = 0, widest = 0, top = even(height);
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
        if (!glyph) continue;
        x += typeface->kerning(previous, character);
        const Point place{x + glyph->offsetX, top - glyph->offsetY - glyph->part.height};
        letters.push_back({glyph, place, color(), opacity(), true});
        x += glyph->advance;
        widest = std::max(widest, x);
        previous = character;
    }
    setContentSize(Size{even(widest), even(height)} / pixelsPerUnit);
}

void BitmapLabel::setColor(Color color) {
    Label::setColor(color);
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
        const Point place = letter.place / pixelsPerUnit;
        renderer.drawPicture({typeface->texture().get(), letter.color, letter.opacity, {}, additive}, part,
                             {place.x, place.y, part.width / pixelsPerUnit, part.height / pixelsPerUnit});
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
        return int(std::lround(std::clamp(units, 0.0f, 2048.0f) * pixelsPerUnit));
    };
    const SystemText::Style style{SystemText::isBold(fontName), std::clamp(pixels(fontSize), 1, 512),
                                  pixels(box.width), pixels(box.height), align == Align::Center};
    image = SystemText::picture(text, style);
    Size size =
        image ? image->contentInPixels() / pixelsPerUnit : Size{0, SystemText::lineHeight(style) / pixelsPerUnit};
    if (box.width > 0) size.width = box.width;
    if (box.height > 0) size.height = box.height;
    setContentSize(size);
}

void SystemLabel::draw(Renderer& renderer) {
    if (!image) return;
    const Size pixels = image->contentInPixels(), size = pixels / pixelsPerUnit;
    renderer.drawPicture({image.get(), color(), opacity(), {}, false}, pixels.box(),
                         {0, contentSize().height - size.height, size.width, size.height});
}

} // namespace engine

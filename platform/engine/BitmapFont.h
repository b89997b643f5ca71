#pragma once

#include <cstdint>
#include <string_view>
#include <unordered_map>

#include "platform/engine/Texture.h"

namespace engine {

// One character's picture, in pixels.
struct Glyph {
    Rect part; // in the font's texture, from the top left
    float offsetX = 0, offsetY = 0, advance = 0;
};

// A font of drawn characters, read once from the text form of AngelCode's BMFont with one page.
class BitmapFont : public Object {
public:
    // None, with a log line, when the file or its picture is missing.
    static Ref<BitmapFont> get(std::string_view file);

    const Ref<Texture>& texture() const { return page; }
    float lineHeight() const { return height; }
    // None for a character that the font lacks.
    const Glyph* glyph(char32_t character) const;
    // 0xFFFF stands for no previous character.
    float kerning(char32_t previous, char32_t next) const;

private:
    bool read(std::string_view file);

    Ref<Texture> page;
    float height = 0;
    std::unordered_map<char32_t, Glyph> glyphs;
    std::unordered_map<uint64_t, float> kernings;
};

} // namespace engine

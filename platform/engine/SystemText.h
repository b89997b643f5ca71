#pragma once

#include <string>
#include <string_view>

#include "platform/engine/Texture.h"

namespace engine {

// Texts in any script as white pictures, in the regular or the bold system font. The latest ones are kept, so
// that a list that scrolls draws each line of it only once.
class SystemText {
public:
    struct Style {
        bool bold = false;
        int pixels = 0; // the font's size
        // Wraps at words; 0 for no limit.
        int width = 0, height = 0;
        bool centred = false;
        auto operator<=>(const Style&) const = default;
    };
    static bool isBold(std::string_view fontName);
    // None for a text without a visible character.
    static Ref<Texture> picture(const std::string& text, const Style& style);
    // In pixels.
    static float lineHeight(const Style& style);
    static float width(std::string_view line, const Style& style);
};

} // namespace engine

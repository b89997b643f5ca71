/*
 * Reads and writes UTF-8 one character at a time, both by the same table, whose index is the
 * number of bytes behind the first. Surrogates and numbers above 0x10FFFF come out as
 * brokenCharacter in either direction.
 */
#include "platform/engine/Utf8.h"

namespace engine {

namespace {

// By the number of bytes: what the first byte starts with, and the smallest character that needs so many.
constexpr struct {
    uint8_t mask, start;
    char32_t smallest;
} lengths[] = {{0x80, 0x00, 0}, {0xE0, 0xC0, 0x80}, {0xF0, 0xE0, 0x800}, {0xF8, 0xF0, 0x10000}};

bool isCharacter(char32_t character) { return character <= 0x10FFFF && (character < 0xD800 || character > 0xDFFF); }

} // namespace

char32_t takeCharacter(std::string_view& text) {
    const auto first = uint8_t(text.front());
    for (size_t more = 0; more < std::size(lengths); ++more) {
        const auto& length = lengths[more];
        if ((first & length.mask) != length.start) continue;
        if (text.size() <= more) break;
        char32_t character = first & uint8_t(~length.mask);
        size_t taken = 1;
        for (; taken <= more && isInsideCharacter(text[taken]); ++taken) {
            character = character << 6 | (uint8_t(text[taken]) & 0x3F);
        }
        // Refuses a character that is cut short or written with more bytes than it needs: 0xC0
        // 0x80 gives 0, below the 0x80 where two bytes begin. Only one byte is dropped then, and
        // reading resumes at the next.
        if (taken <= more || character < length.smallest || !isCharacter(character)) break;
        text.remove_prefix(taken);
        return character;
    }
    text.remove_prefix(1);
    return brokenCharacter;
}

void appendCharacter(std::string& text, char32_t character) {
    if (!isCharacter(character)) character = brokenCharacter;
    size_t more = 0;
    while (more + 1 < std::size(lengths) && character >= lengths[more + 1].smallest) ++more;
    // For 0xE9 more is 1: 0xC0 | 3 gives 0xC3, then 0x80 | 0x29 gives 0xA9.
    text += char(lengths[more].start | character >> (6 * more));
    while (more-- > 0) text += char(0x80 | (character >> (6 * more) & 0x3F));
}

} // namespace engine

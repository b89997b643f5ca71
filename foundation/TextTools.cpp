/*
 * Small helpers for UTF-8 text, and a spelling of bytes as letters. Cutting is done at whole
 * characters, found by their continuation bytes, so a cut does not split one. BWDataToString() and
 * BWStringToData() are each other's inverse.
 */
#include "foundation/TextTools.h"

#include <algorithm>

#include "platform/engine/Utf8.h"

using engine::isInsideCharacter;

namespace {

// Characters that leave no ink, from the first to the last of each kind: controls, spaces, fillers and joiners.
constexpr struct {
    // Both ends belong to the range.
    char32_t first, last;
} blanks[] = {
    {0, 0x20},        {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},
    {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},
    {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},
    {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF9, 0xFFFB}, {0xE0000, 0xE0FFF},
};

bool hasInk(std::string_view text) {
    while (!text.empty()) {
        const char32_t character = engine::takeCharacter(text);
        if (std::ranges::none_of(blanks, [character](const auto& kind) {
                return character >= kind.first && character <= kind.last;
            })) {
            return true;
        }
    }
    return false;
}

} // namespace

std::string StringLower(std::string text) {
    for (char& letter : text) {
        // Only ASCII letters change, so the bytes of longer UTF-8 characters stay intact whatever
        // the locale.
        if (letter >= 'A' && letter <= 'Z') letter = char(letter - 'A' + 'a');
    }
    return text;
}

std::string getStringWithLength(std::string_view text, int32_t width) {
    size_t end = 0;
    for (int32_t taken = 0; taken < width && end < text.size();) {
        const size_t start = end++;
        while (end < text.size() && isInsideCharacter(text[end])) ++end;
        // A wide character may pass the width by one: at width 2, "aéb" takes "a" for 1 and "é"
        // for 2 more, and gives "aé...". The dots are not counted.
        taken += end - start == 1 ? 1 : 2;
    }
    return std::string(text.substr(0, end)) + (end < text.size() ? "..." : "");
}

void replace_all_distinct(std::string& text, std::string_view old, std::string_view fresh) {
    // An empty text is found at every position, and the loop would not end.
    if (old.empty()) return;
    // The search goes on behind the inserted text, so replacing "a" with "aa" ends too.
    for (size_t at = 0; (at = text.find(old, at)) != text.npos; at += fresh.size())
        text.replace(at, old.size(), fresh);
}

bool string_null(std::string_view text) { return text.find_first_not_of(" \n") == text.npos; }

std::string captainName(std::string_view name, int64_t roleID) {
    return hasInk(name) ? std::string(name) : "ID:" + std::to_string(roleID);
}

// An empty text gives 0 as well.
int32_t is_digit(std::string_view text) { return text.find_first_not_of("0123456789") == text.npos ? 0 : -1; }

size_t wholeCharacters(std::string_view text, size_t limit) {
    // Past this line text[limit] exists. If it is inside a character, the cut moves back to that
    // character's first byte.
    if (text.size() <= limit) return text.size();
    while (limit > 0 && isInsideCharacter(text[limit])) --limit;
    return limit;
}

std::string BWDataToString(std::string_view bytes) {
    std::string letters;
    // The byte 0x4B becomes "LE": 11 gives L, then 4 gives E.
    for (const char byte : bytes) letters += {char('A' + (byte & 15)), char('A' + (byte >> 4 & 15))};
    return letters;
}

std::string BWStringToData(std::string_view text) {
    std::string bytes;
    for (size_t at = 0; at < text.size(); at += 2) {
        // Expects letters from A to P. A last letter without a partner gets 0 as its high half.
        const int high = at + 1 < text.size() ? text[at + 1] - 'A' : 0;
        bytes += char(text[at] - 'A' + high * 16);
    }
    return bytes;
}

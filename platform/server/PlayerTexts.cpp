/*
 * Makes text from players fit to show to others. Each public function goes through cleaned(),
 * which cuts and replaces in one pass over the characters.
 */
#include "platform/server/PlayerTexts.h"

#include "foundation/TextTools.h"
#include "platform/engine/Utf8.h"

namespace {

bool isControl(char32_t character) { return character < 0x20 || (character >= 0x7F && character < 0xA0); }

std::string cleaned(std::string_view text, size_t longest, bool keepsLines) {
    std::string clean;
    // Counts characters, not bytes, so the cut never splits one. A control character becomes a
    // space and still counts.
    for (size_t length = 0; !text.empty() && length < longest; ++length) {
        const char32_t character = engine::takeCharacter(text);
        const bool stays = !isControl(character) || (keepsLines && character == '\n');
        engine::appendCharacter(clean, stays ? character : ' ');
    }
    return clean;
}

} // namespace

std::string oneLine(std::string_view text, size_t longest) { return cleaned(text, longest, false); }
std::string mailText(std::string_view text) { return cleaned(text, longestMail, true); }

std::string playerName(std::string_view text) {
    std::string name = oneLine(text, longestName);
    // One character stands in for one, so longestName still holds afterwards.
    replace_all_distinct(name, "<", "‹");
    return name;
}

#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// What players write is read by others: it is cut, and holds no control characters.

// In characters.
constexpr size_t longestName = 24, longestChat = 80, longestLetter = 200, longestMail = 500;

std::string oneLine(std::string_view text, size_t longest);
// Its tags need line breaks.
std::string mailText(std::string_view text);
// Names stand in marked-up texts, so none can begin a tag.
std::string playerName(std::string_view text);

#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>

std::string StringLower(std::string text);
// Cuts to a width in which a character beyond ASCII counts 2, and adds "..." when it cut.
std::string getStringWithLength(std::string_view text, int32_t width);
void replace_all_distinct(std::string& text, std::string_view old, std::string_view fresh);
// Only blanks and line feeds.
bool string_null(std::string_view text);
// The name that a player has chosen; where nobody could see it, "ID:" and his role's number.
std::string captainName(std::string_view name, int64_t roleID);
// 0 when there are only digits, else -1.
int32_t is_digit(std::string_view text);
// The length, up to `limit` bytes, that ends at a whole UTF-8 character.
size_t wholeCharacters(std::string_view text, size_t limit);

// Bytes as capital letters, two each, the low half first.
std::string BWDataToString(std::string_view bytes);
std::string BWStringToData(std::string_view text);

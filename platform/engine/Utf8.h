#pragma once

#include <string>
#include <string_view>

namespace engine {

constexpr char32_t brokenCharacter = 0xFFFD;

// Takes the first character off a text that is not empty. A byte that belongs to none reads as a broken one.
char32_t takeCharacter(std::string_view& text);
void appendCharacter(std::string& text, char32_t character);
// A byte behind the first one of a character.
constexpr bool isInsideCharacter(char byte) { return (byte & 0xC0) == 0x80; }

} // namespace engine

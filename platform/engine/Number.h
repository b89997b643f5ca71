#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// Numbers in texts, the same in every locale: a Java machine changes the locale of the whole process.

// The number at the start of a text, after blanks; 0 when there is none. Whole numbers are held at the type's
// limits, real ones beyond its range read as 0.
int64_t parseInt64(std::string_view text);
float parseFloat(std::string_view text);
double parseDouble(std::string_view text);

// With six decimals.
std::string textOf(double number);

} // namespace engine

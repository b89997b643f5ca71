/*
 * Turns numbers into texts and compares texts through thin wrappers, with one formatter whose
 * length limit is fixed here.
 */
#pragma once

#include <string>

#include "foundation/Format.h"
#include "platform/engine/Number.h"

// Numbers as texts, and the order of texts.
namespace xs {

inline std::string DoubleToStrA(double number) { return engine::textOf(number); }
inline std::string FloatToStrA(float number) { return engine::textOf(number); }
inline std::string UInt64ToStrA(uint64_t number) { return std::to_string(number); }
inline std::string UInt32ToStrA(uint32_t number) { return std::to_string(number); }
inline std::string Int64ToStrA(int64_t number) { return std::to_string(number); }
inline std::string Int32ToStrA(int32_t number) { return std::to_string(number); }

// For texts longer than a screen shows.
template <class... Arguments>
std::string StringFormatA(std::string_view format, const Arguments&... arguments) {
    // Wrapping each argument lets one list hold different types; 4095 is the limit handed to
    // formatText.
    return formatText(format, {FormatArgument(arguments)...}, 4095);
}

// The order goes byte by byte, not by number: "10" comes before "9", and "B" before "a".
inline bool StringLessA(std::string_view a, std::string_view b) { return a < b; }
inline bool StringEqualA(std::string_view a, std::string_view b) { return a == b; }

} // namespace xs

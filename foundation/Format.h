#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "platform/engine/Object.h"

namespace engine {
class ValueObject;
}

// One argument of a format.
class FormatArgument {
public:
    template <std::signed_integral Number>
    FormatArgument(Number number) : value(int64_t{number}) {}
    template <std::unsigned_integral Number>
    FormatArgument(Number number) : value(uint64_t{number}) {}
    template <class Enum>
        requires std::is_enum_v<Enum>
    FormatArgument(Enum number) : value(int64_t(number)) {}
    // Counts, which stand for a whole number.
    template <class Number>
        requires (std::is_class_v<Number> && std::is_convertible_v<Number, int64_t>)
    FormatArgument(Number number) : value(int64_t{number}) {}
    FormatArgument(double number) : value(number) {}
    FormatArgument(const char* text) : value(std::string_view(text ? text : "")) {}
    FormatArgument(std::string_view text) : value(text) {}
    FormatArgument(const std::string& text) : value(std::string_view(text)) {}

    const std::variant<int64_t, uint64_t, double, std::string_view> value;
};

// The one printf-style formatter. Formats are localised texts and texts of the server and of other players, so
// it reads only the arguments that it was given, takes any integer width ("%qi", "%lu", "%d"), and prints a
// wrong or surplus placeholder as it stands. A text ends after the longest size, at a whole character.
std::string formatText(std::string_view format, std::initializer_list<FormatArgument> arguments,
                       size_t longest = 1023);

template <class... Arguments>
std::string StringWithFormat(std::string_view format, const Arguments&... arguments) {
    return formatText(format, {FormatArgument(arguments)...});
}

// The same as an object, for the message bus. Who calls it includes platform/engine/Value.h.
template <class... Arguments>
engine::Ref<engine::ValueObject> StringObjectWithFormat(std::string_view format, const Arguments&... arguments) {
    return engine::make<engine::ValueObject>(StringWithFormat(format, arguments...));
}

// With a comma between groups of three digits; what is beyond three commas stays in the first group.
std::string FormatNumber(int64_t number);

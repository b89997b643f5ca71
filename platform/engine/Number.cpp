#include "platform/engine/Number.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

std::string_view withoutLead(std::string_view text) {
    text.remove_prefix(std::min(text.find_first_not_of(" \t\r\n\v\f"), text.size()));
    const bool plus = text.starts_with('+') && !text.starts_with("+-");
    return text.substr(plus);
}

template <class Real>
Real parseReal(std::string_view text) {
    text = withoutLead(text);
    Real number = 0;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    // The words for infinity and for no number at all are no numbers to count with.
    return result.ec == std::errc() && std::isfinite(number) ? number : 0;
}

} // namespace

int64_t parseInt64(std::string_view text) {
    text = withoutLead(text);
    int64_t number = 0;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), number);
    if (result.ec != std::errc::result_out_of_range) return number;
    using Limits = std::numeric_limits<int64_t>;
    return text.front() == '-' ? Limits::min() : Limits::max();
}

float parseFloat(std::string_view text) { return parseReal<float>(text); }
double parseDouble(std::string_view text) { return parseReal<double>(text); }

std::string textOf(double number) {
    // The largest double has 309 digits before the point.
    char text[320];
    return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed, 6).ptr};
}

} // namespace engine

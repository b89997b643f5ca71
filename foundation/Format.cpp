/*
 * Builds a text from a format and a list of typed arguments. formatText copies the sentence up to
 * each percent sign, lets readPlaceholder parse what follows and passes the next argument to
 * putArgument, which checks its kind and writes it through put or putNumber. Widths and precisions
 * are capped while they are read, which keeps the padding and the digit buffer bounded.
 */
#include "foundation/Format.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "foundation/TextTools.h"
#include "platform/engine/Utf8.h"

namespace {

// No text has room for more, whatever a format from outside asks for.
constexpr size_t widest = 1023;

constexpr std::string_view widths = "hlqz", kinds = "diuxcfs";

// What a percent sign starts. It may also be only a percent sign in a sentence: then there is no kind.
struct Placeholder {
    // When left and zeros are both set, left wins in put and the padding is blanks.
    bool left = false, plus = false, zeros = false;
    size_t width = 0;
    // Below 0 when none is given.
    int precision = -1;
    char kind = 0;
    // Without a kind just the percent sign is consumed, and what follows it is read as plain
    // sentence.
    size_t length = 1;
};

// Leaves the position on the first character that is no digit. Without digits the number is 0.
size_t readNumber(std::string_view format, size_t& at) {
    size_t number = 0;
    for (; at < format.size() && format[at] >= '0' && format[at] <= '9'; ++at) {
        // Capping at every digit keeps a long number from overflowing: "4096" goes 4, 40, 409,
        // 1023.
        number = std::min(number * 10 + size_t(format[at] - '0'), widest);
    }
    return number;
}

// A blank is no flag here, because "5% discount" is a sentence.
Placeholder readPlaceholder(std::string_view format) {
    if (format.starts_with("%%")) return {.kind = '%', .length = 2};
    Placeholder found;
    size_t at = 1;
    for (; at < format.size(); ++at) {
        if (format[at] == '-') found.left = true;
        else if (format[at] == '+') found.plus = true;
        else if (format[at] == '0') found.zeros = true;
        else break;
    }
    found.width = readNumber(format, at);
    // The dot is stepped over first, so "%.f" has precision 0, not the -1 of a missing one.
    if (at < format.size() && format[at] == '.') found.precision = int(readNumber(format, ++at));
    while (at < format.size() && widths.find(format[at]) != widths.npos) ++at;
    if (at == format.size() || kinds.find(format[at]) == kinds.npos) return {};
    found.kind = format[at];
    found.length = at + 1;
    return found;
}

void put(std::string& text, const Placeholder& how, std::string_view content) {
    // The inner minimum keeps the unsigned subtraction from wrapping when the content is wider
    // than the width. Both are counted in bytes.
    const size_t missing = how.width - std::min(how.width, content.size());
    if (how.left) {
        text.append(content).append(missing, ' ');
    } else if (how.zeros) {
        // Zeros go between sign and digits: "%05d" with -42 has 2 missing and gives "-0042".
        const size_t sign = content.starts_with('-') || content.starts_with('+');
        text.append(content.substr(0, sign)).append(missing, '0').append(content.substr(sign));
    } else {
        text.append(missing, ' ').append(content);
    }
}

template <class Number, class... Form>
void putNumber(std::string& text, const Placeholder& how, Number number, Form... form) {
    // Room for a sign and the largest double with every decimal that can be asked for.
    char digits[1400];
    // The first place stays free, so that a plus can be put in front without moving the digits.
    char* first = digits + 1;
    const char* end = std::to_chars(first, std::end(digits), number, form...).ptr;
    if (how.plus && *first != '-') *--first = '+';
    put(text, how, {first, size_t(end - first)});
}

// False for an argument of another kind.
bool putArgument(std::string& text, Placeholder how, const FormatArgument& argument) {
    const auto* whole = std::get_if<int64_t>(&argument.value);
    const auto* natural = std::get_if<uint64_t>(&argument.value);
    const auto* real = std::get_if<double>(&argument.value);
    const auto* words = std::get_if<std::string_view>(&argument.value);
    switch (how.kind) {
    case 'd':
    case 'i':
    case 'u':
    case 'x': {
        const int base = how.kind == 'x' ? 16 : 10;
        // The argument's own type decides about the sign, not the letter: -255 under "%x" gives
        // "-ff".
        if (whole) putNumber(text, how, *whole, base);
        else if (natural) putNumber(text, how, *natural, base);
        return whole || natural;
    }
    case 'c': {
        if (!whole && !natural) return false;
        std::string letter;
        engine::appendCharacter(letter, char32_t(whole ? *whole : *natural));
        how.zeros = false;
        put(text, how, letter);
        return true;
    }
    case 'f':
        if (!real) return false;
        // Infinity and NaN are words, so they are padded with blanks.
        how.zeros = how.zeros && std::isfinite(*real);
        putNumber(text, how, *real, std::chars_format::fixed, how.precision < 0 ? 6 : how.precision);
        return true;
    case 's':
        if (!words) return false;
        how.zeros = false;
        // A missing precision of -1 turns into the largest size_t and therefore cuts nothing.
        put(text, how, words->substr(0, wholeCharacters(*words, size_t(how.precision))));
        return true;
    default: return false;
    }
}

} // namespace

std::string formatText(std::string_view format, std::initializer_list<FormatArgument> arguments, size_t longest) {
    std::string text;
    auto argument = arguments.begin();
    // One piece may run past the limit before the loop ends; the resize below takes the surplus
    // off.
    while (text.size() <= longest) {
        const size_t sentence = format.find('%');
        text += format.substr(0, sentence);
        if (sentence == format.npos) break;
        format.remove_prefix(sentence);

        const Placeholder how = readPlaceholder(format);
        if (how.kind == '%') {
            text += '%';
        } else if (!how.kind || argument == arguments.end() || !putArgument(text, how, *argument++)) {
            // A wrong placeholder has used up its argument, so that the ones behind it get theirs.
            text += format.substr(0, how.length);
        }
        format.remove_prefix(how.length);
    }
    text.resize(wholeCharacters(text, longest));
    return text;
}

std::string FormatNumber(int64_t number) {
    std::string text = std::to_string(number);
    const size_t sign = number < 0;
    size_t group = text.size();
    // Works from the right, and the sign never counts as a digit: 1234567 gets commas at 4 and 1
    // and reads "1,234,567", while -123456 stops after one as "-123,456".
    for (int commas = 0; commas < 3 && group > sign + 3; ++commas) text.insert(group -= 3, 1, ',');
    return text;
}

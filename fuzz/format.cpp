/*
 * Compares StringWithFormat() with snprintf(). The first 19 bytes of the input give two numbers
 * and the flags, width and precision of a placeholder; what remains is used as a format of its
 * own.
 */
#include <cstdio>
#include <cstring>

#include "foundation/Format.h"
#include "fuzz/Input.h"

namespace {

// Takes a value off the front of the input.
template <class T>
T take(std::string_view& bytes) {
    T value{};
    // A short input fills only the first bytes of the value; the others stay zero.
    const size_t size = std::min(sizeof value, bytes.size());
    std::memcpy(&value, bytes.data(), size);
    bytes.remove_prefix(size);
    return value;
}

// The C library is the judge of every placeholder that both know.
template <class Argument, class Plain>
void compare(const std::string& format, Argument argument, Plain plain) {
    char expected[2000];
    std::snprintf(expected, sizeof expected, format.c_str(), plain);
    // The buffer has room for more than 1023 characters, so the cut is made here and not by
    // snprintf().
    expect(StringWithFormat(format, argument) == std::string_view(expected).substr(0, 1023));
}

} // namespace

void feed(std::string_view bytes) {
    const auto number = take<int64_t>(bytes);
    const auto real = take<double>(bytes);
    const auto flags = take<uint8_t>(bytes), width = take<uint8_t>(bytes), precision = take<uint8_t>(bytes);

    std::string placeholder = "%";
    if (flags & 1) placeholder += '-';
    if (flags & 2) placeholder += '+';
    if (flags & 4 && !(flags & 1)) placeholder += '0';
    if (flags & 8) placeholder += std::to_string(width);
    compare("a" + placeholder + "lldb", number, static_cast<long long>(number));
    // Added after the whole number is compared, so only the real one meets a precision.
    if (flags & 16) placeholder += "." + std::to_string(precision);
    compare(placeholder + "f%%", real, real);

    expect(StringWithFormat(bytes, number, bytes, real, uint64_t(number), "x").size() <= 1023);
}

#pragma once

#include <string>
#include <string_view>

// A colour of the painters, mixed as on a palette. Written "#rrggbb".
struct Colour {
    constexpr Colour(std::string_view hex) : red(part(hex, 1)), green(part(hex, 3)), blue(part(hex, 5)) {}
    constexpr Colour(const char* hex) : Colour(std::string_view(hex)) {}
    Colour(const std::string& hex) : Colour(std::string_view(hex)) {}
    std::string text() const;
    bool operator==(const Colour&) const = default;

    int red, green, blue;

private:
    static constexpr int digit(char sign) { return sign <= '9' ? sign - '0' : (sign | 32) - 'a' + 10; }
    static constexpr int part(std::string_view hex, size_t at) {
        return at + 1 < hex.size() ? digit(hex[at]) * 16 + digit(hex[at + 1]) : 0;
    }
};

// 0 is the first, 1 the second.
Colour mix(Colour first, Colour second, double share);

namespace palette {

constexpr Colour ink = "#2f1a0d", cream = "#fff6cf", brass = "#e0ac4c", foam = "#eafaf3";
// What lies in the shadow turns to this.
constexpr Colour shade = "#3b2140";

} // namespace palette

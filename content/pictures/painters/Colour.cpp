/*
 * Writes a colour as hex text and blends two colours channel by channel.
 */
#include "content/pictures/painters/Colour.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

std::string Colour::text() const {
    // Seven signs and the closing null; the masks hold a channel to two digits.
    char hex[8];
    std::snprintf(hex, sizeof hex, "#%02x%02x%02x", unsigned(red) & 255, unsigned(green) & 255,
                  unsigned(blue) & 255);
    return hex;
}

Colour mix(Colour first, Colour second, double share) {
    share = std::clamp(share, 0.0, 1.0);
    // Rounds to the nearest: 0 to 255 at .5 gives 128.
    const auto between = [&](int a, int b) { return int(std::lround(a + (b - a) * share)); };
    Colour mixed = first;
    mixed.red = between(first.red, second.red);
    mixed.green = between(first.green, second.green);
    mixed.blue = between(first.blue, second.blue);
    return mixed;
}

/*
 * Cuts an event's text into fields at commas and at signs. Each read uses up its field, so callers
 * must read in the order of the text.
 */
#include "controller/EventText.h"

#include <algorithm>

#include "foundation/Held.h"
#include "platform/engine/Number.h"

std::string_view EventText::next() {
    // Without a separator the field runs to the end. "1@4" gives "1" and leaves "4"; after the
    // last field each call gives an empty one.
    const size_t end = std::min(rest.find_first_of(",@"), rest.size());
    const std::string_view field = rest.substr(0, end);
    rest.remove_prefix(std::min(end + 1, rest.size()));
    return field;
}

int32_t EventText::number(int32_t fallback) {
    const std::string_view field = next();
    const size_t first = field.starts_with('-') ? 1 : 0;
    // Only the first character after a minus is tested, so "-" alone and "+5" give the fallback.
    const bool isNumber = first < field.size() && field[first] >= '0' && field[first] <= '9';
    return isNumber ? heldInt32(engine::parseInt64(field)) : fallback;
}

// Negative numbers become 0, which stands for none, instead of wrapping round to huge ids.
uint32_t EventText::id() { return uint32_t(std::max(0, number())); }

engine::Point EventText::point() {
    const float x = engine::parseFloat(next());
    return {x, engine::parseFloat(next())};
}

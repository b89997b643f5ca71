#include "foundation/Chance.h"

#include <algorithm>

#include "platform/engine/Random.h"

int32_t randomIntBetween(int32_t a, int32_t b) {
    const uint32_t low = uint32_t(std::min(a, b));
    // Unsigned, so that the widest span counts round to 0 instead of overflowing.
    const uint32_t span = uint32_t(std::max(a, b)) - low + 1;
    const uint32_t draw = engine::random32();
    return int32_t(low + (span ? draw % span : draw));
}

#pragma once

#include <cstdint>

namespace engine {

// The one source of chance of the whole program, safe on every thread. It seeds itself from the system; tests
// seed it to see the same draws again.
uint32_t random32();
void seedRandom(uint64_t seed);

} // namespace engine

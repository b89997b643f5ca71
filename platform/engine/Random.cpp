#include "platform/engine/Random.h"

#include <atomic>
#include <random>

namespace engine {

namespace {

std::atomic<uint64_t>& state() {
    static std::atomic<uint64_t> state{[] {
        std::random_device system;
        return uint64_t{system()} << 32 | system();
    }()};
    return state;
}

} // namespace

// SplitMix64: the state only counts on, so that threads share it with one atomic addition.
uint32_t random32() {
    constexpr uint64_t step = 0x9E3779B97F4A7C15;
    uint64_t z = state().fetch_add(step, std::memory_order_relaxed) + step;
    z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
    z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
    return uint32_t((z ^ (z >> 31)) >> 32);
}

void seedRandom(uint64_t seed) { state() = seed; }

} // namespace engine

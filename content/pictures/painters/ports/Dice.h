#pragma once

#include <cstdint>
#include <random>

// Chance with a fixed seed: what it fills in looks the same in every build.
class Dice {
public:
    explicit Dice(uint32_t seed) : numbers(seed) {}

    double share() { return double(numbers()) / 4294967296.0; }
    double between(double low, double high) { return low + (high - low) * share(); }
    size_t below(size_t count) { return size_t(share() * double(count)); }
    template <class List>
    const auto& pick(const List& list) {
        return *(std::begin(list) + below(std::size(list)));
    }

private:
    std::mt19937 numbers;
};

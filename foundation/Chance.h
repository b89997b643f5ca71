#pragma once

#include <cstddef>
#include <cstdint>
#include <utility>
#include <vector>

#include "platform/engine/Random.h"

// A uniform draw between two bounds, both included, in either order.
int32_t randomIntBetween(int32_t a, int32_t b);

// Every order is equally likely.
template <class T>
void shuffle(std::vector<T>& list) {
    for (size_t i = 1; i < list.size(); ++i) std::swap(list[i], list[engine::random32() % (i + 1)]);
}

// One of them; the list has some.
template <class T>
const T& anyOf(const std::vector<T>& list) {
    return list[engine::random32() % list.size()];
}

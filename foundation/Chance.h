#pragma once

#include <cstdint>

// A uniform draw between two bounds, both included, in either order.
int32_t randomIntBetween(int32_t a, int32_t b);
